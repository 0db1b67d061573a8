import { pageShowsApp } from './src/platform/page';

// In a browser, this page may also be the sign-in popup, which doesn't show the app.
// eslint-disable-next-line @typescript-eslint/no-require-imports
if (pageShowsApp()) require('./src/app/entry');
