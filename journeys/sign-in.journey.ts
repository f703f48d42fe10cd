import type { Page } from '@playwright/test';

import { createCaller } from '../demo/caller.ts';
import type { Demo } from '../demo/server.ts';
import { askForCode, expect, followLink, leaveForAWhile, nora, tab, test } from './app.ts';

test('by code, after a slip in the address and a wrong code', async ({ page, demo, log }) => {
  await page.goto('/suite/account');
  await page.getByRole('button', { name: 'Log in' }).click();
  await page.getByLabel('Email').fill('nora@lantern.con');
  await page.getByLabel('Email').blur();
  await expect(page.getByText('Did you mean nora@lantern.com?')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Continue' })).toBeDisabled();
  await askForCode(page, nora);

  const { code = '' } = demo.mails()[0]!;
  const wrongCode = code === '123456' ? '654321' : '123456';
  const codeField = page.getByLabel('Confirmation code');
  await codeField.fill(`${wrongCode}78`);
  await expect(page.getByText('Type a valid code from the email message.')).toBeVisible();
  await expect(codeField).toBeFocused();
  await codeField.blur();
  await expect(page.getByText('Type a valid code from the email message.')).toBeVisible();
  await expect(codeField).toHaveValue(wrongCode);
  await codeField.fill(code);

  await expect(page.getByText(nora)).toBeVisible();
  await expect.poll(() => log).toContain('[analytics] login {"method":"email"}');
  expect(getSentCodes(demo)).toEqual([wrongCode, code]);
});

test('by the link from the mail while the app waits for the code, at the second tap', async ({
  page,
  demo,
  log,
}) => {
  await page.goto('/suite/account');
  await page.getByRole('button', { name: 'Log in' }).click();
  await askForCode(page, nora);

  const { link = '' } = demo.mails()[0]!;
  demo.fail({ path: '/auth/v1.0/signin', disconnect: true });
  await openLink(page, link);
  await expect.poll(() => log.join()).toContain('The link signed nobody in');
  await expect(page.getByText("We've sent the code to nora@lantern.example.")).toBeVisible();

  await openLink(page, link);
  await expect(page.getByText(nora)).toBeVisible();
  await expect(page.getByLabel('Confirmation code')).toBeHidden();
});

test('a link that starts the app signs in; a used one asks for a code instead', async ({
  page,
  context,
  demo,
}) => {
  await page.goto('/suite/account');
  await page.getByRole('button', { name: 'Log in' }).click();
  await askForCode(page, nora);
  const { link = '' } = demo.mails()[0]!;

  await page.goto(link);
  await tab(page, 'Account').click();
  await expect(page.getByText(nora)).toBeVisible();

  // The session ends, which the app only learns when it starts again.
  await context.clearCookies();
  await page.goto(link);
  await expect(page.getByLabel('Email')).toHaveValue(nora);
  await expect(page.getByRole('button', { name: 'Continue' })).toBeEnabled();
});

test('a link that is tapped while the app loads signs in', async ({ page, demo }) => {
  await createCaller(demo)('POST', '/auth/v1.0/code', { email: nora });
  demo.fail({ path: '/networks', delay: 2500 });
  await Promise.all([page.waitForRequest('**/networks/**'), page.goto('/suite/account')]);
  await openLink(page, demo.mails()[0]!.link!);
  await expect(page.getByText(nora)).toBeVisible();
});

test('a link that was tapped by a member who is signed in does nothing, also after they have left', async ({
  page,
  demo,
  signIn,
}) => {
  await page.clock.install();
  await page.goto('/suite/account');
  await page.getByRole('button', { name: 'Log in' }).click();
  await askForCode(page, nora);
  const { link = '' } = demo.mails()[0]!;
  await signIn();
  await page.goto('/suite/account');
  await expect(page.getByText(nora)).toBeVisible();
  const before = demo.requests().length;
  await openLink(page, link);
  const isAsked = () =>
    demo
      .requests()
      .slice(before)
      .some(({ path }) => path === '/auth/v1.0/account');
  await expect.poll(isAsked).toBe(true);
  await page.getByRole('button', { name: 'Options' }).click();
  await page.getByRole('menuitem', { name: 'Log out' }).click();
  await expect(page.getByRole('button', { name: 'Log in' })).toBeVisible();
  const known = demo.requests().length;
  await leaveForAWhile(page);
  await expect.poll(() => demo.requests().length).toBeGreaterThan(known);
  await page.waitForTimeout(500);
  expect(getSentCodes(demo)).toEqual([]);
});

test('without a connection the address stays, and the second try works', async ({ page, demo }) => {
  await page.goto('/suite/account');
  await page.getByRole('button', { name: 'Log in' }).click();
  demo.setOnline({ online: false });
  await page.getByLabel('Email').fill(nora);
  await page.getByRole('button', { name: 'Continue' }).click();
  await expect(
    page.getByText("The email couldn't be sent. Please check your internet connection"),
  ).toBeVisible();
  await expect(page.getByRole('alertdialog')).toBeHidden();
  await expect(page.getByLabel('Email')).toHaveValue(nora);
  await expect(page.getByRole('button', { name: 'Continue' })).toBeDisabled();
  demo.setOnline({ online: true });
  await askForCode(page, nora.toUpperCase());
});

test('on a slow connection nothing asks to log in again', async ({ page, demo }) => {
  await page.goto('/');
  await expect(page.getByRole('heading', { name: 'Wharf Road' })).toBeVisible();
  await tab(page, 'Account').click();
  await page.getByRole('button', { name: 'Log in' }).click();
  await askForCode(page, nora);
  demo.fail({ path: '/', delay: 1000, times: 'always' });
  await page.getByLabel('Confirmation code').fill(demo.mails()[0]!.code!);
  await expect(page.getByLabel('Confirmation code')).toBeHidden();
  await expect(page.getByRole('button', { name: 'Log in' })).toBeHidden();
  await tab(page, 'Locations').click();
  await expect(page.getByRole('button', { name: 'Log in' })).toBeHidden();
  await expect(page.getByRole('heading', { name: 'Wharf Road' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Log in' })).toBeHidden();
});

/** The mail leads to the demo network's address, which is none of the app's domains. */
async function openLink(page: Page, link: string) {
  const { pathname, search } = new URL(link);
  await followLink(page, `lunvara-demo:/${pathname}${search}`);
}

function getSentCodes(demo: Demo) {
  return demo
    .requests()
    .filter(({ path }) => path === '/auth/v1.0/signin')
    .map(({ body }) => (body as { code?: string }).code);
}
