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
  /** Whether the button adds to the bag. False while the product loads and while an item is being edited. */
  isForBag: boolean;
  navigation: Navigation;
  notice: Animated.Value;
  onAdded: () => void;
}

const quantityOf = (basket: Basket, sku: string | null | undefined) =>
  linesOf(basket).find(({ product_id }) => product_id === sku)?.quantity ?? 0;

/**
 * Shows a notice whenever the quantity of the chosen size in the bag has grown. Returns true while the notice is shown.
 */
export function useAddedNotice({ page, isForBag, navigation, notice, onAdded }: AddedNoticeProps): boolean {
  const store = useStore<RootState>();
  const basket = useAppSelector(({ cartNew }) => cartNew.basket);
  const [isShown, setShown] = useState(false);
  const lastSeen = useRef(basket);

  const tell = useEffectEvent(() => {
    const sku = pageOf(store.getState().PDP, page)?.selectedSkuId;
    // Compare quantities, since the app also reloads the bag when nothing was added, such as after a refused change.
    // The first bag after a launch or a sign-in doesn't count either. An item is added only after this bag has loaded.
    const isMore = !!lastSeen.current.basket_id && quantityOf(basket, sku) > quantityOf(lastSeen.current, sku);
    // Also remember changes made on another screen, such as in the bag: they must not count as added here later.
    lastSeen.current = basket;
    if (!isMore || !navigation.isFocused()) return;
    setShown(true);
    onAdded();
    popUp(notice, NOTICE_MS.added, () => setShown(false));
  });
  useEffect(() => {
    if (isForBag) tell();
  }, [basket, isForBag]);
  return isShown;
}
