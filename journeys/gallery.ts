import { test as base, expect } from '@playwright/test';

import { startDemo } from '../demo/server.ts';

export { expect };

/** Gallery pages log a component's callbacks to the console. */
export const test = base.extend<{ reports: string[] }>({
  // oxlint-disable-next-line no-empty-pattern -- Playwright reads which fixtures are asked for
  baseURL: async ({}, use) => {
    const server = await startDemo({ app: { directory: process.env.GALLERY_DIST ?? 'dist/gallery' } });
    await use(server.url);
    await server.close();
  },
  reports: [
    async ({ page }, use) => {
      const lines: string[] = [];
      const faults: string[] = [];
      page.on('pageerror', (error) => faults.push(String(error)));
      page.on('console', (message) => {
        if (message.type() === 'error') faults.push(message.text());
        if (message.type() === 'info') lines.push(message.text());
      });
      await use(lines);
      expect(faults).toEqual([]);
    },
    { auto: true },
  ],
});
