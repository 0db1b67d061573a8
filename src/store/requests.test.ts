import { configureStore, createAsyncThunk, createSlice } from '@reduxjs/toolkit';

import { customerLeft } from './customerLeft';
import { handleResponses } from './requests';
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
