import type { View } from 'react-native';

import { type Scrolling, scrollToView } from '@/core/shared/scrolling/scrollToView';
import { ignoreSecondTaps } from '@/platform/movement';

interface RegisteredViews {
  /** The scroll view of the product sheet. */
  scroll: Scrolling;
  /** The section with the reviews. */
  reviews: Pick<View, 'measureLayout'>;
  /** The view around the first size's button. */
  firstSize: View;
  /** The button that adds the chosen size to the bag. */
  bagButton: View;
}
type Name = keyof RegisteredViews;

/** The views of each open product page, by the id of the page. */
const registered: { [Key in Name]: Map<number, RegisteredViews[Key]> } = {
  scroll: new Map(),
  reviews: new Map(),
  firstSize: new Map(),
  bagButton: new Map(),
};

/** Views of the product page that other components scroll to or focus. */
export const Refs = {
  /** Returns a callback for the view's `ref`. */
  setRef<Key extends Name>(name: Key, page: number) {
    const views: Map<number, RegisteredViews[Key]> = registered[name];
    return (view: RegisteredViews[Key] | null): void => {
      if (view) views.set(page, view);
      else views.delete(page);
    };
  },

  getRef<Key extends Name>(name: Key, page: number): RegisteredViews[Key] | undefined {
    const views: Map<number, RegisteredViews[Key]> = registered[name];
    return views.get(page);
  },

  /** Removes all registered views with this name. A view is registered again when it mounts. */
  remove(name: Name): void {
    registered[name].clear();
  },

  clear(): void {
    for (const views of Object.values(registered)) views.clear();
  },
};

/** Like `ignoreSecondTaps`, but lasts longer. Call this when the product sheet comes up or scrolls far. */
export function startLongMovement(): void {
  ignoreSecondTaps();
  for (const later of [300, 500]) setTimeout(ignoreSecondTaps, later);
}

/** Pages that must show their reviews. The product sheet scrolls again while the content above them is still loading. */
export const pagesAtReviews = new Set<number>();

/** Scrolls the product sheet to the reviews, if the page shows any. */
export function scrollInTheFirstDrawer(page: number): void {
  pagesAtReviews.add(page);
  startLongMovement();
  scrollToView(Refs.getRef('scroll', page), Refs.getRef('reviews', page));
}
