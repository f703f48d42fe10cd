import type { Page } from '@playwright/test';

import { makeCharge, MEANS } from '../demo/world/charges.ts';
import { expect, loseAnswers, nora, test } from './app.ts';
import { getDayParameter, getNextTuesday } from './bookings.ts';

type Names = (string | RegExp)[];

const london = '/suite/organizations/london';
const day = getDayParameter(getNextTuesday());
const desk = `${london}/desks/desk-canal-windows?date=${day}`;

async function press(page: Page, ...names: Names) {
  for (const name of names) {
    const options = { name, exact: true };
    const menu = page.getByRole('menuitem', options).or(page.getByRole('combobox', options));
    await page.getByRole('button', options).or(menu).last().click();
  }
}

/** Changes that a member makes. */
const changes: {
  request: string;
  /** The page, and what to press there for the form. */
  way: [path: string, ...Names];
  fields?: Record<string, string>;
  send: Names;
  /** Visible after a success. */
  outcome: string | RegExp;
}[] = [
  {
    request: 'PUT /room_bookings/',
    way: ['/suite/account/bookings', /^Una Corda £12/, 'Edit'],
    fields: { Title: 'Depths' },
    send: ['Done'],
    outcome: 'Booking changed.',
  },
  {
    request: 'DELETE /room_bookings/',
    way: ['/suite/account/bookings', /^Una Corda £12/],
    send: ['Cancel', 'OK'],
    outcome: '£12.00 refund initiated.',
  },
  {
    request: 'POST /feed/posts/',
    way: [`${london}/feed`, 'Create post'],
    fields: { "What's on your mind?": 'Who has the ladder?' },
    send: ['Post'],
    outcome: 'Who has the ladder?',
  },
  {
    request: 'POST /support/tickets/',
    way: [`${london}/support`, 'Create ticket', /^Type/, 'Internet'],
    fields: { 'How can we help?': 'The cable is loose.' },
    send: ['Submit'],
    outcome: 'Thank you for your submission!',
  },
  {
    request: 'POST /visitors/visits/',
    way: [`${london}/visitors`, 'Register visit'],
    fields: { 'First name': 'Ada', Email: 'ada@mail.example' },
    send: ['Register'],
    outcome: 'The code was sent to ada@mail.example.',
  },
  {
    request: 'POST /membership_requests/',
    way: [`${london}/membership/company/profile`, 'Invite user'],
    fields: { 'First name': 'Ida', Email: 'ida@somewhere.example' },
    send: ['Invite'],
    outcome: /will receive an email invitation/,
  },
  {
    request: 'POST /users/',
    way: ['/suite/profile/user-ingrid'],
    send: ['Options', 'Block', 'OK'],
    outcome: 'Blocked successfully.',
  },
  {
    request: 'PUT /users/',
    way: ['/suite/account', /Profile/],
    fields: { 'First name': 'Eleonora' },
    send: ['Done'],
    outcome: 'Eleonora Whitfield',
  },
];

for (const { request, way, fields = {}, send, outcome } of changes) {
  test(`a failure is told at once, and the form stays: ${request}`, async ({ page, demo, signIn }) => {
    const [method, path] = request.split(' ') as [string, string];
    const [startDate, endDate] = [`${day}T10:00:00.000Z`, `${day}T12:00:00.000Z`];
    const charge = makeCharge({ ...MEANS.card, amount: 12 });
    demo.book({ by: nora, resourceRef: 'room-una-corda', startDate, endDate, charge });
    await signIn();
    const [start, ...opens] = way;
    await page.goto(start);
    await press(page, ...opens);
    for (const [label, text] of Object.entries(fields)) {
      await page.getByLabel(label).or(page.getByPlaceholder(label)).fill(text);
    }
    for (const [fault, text] of [
      [{ status: 500 }, 'Try again.'],
      [{ disconnect: true }, 'Check internet connection.'],
    ] as const) {
      demo.fail({ method, path, ...fault });
      await press(page, ...send);
      await expect(page.getByRole('alertdialog', { name: 'Error' })).toContainText(text, { timeout: 3000 });
      await press(page, 'OK');
    }
    await press(page, ...send);
    await expect(page.getByText(outcome).first()).toBeVisible();
  });
}

const purchases: Record<string, [family: string, buy: RegExp, path: string, ...opens: Names]> = {
  'a desk': ['/room_bookings/', /^Book for £/, desk, '9:00 AM'],
  'a desk by plan': ['/subscriptions/', /^Subscribe for £/, desk, '9:00 AM', 'Subscription'],
  'a plan': ['/subscriptions/', /^Subscribe for £/, `${london}/membership/plans/plan-evenings`, 'Subscribe'],
  'a ticket': ['/events/tickets/', /^Join for £/, `${london}/events/event-drawing`, 'Join'],
  'an order': ['/shop/orders/', /^Get for £/, `${london}/shop/product/product-canal-postcards`, 'Order'],
  credits: ['/credit_options/', /^Get for £/, `${london}/membership/member/credits`, /^25☆/],
};

for (const [name, [family, buy, path, ...opens]] of Object.entries(purchases)) {
  test(`whose response got lost is not bought again without a question: ${name}`, async ({
    page,
    demo,
    signIn,
  }) => {
    const question = page.getByRole('alertdialog', { name: 'Payment' });
    const count = () =>
      demo.requests().filter((sent) => sent.method === 'POST' && sent.path.startsWith(family)).length;
    const open = async () => {
      await page.goto(path);
      await press(page, ...opens);
      await page.getByRole('radio', { name: /^Visa/ }).first().click();
    };
    await signIn();
    await loseAnswers(page, `/api${family}`);
    await open();
    await press(page, buy);
    await expect(page.getByRole('alertdialog')).toContainText('Check internet connection.');
    await press(page, 'OK', buy);
    await expect(question).toContainText('It may have been bought. Buy again?');
    await press(page, 'Cancel');
    // Also after a restart. Who has a ticket can no longer press "Join" then.
    if (name !== 'a ticket') await open();
    await press(page, buy);
    await expect(question).toBeVisible();
    expect(count()).toBe(1);
    await press(page, 'OK');
    await expect.poll(count).toBe(2);
  });
}
