import type { Page } from '@playwright/test';

import { createCaller } from '../demo/caller.ts';
import type { Demo } from '../demo/server.ts';
import { makeCharge, MEANS } from '../demo/world/charges.ts';
import { createDays } from '../demo/world/days.ts';
import { expect, leaveForAWhile, nora, tab, test } from './app.ts';
import { formatInLondon, getDayParameter } from './bookings.ts';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const openBooking = (page: Page, id: string) => page.goto(`/suite/organizations/london/bookings/${id}`);

/** Two hours in a small room, three days from now, for 3.2☆ of Nora's. */
async function book(demo: Demo, more = {}): Promise<string> {
  const at = (time: string) => createDays(new Date()).at(3, time, 'Europe/London');
  const { body } = await createCaller(demo, nora)('POST', '/room_bookings/v1.3', {
    booking: {
      resourceRef: 'room-una-corda',
      startDate: at('10:00'),
      endDate: at('12:00'),
      paymentType: 'PAYMENT_TYPE_CREDITS_PERSONAL',
      membershipRefOwner: 'membership-nora-london',
      title: 'Soundings',
      ...more,
    },
  });
  return body.booking.id;
}

async function setEnd(page: Page, hour: string) {
  await page.getByRole('combobox', { name: /^End/ }).click();
  const clock = page.getByRole('dialog');
  await clock.getByRole('button', { name: 'Edit' }).click();
  await clock.getByRole('textbox').first().fill(hour);
  await clock.getByRole('button', { name: 'OK' }).click();
}

test('a change that is refused after its form was left is gone: the form shows the booking as it is', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  const id = await book(demo);
  await openBooking(page, id);
  const title = page.getByRole('textbox', { name: 'Title' });
  await button(page, /^Edit$/).click();
  await title.fill('Scales');
  // Somebody else changes it meanwhile.
  demo.store({ bookings: [{ id, memo: 'Bring the metronome' }] });
  demo.fail({ method: 'PUT', path: '/room_bookings', delay: 1000, status: 403 });
  await button(page, 'Done').click();
  await page.getByRole('link', { name: /back/ }).last().click();
  await page.getByRole('alertdialog', { name: 'Error' }).getByRole('button').click();
  await button(page, /^Edit$/).click();
  await expect(page.getByRole('textbox', { name: 'Memo' })).toHaveValue('Bring the metronome');
  await expect(title).toHaveValue('Soundings');
});

test('a new memo leaves the hours as they were changed on another phone, and everybody invited', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  // Shows her name only to administrators.
  const id = await book(demo, { attendees: [{ user: { id: 'user-london-63' } }] });
  await openBooking(page, id);
  // "Done" opens in the same place: the second tap must not press it.
  await button(page, /^Edit$/).dblclick({ delay: 100 });
  const ask = createCaller(demo, nora);
  const path = `/room_bookings/v1.3/${id}`;
  const { body } = await ask('GET', path.replace('v1.3', 'v1.2'));
  const endDate = createDays(new Date()).at(3, '11:00', 'Europe/London');
  await ask('PUT', path, { booking: { ...body.booking, endDate } });
  await page.getByRole('textbox', { name: 'Memo' }).fill('Bring the metronome');
  await button(page, 'Done').click();
  await expect(page.getByText('Bring the metronome')).toBeVisible();
  await expect(page.getByText(/10:00.+11:00/)).toBeVisible();
  await expect(page.getByText('User', { exact: true })).toBeVisible();
});

test('after minutes without a connection, a booking shows what was changed meanwhile', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  const id = await book(demo);
  await page.clock.install();
  await openBooking(page, id);
  await expect(tab(page, 'Chats')).toHaveAccessibleName(/\d/);
  demo.setOnline({ online: false });
  await leaveForAWhile(page);
  // The retries of the cache grow apart, and end after some two minutes.
  for (const seconds of [60, 90, 90, 90]) {
    await page.waitForTimeout(300);
    await page.clock.fastForward(seconds * 1000);
  }
  demo.store({ bookings: [{ id, memo: 'Bring the metronome' }] });
  demo.setOnline({ online: true });
  await page.clock.fastForward(5000);
  await expect(page.getByText('Bring the metronome')).toBeVisible();
});

