import { mergedTranslator } from '@/localisation';
import { LogLevel } from '@/runtime/LogService';
import { store } from '@/store';

import { addToast, addToastI18n, removeToasts } from '.';

const toasts = () => store.getState().app.toasts;

beforeEach(() => jest.spyOn(console, 'log').mockImplementation());
afterEach(() => {
  toasts().forEach(({ id }) => store.dispatch(removeToasts(id)));
  jest.restoreAllMocks();
});

it('shows the same text only once until it is removed', () => {
  const fail = (text: string) => store.dispatch(addToast('Area', text, new Error('failed')));
  fail('No bag');
  fail('No bag');
  fail('No stores');
  expect(toasts().map(({ text }) => text)).toEqual(['No bag', 'No stores']);

  store.dispatch(removeToasts(toasts()[0]!.id));
  fail('No bag');
  expect(toasts().map(({ text }) => text)).toEqual(['No stores', 'No bag']);
});

it('shows the general text if the key has no text', () => {
  store.dispatch(addToastI18n('NoSuchArea', 'one', new Error('failed')));
  store.dispatch(addToastI18n('NoSuchArea', 'two', new Error('failed')));
  expect(toasts().map(({ text }) => text)).toEqual([mergedTranslator.t('global.toasts.messages.GENERAL')]);
});

it('requires data for error toasts, but not for information toasts', () => {
  expect(() => store.dispatch(addToast('Area', 'Silent'))).toThrow('requires data');
  expect(toasts()).toEqual([]);
  store.dispatch(addToast('Area', 'Notice', undefined, LogLevel.Info));
  expect(toasts()).toHaveLength(1);
});
