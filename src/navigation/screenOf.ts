// Phones have all screens in one bundle.
export { screenOf } from './routes';
