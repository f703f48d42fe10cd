import type { Page } from '@playwright/test';

import { createCaller } from '../demo/caller.ts';
import type { Fault } from '../demo/network.ts';
import type { Demo } from '../demo/server.ts';
import { expect, followLink, nora, test } from './app.ts';

const purchasePath = '/room_bookings/v1.3';
const desk = 'desk-canal-windows';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
/** Impatient members press twice. */
const buy = (page: Page) => button(page, /^Book for £/).dblclick();

async function openDesk(page: Page) {
  const day = new Date(Date.now() + 2 * 86_400_000);
  while (day.getUTCDay() % 6 === 0) day.setUTCDate(day.getUTCDate() + 1);
  await page.goto(`/suite/organizations/london/desks/${desk}?date=${day.toISOString().slice(0, 10)}`);
}

/** Opens the form from the desk's page. Each purchase books the next hour. */
async function prepare(page: Page, index: number, method: RegExp) {
  const hour = index + 8;
  const time = `${hour % 12 || 12}:00 ${hour < 12 ? 'AM' : 'PM'}`;
  await page.getByRole('button', { name: time, exact: true }).click();
  await page.getByRole('radio', { name: method }).click();
}

/** The payment statuses of the new bookings on the platform. */
async function readNewPayments(demo: Demo): Promise<string[]> {
  type Stored = { createDate: string; transaction: { money: { status: string } } };
  const path = `${purchasePath}?resourceRef=${desk}&startDate[gte]=${new Date().toISOString()}`;
  const { body } = await createCaller(demo, nora)('GET', path);
  return (body.bookings as Stored[])
    .filter(({ createDate }) => Date.now() - Date.parse(createDate) < 600_000)
    .map(({ transaction }) => transaction.money.status);
}

function countPurchases(demo: Demo): number {
  return demo.requests().filter(({ method, path }) => method === 'POST' && path === purchasePath).length;
}

const internal = 'Something went wrong. Try again.';
const offline = 'Something went wrong. Check internet connection.';

test('a purchase that the platform does not confirm is told as not made', async ({ page, demo, signIn }) => {
  const ways: [fault: Partial<Fault>, text: string][] = [
    [
      { status: 409, exception: 'EXCEPTION_BOOKING_CONFLICT' },
      'Another booking already exists at the same time.',
    ],
    [{ status: 500 }, internal],
    [{ disconnect: true }, offline],
    [{ body: {} }, internal],
  ];
  await signIn();
  await openDesk(page);
  for (const [index, [fault, text]] of ways.entries()) {
    await prepare(page, index, /^Visa/);
    demo.fail({ method: 'POST', path: purchasePath, ...fault });
    await buy(page);
    await expect(page.getByRole('alertdialog')).toContainText(text);
    expect(await readNewPayments(demo)).toHaveLength(index);
    // The form is kept, and the next press buys.
    await page.getByRole('alertdialog').getByRole('button').click();
    await buy(page);
    // Unless the first purchase was refused, it may still go through: the app asks before the second.
    if (fault.status !== 409) await page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click();
    await button(page, 'Done').click();
    expect(await readNewPayments(demo)).toHaveLength(index + 1);
  }
});

test('a price that does not come is asked for again', async ({ page, demo, signIn }) => {
  await signIn();
  await openDesk(page);
  demo.fail({ path: `/resources/v1.1/${desk}/payment_methods`, status: 500 });
  await button(page, '9:00 AM').click();
  await expect(page.getByText(internal)).toBeVisible();
  await button(page, 'Retry').click();
  await page.getByRole('radio').last().scrollIntoViewIfNeeded();
  // At the end of the form, too, one sees that the price loads.
  demo.fail({ path: `/resources/v1.1/${desk}/payment_methods`, delay: 3000 });
  await button(page, 'Seats +1').dispatchEvent('click');
  await expect(page.getByRole('heading', { name: 'Payment' })).toBeInViewport();
});

test('who has a subscription by now reads so in place of the price', async ({ page, demo, signIn }) => {
  await signIn();
  await page.goto('/suite/organizations/london/membership/plans/plan-canal-club');
  await button(page, 'Subscribe').click();
  await expect(button(page, /^Subscribe for £/)).toBeEnabled();
  const fault = { status: 409, exception: 'EXCEPTION_CONFLICT', times: 'always' } as const;
  demo.fail({ path: '/subscriptions/v1.0/payment_methods', ...fault });
  await button(page, /^Subscribe for £/).click();
  await page.getByRole('alertdialog').getByRole('button').click();
  await expect(page.getByText(/^You already have an active subscription/)).toBeVisible();
  await expect(page.getByRole('heading', { name: 'Payment' })).toBeVisible();
  await expect(page.getByLabel('Promo code')).toBeVisible();
  await expect(button(page, 'Retry')).toHaveCount(0);
});

test('a desk that is gone when its price is confirmed is gone from its page, too', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  await openDesk(page);
  await prepare(page, 1, /^Visa/);
  demo.fail({ path: '/resources/', status: 404, times: 'always' });
  await buy(page);
  await page.getByRole('alertdialog').getByRole('button').click();
  await page.goBack();
  await expect(page.getByText('The desk does not exist or was deleted.')).toBeVisible();
});

