import { act, render, screen } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { Keyboard, type ModalProps } from 'react-native';

import { Modal } from './Modal';
import { appTouched, ModalLayer, withoutModals } from './modalLayer';

jest.useFakeTimers();

/** The latest props of each native modal, by test id. */
const mockSystem = new Map<string, ModalProps>();
jest.mock('react-native/Libraries/Modal/Modal', () => ({
  __esModule: true,
  default: (props: PropsWithChildren<ModalProps>) => {
    mockSystem.set(props.testID!, props);
    return props.visible && props.children;
  },
}));

const visible = () => [...mockSystem].filter(([, props]) => props.visible).map(([name]) => name);
const comes = (name: string) => act(() => mockSystem.get(name)!.onShow!({} as never));
const goes = (name: string) => act(() => mockSystem.get(name)!.onDismiss!());

interface WindowsProps {
  invitation?: boolean;
  sheet?: boolean;
  list?: boolean;
}
const windows = ({ invitation = false, sheet = false, list = false }: WindowsProps) => (
  <>
    <Modal testID="invitation" visible={invitation} />
    <Modal testID="sheet" visible={sheet}>
      <Modal testID="list" visible={list} />
    </Modal>
  </>
);

beforeEach(() => {
  jest.runAllTimers();
  mockSystem.clear();
  render(windows({}));
});
const want = (wanted: WindowsProps) => screen.rerender(windows(wanted));

it('closes the keyboard when a modal opens', () => {
  const dismiss = jest.spyOn(Keyboard, 'dismiss').mockClear();
  want({ sheet: true });
  expect(dismiss).toHaveBeenCalledTimes(1);
});

it('shows a modal again if it is reopened while it is closing', () => {
  want({ invitation: true });
  want({});
  // The modal is still opening, so it can't close yet.
  expect(visible()).toEqual(['invitation']);
  comes('invitation');
  expect(visible()).toEqual([]);
  want({ invitation: true });
  expect(visible()).toEqual([]);
  goes('invitation');
  expect(visible()).toEqual(['invitation']);
});

it('opens modals one after the other, and closes the topmost modal first', () => {
  want({ invitation: true, sheet: true });
  comes('invitation');
  want({ sheet: true, list: true });
  expect(visible()).toEqual([]);
  goes('invitation');
  expect(visible()).toEqual(['sheet']);
  comes('sheet');
  expect(visible()).toEqual(['sheet', 'list']);
  comes('list');
  want({});
  expect(visible()).toEqual(['sheet']);
  goes('list');
  expect(visible()).toEqual([]);
});

it('opens the next modal when the system never shows the first one', () => {
  want({ invitation: true, sheet: true });
  expect(visible()).toEqual(['invitation']);
  act(() => jest.advanceTimersByTime(1000));
  expect(visible()).toEqual(['invitation', 'sheet']);
});

it('opens the next modal when the first one is shown late and its close event never arrives', () => {
  want({ invitation: true });
  act(() => jest.advanceTimersByTime(1000));
  want({});
  comes('invitation');
  want({ sheet: true });
  act(() => jest.advanceTimersByTime(1000));
  expect(visible()).toEqual(['sheet']);
});

it('keeps no reference to a modal after its screen has closed, whether or not the modal was shown', () => {
  const window = new ModalLayer();
  const [opened, unopened] = [1, 2].map(() => new ModalLayer(window, () => undefined));
  opened!.want(true);
  opened!.rest(true);
  for (const layer of [opened!, unopened!]) layer.want(false);
  jest.runAllTimers();
  expect(window['above'].size).toBe(0);
});

it('hides all modals before the in-app browser opens, and shows them again after the browser has closed', async () => {
  const wait = () => act(() => jest.advanceTimersByTimeAsync(1000));
  want({ invitation: true });
  comes('invitation');
  let close = () => {};
  const open = jest.fn(() => new Promise<void>((resolve) => (close = resolve)));
  await act(async () => void withoutModals(open));
  expect(visible()).toEqual([]);
  expect(open).not.toHaveBeenCalled();
  // The system never reports that the modal is hidden.
  await wait();
  expect(open).toHaveBeenCalledTimes(1);
  want({ sheet: true });
  await wait();
  expect(visible()).toEqual([]);
  close();
  await wait();
  expect(visible()).toEqual(['sheet']);
});

it('shows the modals again when the customer touches the app but iOS never reports that the browser has closed', async () => {
  const wait = () => act(() => jest.advanceTimersByTimeAsync(1000));
  want({ sheet: true });
  comes('sheet');
  await act(async () => void withoutModals(() => new Promise(() => undefined)));
  await wait();
  // The browser is still opening.
  appTouched();
  await wait();
  expect(visible()).toEqual([]);
  appTouched();
  await wait();
  expect(visible()).toEqual(['sheet']);
});
