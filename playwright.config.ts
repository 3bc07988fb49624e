import { defineConfig } from '@playwright/test';

import { PHONE } from './e2e/phone';

// `npm test` builds the app for the browser and for Android first, and names the browser.
export default defineConfig({
  projects: [
    { name: 'browser', testDir: 'e2e' },
    { name: 'phone', testDir: 'phone' },
  ],
  fullyParallel: true,
  // The tests wait for a good part of their time, for the app or on purpose.
  workers: '150%',
  // Most tests walk a long road, and a busy machine is no fault of the app.
  timeout: 180_000,
  expect: { timeout: 15_000, toPass: { timeout: 30_000 } },
  reporter: [['list']],
  use: {
    ...PHONE,
    launchOptions: { executablePath: process.env.ORVANE_BROWSER ?? '/usr/bin/chromium' },
    // What is not there is told after seconds, with its name.
    actionTimeout: 30_000,
    // A trace slows every step so much that it changes what is measured. Ask for one with `--trace on`.
    screenshot: 'only-on-failure',
  },
});
