import type { StackScreenProps } from '@react-navigation/stack';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { Animated } from 'react-native';
import { useStore } from 'react-redux';

import { popUp } from '@/core/components/motion/popUp';
import type { Basket } from '@/domain/basket';
import type { RouteParams } from '@/routing/routeParams';
import { linesOf } from '@/services/cart/basketLines';
import { type RootState, useAppSelector } from '@/store';
import { pageOf } from '@/store/PDP';

import { NOTICE_MS } from './notices';

type Navigation = Pick<StackScreenProps<RouteParams, 'ProductPage'>['navigation'], 'isFocused'>;

interface AddedNoticeProps {
  page: number;
  /** Whether the button puts the size into the bag: there is a product, and it isn't a line that is edited. */
  isForBag: boolean;
  navigation: Navigation;
  notice: Animated.Value;
  onAdded: () => void;
}

const quantityOf = (basket: Basket, sku: string | null | undefined) =>
  linesOf(basket).find(({ product_id }) => product_id === sku)?.quantity ?? 0;

/** Tells that the chosen size was added whenever the bag has more of it than before. True while it does. */
export function useAddedNotice({ page, isForBag, navigation, notice, onAdded }: AddedNoticeProps): boolean {
  const store = useStore<RootState>();
  const basket = useAppSelector(({ cartNew }) => cartNew.basket);
  const [isShown, setShown] = useState(false);
  const lastSeen = useRef(basket);

  const tell = useEffectEvent(() => {
    if (!navigation.isFocused()) return;
    const sku = pageOf(store.getState().PDP, page)?.selectedSkuId;
    // The bag is also read before a change, and after one that the shop has refused.
    const isMore = quantityOf(basket, sku) > quantityOf(lastSeen.current, sku);
    lastSeen.current = basket;
    if (!isMore) return;
    setShown(true);
    onAdded();
    popUp(notice, NOTICE_MS.added, () => setShown(false));
  });
  useEffect(() => {
    if (isForBag) tell();
  }, [basket, isForBag]);
  return isShown;
}
