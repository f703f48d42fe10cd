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
  // Long enough for a busy machine.
  timeout: 180_000,
  expect: { timeout: 30_000 },
  retries: process.env.CI ? 1 : 0,
  reporter: process.env.CI ? [['line'], ['json', { outputFile: 'test-results/journeys.json' }]] : 'list',
  use: {
    // The package's own `args` are left out: they switch off web security.
    launchOptions: { executablePath: await chromium.executablePath() },
    viewport: { width: 412, height: 915 },
    hasTouch: true,
    locale: 'en-US',
    timezoneId: 'Europe/Berlin',
    screenshot: 'only-on-failure',
    trace: 'retain-on-failure',
  },
});
