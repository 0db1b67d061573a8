export { RecyclingList as LongList } from './RecyclingList';
