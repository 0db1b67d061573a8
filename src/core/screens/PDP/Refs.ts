import type { View } from 'react-native';

import { type Scrolling, scrollToView } from '@/core/shared/scrolling/scrollToView';
import { startMoving } from '@/platform/movement';

interface RegisteredViews {
  /** The content of the information sheet. */
  scroll: Scrolling;
  /** The reviews in it. */
  reviews: Pick<View, 'measureLayout'>;
  /** Around the button of the first size. */
  firstSize: View;
}
type Name = keyof RegisteredViews;

const registered: { [Key in Name]: Set<RegisteredViews[Key]> } = {
  scroll: new Set(),
  reviews: new Set(),
  firstSize: new Set(),
};

/** Views in the order in which they first appeared: a lower page that is drawn again must not count as the newest. */
const numbers = new WeakMap<object, number>();
let viewsSeen = 0;

/**
 * Views of the product page to which its parts lead. Several pages may lie over each other: the one opened
 * last counts, and after it has gone the one below.
 */
export const Refs = {
  /** For `ref` of the view. */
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

  /** Forgets the views of this name until they appear anew. */
  remove(name: Name): void {
    registered[name].clear();
  },

  clear(): void {
    for (const views of Object.values(registered)) views.clear();
  },
};

/** The information sheet comes up, or scrolls far: either takes longer than one movement. */
export function startLongMovement(): void {
  startMoving();
  for (const later of [300, 500]) setTimeout(startMoving, later);
}

/** Scrolls the information sheet to the reviews, if the page shows any. */
export function scrollInTheFirstDrawer(): void {
  startLongMovement();
  scrollToView(Refs.getRef('scroll'), Refs.getRef('reviews'));
}
