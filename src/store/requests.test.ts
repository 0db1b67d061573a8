import { configureStore, createAsyncThunk, createSlice } from '@reduxjs/toolkit';

import { store as appStore } from '.';
import { customerLeft } from './customerLeft';
import { handleResponses, withErrorToast } from './requests';
import { STATUS, type Status } from './status';

const waiting: { resolve: (text: string) => void; reject: (reason: Error) => void }[] = [];
const read = createAsyncThunk<string, string>(
  'read',
  () => new Promise<string>((resolve, reject) => waiting.push({ resolve, reject })),
);

const initialState = { requests: {} as Record<string, string>, status: STATUS.DEFAULT as Status, text: '' };
const slice = createSlice({
  name: 'texts',
  initialState,
  reducers: {},
  extraReducers: (builder) => {
    builder.addCase(customerLeft, () => initialState);
    handleResponses(builder, read, {
      status: 'status',
      answered: (state, { payload }) => {
        state.text = payload;
      },
    });
  },
});

const settled = () => new Promise((done) => setTimeout(done));

beforeEach(() => waiting.splice(0));

it('uses only the newest request of a kind, even if an older one finishes first', async () => {
  const store = configureStore({ reducer: slice.reducer });
  void store.dispatch(read('first'));
  void store.dispatch(read('second'));
  waiting[0]?.reject(new Error('late'));
  await settled();
  expect(store.getState()).toMatchObject({ status: 'FETCHING', text: '' });
  waiting[1]?.resolve('second');
  await settled();
  expect(store.getState()).toMatchObject({ status: 'SUCCESS', text: 'second' });
});

it('ignores a response after the slice was reset', async () => {
  const store = configureStore({ reducer: slice.reducer });
  void store.dispatch(read('mine'));
  store.dispatch(customerLeft());
  waiting[0]?.resolve('mine');
  await settled();
  expect(store.getState()).toEqual(initialState);
});

it('removes the message of a failed request only if a later request succeeds', async () => {
  jest.spyOn(console, 'log').mockReturnValue(undefined);
  const messages = () => appStore.getState().app.toasts.length;
  const request = (work: () => Promise<unknown>) =>
    withErrorToast(appStore.dispatch, 'Wishlist', 'update', work).catch(() => undefined);
  let respond = () => {};
  const earlier = request(() => new Promise<void>((resolve) => (respond = resolve)));
  await request(() => Promise.reject(new Error('The service is down.')));
  respond();
  await earlier;
  expect(messages()).toBe(1);
  await request(() => Promise.resolve());
  expect(messages()).toBe(0);
});
