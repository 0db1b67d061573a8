import { FlashList, type FlashListProps } from '@shopify/flash-list';

import { DEVICE_HEIGHT } from '@/constants/device';

/** Drawn ahead above and below the window, so that a quick throw of the list finds its rows there. */
const DRAW_DISTANCE = DEVICE_HEIGHT * 1.2;

/**
 * The list for everything that can get long: it holds views for what is in sight and a little more,
 * and fills them with other items while it moves. So what a row keeps to itself (a playing animation,
 * an opened part) needs the item's id as its key.
 */
export function RecyclingList<Item>(props: FlashListProps<Item>) {
  return (
    <FlashList
      bounces={false}
      showsVerticalScrollIndicator={false}
      drawDistance={DRAW_DISTANCE}
      // Lists here only grow at their end: there is no place to keep.
      maintainVisibleContentPosition={{ disabled: true }}
      {...props}
    />
  );
}
