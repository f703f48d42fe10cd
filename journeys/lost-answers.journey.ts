import type { Page } from '@playwright/test';

import type { Demo } from '../demo/server.ts';
import { makeCharge, MEANS } from '../demo/world/charges.ts';
import { expect, followLink, loseAnswers, nora, setVisibility, test } from './app.ts';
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
  'an invoice': ['/billing/', /^Pay £/, `${london}/membership/invoices/invoice-wr-0311`],
};

async function openPurchase(page: Page, name: string, method: RegExp) {
  const [, , path, ...opens] = purchases[name]!;
  await page.goto(path);
  await press(page, ...opens);
  await page.getByRole('radio', { name: method }).first().click();
}

const countPosts = (demo: Demo, family: string) =>
  demo.requests().filter(({ method, path }) => method === 'POST' && path.startsWith(family)).length;

const getQuestion = (page: Page) => page.getByRole('alertdialog', { name: 'Payment' });

for (const [name, [family, buy]] of Object.entries(purchases)) {
  test(`nothing is bought twice without a question: ${name}`, async ({ page, demo, signIn }) => {
    const question = getQuestion(page);
    await signIn();
    await openPurchase(page, name, /^Visa/);
    // After a refusal, the next purchase needs no question.
    demo.fail({ method: 'POST', path: family, status: 400 });
    await press(page, buy);
    await expect(page.getByRole('alertdialog', { name: 'Error' })).toContainText('Try again.');

    await loseAnswers(page, `/api${family}`);
    // Once refetched, the invoice would show as paid.
    await page.route('**/invoice-wr-0311/items', (route) =>
      countPosts(demo, family) > 1 ? route.abort() : route.fallback(),
    );
    await press(page, 'OK', buy);
    await expect(page.getByRole('alertdialog', { name: 'Error' })).toContainText(
      'Check internet connection.',
    );
    await press(page, 'OK', buy);
    await expect(question).toContainText('It may have been bought. Buy again?');
    await press(page, 'Cancel');
    await expect(question).toHaveCount(0);
    expect(countPosts(demo, family)).toBe(2);
    // Who has a ticket can no longer press "Join", nor "Pay" on a paid invoice.
    if (name === 'a ticket' || name === 'an invoice') return;

    // That the second is refused tells nothing of the first.
    demo.fail({ method: 'POST', path: family, status: 400 });
    await press(page, buy, 'OK');
    await expect(page.getByRole('alertdialog', { name: 'Error' })).toContainText('Try again.');

    // The phone ends the app during the third.
    await page.unrouteAll();
    demo.fail({ method: 'POST', path: family, hang: true });
    await press(page, 'OK', buy, 'OK');
    await expect(page.getByRole('button', { name: buy })).toBeDisabled();
    await openPurchase(page, name, /^Visa/);
    await press(page, buy);
    await expect(question).toBeVisible();
  });

  test(`what was paid on a page that was closed is not bought again: ${name}`, async ({
    page,
    demo,
    signIn,
  }) => {
    // Credits stand for what can't be looked up.
    if (name === 'credits') demo.fail({ path: '/transactions/v1.0/money/', status: 500 });
    await signIn();
    await openPurchase(page, name, /Card, Klarna/);
    const gateway = page.waitForEvent('popup');
    await press(page, buy);
    await (await gateway).getByRole('button', { name: 'Pay and leave' }).click();
    if (name === 'an invoice') return expect(page.getByText('Paid', { exact: false }).first()).toBeVisible();
    if (name !== 'credits') return expect(page.getByText(/Good job!|Thank you!/)).toBeVisible();
    await expect(page.getByText('Payment incomplete')).toBeVisible();
    await openPurchase(page, name, /Card, Klarna/);
    await press(page, buy);
    await expect(getQuestion(page)).toBeVisible();
    expect(countPosts(demo, family)).toBe(1);
  });
}

test('closing the form calls off what was not sent yet', async ({ page, demo, signIn }) => {
  await signIn();
  await openPurchase(page, 'an order', /^Visa/);
  demo.fail({ path: '/shop/v1.2/options/', delay: 1000 });
  const price = page.waitForResponse(/payment_methods/);
  await press(page, /^Get for £/);
  await page.goBack();
  await price;
  await page.waitForTimeout(500);
  expect(countPosts(demo, '/shop/orders/')).toBe(0);
});

const chats = 'lunvara-demo://suite/chats';

async function leaveBeforeAnswer(page: Page, demo: Demo, method: RegExp, leave: () => Promise<unknown>) {
  await openPurchase(page, 'an order', method);
  demo.fail({ method: 'POST', path: '/shop/orders/', delay: 1000 });
  const answer = page.waitForResponse('**/shop/orders/v1');
  await press(page, /^Get for £/);
  await leave();
  await answer;
  await page.waitForTimeout(500);
}

for (const [place, leave] of [
  ['behind another page', (page: Page) => followLink(page, chats)],
  ['in the background', (page: Page) => setVisibility(page, 'hidden')],
] as const) {
  test(`what was bought ${place} is not bought again without a question`, async ({ page, demo, signIn }) => {
    await signIn();
    await leaveBeforeAnswer(page, demo, /^Visa/, () => leave(page));
    await openPurchase(page, 'an order', /^Visa/);
    await press(page, /^Get for £/);
    await expect(getQuestion(page)).toBeVisible();
  });
}

test('what was seen to be bought is bought again without a question', async ({ page, demo, signIn }) => {
  await signIn();
  await leaveBeforeAnswer(page, demo, /^Visa/, () => followLink(page, chats));
  await page.goBack();
  for (const _ of ['second', 'third']) {
    await expect(page.getByText('Good job!')).toBeVisible();
    await openPurchase(page, 'an order', /^Visa/);
    await press(page, /^Get for £/);
  }
  await expect(page.getByText('Good job!')).toBeVisible();
});

test('a payment page that is due while the app is left opens on return, but not above another page', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  const popups: Page[] = [];
  page.on('popup', (popup) => popups.push(popup));
  const leaveApp = () => setVisibility(page, 'hidden');
  await leaveBeforeAnswer(page, demo, /Card, Klarna/, leaveApp);
  expect(popups).toHaveLength(0);
  await setVisibility(page, 'visible');
  await expect.poll(() => popups.length).toBe(1);
  await popups[0]!.getByRole('button', { name: /^Pay £/ }).click();
  await expect(page.getByText('Good job!')).toBeVisible();

  await leaveBeforeAnswer(page, demo, /Card, Klarna/, leaveApp);
  await followLink(page, chats);
  await setVisibility(page, 'visible');
  await page.waitForTimeout(500);
  expect(popups).toHaveLength(1);
});
