import { type ReactNode, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { timeSince } from '@/platform/clock';
import { useAppDispatch, useAppSelector } from '@/store';
import { removeToasts } from '@/store/toasts';

import { StoreToast } from './StoreToast';

/** Impatient customers press again before they have seen a message. */
const READING_TIME = 2000;

/**
 * Shows the toasts of the store over every screen, one after the other. What has been read goes with the next
 * thing that the customer does there: a message must not stand above what has worked since.
 */
export function Toasts({ children }: { children?: ReactNode }) {
  const toast = useAppSelector((state) => state.app.toasts[0]);
  const dispatch = useAppDispatch();
  const shownSince = useRef(0);
  useEffect(() => {
    shownSince.current = Date.now();
  }, [toast]);

  const goOn = () => {
    if (toast && timeSince(shownSince.current) >= READING_TIME) dispatch(removeToasts(toast.id));
    // Hears of each touch without taking it.
    return false;
  };
  return (
    <>
      <View style={styles.screens} onStartShouldSetResponderCapture={goOn}>
        {children}
      </View>
      {toast && <StoreToast key={toast.id} value={toast} onDismiss={() => dispatch(removeToasts(toast.id))} />}
    </>
  );
}

const styles = StyleSheet.create({ screens: { flex: 1 } });
