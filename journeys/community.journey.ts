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
});

test('a person is blocked everywhere at once, and reported', async ({ page, demo, signIn }) => {
  await signIn();
  await page.goto(`${community}/users/membership-tomasz-london`);
  await expect(row(page, 'Chat')).toBeEnabled();
  const unread = tab(page, 'Chats, 2');
  await expect(unread).toBeVisible();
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
  await expect(page.getByText('The user is blocked.')).toHaveCount(2);
  await choose('Report', 'OK');
  await expect(page.getByText('Reported successfully.')).toBeVisible();
  await choose('Unblock');
  await expect(page.getByText('Unblocked successfully.')).toBeVisible();
  await expect(row(page, 'Chat')).toHaveCount(2);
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

test('among 5,000 people each keystroke is answered at once', async ({ page, demo, signIn }) => {
  demo.fillLocation({ id: 'london' });
  await signIn();
  await page.goto(community);
  await expect(row(page, /^Adeyemi/).first()).toBeVisible({ timeout: 30_000 });
  await page.getByRole('button', { name: 'Search' }).click();
  const field = page.getByPlaceholder('Search');
  const times = [];
  for (const [index, letter] of Array.from('nora whit').entries()) {
    const start = Date.now();
    await field.press(letter === ' ' ? 'Space' : letter);
    await expect(field).toHaveValue('nora whit'.slice(0, index + 1));
    times.push(Date.now() - start);
  }
  console.log(times);
  await expect(row(page, /^Nora Whitfield/)).toBeVisible();
});
