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

const registered: { [Key in Name]: Set<RegisteredViews[Key]> } = {
  scroll: new Set(),
  reviews: new Set(),
  firstSize: new Set(),
  bagButton: new Set(),
};

/**
 * Numbers the views in the order in which they first appeared. A view keeps its number when it is registered again.
 * Otherwise `getRef` could return a view of a covered page.
 */
const numbers = new WeakMap<object, number>();
let viewsSeen = 0;

/**
 * Views of the product page that other components scroll to or focus. If several product pages are open, `getRef`
 * returns the view of the top page.
 */
export const Refs = {
  /** Returns a callback for the view's `ref`. */
  setRef<Key extends Name>(name: Key) {
    const views: Set<RegisteredViews[Key]> = registered[name];
    let own: RegisteredViews[Key] | null = null;
    return (view: RegisteredViews[Key] | null): void => {
      if (own) views.delete(own);
      own = view;
      if (!view) return;
      views.add(view);
      if (!numbers.has(view)) numbers.set(view, ++viewsSeen);
    };
  },

  getRef<Key extends Name>(name: Key): RegisteredViews[Key] | undefined {
    const views: Set<RegisteredViews[Key]> = registered[name];
    return [...views].sort((one, other) => (numbers.get(one) ?? 0) - (numbers.get(other) ?? 0)).at(-1);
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

/** Scrolls the product sheet to the reviews, if the page shows any. */
export function scrollInTheFirstDrawer(): void {
  startLongMovement();
  scrollToView(Refs.getRef('scroll'), Refs.getRef('reviews'));
}