test('nothing costs more than the button said', async ({ page, demo, signIn }) => {
  await signIn();
  await openDesk(page);
  await prepare(page, 1, /^Visa/);
  await page.route(`**/${desk}/payment_methods*`, async (route) => {
    const response = await route.fetch();
    const quote = await response.json();
    quote.price.money.grossAmount = 50;
    // Higher in each response, but a card isn't charged in credits.
    quote.price.credits.amount = Date.now();
    quote.paymentMethods.reverse();
    await route.fulfill({ response, json: quote });
  });
  await button(page, 'Book for £4.00').click();
  // A second tap would buy at the new price.
  await expect(page.getByRole('alertdialog')).toContainText('The price is invalid.');
  await page.getByRole('alertdialog').getByRole('button').click();
  await expect(page.getByRole('radio', { name: /^Visa/ })).toBeChecked();
  await expect(button(page, 'Book for £50.00')).toBeEnabled();
  expect(countPurchases(demo)).toBe(0);
  await button(page, 'Book for £50.00').click();
  await button(page, 'Done').click();
});

test('each ending of the payment page shows how the payment stands, and never the form', async ({
  page,
  demo,
  signIn,
}) => {
  test.setTimeout(240_000);
  const left = 'It looks like you left the payment page.';
  const accepted = 'Your payment information has been successfully accepted';
  const endings: [press: string, text: string, status: string][] = [
    ['Pay £4.00', 'Booking is made successfully.', 'APPROVED'],
    ['Pay and leave', 'Booking is made successfully.', 'APPROVED'],
    ['Let the bank decline', 'Your bank declined the card.', 'PENDING'],
    ['Fail without a word', internal, 'PENDING'],
    ['Pay by bank transfer', accepted, 'PROCESSING'],
    ['Keep the bank busy', accepted, 'PROCESSING'],
    ['Leave without paying', left, 'PENDING'],
    ['Go back with an odd status', left, 'PENDING'],
    ['Go back without a status', left, 'PENDING'],
  ];
  await signIn();
  for (const [index, [press, text, status]] of endings.entries()) {
    // Reloads: two seconds after a payment, the price is refetched, which disables "Book" for a moment.
    await openDesk(page);
    await prepare(page, index, /Card, Klarna/);
    const gateway = page.waitForEvent('popup');
    await buy(page);
    await (await gateway).getByRole('button', { name: press, exact: true }).click();
    await expect(page.getByText(text), press).toBeVisible();
    expect((await readNewPayments(demo))[index], press).toBe(status);

    if (text === left) {
      const again = page.waitForEvent('popup');
      await button(page, 'Complete payment').click();
      await (await again).getByRole('button', { name: 'Pay £4.00' }).click();
      await expect(page.getByText('Good job!')).toBeVisible();
      expect((await readNewPayments(demo))[index], press).toBe('APPROVED');
    }
    await button(page, /^(Done|Go back)$/).click();
  }

  await openDesk(page);
  // No payment page opens if the modal was closed before the response.
  const popups: Page[] = [];
  page.on('popup', (popup) => popups.push(popup));
  await prepare(page, endings.length, /Card, Klarna/);
  demo.fail({ method: 'POST', path: purchasePath, delay: 4000 });
  await buy(page);
  await page.getByRole('link', { name: 'Go back' }).click();
  await expect.poll(async () => (await readNewPayments(demo)).length).toBe(endings.length + 1);
  // Some three seconds after the response, the price is refetched once more, which disables "Book".
  await page.waitForTimeout(4500);
  expect(popups).toEqual([]);

  // A browser that opens no window.
  await prepare(page, endings.length + 1, /Card, Klarna/);
  await page.evaluate(() => {
    window.open = () => null;
  });
  await buy(page);
  await expect(page.getByText(left)).toBeVisible();
  expect(countPurchases(demo)).toBe(endings.length + 2);

  // Another link of the app leads away.
  await openDesk(page);
  await prepare(page, endings.length + 2, /Card, Klarna/);
  const gateway = page.waitForEvent('popup');
  await buy(page);
  await gateway;
  await followLink(page, 'lunvara-demo://suite/chats');
  await expect(page.getByRole('heading', { name: 'Chats' })).toBeVisible();
  expect(await readNewPayments(demo)).toHaveLength(endings.length + 3);
});

test('after leaving the payment page, the same is paid in another way only if wanted twice', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  await openDesk(page);
  await prepare(page, 0, /Card, Klarna/);
  const gateway = page.waitForEvent('popup');
  await buy(page);
  await (await gateway).getByRole('button', { name: 'Leave without paying' }).click();
  await expect(page.getByText('Payment incomplete')).toBeVisible();
  await page.getByRole('link', { name: 'Go back' }).click();
  await prepare(page, 0, /^Visa/);
  await buy(page);
  // The first payment may still reach the platform late, so the app asks.
  await page.getByRole('alertdialog', { name: 'Payment' }).getByRole('button', { name: 'OK' }).click();
  await expect(page.getByText('Good job!')).toBeVisible();
  expect(countPurchases(demo)).toBe(2);
});

test('an open payment can be completed, also if the platform calls it "processing"', async ({
  page,
  signIn,
}) => {
  await signIn();
  await page.route('**/api/**', async (route) => {
    const response = await route.fetch();
    const text = (await response.text()).replace(/"(pending|PENDING)"/g, (status) =>
      status === '"pending"' ? '"processing"' : '"PROCESSING"',
    );
    await route.fulfill({ response, body: text });
  });
  const location = '/suite/organizations/london';
  for (const path of [
    `${location}/bookings/booking-choir`,
    `${location}/membership/invoices/invoice-wr-0304`,
    `${location}/events/event-festival`,
    '/suite/account/orders',
  ]) {
    await page.goto(path);
    const order = button(page, /Pending payment/).first();
    if (path.endsWith('orders')) await order.click();
    await expect(button(page, 'Complete payment'), path).toBeEnabled();
  }
  await page.unrouteAll({ behavior: 'ignoreErrors' });
});
