import { act, render, screen } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { Keyboard, type ModalProps } from 'react-native';

import { Modal } from './Modal';
import { ModalLayer } from './modalLayer';

jest.useFakeTimers();

/** What the system was told last, and how it answers. */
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

it('a modal puts the keyboard away, which would lie over it', () => {
  const dismiss = jest.spyOn(Keyboard, 'dismiss').mockClear();
  want({ sheet: true });
  expect(dismiss).toHaveBeenCalledTimes(1);
});

it('a modal that is opened again while it goes comes back once it has gone', () => {
  want({ invitation: true });
  want({});
  // It still comes.
  expect(visible()).toEqual(['invitation']);
  comes('invitation');
  expect(visible()).toEqual([]);
  want({ invitation: true });
  expect(visible()).toEqual([]);
  goes('invitation');
  expect(visible()).toEqual(['invitation']);
});

it('one modal comes after the other, and one that has another over it goes last', () => {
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

it('a modal that the system never shows holds up no other', () => {
  want({ invitation: true, sheet: true });
  expect(visible()).toEqual(['invitation']);
  act(() => jest.advanceTimersByTime(1000));
  expect(visible()).toEqual(['invitation', 'sheet']);
});

it('a modal that comes late and of whose end nobody tells holds up no other', () => {
  want({ invitation: true });
  act(() => jest.advanceTimersByTime(1000));
  want({});
  comes('invitation');
  want({ sheet: true });
  act(() => jest.advanceTimersByTime(1000));
  expect(visible()).toEqual(['sheet']);
});

it('nothing is kept of a modal that has gone with its screen, opened or not', () => {
  const window = new ModalLayer();
  const [opened, unopened] = [1, 2].map(() => new ModalLayer(window, () => undefined));
  opened!.want(true);
  opened!.rest(true);
  for (const layer of [opened!, unopened!]) layer.want(false);
  jest.runAllTimers();
  expect(window['above'].size).toBe(0);
});
