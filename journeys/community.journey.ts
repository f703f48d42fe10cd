import type { Page } from '@playwright/test';

import { expect, followLink, tab, test } from './app.ts';

const community = '/suite/organizations/london/community';
const row = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

test('people are found by what their rows keep to themselves, and lead to their company', async ({
  page,
  signIn,
}) => {
  await signIn();
  await page.goto(community);
  await expect(row(page, /^Adeyemi Drummond/)).toBeVisible();
  await tab(page, 'Companies').click();
  await expect(page).toHaveURL(/tab=companies/);

  await page.getByRole('button', { name: 'Search' }).click();
  await page.getByPlaceholder('Search').fill('amara.thackeray2@');
  await row(page, 'Tallow Lane Studio').click();
  await expect(page).toHaveURL(/companies\/company-tallow-lane/);
  await expect(page.getByText('5 members', { exact: true })).toBeVisible();
  await row(page, /^Amara Thackeray.*Manager/).click();
  await expect(page.getByRole('heading', { name: 'Amara Thackeray' })).toBeVisible();
  await row(page, 'Tallow Lane Studio').last().click();
  await expect(page.getByText('5 members', { exact: true }).last()).toBeVisible();
  // "Back" leads through all three pages: none has changed its place.
  const back = page.getByRole('link', { name: /back/ }).last();
  await back.click();
  await expect(page).toHaveURL(/community\/users/);
  await back.click();
  await expect(page).toHaveURL(/companies\/company-tallow-lane/);

  await followLink(page, 'lunvara-demo://suite/organizations/london/events');
  await page.getByRole('button', { name: 'Search' }).last().click();
  await expect(page.getByPlaceholder('Search').last()).toHaveValue('');
});

test('a person is blocked everywhere at once, and reported', async ({ page, demo, signIn }) => {
  await signIn();
  await page.goto(`${community}/users/membership-tomasz-london`);
  await expect(row(page, 'Chat')).toBeEnabled();
  await expect(tab(page, 'Chats, 2')).toBeVisible();
  await followLink(page, 'lunvara-demo://suite/profile/user-tomasz');

  const choose = async (entry: string, answer?: string) => {
    await page.getByRole('button', { name: 'Options' }).click();
    await page.getByRole('menuitem', { name: entry, exact: true }).click();
    if (answer) await page.getByRole('alertdialog').getByRole('button', { name: answer }).click();
  };
  const sent = () =>
    demo.requests().flatMap(({ path }) => /^\/users\/v1.1\/user-tomasz\/(.*)/.exec(path)?.[1] ?? []);
  await choose('Report', 'Cancel');
  await choose('Block', 'Cancel');
  expect(sent()).toEqual([]);
  demo.fail({ path: '/users/v1.1', status: 500 });
  await choose('Block', 'OK');
  await page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click();
  await expect(page.getByText('The user is blocked.')).toBeHidden();

  await choose('Block', 'OK');
  await expect(page.getByText('Blocked successfully.')).toBeVisible();
  // Also on the member's page below; the unread chat is gone.
  await expect(page.getByText('The user is blocked.')).toHaveCount(2);
  await expect(tab(page, 'Chats, 1')).toBeVisible();
  await choose('Report', 'OK');
  await expect(page.getByText('Reported successfully.')).toBeVisible();
  await choose('Unblock');
  await expect(page.getByText('Unblocked successfully.')).toBeVisible();
  await expect(page.getByText('The user is blocked.')).toHaveCount(0);
  await expect(row(page, 'Chat')).toBeEnabled();
  expect(sent()).toEqual(['block', 'block', 'report', 'unblock']);
});

const failures = {
  'a member who is gone': {
    path: `${community}/users/none`,
    text: 'The member does not exist or was deleted.',
  },
  'a company that is gone': {
    path: `${community}/companies/none`,
    text: 'The company does not exist or was deleted.',
  },
  'a user who is gone': {
    path: '/suite/profile/none',
    text: 'The user does not exist or was deleted.',
  },
  'a member who can be asked for again': {
    path: `${community}/users/membership-tomasz-london`,
    fault: { path: '/memberships/v1.4/membership-tomasz', disconnect: true },
    text: "Couldn't show user. Check the internet and try again.",
    afterwards: 'Tomasz Zieliński',
  },
  'a company whose members are on their way': {
    path: `${community}/companies/company-tallow-lane`,
    fault: { path: '/memberships/v1.5', delay: 3000 },
    text: 'Tallow Lane Studio',
    missing: "This company doesn't have members.",
  },
};

