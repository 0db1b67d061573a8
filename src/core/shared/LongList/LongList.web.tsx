import type { FlashListProps, FlashListRef } from '@shopify/flash-list';
import { type ReactNode, Suspense, use, useLayoutEffect, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { StyleSheet, View, type ViewProps } from 'react-native';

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
            CellRendererComponent={Row}
            onCommitLayoutEffect={() =>
              sortRows([...(frame.current as unknown as HTMLElement).querySelectorAll<HTMLElement>('[data-row]')])
            }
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

/** Adds the item's index to a row, for `sortRows`. */
function Row({ index, ...props }: ViewProps & { index: number }) {
  const data = { dataSet: { row: index } };
  return <View {...props} {...data} />;
}

/**
 * Moves reused rows to their new place in the document, because Tab and screen readers follow the document's order.
 * The focused row must not move, or it would lose the focus. The other rows move around it.
 */
function sortRows(rows: HTMLElement[]): void {
  rows.sort((row, other) => Number(row.dataset.row) - Number(other.dataset.row));
  const focused = rows.findIndex((row) => row.contains(document.activeElement));
  // While scrolling, rows are reused at both ends. Starting from the middle, only these rows have to move.
  const start = focused < 0 ? Math.floor(rows.length / 2) : focused;
  for (let i = start + 1; i < rows.length; i++) {
    if (rows[i - 1]!.nextSibling !== rows[i]) rows[i - 1]!.after(rows[i]!);
  }
  for (let i = start - 1; i >= 0; i--) {
    if (rows[i + 1]!.previousSibling !== rows[i]) rows[i + 1]!.before(rows[i]!);
  }
}

const never = new Promise<never>(() => undefined);

function Resting({ isResting, children }: { isResting: boolean; children: ReactNode }) {
  if (isResting) use(never);
  return children;
}

const styles = StyleSheet.create({ frame: { flex: 1 } });
