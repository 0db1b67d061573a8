import { pageShowsApp } from './src/platform/page';

// Loaded only where the app really runs: in a browser this page can also be the frame around it.
// eslint-disable-next-line @typescript-eslint/no-require-imports
if (pageShowsApp()) require('./src/app/entry');
