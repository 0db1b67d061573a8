import type { FlashListProps } from '@shopify/flash-list';
import { type ReactNode, Suspense, use, useLayoutEffect, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { StyleSheet, View } from 'react-native';

import { RecyclingList } from './RecyclingList';

/**
 * In a browser the screens below the one in front, and those of other tabs, have no size. A list that
 * measured itself there would lose its rows and the place where it was scrolled to, so it rests until
 * it is in sight again.
 */
export function LongList<Item>(props: FlashListProps<Item>) {
  const frame = useRef<View>(null);
  const [isOutOfSight, setOutOfSight] = useState(false);

  useLayoutEffect(() => {
    const observer = new ResizeObserver(([entry]) => {
      // At once: the next frame would show the screen without its list.
      flushSync(() => setOutOfSight(!entry?.contentRect.width));
    });
    observer.observe(frame.current as unknown as Element);
    return () => observer.disconnect();
  }, []);

  return (
    <View ref={frame} style={styles.frame}>
      <Suspense>
        <Resting isResting={isOutOfSight}>
          <RecyclingList {...props} />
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
