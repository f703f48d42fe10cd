import type { Page } from '@playwright/test';
import axe, { type RunOptions } from 'axe-core';

import { screens } from '../scripts/screens.ts';
import { expect, followLink, nora, tab, test } from './app.ts';

declare global {
  interface Window {
    axe: typeof axe;
  }
}

// Opens every screen of the app, new ones included. The table in `scripts/screens.ts` has the records for
// paths, and the buttons that open modals.

/** Open for other people, from a menu or from the gallery only: their journeys are elsewhere. */
const otherModals = [
  'ModalAccountEmailEdit',
  'ModalApplicationWelcome',
  'ModalAuthPopup',
  'ModalMultiselectNative',
  'ModalOrganizationFeedActivityEdit',
  'ModalOrganizationPlanSelect',
  'ModalOrganizationUserRequestToJoin',
  'ModalOrganizationVisitEdit',
  'ModalPaymentMethodCompanyCreditsEdit',
  'ModalPaymentMethodCompanyDayPassesEdit',
  'ModalPaymentMethodCompanyInvoiceEdit',
  'ModalPaymentMethodEdit',
  'ModalSearchAndroid',
];

/** Text colours that ignore their background: of a status, white, `secondaryContainer`, and any at 38 %. */
const givenColors = /^#(5bb974|fcc934|4ecde6|ffffff|cce8e7|324b4b) |, 0\.38\)/;

/** Rules that screens still break. The journeys fail if one of these is no longer broken. */
const knownFaults = [
  // Only its colour tells a link from the text around it.
  'link-in-text-block',
];

