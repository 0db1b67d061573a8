import { defineConfig } from '@playwright/test';

import { findChromium } from './scripts/chromium';

export default defineConfig({
  testDir: 'e2e',
  testMatch: '**/*.journey.ts',
  outputDir: 'test-results',
  globalSetup: './e2e/startShop.ts',
  // All journeys share one machine with the shop, so more workers would only slow each journey down.
  workers: 4,
  fullyParallel: true,
  // `npm test` lists the journeys that passed only after a retry. The cause is a race condition in the journey
  // or in the app.
  retries: process.env.CI ? 1 : 0,
  // Journeys run at a customer's speed. The longest one takes almost a minute on a busy machine.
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
      // Without a UTF-8 locale, Chromium doesn't find files in a folder with an accent in its name.
      env: { ...process.env, LC_ALL: 'C.UTF-8' },
      args: ['--disable-gpu', '--disable-background-networking', '--disable-component-update', '--disable-sync'],
    },
  },
});
