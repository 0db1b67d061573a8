export * from './sessionReducer';
export { sessionSlice } from './sessionSlice';
export * from './sessionThunks';