test('a longer booking costs what was announced, and shows at once wherever it stands', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  await book(demo);
  await page.goto('/suite/account/bookings');
  await button(page, /^Una Corda 3\.2☆/).click();
  await button(page, /^Edit$/).click();
  await setEnd(page, '1');
  await expect(page.getByText('You will pay 1.6☆ extra.')).toBeVisible();

  const save = button(page, 'Done');
  const change = { method: 'PUT', path: '/room_bookings' };
  demo.fail({ ...change, status: 400, exception: 'EXCEPTION_BOOKING_BILL_PRICE_CHANGE_NOT_ALLOWED' });
  await save.click();
  await expect(page.getByText("This booking is in an issued invoice and can't be edited.")).toBeVisible();
  await button(page, 'OK').click();
  demo.fail({ method: 'GET', path: '/room_bookings/v1.3', status: 500, times: 'always' });
  await save.click();
  await expect(page.getByText('Booking changed. 1.6☆ charged.')).toBeVisible();
  await expect(page.getByText(/\d{4}, 10:00 AM\s–\s1:00 PM/)).toBeVisible();
  await tab(page, 'Account').click();
  await expect(button(page, /^Una Corda 4\.8☆/)).toBeVisible();
});

test('a change that was not made is not told as made, and stays in the form', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  await openBooking(page, await book(demo));
  await button(page, /^Edit$/).click();
  await page.getByLabel('Title').fill('Depths');
  demo.fail({ method: 'PUT', path: '/room_bookings', body: {} });
  await button(page, 'Done').click();
  await page.getByRole('alertdialog', { name: 'Error' }).getByRole('button').click();
  await expect(page.getByLabel('Title')).toHaveValue('Depths');
  await button(page, 'Done').click();
  await expect(page.getByText('Booking changed.')).toBeVisible();
});

for (const { when, refundThreshold, question, notice } of [
  {
    when: 'in time the credits come back',
    refundThreshold: 'oneDay',
    question: 'You may be eligible for a refund.',
    notice: '3.2☆ successfully refunded.',
  },
  { when: 'too late they stay spent', refundThreshold: 'oneWeek', question: 'No credits will be refunded.' },
] as const) {
  test(`a booking is canceled: ${when}`, async ({ page, demo, signIn }) => {
    await signIn();
    const id = await book(demo);
    demo.store({ bookings: [{ id, refundThreshold }] });
    await page.goto('/suite/account/bookings');
    await button(page, /^Una Corda 3\.2☆/).click();
    const cancel = async () => {
      await button(page, 'Cancel').click();
      await expect(page.getByRole('alertdialog', { name: 'Cancel booking' })).toContainText(
        `Are you sure you want to cancel this booking? ${question}`,
      );
      await button(page, 'OK').click();
    };
    demo.fail({ method: 'DELETE', path: '/room_bookings', status: 500 });
    await cancel();
    await page.getByRole('alertdialog', { name: 'Error' }).getByRole('button', { name: 'OK' }).click();
    await cancel();
    await expect(page.getByRole('heading', { name: 'Booking', exact: true })).toHaveCount(0);
    if (notice) await expect(page.getByText(notice)).toBeVisible();
    else await expect(page.getByText('refunded')).toHaveCount(0);
    await expect(button(page, /^Una Corda 3\.2☆.*Canceled/).first()).toBeVisible();
  });
}

