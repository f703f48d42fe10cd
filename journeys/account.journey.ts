import type { Page } from '@playwright/test';

import { createCaller } from '../demo/caller.ts';
import { askForCode, expect, followLink, nora, signInByCode, test } from './app.ts';

const row = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

async function scrollDown(page: Page) {
  await page.mouse.move(200, 500);
  await page.mouse.wheel(0, 10_000);
}

test('a history grows page by page, also after one of them has failed', async ({ page, demo, signIn }) => {
  await signIn();
  await page.goto('/suite/account');
  await row(page, 'Orders').click();
  await expect(row(page, /^#1047 /)).toBeVisible();
  demo.fail({ path: '/shop/orders/v1', disconnect: true });
  await scrollDown(page);
  await expect(row(page, /^#1028 /)).toBeVisible();
  // No spinner and no endless retries after a failure.
  await expect(page.getByRole('progressbar')).toBeHidden();
  const asked = demo.requests().filter(({ path }) => path.startsWith('/shop/orders/v1')).length;
  expect(asked).toBeLessThan(10);
  // Scrolling to the end again retries at once, before the cache does so by itself.
  await expect(async () => {
    await page.mouse.wheel(0, -300);
    await page.waitForTimeout(100);
    await scrollDown(page);
    await expect(row(page, /^#1001 /)).toBeVisible({ timeout: 500 });
  }).toPass({ timeout: 4000 });
  await expect(page.getByRole('progressbar')).toBeHidden();
});

test('bookings can be asked for again, and show how each one stands', async ({ page, demo, signIn }) => {
  await signIn();
  demo.fail({ path: '/room_bookings', disconnect: true });
  await page.goto('/suite/account/bookings');
  await expect(page.getByText("Couldn't show bookings. Check the internet and try again.")).toBeVisible();
  await row(page, 'Retry').click();

  const colorOf = (booking: RegExp, text: string | RegExp) =>
    row(page, booking)
      .first()
      .getByText(text)
      .evaluate((element) => getComputedStyle(element).color);
  const [usual, red] = [
    await colorOf(/The Sounding Board/, 'Pending payment'),
    await colorOf(/Projector on wheels/, 'Disputed'),
  ];
  expect(red).not.toBe(usual);
  expect(await colorOf(/Towpath yard/, 'Canceled')).toBe(red);
  // Canceled before the payment.
  expect(await colorOf(/^2 seats/, 'Canceled')).toBe(usual);
  expect([usual, red]).not.toContain(await colorOf(/day pass.*Now until/, /^Now until/));

  await row(page, /^Una Corda .*☆/)
    .first()
    .click();
  await expect(page).toHaveURL(/\/suite\/organizations\/london\/bookings\/booking-map-room$/);
});

test('an assignment names what is rented, and leads there', async ({ page, signIn }) => {
  await signIn();
  await page.goto('/suite/account/assignments');
  await expect(row(page, "Office, Tuner's Office Entire resource")).toBeVisible();
  await row(page, /^Hot desk, Hinterhaus 1 seat until /).click();
  await expect(page).toHaveURL(/\/desks\/desk-hinterhaus/);
});

test('notification switches work after signing in on their page; only a failed one goes back', async ({
  page,
  demo,
}) => {
  await page.goto('/suite/account/notifications');
  await page.getByRole('button', { name: 'Log in' }).click();
  await signInByCode(page, demo);

  const [chats, posts] = ['Chat messages', 'New feed posts'].map((name) =>
    page.getByRole('switch', { name }),
  );
  await expect(chats!).toBeEnabled();
  // Both requests run at the same time.
  demo.fail({ method: 'PATCH', path: '/notifications', delay: 2000, status: 500 });
  await chats!.click();
  await expect(chats!).toBeChecked();
  await posts!.click();
  await page.getByRole('alertdialog', { name: 'Error' }).getByRole('button', { name: 'OK' }).click();
  await expect(chats!).not.toBeChecked();
  await expect(posts!).toBeChecked();
  const changes = demo.requests().filter(({ method }) => method === 'PATCH');
  expect(changes.map(({ body }) => body)).toContainEqual({ feedPostCreated: true });
  await page.reload();
  await expect(posts!).toBeChecked();
  await expect(chats!).not.toBeChecked();
});

test('notification settings that did not load are not shown as turned off', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  demo.fail({ path: '/notifications/v1.0/preferences', disconnect: true });
  await page.goto('/suite/account/notifications');
  await expect(page.getByText("Couldn't load. Check the internet and try again.")).toBeVisible();
  await expect(row(page, 'Push notifications')).toBeVisible();
  await expect(page.getByRole('switch')).toHaveCount(0);
  await row(page, 'Retry').click();
  await expect(page.getByRole('switch')).toHaveCount(16);
});

test('a bad connection makes no code wrong', async ({ page, demo }) => {
  await page.goto('/suite/account');
  await row(page, 'Log in').click();
  await askForCode(page, nora);

  const { code = '' } = demo.mails()[0]!;
  const field = page.getByLabel('Confirmation code');
  demo.fail({ path: '/auth/v1.0/signin', disconnect: true });
  await field.fill(code);
  const alert = page.getByRole('alertdialog', { name: 'Error' });
  await expect(alert).toContainText('Something went wrong. Check internet connection.');
  await alert.getByRole('button', { name: 'OK' }).click();
  await expect(page.getByText('Type a valid code from the email message.')).toBeHidden();
  await expect(field).toHaveValue(code);
  await field.fill(code.slice(0, -1));
  await field.fill(code);
  await expect(page.getByText(nora)).toBeVisible();
});

test('a used link fills in its address, also in the open form', async ({ page }) => {
  await page.goto('/suite/account');
  await row(page, 'Log in').click();
  await expect(page.getByLabel('Email')).toHaveValue('');
  await followLink(page, 'lunvara-demo://suite/login?email=nora%40lantern.example&token=used');
  await expect(page.getByLabel('Email')).toHaveValue(nora);
});

test('a member signs out other devices and stays signed in on this one', async ({ page, demo, signIn }) => {
  await signIn();
  const callFromOther = createCaller(demo, nora);
  await page.goto('/suite/account/security');
  await row(page, 'Log out').click();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page.getByText('You have been signed out of all other sessions.')).toBeVisible();
  expect((await callFromOther('GET', '/auth/v1.0/account')).status).toBe(401);
  await page.reload();
  await expect(row(page, 'Email nora@lantern.example')).toBeVisible();
});

test('a sign-out whose response got lost shows as one', async ({ page, signIn }) => {
  await signIn();
  await page.goto('/suite/account');
  await page.route('**/signout', async (route) => {
    await route.fetch();
    await route.abort();
  });
  await waysOut['signing out'](page);
  await page.getByRole('alertdialog', { name: 'Error' }).getByRole('button').click();
  await expect(page.getByText('Log in to create or manage your account.')).toBeVisible();
});

const waysOut = {
  'signing out': async (page: Page) => {
    await page.getByRole('button', { name: 'Options' }).click();
    await page.getByRole('menuitem', { name: 'Log out' }).click();
  },
  'deleting the account': async (page: Page) => {
    await row(page, 'Privacy and security').click();
    await row(page, 'Delete').click();
    await page.getByRole('button', { name: 'OK' }).click();
    await expect(page.getByText('You have deleted your account.')).toBeVisible();
    await page.goBack();
  },
};

for (const [way, leave] of Object.entries(waysOut)) {
  test(`${way} leaves nothing of the member on the device`, async ({ page, signIn }) => {
    await signIn();
    await page.goto('/suite/account');
    await expect(page.getByText('Nora Whitfield')).toBeVisible();
    const readStorage = () => page.evaluate(() => JSON.stringify([localStorage, sessionStorage]));
    await expect.poll(readStorage).toContain('Whitfield');
    await leave(page);
    await expect(page.getByText('Log in to create or manage your account.')).toBeVisible();
    // The app stores its cache a second after the last change.
    await page.waitForTimeout(1500);
    expect(await readStorage()).not.toMatch(/Whitfield|nora@|user-nora|membership-|company-/);
  });
}
