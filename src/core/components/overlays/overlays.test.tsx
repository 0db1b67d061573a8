import { NavigationContext } from '@react-navigation/native';
import { configureStore } from '@reduxjs/toolkit';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { AccessibilityInfo, AppState, Keyboard, StyleSheet, Text } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';

import { COLORS } from '@/constants/colors';
import { showActionSheet, showAlert } from '@/platform/dialogs';
import { QAV } from '@/runtime/QAV';
import { ToastAdd, toastReducer, ToastType } from '@/store/toasts';

import { ActivityIndicatorProvider, useActivityIndicator } from '../feedback/ActivityIndicatorProvider';
import { GlobalActivityIndicator } from '../feedback/GlobalActivityIndicator';
import { QAVActivityIndicatorScreen } from '../feedback/QAVActivityIndicatorScreen';
import { ToastProvider, type ToastRequest, useToast } from '../feedback/ToastProvider';
import { Toasts } from '../feedback/Toasts';
import { BottomSheetModal } from './BottomSheetModal';
import { DialogHost } from './DialogHost';
import { QAVModal } from './QAVModal';

jest.mock('@/store', () => {
  const { useDispatch, useSelector } = jest.requireActual('react-redux');
  return { useAppDispatch: useDispatch, useAppSelector: useSelector };
});
jest.useFakeTimers();

const auth = (state = { isLoading: false }, action: { type: string; payload?: boolean }) =>
  action.type === 'signingIn' ? { isLoading: action.payload === true } : state;
const app = (state: { toasts?: never } | undefined, action: never) => ({
  toasts: toastReducer(state?.toasts, action),
});

function show(children: ReactNode) {
  const store = configureStore({ reducer: { app, auth } as never });
  const metrics = {
    frame: { x: 0, y: 0, width: 390, height: 844 },
    insets: { top: 47, bottom: 34, left: 0, right: 0 },
  };
  const all = (content: ReactNode) => (
    <SafeAreaProvider initialMetrics={metrics}>
      <Provider store={store}>{content}</Provider>
    </SafeAreaProvider>
  );
  render(all(children));
  return {
    dispatch: (action: { type: string; payload?: unknown }) => act(() => void store.dispatch(action as never)),
    redraw: (content: ReactNode) => screen.rerender(all(content)),
  };
}
const pass = (milliseconds: number) => act(() => jest.advanceTimersByTime(milliseconds));
/** Searches hidden elements as well, because the area around a sheet is hidden from screen readers. */
const pressBeside = (testID: string) =>
  fireEvent(screen.getByTestId(testID, { includeHiddenElements: true }), 'responderRelease');
const isShown = (text: string) => screen.queryByText(text) != null;

describe('toasts of a screen', () => {
  let toast: ReturnType<typeof useToast>;
  const Screen = () => {
    toast = useToast();
    return null;
  };
  const add = (message: string, request: Partial<ToastRequest> = {}) =>
    act(() => toast.addToast({ message, showToast: true, toastId: message, ...request }));

  beforeEach(() => {
    show(
      <ToastProvider>
        <Screen />
      </ToastProvider>,
    );
  });

  it('disappear after their own duration', () => {
    add('usual');
    add('longer', { duration: 5000 });
    add('for good', { duration: 0 });
    pass(2999);
    expect(['usual', 'longer', 'for good'].map(isShown)).toEqual([true, true, true]);
    pass(1);
    expect(['usual', 'longer', 'for good'].map(isShown)).toEqual([false, true, true]);
    pass(60_000);
    expect(['longer', 'for good'].map(isShown)).toEqual([false, true]);
  });

  it('stay for the full duration when the same message is shown again', () => {
    add('refused');
    pass(2000);
    add('refused');
    pass(2999);
    expect(isShown('refused')).toBe(true);
    pass(1);
    expect(isShown('refused')).toBe(false);
  });

  it('stay until the customer returns to the app', async () => {
    const listen = jest.spyOn(AppState, 'addEventListener');
    Object.assign(AppState, { currentState: 'background' });
    add('refused');
    pass(60_000);
    expect(isShown('refused')).toBe(true);
    Object.assign(AppState, { currentState: 'active' });
    await act(async () => listen.mock.calls.forEach(([, tell]) => tell('active')));
    pass(3000);
    expect(isShown('refused')).toBe(false);
  });

  it('have a text colour for each type', () => {
    const colours = [undefined, ToastType.ERROR, ToastType.WARNING].map((type) => {
      add(`told ${String(type)}`, { type });
      return StyleSheet.flatten(screen.getByText(`told ${String(type)}`).props.style).color;
    });
    expect(colours).toEqual([COLORS.WHITE, COLORS.LIPSTICK_RED, COLORS.BURNT_OLD_CEDAR]);
  });

  it('close at the same time if they have the same id', () => {
    add('first', { toastId: 'bag' });
    add('second', { toastId: 'bag' });
    add('other');
    fireEvent.press(screen.getAllByTestId('button-close-toast')[0]!);
    expect(['first', 'second', 'other'].map(isShown)).toEqual([false, false, true]);
  });
});

it('toasts in the Redux store show one at a time, for 15 seconds or until pressed', () => {
  const { dispatch } = show(<Toasts />);
  ['one', 'two', 'three'].forEach((text) => dispatch(ToastAdd({ id: text, text })));
  const shown = () => ['one', 'two', 'three'].filter(isShown);

  expect(shown()).toEqual(['one']);
  pass(10_000);
  fireEvent.press(screen.getByTestId('store-toast'));
  expect(shown()).toEqual(['two']);
  pass(14_999);
  expect(shown()).toEqual(['two']);
  pass(1);
  expect(shown()).toEqual(['three']);
});