test('a day pass that comes back is told', async ({ page, demo, signIn }) => {
  await signIn();
  const desk = { resourceRef: 'desk-canal-windows', paymentType: 'PAYMENT_TYPE_DAY_PASSES_PERSONAL' };
  await openBooking(page, await book(demo, desk));
  await button(page, 'Cancel').click();
  await button(page, 'OK').click();
  await expect(page.getByText('1 day pass successfully refunded.')).toBeVisible();
});

test('what is booked by the whole day moves to the hours of another one, unless that is closed', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  const inDays = (count: number) => new Date(Date.now() + count * 86_400_000);
  // Keeps all three in the calendar's month.
  const step = Number(formatInLondon(inDays(5), { day: 'numeric' })) < 15 ? 1 : -1;
  const [booked, short, closed] = [5, 5 + step, 5 + 2 * step].map(inDays) as [Date, Date, Date];
  const shortDay = formatInLondon(short, { weekday: 'long' }).toLowerCase();
  const week = ['monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday', 'sunday'];
  const items = [
    { days: { [shortDay]: true }, hours: { from: '10:00', to: '14:00' } },
    { days: Object.fromEntries(week.map((day) => [day, true])), hours: { from: '08:00', to: '20:00' } },
  ];
  const closedDays = [getDayParameter(closed).slice(-'12-25'.length)];
  demo.store({
    resources: [{ id: 'room-fermata', schedule: { enabled: true, default: { items, closedDays } } }],
  });
  const day = getDayParameter(booked);
  const { id } = demo.book({
    by: nora,
    resourceRef: 'room-fermata',
    startDate: `${day}T08:00:00.000Z`,
    endDate: `${day}T20:00:00.000Z`,
    charge: makeCharge({ ...MEANS.card, amount: 12 }),
  });

  await openBooking(page, id);
  await button(page, /^Edit$/).click();
  const choose = async (date: Date) => {
    await button(page, /^Date/).click();
    await button(page, formatInLondon(date, { weekday: 'long', month: 'long', day: 'numeric' })).click();
    await button(page, 'OK').click();
  };
  // A card payment fixes the length.
  await choose(short);
  await expect(page.getByText('The selected duration is 12 hours.')).toBeVisible();
  demo.store({ bookings: [{ id, charge: makeCharge() }] });
  await openBooking(page, id);
  await button(page, /^Edit$/).click();
  await choose(closed);
  await expect(page.getByText('Select a correct date. This day is not available.')).toBeVisible();
  await expect(button(page, 'Done')).toBeDisabled();
  await choose(short);
  await button(page, 'Done').click();
  await expect(page.getByText('Booking changed.')).toBeVisible();
  await expect(page.getByText(/10:00 AM\s–\s2:00 PM/).last()).toBeVisible();
});

test('an unfinished payment is completed, after the bank has declined a card and a transfer', async ({
  page,
  demo,
  log,
  signIn,
}) => {
  await signIn();
  await openBooking(page, 'booking-choir');
  const pay = async (press: string | RegExp) => {
    const popup = page.waitForEvent('popup');
    await button(page, 'Complete payment').click();
    await (await popup).getByRole('button', { name: press, exact: true }).click();
  };
  await pay('Let the bank decline');
  await expect(page.getByText('Your bank declined the card.')).toBeVisible();
  await button(page, 'Go back').click();
  await pay('Leave without paying');
  await expect(button(page, 'Complete payment')).toBeEnabled();
  await expect(page.getByText('Pending', { exact: true })).toBeVisible();
  // Nobody pays again while the platform doesn't know of the payment yet.
  demo.fail({ method: 'GET', path: '/room_bookings/v1.2/booking-choir', delay: 5000, times: 2 });
  await pay('Pay by bank transfer');
  await expect(page.getByText(/^Your payment information has been successfully accepted/)).toBeVisible();
  await expect(button(page, 'Complete payment')).toHaveCount(0);
  await expect(page.getByText('Processing', { exact: true })).toBeVisible();
  await expect(page.getByText(/will be deleted in 15 minutes/)).toBeVisible();
  await expect(button(page, 'Complete payment')).toHaveCount(0);
  demo.settlePayment({ id: 'payment-booking-choir', status: 'failure' });
  await openBooking(page, 'booking-choir');
  await pay('Pay £132.00');
  await expect(page.getByText('Booking paid successfully.')).toBeVisible();
  await expect(page.getByText('Paid', { exact: true })).toBeVisible();
  await expect(button(page, 'Complete payment')).toHaveCount(0);
  expect(log.filter((line) => line.startsWith('[analytics] purchase'))).toHaveLength(1);

  const receipt = page.waitForEvent('popup');
  await button(page, 'View receipt PDF').click();
  await receipt;
  await expect(button(page, 'View receipt PDF')).toBeEnabled();
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
});

