import type { Page } from '@playwright/test';
import axe, { type RunOptions } from 'axe-core';

import { expect, followLink, nora, test } from './app.ts';

declare global {
  interface Window {
    axe: typeof axe;
  }
}

/** What stands for a path's parameters. A screen to come takes anything. */
const examples: Record<string, string> = { organizationId: 'berlin', guideId: 'guide-7' };

/** The colours of a state are the same on every ground. */
const statusColors = ['#5bb974', '#fcc934', '#4ecde6'];

/** What is still to be mended. A line whose fault is gone fails too, and goes. */
const knownFaults: string[] = [];

for (const [who, email] of [
  ['a visitor', undefined],
  ['a member', nora],
  ['an administrator', 'ingrid@lantern.example'],
] as const) {
  test(`${who} can open every screen and use it with a screen reader, light and dark`, async ({
    page,
    signIn,
  }) => {
    test.setTimeout(240_000);
    if (email) await signIn(email);
    const faults = new Set<string>();
    let path = '/';
    page.on('pageerror', (error) => faults.add(`${path}: ${error}`));
    page.on('console', (message) => {
      // The browser's own lines about answers like 401 are no faults of the app.
      if (message.type() === 'error' && !message.text().startsWith('Failed to load resource')) {
        faults.add(`${path}: ${message.text()}`);
      }
    });
    await page.goto(path);
    await expect.poll(() => readPaths(page)).toContain('/suite/account');
    await page.evaluate(axe.source);

    for (const pattern of await readPaths(page)) {
      path = pattern.replace(/:(\w+)/g, (_, name: string) => examples[name] ?? '1');
      await followLink(page, `lunvara-demo:/${path}`);
      await expect(page).toHaveURL(path);
      await expect(page.getByRole('progressbar').filter({ visible: true })).toHaveCount(0);
      if (
        await page
          .getByText(/^Page[A-Z]\w+$/)
          .last()
          .isVisible()
      )
        continue;
      for (const rule of await findViolations(page)) faults.add(`${pattern}: ${rule}`);
      await page.emulateMedia({ colorScheme: 'dark' });
      for (const rule of await findViolations(page, 'color-contrast')) faults.add(`${pattern}: dark ${rule}`);
      await page.emulateMedia({ colorScheme: 'light' });
    }
    expect([...faults].sort()).toEqual(knownFaults);
  });
}

/** Every path that the app's navigators know, as React keeps them in the page: none can be forgotten here. */
function readPaths(page: Page): Promise<string[]> {
  type Drawn = {
    memoizedProps: { state?: { routeNames?: string[] } } | null;
    child: Drawn | null;
    sibling: Drawn | null;
  };
  return page.evaluate(() => {
    const names = new Set<string>();
    const read = (drawn: Drawn | null) => {
      if (!drawn) return;
      for (const name of drawn.memoizedProps?.state?.routeNames ?? []) names.add(name);
      read(drawn.child);
      read(drawn.sibling);
    };
    const root = Object.entries(document.getElementById('root')!).find(([key]) =>
      key.startsWith('__reactContainer'),
    )![1] as { stateNode: { current: Drawn } };
    read(root.stateNode.current);
    return [...names].filter((name) => name.startsWith('/'));
  });
}

/** What axe finds, one line for each rule and element. */
async function findViolations(page: Page, rule?: string): Promise<string[]> {
  const options: RunOptions = {
    resultTypes: ['violations'],
    ...(rule ? { runOnly: [rule] } : { rules: { region: { enabled: false } } }),
  };
  const { violations } = await page.evaluate((options) => window.axe.run(options), options);
  return violations.flatMap(({ id, nodes }) =>
    nodes
      .filter(({ any }) => !statusColors.includes(any[0]?.data?.fgColor))
      .map(({ html }) => `${id} ${html}`),
  );
}
