import { test as base, expect, type Page } from '@playwright/test';

import { startDemo, type Demo } from '../demo/server.ts';

export { expect };

type Fixtures = {
  /** A demo network of the journey's own, which serves the browser build. */
  demo: Demo;
  /** Lines of the console, for calls that show nothing: analytics, crash reports. */
  log: string[];
  /** Opens the app signed in as this member. */
  signIn: (email?: string) => Promise<void>;
};

export const test = base.extend<Fixtures>({
  // oxlint-disable-next-line no-empty-pattern -- Playwright reads the names of the fixtures that are asked for
  demo: async ({}, use) => {
    const demo = await startDemo({ app: { directory: process.env.APP_DIST ?? 'dist/app' } });
    await use(demo);
    await demo.close();
  },
  baseURL: async ({ demo }, use) => use(demo.url),
  log: async ({ page }, use) => {
    const lines: string[] = [];
    page.on('console', (message) => lines.push(message.text()));
    await use(lines);
  },
  signIn: async ({ context, demo }, use) =>
    use(async (email = 'nora@lantern.example') => {
      const { name, value } = demo.signIn({ email });
      await context.addCookies([{ name, value, url: demo.url, httpOnly: true }]);
    }),
});

/** A tab of the bar at the bottom. */
export function tab(page: Page, name: string) {
  return page.getByRole('tab', { name });
}
