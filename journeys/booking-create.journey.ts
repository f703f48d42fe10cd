import type { Page } from '@playwright/test';

import { createCaller } from '../demo/caller.ts';
import type { Demo } from '../demo/server.ts';
import { expect, nora, test } from './app.ts';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

/** A page of a resource in London, on a weekday soon. */
async function openResource(page: Page, path: string) {
  const day = new Date(Date.now() + 2 * 86_400_000);
  while (day.getUTCDay() % 6 === 0) day.setUTCDate(day.getUTCDate() + 1);
  await page.goto(`/suite/organizations/london/${path}?date=${day.toISOString().slice(0, 10)}`);
}

function readSent(demo: Demo, path: string) {
  const sent = demo
    .requests()
    .filter((request) => request.method === 'POST' && request.path.startsWith(path));
  return sent.at(-1)?.body;
}

async function readMembership(demo: Demo) {
  const { body } = await createCaller(demo, nora)('GET', '/memberships/v1.4/my');
  return body.memberships.find((other: { id: string }) => other.id === 'membership-nora-london');
}

test('a manager books a room with credits, invites a colleague and keeps the date', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  await openResource(page, 'rooms/room-cadenza');
  // A keyboard press gets the first free time of the day.
  await button(page, /^Book: /)
    .last()
    .press('Enter');
  await page.getByLabel('Title').fill('Atlas, second sheet');
  await button(page, 'Select').click();
  await page.getByRole('checkbox').nth(1).click();
  await button(page, 'Done').click();
  // Another booker resets guests and payment method.
  await page.getByRole('combobox', { name: /^Booker/ }).click();
  await page.getByRole('menuitem').first().click();
  await expect(page.getByText('Invitees not selected.')).toBeVisible();
  await page.getByRole('combobox', { name: /^Booker/ }).click();
  await page.getByRole('menuitem', { name: 'Nora Whitfield' }).click();
  await button(page, 'Select').click();
  await page.getByRole('checkbox').first().click();
  await button(page, 'Done').click();
  // Choosing the same booker again keeps the guests.
  await page.getByRole('combobox', { name: /^Booker/ }).click();
  await page.getByRole('menuitem', { name: 'Nora Whitfield' }).click();

  await page.getByRole('radio', { name: /^Company credits/ }).click();
  const before = demo.requests().length;
  await button(page, /^Book for .*☆/).click();
  await expect(page.getByText("We'll notify you 5 minutes before it starts.")).toBeVisible();
  // The home gets its new card before the return there.
  const readPaths = () => demo.requests().map(({ path }) => path);
  await expect.poll(() => readPaths().slice(before)).toContain('/widgets/v1.0');
  expect(readSent(demo, '/room_bookings')).toEqual({
    booking: expect.objectContaining({
      attendees: [{ user: { id: expect.stringMatching(/^user-london-/) } }],
      membershipRefOwner: 'membership-nora-london',
      paymentType: 'PAYMENT_TYPE_CREDITS_COMPANY',
      title: 'Atlas, second sheet',
      userRefOwner: 'user-nora',
    }),
  });
  const download = page.waitForEvent('download');
  await button(page, 'Add to calendar').click();
  expect((await download).suggestedFilename()).toBe('event.ics');
});

