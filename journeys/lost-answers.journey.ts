import type { Locator, Page, Request, Route } from '@playwright/test';

import type { Demo } from '../demo/server.ts';
import { makeCharge, MEANS } from '../demo/world/charges.ts';
import { makePost } from '../demo/world/feed.ts';
import { makeSupportTicket, makeTicketActivity } from '../demo/world/support.ts';
import { makeVisit } from '../demo/world/visitors.ts';
import { expect, nora, test } from './app.ts';
import { getDayParameter, getNextTuesday } from './bookings.ts';

/** A change that a member makes. */
type Change = {
  email?: string;
  /** Method, and beginning of the path. */
  request: string;
  /** Opens and fills in the form. */
  prepare: (page: Page, demo: Demo) => Promise<unknown>;
  press: Press;
  /** Visible after a success. */
  outcome: string | RegExp | ((page: Page) => Locator);
  /** Visible after a failure, if there is no alert. */
  getFailure?: (page: Page) => Locator;
  /** Retries, if that is another button. */
  pressAgain?: Press;
};

/** Buttons and menu entries to press in order, or a function. */
type Press = (string | RegExp)[] | ((page: Page, demo: Demo) => Promise<unknown>);

const london = '/suite/organizations/london';
const desk = `${london}/desks/desk-canal-windows?date=${getDayParameter(getNextTuesday())}`;

async function press(page: Page, ...names: (string | RegExp)[]) {
  for (const name of names) {
    const options = { name, exact: true };
    await page.getByRole('button', options).or(page.getByRole('menuitem', options)).last().click();
  }
}

/** Opens the menu at the end of a row. */
async function openMenu(page: Page, label: string) {
  const options = page.getByRole('button', { name: 'Options' });
  const row = page.locator('div').filter({ has: page.getByText(label, { exact: true }) });
  await row.filter({ has: options }).last().getByRole('button', { name: 'Options' }).click();
}

async function write(page: Page, fields: Record<string, string>) {
  for (const [label, text] of Object.entries(fields)) {
    await page.getByLabel(label).or(page.getByPlaceholder(label)).fill(text);
  }
}

/** A text outside its field, on the visible screen. */
const getWritten = (page: Page, text: string) =>
  page.getByText(text, { exact: true }).and(page.locator(':not(textarea)')).filter({ visible: true });

/** The page with the comment, and an empty field. */
const getCommented = (page: Page, text: string) =>
  page.locator('body', { has: page.locator('textarea:placeholder-shown'), hasText: text });

const chooseCard = (page: Page) => page.getByRole('radio', { name: /^Visa/ }).first().click();

async function openBooking(page: Page, demo: Demo) {
  const day = getDayParameter(getNextTuesday());
  const { id } = demo.book({
    by: nora,
    resourceRef: 'room-una-corda',
    startDate: `${day}T10:00:00.000Z`,
    endDate: `${day}T12:00:00.000Z`,
    attendees: [{ id: 'guest', userRef: 'user-tomasz' }],
    charge: makeCharge({ ...MEANS.card, amount: 12 }),
  });
  await page.goto(`${london}/bookings/${id}`);
}

async function openTicket(page: Page, demo: Demo) {
  demo.store({
    supportTickets: [makeSupportTicket({ id: 'kettle' })],
    ticketActivities: [
      makeTicketActivity({ id: 'mine', ticketRef: 'kettle', text: 'It whistles', userRef: 'user-nora' }),
    ],
  });
  await page.goto(`${london}/support/kettle`);
}

async function openVisit(page: Page, demo: Demo) {
  demo.store({ visits: [makeVisit({ id: 'visit-ada' })] });
  await page.goto(`${london}/visitors/visit-ada`);
}

