import { pageShowsApp } from './src/platform/page';

// In a browser the page can have another job than showing the app.
// eslint-disable-next-line @typescript-eslint/no-require-imports
if (pageShowsApp()) require('./src/app/entry');
