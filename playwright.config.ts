import { defineConfig } from '@playwright/test';
import chromium from '@sparticuz/chromium';

// Journeys begin on a Tuesday morning, 9:30 in London, whatever the machine's clock and zone say.
if (process.env.AT_SHIFT === undefined) {
  process.env.TZ = 'Europe/Berlin';
  process.env.AT_SHIFT = String(Date.parse('2027-01-12T09:30Z') - Date.now());
  process.env.NODE_OPTIONS = `${process.env.NODE_OPTIONS ?? ''} --import ${new URL('scripts/at.mjs', import.meta.url)}`;
}

export default defineConfig({
  testDir: 'journeys',
  testMatch: '*.journey.ts',
  outputDir: 'test-results',
  fullyParallel: true,
  workers: Number(process.env.JOURNEY_WORKERS ?? 6),
  // On a busy machine everything takes its time; where all is well, long limits cost nothing.
  timeout: 180_000,
  expect: { timeout: 30_000 },
  retries: process.env.CI ? 1 : 0,
  reporter: process.env.CI ? [['line'], ['json', { outputFile: 'test-results/journeys.json' }]] : 'list',
  use: {
    // The browser comes with the package; its own arguments switch safety off and are not used.
    launchOptions: { executablePath: await chromium.executablePath() },
    viewport: { width: 412, height: 915 },
    hasTouch: true,
    locale: 'en-US',
    timezoneId: 'Europe/Berlin',
    screenshot: 'only-on-failure',
    trace: 'retain-on-failure',
  },
});