const changes: Record<string, Change> = {
  'a desk': {
    request: 'POST /room_bookings/v1.3',
    async prepare(page) {
      await page.goto(desk);
      await press(page, '9:00 AM');
      await chooseCard(page);
    },
    press: [/^Book for £/],
    outcome: 'Good job!',
  },
  'an order': {
    request: 'POST /shop/orders/v1',
    async prepare(page) {
      await page.goto(`${london}/shop/product/product-canal-postcards`);
      await press(page, 'Order');
      await write(page, { Comment: 'Wrapped, please.' });
      await chooseCard(page);
    },
    press: [/^Get for/],
    outcome: 'The order is successful.',
  },
  'an order canceled': {
    request: 'POST /shop/orders/v1/',
    async prepare(page) {
      await page.goto('/suite/account/orders');
      await press(page, /^#1046 /);
    },
    press: ['Cancel', 'OK'],
    outcome: /refund/,
  },
  credits: {
    request: 'POST /credit_options/',
    async prepare(page) {
      await page.goto(`${london}/membership/member/credits`);
      await page.getByText('25☆', { exact: true }).click();
      await chooseCard(page);
    },
    press: [/^Get for £/],
    outcome: "You've successfully purchased credits.",
  },
  'a plan': {
    request: 'POST /subscriptions/v1.0/purchase',
    async prepare(page) {
      await page.goto(`${london}/membership/plans/plan-evenings`);
      await press(page, 'Subscribe');
      await chooseCard(page);
    },
    press: [/^Subscribe for £/],
    outcome: 'Thank you!',
  },
  'a desk by subscription': {
    request: 'POST /subscriptions/v1.0/purchase',
    async prepare(page) {
      await page.goto(desk);
      await press(page, '9:00 AM', 'Subscription');
      await chooseCard(page);
    },
    press: [/^Subscribe for £/],
    outcome: 'Thank you!',
  },
  'a ticket to an event': {
    request: 'POST /events/tickets/v1',
    async prepare(page) {
      await page.goto(`${london}/events/event-drawing`);
      await press(page, 'Join');
      await chooseCard(page);
    },
    press: [/^Join for £/],
    outcome: "You've successfully joined the event.",
  },
  'a ticket given up': {
    request: 'DELETE /events/tickets/v1',
    async prepare(page) {
      await page.goto(`${london}/events/event-lunch`);
      await press(page, 'View ticket');
    },
    press: ['Cancel ticket', 'OK'],
    outcome: (page) => page.getByRole('button', { name: 'Join' }),
  },
  'a booking canceled': {
    request: 'DELETE /room_bookings/v1.1',
    prepare: openBooking,
    press: ['Cancel', 'OK'],
    outcome: '£12.00 refund initiated.',
  },
  'a booking edited': {
    request: 'PUT /room_bookings/v1.3',
    async prepare(page, demo) {
      await openBooking(page, demo);
      await press(page, 'Edit');
      await write(page, { Title: 'Depths' });
    },
    press: ['Done'],
    outcome: 'Booking changed.',
  },
  'a guest taken off a booking': {
    request: 'DELETE /room_bookings/v1.0/attendees',
    prepare: openBooking,
    press: ['Options', 'Remove'],
    outcome: (page) => page.locator('body', { hasNot: page.getByRole('button', { name: /^Tomasz/ }) }),
  },
  'a card as the default': {
    request: 'PUT /memberships/',
    prepare: (page) => page.goto(`${london}/membership/member/billing`),
    async press(page) {
      await openMenu(page, 'Mastercard ending in 0002');
      await press(page, 'Set as default');
    },
    outcome: /Mastercard ending in 0002\s*Default/,
  },
  'a card deleted': {
    request: 'DELETE /integrations/',
    prepare: (page) => page.goto(`${london}/membership/member/billing`),
    async press(page) {
      await openMenu(page, 'Mastercard ending in 0002');
      await press(page, 'Delete', 'OK');
    },
    outcome: (page) => page.locator('body', { hasNotText: 'Mastercard ending in 0002' }),
  },
  'a post': {
    request: 'POST /feed/posts/v1',
    async prepare(page) {
      await page.goto(`${london}/feed`);
      await press(page, 'Create post');
      await write(page, { "What's on your mind?": 'Who has the ladder?' });
    },
    press: ['Post'],
    outcome: (page) => getWritten(page, 'Who has the ladder?'),
  },
  'a post edited': {
    request: 'PUT /feed/posts/v1',
    async prepare(page, demo) {
      demo.store({ posts: [makePost({ id: 'lamp', text: 'Whose lamp is this?', userRef: 'user-nora' })] });
      await page.goto(`${london}/feed/posts/lamp`);
      await press(page, 'Options', 'Edit');
      await write(page, { "What's on your mind?": 'Who has the ladder?' });
    },
    press: ['Done'],
    outcome: (page) => getWritten(page, 'Who has the ladder?'),
  },
  'a comment on a post': {
    request: 'POST /feed/comments/v1',
    async prepare(page, demo) {
      demo.store({ posts: [makePost({ id: 'lamp', text: 'Whose lamp is this?' })] });
      await page.goto(`${london}/feed/posts/lamp`);
      await write(page, { 'Add a comment...': 'Mine!' });
    },
    press: ['Submit'],
    outcome: (page) => getCommented(page, 'Mine!'),
    getFailure: (page) => page.getByRole('button', { name: 'Submit', disabled: false }),
  },
  'a comment on a support ticket': {
    request: 'POST /support/tickets/v1/comment',
    async prepare(page, demo) {
      await openTicket(page, demo);
      await write(page, { 'Add a comment...': 'A tune?' });
    },
    press: ['Submit'],
    outcome: (page) => getCommented(page, 'A tune?'),
    getFailure: (page) => page.getByRole('button', { name: 'Submit', disabled: false }),
  },
  'a comment deleted': {
    request: 'DELETE /support/tickets/v1/comment',
    prepare: openTicket,
    // Hidden under the row until a swipe.
    press: (page) =>
      page.getByRole('button', { name: 'Delete' }).evaluate((remove: HTMLElement) => remove.click()),
    outcome: (page) => page.locator('body', { hasNotText: 'It whistles' }),
  },
  'a support ticket': {
    request: 'POST /support/tickets/v1',
    async prepare(page) {
      await page.goto(`${london}/support`);
      await press(page, 'Create ticket');
      await page.getByRole('combobox', { name: /^Type/ }).click();
      await press(page, 'Internet');
      await write(page, { 'How can we help?': 'The cable is loose.' });
    },
    press: ['Submit'],
    outcome: 'Thank you for your submission!',
  },
  'a guest registered': {
    request: 'POST /visitors/visits/v1',
    async prepare(page, demo) {
      // More than one page of the list.
      const date = new Date(Date.now() + 86_400_000).toISOString();
      demo.store({
        visits: Array.from({ length: 30 }, (_, index) => makeVisit({ id: `later-${index}`, date })),
      });
      await page.goto(`${london}/visitors`);
      await press(page, 'Register visit');
      await write(page, { 'First name': 'Ada', Email: 'Ada@mail.example' });
    },
    press: ['Register'],
    outcome: 'The code was sent to ada@mail.example.',
  },
  'a visit moved': {
    request: 'PUT /visitors/visits/v1',
    async prepare(page, demo) {
      await openVisit(page, demo);
      await press(page, 'Options', 'Edit', /^Date/, /^[A-Z][a-z]+ \d{4}$/, / 15$/, 'OK', 'OK');
    },
    press: ['Done'],
    outcome: 'Visit updated.',
  },
  'a visit canceled': {
    request: 'DELETE /visitors/visits/v1',
    prepare: openVisit,
    press: ['Cancel', 'OK'],
    outcome: 'Visit canceled.',
  },
  'a guest approved': {
    request: 'POST /visitors/v1.1/requests',
    prepare: (page) => page.goto(`${london}/visitors/requests/visit-request-1`),
    press: ['Approve'],
    outcome: (page) => page.getByRole('heading', { name: 'Visit', exact: true }),
  },
  'a guest turned away': {
    request: 'POST /visitors/v1.0/requests',
    async prepare(page) {
      await page.goto(`${london}/visitors?tab=requests`);
      await press(page, /^Idris Calloway/);
    },
    press: ['Reject'],
    outcome: (page) => page.getByRole('button', { name: /^Femke de Wit/ }),
  },
  'an application for a benefit': {
    email: 'tomasz@lantern.example',
    request: 'POST /benefits/applications/v1',
    async prepare(page) {
      await page.goto(`${london}/benefits`);
      await page
        .getByRole('link', { name: /^Breakfast at the lock-keeper/ })
        .first()
        .click();
      await press(page, 'Get');
      await write(page, { Comment: 'With oat milk.' });
    },
    press: ['Submit'],
    outcome: 'The benefit application is successfully submitted.',
  },
  'an invitation to a company': {
    request: 'POST /membership_requests/v1.1',
    async prepare(page) {
      await page.goto(`${london}/membership/company/profile`);
      await press(page, 'Invite user');
      await write(page, { 'First name': 'Ida', Email: 'Ida@somewhere.example' });
    },
    press: ['Invite'],
    outcome: /will receive an email invitation/,
  },
  'a colleague removed': {
    request: 'DELETE /memberships/v1.4',
    prepare: (page) => page.goto(`${london}/membership/company/profile`),
    async press(page) {
      await openMenu(page, 'Amara Thackeray');
      await press(page, 'Remove');
    },
    outcome: (page) => page.locator('body', { hasNot: page.getByRole('button', { name: /^Amara/ }) }),
  },
  'somebody blocked': {
    request: 'POST /users/v1.1',
    prepare: (page) => page.goto(`/suite/profile/user-ingrid`),
    press: ['Options', 'Block', 'OK'],
    outcome: 'Blocked successfully.',
  },
  'a request to join': {
    email: 'mika@lantern.example',
    request: 'POST /membership_requests/v1.1',
    async prepare(page) {
      await page.goto('/');
      await press(page, 'Request to join');
      await write(page, { 'Self-introduction': 'I draw boats.' });
    },
    press: ['Request'],
    outcome: 'Request successfully sent.',
  },
  'a request to join withdrawn': {
    email: 'mika@lantern.example',
    request: 'DELETE /membership_requests/v1.0',
    async prepare(page) {
      await page.goto('/');
      await press(page, 'Request to join', 'Request', 'Update request');
    },
    press: ['Cancel', 'OK'],
    outcome: 'Request canceled.',
  },
  'a new name': {
    request: 'PUT /users/v1.0/my',
    async prepare(page) {
      await page.goto('/suite/account');
      await press(page, /Profile/);
      await write(page, { 'First name': 'Eleonora' });
    },
    press: ['Done'],
    outcome: 'Eleonora Whitfield',
  },
  'a new address': {
    request: 'POST /auth/v1.0/email/verify',
    async prepare(page) {
      await page.goto('/suite/account/security');
      await press(page, /^Email/);
      await write(page, { Email: 'Nora@home.example' });
      await press(page, 'Done');
      await expect(page.getByLabel('Confirmation code')).toBeFocused();
    },
    press: (page, demo) => write(page, { 'Confirmation code': demo.mails()[0]!.code! }),
    getFailure: (page) => page.getByRole('alertdialog').or(page.getByText(/^Type a valid code/)),
    async pressAgain(page, demo) {
      // Sent with its last character.
      await write(page, { 'Confirmation code': '' });
      await write(page, { 'Confirmation code': demo.mails()[0]!.code! });
    },
    outcome: (page) => page.getByRole('button', { name: 'Email nora@home.example' }),
  },
  'a switch': {
    request: 'PATCH /notifications/v1.0/preferences',
    prepare: (page) => page.goto('/suite/account/notifications'),
    press: (page) => page.getByRole('switch', { name: 'Chat messages' }).click(),
    outcome: (page) => page.getByRole('switch', { name: 'Chat messages', checked: true }),
  },
  'a message': {
    request: 'POST /chats/v1.0/messages',
    async prepare(page) {
      await page.goto('/suite/chats/user-tomasz');
      await write(page, { Message: 'Lemon it is.' });
    },
    press: ['Submit'],
    outcome: (page) => getWritten(page, 'Lemon it is.'),
    getFailure: (page) => getWritten(page, 'Lemon it is.'),
    async pressAgain(page) {
      await getWritten(page, 'Lemon it is.').click({ delay: 800 });
      await press(page, 'Retry sending');
    },
  },
};

/** Changes that cost money. */
const purchases = [
  'a desk',
  'a desk by subscription',
  'a plan',
  'a ticket to an event',
  'an order',
  'credits',
];

/** Changes that can be made again in the same way. */
const outlasting = [
  'a desk',
  'an order',
  'credits',
  'a plan',
  'a desk by subscription',
  'a post',
  'a guest registered',
];

/** Moves the clock on while the app looks for a lost response. */
async function pass(page: Page, check: () => Promise<unknown>) {
  const checkOrGoOn = () =>
    check().catch(async (failure: unknown) => {
      // Less than the three seconds of a notice.
      await page.clock.fastForward(2000);
      throw failure;
    });
  await expect(checkOrGoOn).toPass({ intervals: [100] });
}

for (const [name, change] of Object.entries(changes)) {
  const { email, getFailure, outcome, prepare, pressAgain = change.press, request } = change;
  const send = (page: Page, demo: Demo, how: Press) =>
    typeof how === 'function' ? how(page, demo) : press(page, ...how);

  test.describe(name, () => {
    let fate: 'done' | 'notDone' | 'refused';
    let tries: Request[];

    test.beforeEach(async ({ page, demo, signIn }) => {
      const [method, path] = request.split(' ');
      fate = 'notDone';
      tries = [];
      await page.route(`**/api${path}**`, async (route) => {
        if (route.request().method() !== method) return route.fallback();
        tries.push(route.request());
        if (fate === 'refused') return route.fulfill({ status: 400, json: {} });
        if (fate === 'done') await route.fetch();
        return route.abort();
      });
      // On a phone whose owner has set the clock by hand.
      await page.clock.install({ time: Date.now() + 600_000 });
      await signIn(email);
      await prepare(page, demo);
    });

    /** Done once, reported as a success, and no longer remembered. */
    const expectDone = async (page: Page, demo: Demo) => {
      const sight = typeof outcome === 'function' ? outcome(page) : page.getByText(outcome);
      await pass(page, async () => {
        await expect(sight.first()).toBeVisible({ timeout: 300 });
        expect(await page.evaluate(() => localStorage.getItem('unanswered'))).toBe('{}');
      });
      await expect(page.getByRole('alertdialog')).toHaveCount(0);
      const done = demo.requests().filter(({ method, path }) => `${method} ${path}`.startsWith(request));
      expect(done).toHaveLength(1);
    };

    test('is done after the connection broke', async ({ page, demo }) => {
      const firstLook = page.waitForRequest((sent) => tries.length > 0 && sent.method() === 'GET');
      await send(page, demo, change.press);
      await (await firstLook).response();
      await page.request.fetch(tries[0]!);
      await expectDone(page, demo);
      expect(tries).toHaveLength(1);
    });

    if (outlasting.includes(name)) {
      test('is done while the app is ended, and found by the same press afterwards', async ({
        page,
        demo,
      }) => {
        await send(page, demo, change.press);
        await expect.poll(() => tries.length).toBe(1);
        await page.goto('about:blank');
        await page.request.fetch(tries[0]!);
        await prepare(page, demo);
        await send(page, demo, change.press);
        await expectDone(page, demo);
        expect(tries).toHaveLength(1);
      });
    }

    test('is refused, then not done, and then done without an answer', async ({ page, demo }) => {
      const alert = page.getByRole('alertdialog');
      const failure = getFailure?.(page) ?? alert;
      fate = 'refused';
      await send(page, demo, change.press);
      // At once.
      await expect(failure).toBeVisible({ timeout: 3000 });
      if (await alert.isVisible()) await alert.getByRole('button').click();
      fate = 'notDone';
      await send(page, demo, pressAgain);
      await pass(page, () => expect(failure).toBeVisible({ timeout: 300 }));
      if (await alert.isVisible()) {
        await expect(alert).toContainText('Check internet connection.');
        await alert.getByRole('button').click();
      }
      fate = 'done';
      await send(page, demo, pressAgain);
      // The last one may still go through.
      if (purchases.includes(name)) await press(page, 'OK');
      await expectDone(page, demo);
      // The form was kept.
      const [first, ...more] = tries.map((sent) => sent.postData()?.replace(/"createDate":"[^"]+"/, ''));
      expect(more).toEqual([first, first]);
    });
  });
}

test.describe('what costs money is bought once', () => {
  const question = 'It may have been bought. Buy again?';
  const order = changes['an order']!;
  const alert = (page: Page) => page.getByRole('alertdialog');
  const buy = (page: Page, { press: names }: Change) => press(page, ...(names as RegExp[]));

  /** Purchases carried out by the platform. */
  const count = (demo: Demo, { request }: Change) =>
    demo.requests().filter(({ method, path }) => `${method} ${path}`.startsWith(request)).length;

  /** Handles the first purchase with `respond`. Later ones reach the platform. */
  async function catchFirst(page: Page, { request }: Change, respond: (route: Route) => Promise<unknown>) {
    const caught: Request[] = [];
    await page.route(`**/api${request.split(' ')[1]}**`, async (route) => {
      if (route.request().method() !== 'POST' || caught.length > 0) return route.fallback();
      caught.push(route.request());
      return respond(route);
    });
    return caught;
  }

  async function expectFailure(page: Page) {
    await pass(page, () => expect(alert(page)).toContainText(/Something went wrong/, { timeout: 300 }));
    await press(page, 'OK');
  }

  async function expectBought(page: Page, demo: Demo, change = order) {
    await pass(page, () => expect(page.getByText(change.outcome as string)).toBeVisible({ timeout: 300 }));
    await expect(alert(page)).toHaveCount(0);
    expect(count(demo, change)).toBe(1);
  }

  for (const [cause, respond] of [
    ['the connection broke', (route: Route) => route.abort()],
    ['a proxy gave up', (route: Route) => route.fulfill({ status: 504, body: 'Timeout' })],
  ] as const) {
    test(`though ${cause}, and the bank takes a minute`, async ({ page, demo, signIn }) => {
      await page.clock.install();
      await signIn();
      await order.prepare(page, demo);
      const [first] = await Promise.all([catchFirst(page, order, respond), buy(page, order)]);
      await expectFailure(page);
      await buy(page, order);
      await expect(alert(page)).toContainText(question);
      await press(page, 'Cancel');
      await page.request.fetch(first[0]!);
      await buy(page, order);
      await expectBought(page, demo);
    });
  }

  test('though the phone had no connection for six minutes', async ({ page, context, demo, signIn }) => {
    await page.clock.install();
    await signIn();
    await order.prepare(page, demo);
    await catchFirst(page, order, async (route) => {
      await route.fetch();
      await context.setOffline(true);
      await route.abort();
    });
    await buy(page, order);
    await expectFailure(page);
    await page.clock.fastForward(360_000);
    await context.setOffline(false);
    await buy(page, order);
    await expectBought(page, demo);
  });

  test('though the app was ended while its payment page was open', async ({ page, demo, signIn }) => {
    await signIn();
    const prepare = async () => {
      await order.prepare(page, demo);
      await page.getByRole('radio', { name: /Card, Klarna/ }).click();
    };
    await prepare();
    const gateway = page.waitForEvent('popup');
    await buy(page, order);
    await (await gateway).close();
    await page.goto('about:blank');
    demo.settlePayment({ id: demo.payments().at(-1)!.id, status: 'success' });
    // Completing another payment must not forget this one.
    await page.goto('/suite/account/orders');
    await press(page, /^#1047 /);
    const other = page.waitForEvent('popup');
    await press(page, 'Complete payment');
    await (await other).getByRole('button', { name: /^Pay £/ }).click();
    await expect(page.getByText('Order paid successfully.')).toBeVisible();
    await prepare();
    await buy(page, order);
    await expectBought(page, demo);
  });

  test('but once more after its left payment was paid', async ({ page, demo, signIn }) => {
    await signIn();
    await order.prepare(page, demo);
    await page.getByRole('radio', { name: /Card, Klarna/ }).click();
    const leftPage = page.waitForEvent('popup');
    await buy(page, order);
    await (await leftPage).close();
    await expect(page.getByText('Payment incomplete')).toBeVisible();
    await page.goto('/suite/account/orders');
    await press(page, /^#1048 /);
    const gateway = page.waitForEvent('popup');
    await press(page, 'Complete payment');
    await (await gateway).getByRole('button', { name: /^Pay £/ }).click();
    await expect(page.getByText('Order paid successfully.')).toBeVisible();
    await order.prepare(page, demo);
    await buy(page, order);
    await expect(page.getByText(order.outcome as string)).toBeVisible();
    expect(count(demo, order)).toBe(2);
  });

  test("though the phone's clock was behind, and is set right meanwhile", async ({ page, demo, signIn }) => {
    const now = Date.now();
    await page.clock.install({ time: now - 6000 });
    await signIn();
    await order.prepare(page, demo);
    await catchFirst(page, order, async (route) => {
      await route.fetch();
      await route.abort();
    });
    await page.clock.setSystemTime(now);
    await buy(page, order);
    await expectBought(page, demo);
  });

  test("though the phone's storage is full, or damaged", async ({ page, demo, signIn }) => {
    await page.addInitScript(() => {
      localStorage.setItem('unanswered', 'damaged');
      Storage.prototype.setItem = () => {
        throw new DOMException('Full', 'QuotaExceededError');
      };
    });
    await signIn();
    await order.prepare(page, demo);
    await buy(page, order);
    await expectBought(page, demo);
  });

  test('though its payment page was never opened', async ({ page, demo, signIn }) => {
    const credits = changes.credits!;
    await page.clock.install();
    await signIn();
    await credits.prepare(page, demo);
    await page.getByRole('radio', { name: /Card, Klarna/ }).click();
    await catchFirst(page, credits, async (route) => {
      await route.fetch();
      await route.abort();
    });
    await buy(page, credits);
    await expectFailure(page);
    await buy(page, credits);
    await expect(alert(page)).toContainText(question);
    await press(page, 'Cancel');
    expect(count(demo, credits)).toBe(1);
  });
});
