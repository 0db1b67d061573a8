// Phones have all screens in one bundle.
export { AppWindows } from './AppWindows';
export { screenOf } from './routes';
