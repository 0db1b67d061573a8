import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { Animated } from 'react-native';
import { useStore } from 'react-redux';

import { popUp } from '@/core/components/motion/popUp';
import { type RootState, useAppSelector } from '@/store';
import { pageOf } from '@/store/PDP';

import { NOTICE_MS } from './notices';
import type { ProductPageNavigation } from './pageGetter';

interface AddedNoticeProps {
  page: number;
  /** Whether the button adds to the bag. False while the product loads and while an item is being edited. */
  isForBag: boolean;
  navigation: Pick<ProductPageNavigation, 'isFocused'>;
  notice: Animated.Value;
  onAdded: () => void;
}

/** Shows a notice whenever the customer has added the chosen size to the bag. Returns true while the notice is shown. */
export function useAddedNotice({ page, isForBag, navigation, notice, onAdded }: AddedNoticeProps): boolean {
  const store = useStore<RootState>();
  const lastAdded = useAppSelector(({ cartNew }) => cartNew.lastAdded);
  const lastSeen = useRef(lastAdded);
  const [isShown, setShown] = useState(false);

  const tell = useEffectEvent(() => {
    const isChosen = lastAdded?.sku === pageOf(store.getState().PDP, page)?.selectedSkuId;
    if (!lastAdded || !isChosen || !isForBag || !navigation.isFocused()) return;
    setShown(true);
    onAdded();
    popUp(notice, NOTICE_MS.added, () => setShown(false));
  });
  useEffect(() => {
    if (lastAdded !== lastSeen.current) tell();
    lastSeen.current = lastAdded;
  }, [lastAdded]);
  return isShown;
}