for (const [who, email] of [
  ['a visitor', undefined],
  ['a member', nora],
  ['an administrator', 'tomasz@lantern.example'],
] as const) {
  test(`every page shows its content to ${who}, light and dark`, async ({ page, signIn }) => {
    test.setTimeout(300_000);
    if (email) await signIn(email);
    const { inspect, found } = startInspection(page);
    for (const pattern of await readScreenNames(page, /^\//)) {
      // Back to the tab's first page, to keep the stack short. The navigator needs a frame.
      await page.getByRole('tablist').last().getByRole('tab', { selected: true }).click();
      await page.evaluate(() => new Promise(requestAnimationFrame));
      await expect(page).toHaveURL(/^[^/]*\/\/[^/]*\/suite\/\w+$/);
      const path = findPath(pattern);
      await followLink(page, `lunvara-demo:/${path}`);
      await expect(page).toHaveURL(path);
      const content = await inspect(path);
      // Other users may have no such record.
      if (email === nora) expect.soft(content, `${pattern} needs a record`).not.toContain('"Return"');
    }
    expect([...found].sort()).toEqual(knownFaults);
  });
}

test('every modal shows its content, light and dark', async ({ page, signIn }) => {
  test.setTimeout(300_000);
  await signIn(nora);
  const { inspect } = startInspection(page);
  const names = new Set(await readScreenNames(page, /^Modal/));
  for (const { path, press } of screens) {
    if (!press) continue;
    // Closes the last modal.
    await page.goto(path);
    const button = page.getByRole('button', { name: press }).last();
    await expect(button).toBeEnabled();
    await button.press('Enter');
    await inspect(`${path}, ${press}`);
    names.delete((await readNavigators(page)).open);
  }
  for (const name of names) {
    if (otherModals.includes(name)) continue;
    await readNavigators(page, name);
    await expect.soft(page.getByRole('heading', { name }), `${name} needs a button`).toBeVisible();
  }
});

function findPath(pattern: string): string {
  const isLike = new RegExp(`^${pattern.replace(/:\w+/g, '[^/?]+')}$`);
  const example = screens.find(({ path }) => isLike.test(path));
  return example?.path ?? pattern.replace(':organizationId', 'london').replace(/:\w+/g, '1');
}

/** Returns a check of the current screen. Its failures don't stop the journey. */
function startInspection(page: Page) {
  const found = new Set<string>();
  let errors: string[] = [];
  page.on('pageerror', (error) => errors.push(String(error)));
  page.on('console', (message) => {
    // The browser logs responses like 401 itself.
    const isOfBrowser = message.text().startsWith('Failed to load resource');
    if (message.type() === 'error' && !isOfBrowser) errors.push(message.text());
  });

  const inspect = async (screen: string): Promise<string> => {
    const isDrawn = async () => {
      const content = await readContent(page);
      return content !== '' && !content.includes('progressbar');
    };
    await expect.poll(isDrawn, screen).toBe(true);
    const faults = await findFaults(page);
    await page.emulateMedia({ colorScheme: 'dark' });
    Object.assign(faults, await findFaults(page, 'color-contrast'));
    await page.emulateMedia({ colorScheme: 'light' });
    if (errors.length > 0) faults.error = errors.join('\n');
    errors = [];
    for (const rule of knownFaults) {
      if (rule in faults) found.add(rule);
      delete faults[rule];
    }
    expect.soft(faults, screen).toEqual({});
    return readContent(page);
  };
  return { inspect, found };
}

/** The accessible content between the header and the tabs. */
async function readContent(page: Page): Promise<string> {
  const screen = await page.locator('body').ariaSnapshot();
  return screen.slice(0, screen.lastIndexOf('- tablist')).replace(/^[^]*?- heading.*\n/, '');
}

/** For each broken rule, an element that breaks it. */
async function findFaults(page: Page, rule?: string): Promise<Record<string, string>> {
  const options: RunOptions = {
    resultTypes: ['violations'],
    ...(rule
      ? { runOnly: [rule] }
      : {
          rules: {
            region: { enabled: false },
            // "Chats, 2": the number of a tab is read after its name.
            'label-content-name-mismatch': { enabled: false },
          },
        }),
  };
  if (!(await page.evaluate(() => 'axe' in window))) await page.evaluate(axe.source);
  const { violations } = await page.evaluate((given) => window.axe.run(given), options);
  const broken = violations.flatMap(({ id, nodes }) =>
    nodes
      .filter(({ any, html }) => !givenColors.test(`${any[0]?.data?.fgColor} ${html}`))
      .map(({ html }) => [id, html]),
  );
  return Object.fromEntries(broken) as Record<string, string>;
}

async function readScreenNames(page: Page, pattern: RegExp): Promise<string[]> {
  await page.goto('/');
  await expect(tab(page, 'Account')).toBeVisible();
  // A tab registers its screens once it has rendered.
  for (const button of await page.getByRole('tab').all()) await button.click();
  return (await readNavigators(page)).names.filter((name) => pattern.test(name));
}

/**
 * Reads the names of all screens and of the open modal from React's own tree, so that none can be forgotten.
 * Opens the modal `toOpen`.
 */
function readNavigators(page: Page, toOpen?: string): Promise<{ names: string[]; open: string }> {
  type Drawn = {
    memoizedProps: {
      state?: { routeNames?: string[]; routes: { name: string }[] };
      navigation?: { navigate?: (name: string) => void };
    } | null;
    child: Drawn | null;
    sibling: Drawn | null;
  };
  return page.evaluate((name) => {
    const names = new Set<string>();
    let open = '';
    let navigate: ((name: string) => void) | undefined;
    const read = (drawn: Drawn | null) => {
      if (!drawn) return;
      const { state, navigation } = drawn.memoizedProps ?? {};
      for (const routeName of state?.routeNames ?? []) names.add(routeName);
      // The outermost navigator comes first; it has the modals.
      if (state?.routeNames) open ||= state.routes.at(-1)!.name;
      navigate ??= navigation?.navigate;
      read(drawn.child);
      read(drawn.sibling);
    };
    const [, container] = Object.entries(document.getElementById('root')!).find(([key]) =>
      key.startsWith('__reactContainer'),
    ) as [string, { stateNode: { current: Drawn } }];
    read(container.stateNode.current);
    if (name) navigate?.(name);
    return { names: [...names], open };
  }, toOpen);
}
