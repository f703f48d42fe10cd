import type { Page } from '@playwright/test';
import axe, { type RunOptions } from 'axe-core';

import { expect, followLink, nora, test } from './app.ts';

declare global {
  interface Window {
    axe: typeof axe;
  }
}

// Opens every screen that the app knows. One that is added comes along by itself; it needs a line here when its path
// names a record, or when it is a modal that cannot be opened without one.

/** What stands for the parameters of a path. A screen to come takes anything. */
const examples: Record<string, string> = { organizationId: 'berlin', guideId: 'guide-7' };

/** The buttons that lead to a modal, and where the first of them is. */
const waysToModals: Record<string, [path: string, ...buttons: string[]]> = {
  ModalAccountEdit: ['/suite/account', 'Profile'],
  ModalAccountEmailEdit: ['/suite/account/security', 'Email'],
  ModalAccountPrivacy: ['/suite/account/security', 'Privacy'],
  ModalOrganizationGuidesSearch: ['/suite/organizations/berlin/information', 'Search'],
  ModalOrganizationInformationPolicyDetails: ['/suite/organizations/berlin/information', 'Refund policy'],
  ModalOrganizationMembershipRequestUpdate: ['/suite/organizations', 'Update request'],
  ModalOrganizationSchedule: ['/suite/organizations/berlin/information', 'Schedule'],
};

/** The colours that tell a state are the same in every theme. */
const statusColors = ['#5bb974', '#fcc934', '#4ecde6'];

/** What is still to be mended. Once it is, its line here fails too. */
const knownFaults: string[] = [];

for (const [who, email] of [
  ['a visitor', undefined],
  ['a member', nora],
  ['an administrator', 'ingrid@lantern.example'],
] as const) {
  test(`every screen shows its content to ${who}, light and dark`, async ({ page, signIn }) => {
    test.setTimeout(180_000);
    const faults: Record<string, string> = {};
    let name = '/';
    const note = (fault: string, details: string) => (faults[`${who}: ${name}: ${fault}`] = details);
    page.on('pageerror', (error) => note('crash', String(error)));
    page.on('console', (message) => {
      // The browser's own lines about answers like 401 are no faults of the app.
      if (message.type() === 'error' && !message.text().startsWith('Failed to load resource')) {
        note('error', message.text());
      }
    });

    if (email) await signIn(email);
    await page.goto('/');
    await expect.poll(() => readScreenNames(page)).toContain('/suite/account');
    await page.evaluate(axe.source);

    for (name of await readScreenNames(page)) {
      if (name.startsWith('/')) await openPath(page, name);
      else if (email === nora) await openModal(page, name);
      else continue;
      await expect.poll(() => readContent(page), name).toMatch(/^- (?!progressbar)/m);
      // A screen to come only shows its name.
      if (await page.getByRole('heading', { name: /^(Page|Modal)[A-Z]/ }).isVisible()) continue;
      for (const [rule, html] of await findViolations(page)) note(rule, html);
      await page.emulateMedia({ colorScheme: 'dark' });
      for (const [rule, html] of await findViolations(page, 'color-contrast')) note(`dark ${rule}`, html);
      await page.emulateMedia({ colorScheme: 'light' });
    }
    const known = knownFaults.filter((fault) => fault.startsWith(who));
    expect(faults).toEqual(Object.fromEntries(known.map((fault) => [fault, expect.any(String)])));
  });
}

async function openPath(page: Page, pattern: string) {
  const path = pattern.replace(/:(\w+)/g, (_, parameter: string) => examples[parameter] ?? '1');
  await followLink(page, `lunvara-demo:/${path}`);
  await expect(page).toHaveURL(path);
}

async function openModal(page: Page, name: string) {
  const [path, ...buttons] = waysToModals[name] ?? [];
  if (!path) return void (await visitScreens(page, name));
  await followLink(page, `lunvara-demo:/${path}`);
  for (const button of buttons) await page.getByRole('button', { name: button }).click();
}

const readScreenNames = (page: Page) => visitScreens(page);

/** The names of all screens, from what React keeps in the page: none can be forgotten. Opens the one that is named. */
function visitScreens(page: Page, open?: string): Promise<string[]> {
  type Drawn = {
    memoizedProps: {
      state?: { routeNames?: string[] };
      navigation?: { navigate?: (name: string) => void };
    } | null;
    child: Drawn | null;
    sibling: Drawn | null;
  };
  return page.evaluate((open) => {
    const names = new Set<string>();
    let navigate: ((name: string) => void) | undefined;
    const read = (drawn: Drawn | null) => {
      if (!drawn) return;
      for (const name of drawn.memoizedProps?.state?.routeNames ?? []) names.add(name);
      navigate ??= drawn.memoizedProps?.navigation?.navigate;
      read(drawn.child);
      read(drawn.sibling);
    };
    const root = Object.entries(document.getElementById('root')!).find(([key]) =>
      key.startsWith('__reactContainer'),
    )![1] as { stateNode: { current: Drawn } };
    read(root.stateNode.current);
    if (open) navigate?.(open);
    return [...names]
      .filter((name) => /^(\/|Modal)/.test(name))
      .sort()
      .reverse();
  }, open);
}

/** What a screen reader finds between the header and the tabs. */
async function readContent(page: Page): Promise<string> {
  const [content = ''] = (await page.locator('body').ariaSnapshot()).split('- tablist');
  return content.replace(/^[^]*?- heading.*\n/, '');
}

/** What axe finds: the rule and the element. */
async function findViolations(page: Page, rule?: string): Promise<[rule: string, html: string][]> {
  const options: RunOptions = {
    resultTypes: ['violations'],
    ...(rule ? { runOnly: [rule] } : { rules: { region: { enabled: false } } }),
  };
  const { violations } = await page.evaluate((given) => window.axe.run(given), options);
  return violations.flatMap(({ id, nodes }) =>
    nodes
      .filter(({ any }) => !statusColors.includes(any[0]?.data?.fgColor))
      .map(({ html }): [string, string] => [id, html]),
  );
}