it('announces a toast on iPhones, which have no live regions', () => {
  const say = jest.spyOn(AccessibilityInfo, 'announceForAccessibilityWithOptions');
  const { dispatch } = show(<Toasts />);
  dispatch(ToastAdd({ id: 'refused', text: 'The card was refused' }));
  expect(say).toHaveBeenLastCalledWith('The card was refused', { queue: true });
});

it('a touch on the screen below dismisses a toast that was visible long enough to be read', () => {
  const { dispatch } = show(
    <Toasts>
      <Text>Next step</Text>
    </Toasts>,
  );
  const touch = () => fireEvent(screen.getByText('Next step'), 'startShouldSetResponderCapture');
  ['refused', 'later'].forEach((text) => dispatch(ToastAdd({ id: text, text })));

  touch();
  expect(isShown('refused')).toBe(true);
  pass(2000);
  touch();
  touch();
  expect(['refused', 'later'].map(isShown)).toEqual([false, true]);
});

it('the network overlay is visible until the last request has ended, and during a sign-in', () => {
  const { dispatch } = show(<QAVActivityIndicatorScreen />);
  const isCovered = () => screen.queryByTestId('network-activity-indicator') != null;

  act(() => QAV.beginNetworkRequest('a'));
  act(() => QAV.beginNetworkRequest('b'));
  act(() => QAV.endNetworkRequest('a'));
  expect(isCovered()).toBe(true);
  act(() => QAV.endNetworkRequest('b'));
  expect(isCovered()).toBe(false);
  dispatch({ type: 'signingIn', payload: true });
  expect(isCovered()).toBe(true);
});

it('a screen can show the global activity indicator, but only inside its provider', () => {
  let activity: ReturnType<typeof useActivityIndicator> | undefined;
  const Screen = () => {
    activity = useActivityIndicator();
    return null;
  };
  show(
    <ActivityIndicatorProvider>
      <GlobalActivityIndicator />
      <Screen />
    </ActivityIndicatorProvider>,
  );
  expect(screen.queryByTestId('global-activity-indicator')).toBeNull();
  act(() => activity?.setActivityIndicator(true));
  expect(screen.getByTestId('global-activity-indicator')).toBeTruthy();

  jest.spyOn(console, 'error').mockImplementation(() => {});
  expect(() => show(<Screen />)).toThrow('useActivityIndicator must be used within a ActivityIndicatorProvider');
});

it('a press outside a bottom sheet closes it, a press on its content does not', () => {
  const onRequestClose = jest.fn();
  show(
    <BottomSheetModal isVisible onRequestClose={onRequestClose}>
      <Text>content</Text>
    </BottomSheetModal>,
  );
  fireEvent(screen.getByText('content'), 'responderRelease');
  expect(onRequestClose).not.toHaveBeenCalled();
  pressBeside('bottom-sheet-backdrop');
  pass(400);
  expect(onRequestClose).toHaveBeenCalledTimes(1);
});

it('a bottom sheet closes when another screen opens', () => {
  const onRequestClose = jest.fn();
  const listeners: Record<string, () => void> = {};
  const navigation = {
    addListener: (event: string, listener: () => void) => {
      listeners[event] = listener;
      return () => delete listeners[event];
    },
  };
  const sheet = (isVisible: boolean) => (
    <NavigationContext value={navigation as never}>
      <BottomSheetModal isVisible={isVisible} onRequestClose={onRequestClose} />
    </NavigationContext>
  );
  const { redraw } = show(sheet(true));
  act(() => listeners.blur?.());
  expect(onRequestClose).toHaveBeenCalledTimes(1);
  redraw(sheet(false));
  expect(listeners.blur).toBeUndefined();
});

it('the main button of a modal closes it and runs the action, the second button only closes it', () => {
  const calls: string[] = [];
  show(
    <QAVModal
      visible
      modalText={'a' as never}
      upperButtonText={'b' as never}
      lowerButtonText={'c' as never}
      onRequestClose={() => calls.push('close')}
      onPressAction={() => calls.push('act')}
    />,
  );
  fireEvent.press(screen.getByTestId('qav-modal-upper-button'));
  expect(calls).toEqual(['close', 'act']);
  fireEvent.press(screen.getByTestId('qav-modal-lower-button'));
  expect(calls).toEqual(['close', 'act', 'close']);
});

it('alerts and action sheets open one after the other and return the pressed button', async () => {
  const onDelete = jest.fn();
  let choice: Promise<number> | undefined;
  const dropKeyboard = jest.spyOn(Keyboard, 'dismiss');
  show(<DialogHost />);
  act(() => {
    showAlert('Delete?', undefined, [
      { text: 'No', style: 'cancel' },
      { text: 'Yes', onPress: onDelete },
    ]);
    choice = showActionSheet({ options: ['Camera', 'Gallery', 'Cancel'], cancelIndex: 2 });
  });
  // The keyboard must close, or it would cover the dialog.
  expect(dropKeyboard).toHaveBeenCalled();
  expect(isShown('Camera')).toBe(false);
  fireEvent.press(screen.getByText('Yes'));
  expect(onDelete).toHaveBeenCalledTimes(1);
  pressBeside('action-sheet-backdrop');
  await expect(choice).resolves.toBe(2);
  expect(screen.queryByTestId('action-sheet')).toBeNull();
});
