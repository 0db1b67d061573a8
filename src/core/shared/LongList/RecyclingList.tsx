import { FlashList, type FlashListProps, type FlashListRef } from '@shopify/flash-list';
import type { Ref } from 'react';

import { DEVICE_HEIGHT } from '@/constants/device';
import { useFootRoom } from '@/core/components/layout/screenEdges';

/**
 * Of twice this distance the list draws seven tenths ahead: fast flings show no blank space with that. Each row more
 * would be drawn in the frame in which a page of products arrives, and make it longer.
 */
const DRAW_DISTANCE = DEVICE_HEIGHT * 0.42;

/**
 * The list for all long content. It recycles row views: a row's local state (a running animation, an
 * expanded section) survives into the next item unless it is keyed by the item's id.
 */
export function RecyclingList<Item>(props: FlashListProps<Item> & { ref?: Ref<FlashListRef<Item>> }) {
  const paddingBottom = useFootRoom();
  return (
    <FlashList
      bounces={false}
      showsVerticalScrollIndicator={false}
      drawDistance={DRAW_DISTANCE}
      contentContainerStyle={{ paddingBottom }}
      // Items are only ever appended, so the scroll position needs no correction.
      maintainVisibleContentPosition={{ disabled: true }}
      {...props}
    />
  );
}