test('what was changed last is priced before anything is bought: the time, the promo code', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  await openResource(page, 'desks/desk-kitchen-tables');
  await page.getByRole('button', { name: '5:00 PM' }).click();
  await page.getByRole('combobox', { name: 'End, 6:00 PM' }).click();
  const dialog = page.getByRole('dialog');
  const [hours, minutes] = [dialog.getByRole('textbox').first(), dialog.getByRole('textbox').last()];
  await dialog.getByText('7', { exact: true }).click({ force: true });
  // The clock offers only the half hours that the desk is booked by.
  await dialog.getByText('25', { exact: true }).click({ force: true });
  await expect(minutes).toHaveValue('30');
  await dialog.getByRole('button', { name: 'Edit' }).click();
  for (const [field, text] of [
    [minutes, '20'],
    [hours, '8'],
  ] as const) {
    await field.click();
    await field.press('ControlOrMeta+a');
    await field.pressSequentially(text);
  }
  await dialog.getByRole('button', { name: 'OK' }).click();
  // The desk is booked by the half hour.
  await expect(page.getByText('The selected duration is 3 hours 30 minutes.')).toBeVisible();

  const visa = page.getByRole('radio', { name: /^Visa/ });
  await visa.click();
  await expect(button(page, 'Book for £10.50')).toBeVisible();
  const code = page.getByLabel('Promo code');
  await code.fill('TOWPATH10');
  // On phones a press doesn't blur the field.
  const press = () => button(page, /^Book/).evaluate((element: HTMLElement) => element.click());
  // The second press of a hasty finger buys nothing.
  await button(page, /^Book/).evaluate((element: HTMLElement) => {
    element.click();
    setTimeout(() => element.click(), 250);
  });
  await expect(page.getByText('Promo code is not valid.')).toBeVisible();
  await code.fill('ONTHEHOUSE');
  await press();
  await expect(page.getByText('100% off')).toBeVisible();
  await expect(visa).toBeChecked();
  expect(readSent(demo, '/room_bookings')).toBeUndefined();
  await page.getByRole('radio', { name: /Card, Klarna/ }).click();
  // What costs nothing needs no payment page.
  await button(page, 'Book for free').click();
  await expect(page.getByText('Good job!')).toBeVisible();
  expect(readSent(demo, '/room_bookings')).toMatchObject({ promocodeRef: 'ONTHEHOUSE' });
});

test('an end that is picked before the start takes the start with it', async ({ page, signIn }) => {
  await signIn();
  await openResource(page, 'desks/desk-kitchen-tables');
  await page.getByRole('button', { name: '5:00 PM' }).click();
  await page.getByRole('combobox', { name: 'End, 6:00 PM' }).click();
  const dialog = page.getByRole('dialog');
  await dialog.getByText('9', { exact: true }).click({ force: true });
  // The clock goes on offering the minutes.
  await dialog.getByText('AM', { exact: true }).click();
  await dialog.getByText('30', { exact: true }).click({ force: true });
  await dialog.getByRole('button', { name: 'OK' }).click();
  await expect(page.getByRole('combobox', { name: 'Start, 8:30 AM' })).toBeVisible();
  await expect(page.getByRole('combobox', { name: 'End, 9:30 AM' })).toBeVisible();
});

test('a manager who books for a colleague reads whether that is paid', async ({ page, signIn }) => {
  await signIn();
  await openResource(page, 'desks/desk-canal-windows');
  await button(page, '5:00 PM').click();
  await page.getByRole('combobox', { name: /^Booker/ }).click();
  await page.getByRole('menuitem').first().click();
  await page.getByRole('radio', { name: /Card, Klarna/ }).click();
  const gateway = page.waitForEvent('popup');
  await button(page, /^Book for £/).click();
  await (await gateway).getByRole('button', { name: 'Pay and leave' }).click();
  await expect(page.getByText('Good job!')).toBeVisible();
});

