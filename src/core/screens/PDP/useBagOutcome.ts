import type { StackScreenProps } from '@react-navigation/stack';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { Animated } from 'react-native';
import { useStore } from 'react-redux';

import type { RouteParams } from '@/routing/routeParams';
import { linesOf } from '@/services/cart/basketLines';
import { type RootState, useAppSelector } from '@/store';
import { pageOf } from '@/store/PDP';

import { NOTICE_MS, popUp } from './notices';

type Navigation = Pick<StackScreenProps<RouteParams, 'ProductPage'>['navigation'], 'isFocused'>;

interface AddedNoticeProps {
  page: number;
  isLoaded: boolean;
  navigation: Navigation;
  notice: Animated.Value;
  onAdded: () => void;
}

/** Tells that the chosen size is in the bag whenever the bag has changed. True while it does. */
export function useAddedNotice({ page, isLoaded, navigation, notice, onAdded }: AddedNoticeProps): boolean {
  const store = useStore<RootState>();
  const basket = useAppSelector(({ cartNew }) => cartNew.basket);
  const [isShown, setShown] = useState(false);
  const told = useRef<number>(undefined);

  const tell = useEffectEvent(() => {
    const sku = pageOf(store.getState().PDP, page)?.selectedSkuId;
    const line = linesOf(basket).find(({ product_id }) => product_id === sku);
    // One addition brings several answers of the shop.
    if (!line || !navigation.isFocused() || (isShown && told.current === line.quantity)) return;
    told.current = line.quantity;
    setShown(true);
    onAdded();
    popUp(notice, NOTICE_MS.added, () => setShown(false));
  });
  useEffect(() => {
    if (isLoaded) tell();
  }, [basket, isLoaded]);
  return isShown;
}