for (const [name, { path, text, ...more }] of Object.entries(failures)) {
  test(name, async ({ page, demo, signIn }) => {
    await signIn();
    if ('fault' in more) demo.fail(more.fault);
    await page.goto(path);
    await expect(page.getByText(text)).toBeVisible();
    if ('missing' in more) await expect(page.getByText(more.missing)).toBeHidden();
    if (!('afterwards' in more)) return;
    await page.getByRole('button', { name: 'Retry' }).click();
    await expect(page.getByRole('heading', { name: more.afterwards })).toBeVisible();
  });
}

test('a member from the list stays, although the platform refuses the single record', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  demo.fail({ path: '/memberships/v1.4/membership-', status: 403, times: 'always' });
  await page.goto(community);
  await row(page, /^Adeyemi Drummond/).click();
  const heading = page.getByRole('heading', { name: 'Adeyemi Drummond' });
  await expect(heading).toBeVisible();
  await expect.poll(() => demo.requests().some(({ path }) => /v1.4.membership-/.test(path))).toBe(true);
  await expect(page.getByText("You don't have permission to access this page.")).toHaveCount(0);
  await expect(heading).toBeVisible();
});

test('a visitor sees the pages of a public community, but not its directory', async ({ page, demo }) => {
  demo.store({ organizations: [{ id: 'london', communityVisibilityType: 'public' }] });
  await page.goto(community);
  await expect(page.getByRole('heading', { name: 'Log in required' })).toBeVisible();
  await expect(row(page, 'Search')).toBeVisible();
  await followLink(page, `lunvara-demo:/${community}/companies/company-tallow-lane`);
  await row(page, /^Amara Thackeray/).click();
  await expect(page.getByRole('heading', { name: 'Amara Thackeray' })).toBeVisible();
  await followLink(page, 'lunvara-demo://suite/profile/user-tomasz');
  await expect(page.getByRole('heading', { name: 'Tomasz Zieliński' })).toBeVisible();
  await expect(row(page, 'Options')).toBeHidden();
});

test('of 5,000 people only those near the screen are drawn, at every keystroke', async ({
  page,
  demo,
  signIn,
}) => {
  const memberships = Array.from({ length: 5000 }, (_, index) => ({
    id: `membership-${index}`,
    organizationRef: 'london',
    user: index ? { name: 'Adeyemi', surname: `Noon ${index}` } : { name: 'Nora', surname: 'Whitfield' },
  }));
  demo.fail({ path: '/memberships/v1.5', body: { memberships }, times: 'always' });
  await signIn();
  await page.goto(community);
  await expect(row(page, /^Adeyemi/).first()).toBeVisible();
  await page.getByRole('button', { name: 'Search' }).click();
  for (const text of ['n', 'no', 'nora whit']) {
    await page.getByPlaceholder('Search').fill(text);
    // Time to render too much.
    await page.waitForTimeout(500);
    expect(await page.getByRole('button').count()).toBeLessThan(100);
  }
  await expect(row(page, /^Nora Whitfield/)).toBeVisible();
});

test('the page of a user who is out of reach shows neither their picture nor a way to them', async ({
  page,
  demo,
  signIn,
}) => {
  const user = { id: 'user-tomasz', name: 'Tomasz', photoUrl: `${demo.url}/pictures/art/a.png` };
  const show = async (fields: object) => {
    demo.reset();
    await signIn();
    demo.fail({ path: '/users/v1.0/user-tomasz', body: { user: { ...user, ...fields } }, times: 'always' });
    await page.goto('/suite/profile/user-tomasz');
  };
  await show({});
  await expect(row(page, 'Chat')).toBeEnabled();
  await expect(row(page, 'Tomasz')).toBeVisible();
  await show({ restricted: true });
  await expect(page.getByText('The user is not available.')).toBeVisible();
  await expect(row(page, 'Unavailable user')).toBeHidden();
  await expect(row(page, 'Chat')).toBeHidden();
});
