import { type ReactNode, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { timeSince } from '@/platform/clock';
import { useAppDispatch, useAppSelector } from '@/store';
import { removeToasts } from '@/store/toasts';

import { StoreToast } from './StoreToast';

/**
 * For this time in milliseconds, touches outside the toast don't dismiss it, so that customers can read the message.
 */
const READING_TIME = 2000;

/**
 * Shows the toasts in the Redux store above all screens, one at a time. Once customers have had time to read a toast,
 * their next touch on the screen dismisses it, so that an old error doesn't stay visible after a successful retry.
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
    // Returning false leaves the touch to the views below.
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
