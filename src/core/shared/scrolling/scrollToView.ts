import type { ScrollView, View } from 'react-native';

export type Scrolling = Pick<ScrollView, 'scrollTo'> & { getInnerViewRef?: () => unknown };

interface Options {
  /** How much space stays visible above the view. */
  above?: number;
  animated?: boolean;
}

/** Scrolls until the view is at the top of the visible area. */
export function scrollToView(
  scroll: Scrolling | null | undefined,
  view: Pick<View, 'measureLayout'> | null | undefined,
  { above = 0, animated = true }: Options = {},
): void {
  const content = scroll?.getInnerViewRef?.();
  if (!scroll || !content) return;
  // Measure against the content instead of the scroll view, so that the result doesn't depend on the scroll position.
  view?.measureLayout(content as never, (_, y) => scroll.scrollTo({ y: Math.max(y - above, 0), animated }));
}
