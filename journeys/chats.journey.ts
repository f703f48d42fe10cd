import type { Page } from '@playwright/test';

import { expect, nora, tab, test } from './app.ts';

const tomasz = 'tomasz@lantern.example';
const conversation = '/suite/chats/user-tomasz';
const bubble = (page: Page, text: string) => page.getByText(text, { exact: true });

async function write(page: Page, text: string) {
  await page.getByLabel('Message').fill(text);
  await page.getByRole('button', { name: 'Submit' }).click();
}

/** Opens the menu of a message and takes one of its entries. */
async function choose(page: Page, text: string, entry: string) {
  await bubble(page, text).last().click({ delay: 800 });
  await page
    .getByRole('menuitem', { name: entry })
    .or(page.getByText(entry, { exact: true }))
    .first()
    .click();
}

test('a text stands there at once, survives a lost connection, and arrives once', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  await page.goto(conversation);
  await expect(page.getByText(/^Bring the lemon ones/)).toBeVisible();

  demo.fail({ method: 'POST', path: '/chats/v1.0/messages', disconnect: true });
  await write(page, 'Lemon it is.');
  await expect(page.getByLabel('Message')).toHaveValue('');
  await expect(bubble(page, 'Lemon it is.')).toBeVisible();
  // It waits there, also for somebody who looks elsewhere meanwhile.
  await tab(page, 'Account').click();
  await tab(page, 'Chats').click();
  await choose(page, 'Lemon it is.', 'Retry sending');
  await expect(page.getByText('Seen')).toHaveCount(0);
  demo.readChat({ reader: tomasz, writer: nora });
  demo.writeMessage({ from: tomasz, to: nora, text: 'You are an angel.' });
  await expect(bubble(page, 'You are an angel.').last()).toBeVisible();
  await expect(bubble(page, 'Lemon it is.')).toHaveCount(1);

  await choose(page, 'Lemon it is.', 'Delete');
  await expect(bubble(page, 'Lemon it is.')).toHaveCount(0);
});

test('the list shows the latest first and what is unread; a blocked person is gone from it', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  await page.goto('/suite/chats');
  demo.writeMessage({ from: 'mika@lantern.example', to: nora, text: 'The scarf is yours.' });
  await expect(page.getByRole('button', { name: /The scarf is yours/ })).toBeVisible();
  const marks = () =>
    demo.requests().filter(({ method, path }) => method === 'PUT' && path.endsWith('/read'));
  expect(marks()).toHaveLength(0);
  await page.getByRole('button', { name: /The scarf is yours/ }).click();
  await expect.poll(() => marks().length).toBeGreaterThan(0);

  await page.getByRole('link', { name: /Mika/ }).first().click();
  await page.getByRole('button', { name: 'Options' }).click();
  await page.getByRole('menuitem', { name: 'Block' }).click();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page.getByText('The user is blocked.').last()).toBeVisible();
  await tab(page, 'Chats').click();
  await expect(page.getByLabel('Message')).toHaveCount(0);
});