test('a guest names who pays, and asks the staff for what only members book', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn('caetano@lantern.example');
  await openResource(page, 'desks/desk-canal-windows');
  await button(page, '5:00 PM').click();
  await page.getByLabel('Legal business name').fill('Rio Abaixo Ltda');
  await page.getByRole('combobox', { name: /^Country/ }).click();
  await page.getByRole('menuitem', { name: 'Brazil' }).click();
  await page.getByLabel('City').fill('Belém');
  const gateway = page.waitForEvent('popup');
  await page.getByRole('radio', { name: /Card, Klarna/ }).click();
  await button(page, /^Book for £/).click();
  await (await gateway).getByRole('button', { name: /^Pay £/ }).click();
  await expect(page.getByText('Good job!')).toBeVisible();
  expect(readSent(demo, '/room_bookings')).toMatchObject({
    membership: {
      billingAddress: '',
      businessAddress: { city: 'Belém', countryCode: 'BR' },
      legalName: 'Rio Abaixo Ltda',
      taxId: '',
    },
  });

  await openResource(page, 'desks/desk-13');
  await button(page, '5:00 PM').click();
  await button(page, 'Apply').click();
  await expect(page.getByText('Thank you for your submission!')).toBeVisible();
  expect(readSent(demo, '/support')).toMatchObject({
    ticket: { text: expect.stringMatching(/^I'm interested in booking a Desk 13\.\n\nTime: .* 5:00 PM/) },
  });
});

test('a desk is rented by plan, once, with a card that is new', async ({ page, demo, signIn }) => {
  await signIn();
  await openResource(page, 'desks/desk-canal-windows');
  await button(page, '11:00 AM').click();
  await page.getByLabel('Memo').fill('Near a socket');
  demo.fail({ path: '/plans/v1', status: 500 });
  await button(page, 'Subscription').click();
  await button(page, 'Retry').click();
  await expect(page.getByRole('radio', { name: /^A seat at the table/ })).toBeChecked();
  // Changing tabs keeps the form.
  await button(page, 'Booking').click();
  await expect(page.getByLabel('Memo')).toHaveValue('Near a socket');
  await button(page, 'Subscription').click();
  await page.getByLabel('First name').fill('');
  await button(page, /^Subscribe for £/).click();
  // The invalid field gets the focus, a moment later.
  await expect(page.getByLabel('First name')).toBeFocused();
  await page.getByLabel('First name').fill('Eleonora');
  await page.getByLabel('Legal business name').fill('N. Whitfield, maps');
  await page.getByRole('radio', { name: /Card, Klarna/ }).click();
  const left = page.waitForEvent('popup');
  demo.fail({ path: '/subscriptions/v1.0/payment_methods', delay: 1000 });
  await button(page, /^Subscribe for £/).click();
  // The other tab can't be opened meanwhile: nobody would read how the purchase ended.
  await button(page, 'Booking').click();
  await (await left).getByRole('button', { name: 'Leave without paying' }).click();
  await expect(page.getByText('Payment incomplete')).toBeVisible();
  expect(await readMembership(demo)).toMatchObject({
    legalName: 'N. Whitfield, maps',
    subscriptionPending: { id: expect.any(String) },
  });

  const again = page.waitForEvent('popup');
  await button(page, 'Complete payment').click();
  await (await again).getByRole('button', { name: /^Pay £/ }).click();
  await expect(page.getByText('Thank you!')).toBeVisible();
  const { subscription } = await readMembership(demo);
  expect(subscription.assignments.at(-1).resource.title).toBe('Canal windows');
  expect(demo.requests().filter(({ path }) => path.startsWith('/subscriptions/v1.0/purchase'))).toHaveLength(
    1,
  );
  await button(page, 'Done').click();
  await page.goto('/suite/account');
  await expect(page.getByText('Eleonora Whitfield')).toBeVisible();
});

test('whoever can book only as a member reads that the plan is theirs', async ({ page, demo, signIn }) => {
  demo.store({ resources: [{ id: 'desk-canal-windows', money: { enabled: false, tiersDiscounted: [] } }] });
  await signIn('mika@lantern.example');
  await openResource(page, 'desks/desk-canal-windows');
  await button(page, '11:00 AM').click();
  const gateway = page.waitForEvent('popup');
  await button(page, /^Subscribe for £/).click();
  // The payment makes them a member, which the app learns here.
  const role = page.waitForResponse(/memberships\/v1\.4\/my/);
  await (await gateway).getByRole('button', { name: /^Pay £/ }).click();
  await role;
  await expect(page.getByText('Thank you!')).toBeVisible();
  await button(page, 'Done').click();
  await button(page, '11:00 AM').click();
  await expect(button(page, 'Book for 1 day pass')).toBeVisible();
});

test('a form that was left begins anew, also when its purchase is refused', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  await openResource(page, 'desks/desk-canal-windows');
  const time = button(page, '11:00 AM');
  await time.click();
  const memo = page.getByLabel('Memo');
  const card = page.getByRole('radio', { name: /^Mastercard/ });
  await memo.fill('Near a socket');
  await card.click();
  demo.fail({ method: 'POST', path: '/room_bookings', delay: 1000, status: 403 });
  await button(page, /^Book for £/).click();
  await page.getByRole('link', { name: 'Go back' }).click();
  await page.getByRole('alertdialog').getByRole('button').click();
  await time.click();
  await expect(card).not.toBeChecked();
  await expect(memo).toHaveValue('');
});
