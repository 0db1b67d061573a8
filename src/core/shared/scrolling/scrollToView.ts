import type { ScrollView, View } from 'react-native';

export type Scrolling = Pick<ScrollView, 'scrollTo'> & { getInnerViewRef?: () => unknown };

interface Options {
  /** How much stays in sight above the view. */
  above?: number;
  animated?: boolean;
}

/** Scrolls until a view of the content stands at the top. */
export function scrollToView(
  scroll: Scrolling | null | undefined,
  view: Pick<View, 'measureLayout'> | null | undefined,
  { above = 0, animated = true }: Options = {},
): void {
  const content = scroll?.getInnerViewRef?.();
  if (!scroll || !content) return;
  // Against the content, not the scroll view: that answer doesn't depend on how far it is scrolled.
  view?.measureLayout(content as never, (_, y) => scroll.scrollTo({ y: Math.max(y - above, 0), animated }));
}
