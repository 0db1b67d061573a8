import { defineConfig } from '@playwright/test';

import { findChromium } from './scripts/chromium';

export default defineConfig({
  testDir: 'e2e',
  testMatch: '**/*.journey.ts',
  outputDir: 'test-results',
  globalSetup: './e2e/startShop.ts',
  // Journeys share one machine with the shop: more at once only makes each slower.
  workers: 4,
  fullyParallel: true,
  // The end of `npm test` names what passed only at the second try: it waits for the wrong thing, or the app does.
  retries: process.env.CI ? 1 : 0,
  // At a customer's pace, the longest one takes most of a minute on a busy machine.
  timeout: 120_000,
  expect: { timeout: 10_000 },
  reporter: [['list'], ['json', { outputFile: 'test-results/journeys.json' }]],
  use: {
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    locale: 'en-CA',
    screenshot: 'only-on-failure',
    launchOptions: {
      executablePath: findChromium(),
      // Without a language of UTF-8 it finds no file in a folder with an accent.
      env: { ...process.env, LC_ALL: 'C.UTF-8' },
      args: ['--disable-gpu', '--disable-background-networking', '--disable-component-update', '--disable-sync'],
    },
  },
});
