import { test as base, expect, type Page } from '@playwright/test';

import { startDemo, type Demo } from '../demo/server.ts';

export { expect };

/** The main member, with records of every kind. */
export const nora = 'nora@lantern.example';

type Fixtures = {
  /** A separate demo network for each journey, which serves the browser build. */
  demo: Demo;
  /** Console lines, for calls without a visible effect, such as analytics. */
  log: string[];
  /** Signs the browser in as this member, or as Nora. */
  signIn: (email?: string) => Promise<void>;
};

export const test = base.extend<Fixtures>({
  // oxlint-disable-next-line no-empty-pattern -- Playwright reads which fixtures are asked for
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
    use((email = nora) => context.addCookies([demo.signIn({ email })])),
});

export function tab(page: Page, name: string) {
  return page.getByRole('tab', { name });
}

/** Fills in the open sign-in form as Nora. */
export async function signInByCode(page: Page, demo: Demo) {
  await askForCode(page, nora);
  const field = page.getByLabel('Confirmation code');
  await field.fill(demo.mails()[0]!.code!);
  await expect(field).toHaveCount(0);
}

export async function askForCode(page: Page, email: string) {
  await page.getByLabel('Email').fill(email);
  await page.getByRole('button', { name: 'Continue' }).click();
  // A field that got the focus while it was locked has no placeholder, and on a phone no focus.
  await expect(page.getByPlaceholder('Confirmation code')).toBeFocused();
}

/** Waits until Nora's device is registered for pushes. */
export function waitForPushes(demo: Demo) {
  const countDevices = () => demo.push({ to: nora, action: { type: 'NOTHING' } }).devices;
  return expect.poll(countDevices).toBe(1);
}

/** Opens a link as if tapped on the phone while the app is running. */
export function followLink(page: Page, link: string) {
  return page.evaluate((detail) => window.dispatchEvent(new CustomEvent('app-link', { detail })), link);
}

/** The member leaves the app, or comes back to it. */
export function setVisibility(page: Page, state: 'hidden' | 'visible') {
  return page.evaluate((visibilityState) => {
    Object.defineProperty(document, 'visibilityState', { value: visibilityState, configurable: true });
    document.dispatchEvent(new Event('visibilitychange'));
  }, state);
}

/** Leaves the app long enough that it refetches on return. */
export async function leaveForAWhile(page: Page) {
  await setVisibility(page, 'hidden');
  await page.clock.fastForward(15_000);
  await setVisibility(page, 'visible');
}

export function readStoredCache(page: Page) {
  return page.evaluate(() => localStorage.getItem('persist:swr') ?? '');
}

/** From now on the platform carries out the changes of this family, but successful responses get lost. */
export function loseAnswers(page: Page, family: string) {
  return page.route(`**${family}**`, async (route) => {
    if (route.request().method() === 'GET') return route.fallback();
    const response = await route.fetch();
    await (response.ok() ? route.abort() : route.fulfill({ response }));
  });
}