test('a guest leaves the list and goes into the calendar', async ({ page, demo, signIn }) => {
  await signIn('tomasz@lantern.example');
  await openBooking(page, 'booking-map-room');
  const download = page.waitForEvent('download');
  await button(page, 'Add to calendar').click();
  expect((await download).suggestedFilename()).toBe('event.ics');

  // Only the owner reads the note, pays, changes and cancels.
  await expect(page.getByText('Bring the big ruler.')).toHaveCount(0);
  await expect(page.getByText('Payment')).toHaveCount(0);
  await expect(button(page, /^(Edit|Cancel)$/)).toHaveCount(0);
  demo.fail({ method: 'GET', path: '/room_bookings', status: 500, times: 'always' });
  await button(page, 'Options').click();
  await page.getByRole('menuitem', { name: 'Remove' }).click();
  await expect(button(page, /^Tomasz/)).toHaveCount(0);
  await expect(button(page, /^Amara/)).toBeVisible();
  await expect(button(page, 'Add to calendar')).toHaveCount(0);
});

test.describe('a booking', () => {
  const missing = 'The booking does not exist or was canceled.';

  test('that cannot be loaded is not told to be gone', async ({ page, demo, signIn }) => {
    await signIn();
    demo.fail({ path: '/room_bookings/v1.2', disconnect: true });
    await openBooking(page, 'booking-map-room');
    await expect(page.getByText("Couldn't load. Check the internet and try again.")).toBeVisible();
    await button(page, 'Retry').click();
    await expect(page.getByText('Bring the big ruler.')).toBeVisible();
    await openBooking(page, 'gone');
    await expect(page.getByText(missing)).toBeVisible();
  });

  test('that was canceled before it was paid can neither be paid nor changed', async ({ page, signIn }) => {
    await signIn();
    await openBooking(page, 'booking-windows');
    await expect(page.getByText(/^This booking was canceled on/)).toBeVisible();
    await expect(button(page, 'Add to calendar')).toBeVisible();
    await expect(button(page, /^(Edit|Cancel|Complete payment)$/)).toHaveCount(0);
  });

  test('whose room cannot be read can still be canceled', async ({ page, demo, signIn }) => {
    await signIn();
    demo.fail({ path: '/resources/v1.0/room-una-corda', status: 404, times: 'always' });
    await openBooking(page, 'booking-map-room');
    await expect(button(page, 'Cancel')).toBeEnabled();
    await expect(button(page, /^Edit$/)).toHaveCount(0);
  });

  test('of which next to nothing is known', async ({ page, demo, log, signIn }) => {
    await signIn();
    const booking = { id: 'bare', userRefOwner: 'user-nora', transaction: {}, attendees: null };
    demo.fail({ path: '/room_bookings/v1.2', body: { booking }, times: 'always' });
    await openBooking(page, 'bare');
    await expect(page.getByText('No title')).toBeVisible();
    expect(await page.locator('body').innerText()).not.toMatch(/undefined|null|NaN|Invalid/);
    expect(log.filter((line) => line.startsWith('[crash]'))).toEqual([]);
  });
});
