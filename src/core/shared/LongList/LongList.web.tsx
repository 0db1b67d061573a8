import type { FlashListProps, FlashListRef } from '@shopify/flash-list';
import { type ReactNode, Suspense, use, useLayoutEffect, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { StyleSheet, View } from 'react-native';

import { RecyclingList } from './RecyclingList';

/**
 * In a browser, hidden screens have `display: none` and therefore no size. A list that measured itself on a hidden
 * screen would lose its rows and scroll position. This component freezes the list until the screen is visible again.
 */
export function LongList<Item>(props: FlashListProps<Item>) {
  const frame = useRef<View>(null);
  const list = useRef<FlashListRef<Item>>(null);
  const [isOutOfSight, setOutOfSight] = useState(false);
  // The scroll position. The list's own value wrongly includes the height of the header until the first scroll.
  const scrolledTo = useRef(0);

  useLayoutEffect(() => {
    const view = frame.current as unknown as HTMLElement;
    let wasHidden = false;
    const look = () => {
      const isHidden = !view.offsetWidth;
      if (isHidden === wasHidden) return;
      wasHidden = isHidden;
      // Update synchronously, or the screen would be visible without its list for one frame.
      flushSync(() => setOutOfSight(isHidden));
      if (isHidden || !list.current) return;
      // Restore the scroll position, which browsers can lose while the list is hidden.
      list.current.scrollToOffset({ offset: scrolledTo.current, animated: false });
    };
    const sizes = new ResizeObserver(look);
    sizes.observe(view);
    // Also observe the parent elements, to freeze the list as soon as one of them is hidden. The `ResizeObserver`
    // reacts one frame later, when the list may already have lost its rows.
    const changes = new MutationObserver(look);
    for (let above = view.parentElement; above; above = above.parentElement) {
      changes.observe(above, { attributeFilter: ['style', 'class'] });
    }
    return () => {
      sizes.disconnect();
      changes.disconnect();
    };
  }, []);

  return (
    <View ref={frame} style={styles.frame}>
      <Suspense>
        <Resting isResting={isOutOfSight}>
          <RecyclingList
            {...props}
            ref={list}
            onScroll={(event) => {
              scrolledTo.current = event.nativeEvent.contentOffset.y;
              props.onScroll?.(event);
            }}
          />
        </Resting>
      </Suspense>
    </View>
  );
}

const never = new Promise<never>(() => undefined);

function Resting({ isResting, children }: { isResting: boolean; children: ReactNode }) {
  if (isResting) use(never);
  return children;
}

const styles = StyleSheet.create({ frame: { flex: 1 } });
