import { FlashList, type FlashListProps, type FlashListRef } from '@shopify/flash-list';
import type { Ref } from 'react';

import { DEVICE_HEIGHT } from '@/constants/device';
import { useFootRoom } from '@/core/components/layout/screenEdges';

/**
 * How far the list renders rows beyond each edge of the visible area, on average. During scrolling, 70% of this extra
 * area lies ahead and 30% behind. The value is large enough to avoid blank space during fast flings. A larger value
 * would slow down the frame in which a page of products arrives.
 */
const DRAW_DISTANCE = DEVICE_HEIGHT * 0.42;

/**
 * The implementation of `LongList`. Screens must use `LongList`, which also handles hidden screens in browsers. Row
 * views are reused: a row's local state (a running animation, an expanded section) survives into the next item unless
 * the state is keyed by the item's id.
 */
export function RecyclingList<Item>(props: FlashListProps<Item> & { ref?: Ref<FlashListRef<Item>> }) {
  const paddingBottom = useFootRoom();
  return (
    <FlashList
      bounces={false}
      showsVerticalScrollIndicator={false}
      drawDistance={DRAW_DISTANCE}
      contentContainerStyle={{ paddingBottom }}
      // More items are always added at the end, so the scroll position needs no correction.
      maintainVisibleContentPosition={{ disabled: true }}
      {...props}
    />
  );
}
