import type { Page } from '@playwright/test';

import type { Demo } from '../demo/server.ts';
import { expect, followLink, leaveForAWhile, signInByCode, tab, test } from './app.ts';
import { formatInLondon, getDayParameter, getNextTuesday, readQuote } from './bookings.ts';

const desks = '/suite/organizations/london/desks';
const table = `${desks}/desk-kitchen-tables`;

test('a member finds a free desk for three people next Tuesday', async ({ page, demo, signIn }) => {
  const tuesday = getNextTuesday();
  await signIn();
  await page.goto(desks);
  await page.getByRole('button', { name: 'seat +1' }).click();
  await page.getByRole('button', { name: 'seats +1' }).click();
  await page.getByRole('button', { name: formatInLondon(new Date(), { dateStyle: 'medium' }) }).click();
  await page
    .getByRole('button', {
      name: formatInLondon(tuesday, { weekday: 'long', month: 'long', day: 'numeric' }),
    })
    .click();
  await page.getByRole('button', { name: 'OK', exact: true }).click();
  // Smaller ones are hidden.
  await expect(getCard(page, 'Table 10')).toContainText('4 / 4 available');
  await expect(getCard(page, 'Desk 1')).toHaveCount(0);

  await getCard(page, 'Kitchen tables').click();
  await expect(page).toHaveURL(`${table}?date=${getDayParameter(tuesday)}&seats=3`);
  await page.getByRole('button', { name: '7:30 PM' }).click();
  await expect.poll(() => readQuote(demo)).toEqual([`${getDayParameter(tuesday)} 19:30`, '3']);
});

test('the page of a desk stays in place while another day loads', async ({ page, signIn }) => {
  const day = getNextTuesday();
  await signIn();
  await page.goto(`${table}?date=${getDayParameter(day)}`);
  const lastTime = page.getByRole('button', { name: '9:00 PM' });
  await lastTime.scrollIntoViewIfNeeded();
  const date = page.getByText('Date', { exact: true });
  const place = await date.boundingBox();
  await date.click();
  await page
    .getByRole('button', { name: /^Wednesday, / })
    .last()
    .click();
  await page.getByRole('button', { name: 'OK', exact: true }).click();
  await expect(page).not.toHaveURL(`${table}?date=${getDayParameter(day)}`);
  await expect(lastTime).toBeVisible();
  expect(await date.boundingBox()).toEqual(place);
});

test('a visitor follows the link to a desk, signs in for a time and books it as a member', async ({
  page,
  demo,
}) => {
  const tuesday = getNextTuesday();
  // The platform may keep the bookings from visitors.
  const bookings = '**/api/room_bookings/v1.3*';
  await page.route(bookings, (route) => route.fulfill({ status: 401, json: {} }));
  await page.goto(`${table}?date=${getDayParameter(tuesday)}&seats=2`);
  await expect(page.getByText('Kitchen tables')).toBeVisible();
  // Members can come earlier.
  await expect(page.getByRole('button', { name: '7:00 AM' })).toHaveCount(0);
  await page.getByRole('button', { name: '10:00 AM' }).click();
  await page.unroute(bookings);
  await signInByCode(page, demo);
  await expect.poll(() => readQuote(demo)).toEqual([`${getDayParameter(tuesday)} 10:00`, '2']);
});

test('a visitor who signs in for a whole day gets the hours of members', async ({ page, demo }) => {
  const date = getDayParameter(getNextTuesday());
  await page.goto(`${desks}/desk-15?date=${date}`);
  await page.getByRole('button', { name: 'Book or subscribe' }).click();
  await signInByCode(page, demo);
  await expect.poll(() => readQuote(demo)).toEqual([`${date} 07:00`, '1']);
});

test('a member presses a desk on the plan of a floor, green though a few of its seats are taken', async ({
  page,
  demo,
  log,
  signIn,
}) => {
  const date = getDayParameter(getNextTuesday());
  bookAllDay(demo, { resourceRef: 'desk-kitchen-tables', quantity: 3 });
  await signIn();
  await page.goto(`${desks}?date=${date}&seats=8`);
  await page.getByRole('button', { name: 'Floor' }).click();
  await page.getByRole('menuitem', { name: 'Canal level' }).click();
  const shape = page.getByRole('button', { name: 'Kitchen tables', exact: true });
  await expect(shape).toHaveAttribute('fill', '#5BB974');
  // Rooms are on the plan, but not pressable.
  await expect(page.getByRole('button', { name: 'Una Corda' })).toHaveCount(0);
  await shape.click();
  await expect(page).toHaveURL(`${table}?date=${date}&seats=8`);
  expect(log.some((line) => line.includes('Floor Plan Resource Pressed'))).toBe(true);
});

test('nothing is told of a desk before its bookings are there; then the free ones come first', async ({
  page,
  demo,
  signIn,
}) => {
  const date = getDayParameter(getNextTuesday());
  bookAllDay(demo, { resourceRef: 'desk-canal-windows', quantity: 12 });
  const path = '**/api/room_bookings/v1.3*';
  await page.route(path, (route) => route.abort());
  await signIn();
  await page.clock.install();
  await page.goto(`${desks}?date=${date}`);
  await expect(page.getByText("Couldn't show bookings. Check the internet and try again.")).toBeVisible();
  const cards = page.getByRole('link', { name: /Canal windows|Desk 1\b/ });
  await expect(cards.first()).toContainText('Canal windows');
  await expect(page.getByText(/ available|occupied/)).toHaveCount(0);
  await page.unroute(path);
  await leaveForAWhile(page);
  await expect(cards.first()).toContainText('1 / 1 available');
});

test('links with odd values show what can be meant', async ({ page, signIn }) => {
  await signIn();
  await page.goto(`${desks}?date=soon&seats=-2&floorId=cellar`);
  // Also replaces the invalid day in the address.
  await expect(page).toHaveURL(`${desks}?date=${getDayParameter(new Date())}&seats=-2&floorId=cellar`);
  await expect(page.getByText('1 seat', { exact: true }).last()).toBeVisible();
  await expect(page.getByRole('button', { name: 'Not selected' })).toBeVisible();

  for (const [path, text] of [
    // The 30th of February is in March.
    [`${desks}?date=2026-02-30`, 'Mar 2, 2026'],
    [`${desks}?date=2026-02-30`, "Can't book in the past."],
    [`${desks}?date=9999-01-01`, 'Desk booking is disabled for this day.'],
    [`${desks}?seats=400`, 'No desks'],
    [`${table}?date=2026-02-30&seats=abc`, 'The resource is already closed. Please try another day.'],
    // The booking period only limits the list.
    [`${table}?date=9999-01-05`, '7:30 AM'],
    [`${desks}/desk-nowhere`, 'The desk does not exist or was deleted.'],
    [`${desks}/room-una-corda`, 'The desk does not exist or was deleted.'],
  ] as const) {
    await followLink(page, `lunvara-demo:/${path}`);
    await expect(page.getByText(text).filter({ visible: true })).toBeVisible();
  }
});

test('a desk of which little is known can still be booked', async ({ page, demo }) => {
  const resource = {
    id: 'desk-bare',
    organizationRef: 'london',
    type: 'hotDesk',
    title: 'Bare desk',
    visibilityType: 'public',
    bookingStepMinutes: 60,
    minimumTime: 60,
    maximumTime: 60,
  };
  const resources = [resource, { ...resource, id: 'desk-nameless', title: null }];
  demo.fail({ path: '/resources/v1.0?', body: { resources }, times: 'always' });
  demo.fail({ path: '/resources/v1.0/desk-bare', body: { resource }, times: 'always' });
  await page.goto(`${desks}?date=${getDayParameter(getNextTuesday())}`);
  await expect(getCard(page, 'Bare desk')).toContainText('1 / 1 available');
  await getCard(page, 'Bare desk').click();
  await expect(page.getByText('Free')).toBeVisible();
  await expect(page.getByRole('button', { name: '10:00 AM' })).toBeVisible();
});

for (const [path, type] of [
  ['desks/desk-27', 'hotDesk'],
  ['rooms/room-una-corda', 'room'],
] as const) {
  test(`a visitor has no permission for what only members see, until they sign in: ${path}`, async ({
    page,
    demo,
  }) => {
    const id = path.split('/')[1]!;
    const times = { bookingStepMinutes: 60, minimumTime: 60, maximumTime: 60 };
    const resource = { id, type, title: 'Hidden', visibilityType: 'members', ...times };
    demo.fail({ path: `/resources/v1.0/${id}`, body: { resource }, times: 'always' });
    await page.goto(`/suite/organizations/london/${path}`);
    const refusal = page.getByText("You don't have permission to access this page.");
    await expect(refusal).toBeVisible();

    demo.fail({ path: '/memberships/v1.4/my', status: 403, times: 'always' });
    await tab(page, 'Account').click();
    await page.getByRole('button', { name: 'Log in' }).click();
    await signInByCode(page, demo);
    await tab(page, 'Locations').click();
    await expect(page.getByText("Couldn't load")).toBeVisible();
    await expect(refusal).toHaveCount(0);
  });
}

test('a plan is drawn as far as its shapes are known', async ({ page, demo, signIn }) => {
  const shape = (tagName: string, x: number, more = {}) => ({
    tagName,
    properties: { x, y: 20, width: 30, height: 30, fill: 'object', ...more },
  });
  const desk = { ...shape('rect', 100), type: 'resource', id: 'desk-kitchen-tables' };
  const children = [
    shape('constructor', 0),
    shape('rect', 0, { key: 'a', ref: 'b', style: 'c', children: 'd', onClick: 'e' }),
    ...Array.from({ length: 5000 }, (_, index) => shape('rect', index % 1000)),
    { tagName: 'g', children: [desk] },
  ];
  const plan = { tagName: 'svg', properties: { width: 1000, height: 400 }, children };
  const floors = [
    { id: 'odd', title: 'Odd', plan },
    { id: 'bare', title: 'Bare', plan: null },
  ];
  demo.fail({ path: '/floors/v1.0', body: { floors }, times: 'always' });
  await signIn();
  await page.goto(`${desks}?floorId=bare`);
  await page.getByRole('button', { name: 'Bare' }).click();
  await page.getByRole('menuitem', { name: 'Odd' }).click();
  const shown = page.getByRole('button', { name: 'Kitchen tables' });
  await shown.hover();
  await page.mouse.wheel(0, -1000);
  await expect.poll(async () => (await shown.boundingBox())?.width).toBeGreaterThan(50);
  await expect(shown).toBeInViewport();
  await shown.click();
  await expect(page).toHaveURL(table);
});

test('what could not be loaded is asked for again', async ({ page, demo }) => {
  const isShown = (text: string) => expect(page.getByText(text).filter({ visible: true })).toBeVisible();
  const retry = () => page.getByRole('button', { name: 'Retry' }).filter({ visible: true }).click();
  demo.fail({ path: '/resources/v1.0?', disconnect: true });
  await page.goto(`${desks}?date=${getDayParameter(getNextTuesday())}`);
  await isShown("Couldn't show desks. Check the internet and try again.");
  await retry();
  // After a failure, the page doesn't show the copy from the list.
  demo.fail({ path: '/resources/v1.0/desk-canal-windows', status: 500 });
  await getCard(page, 'Canal windows').click();
  await isShown("Couldn't show desk.");
  await retry();
  await isShown('From 1 hour');
});

test('what others book meanwhile shows on return, where the member was in the list', async ({
  page,
  demo,
  signIn,
}) => {
  const tuesday = getNextTuesday();
  await signIn();
  await page.goto(`${desks}?date=${getDayParameter(tuesday)}`);
  await expect(getCard(page, 'Canal windows')).toContainText('available');
  const isForBookings = ({ path }: { path: string }) => path.startsWith('/room_bookings/v1.3');
  expect(demo.requests().filter(isForBookings)).toHaveLength(1);
  await page.mouse.move(200, 500);
  const far = getCard(page, 'Table 50');
  await expect(async () => {
    await page.mouse.wheel(0, 1500);
    await expect(far).toBeVisible({ timeout: 1000 });
  }).toPass();
  await far.scrollIntoViewIfNeeded();
  // Browsers report a list's position a moment after a scroll.
  await page.evaluate(() => new Promise((resolve) => setTimeout(resolve, 500)));
  await far.click();
  await expect(page.getByText('4 out of 4 available.')).toBeVisible();
  const aroundIt = [-1, 1].map((days) => new Date(tuesday.getTime() + days * 86_400_000).toISOString());
  demo.book({
    by: 'ingrid@lantern.example',
    resourceRef: 'desk-table-50',
    startDate: aroundIt[0],
    endDate: aroundIt[1],
    quantity: 3,
  });
  await page.goBack();
  await expect(far).toContainText('1 / 4 available');
  await expect(far).toBeInViewport();
});

function bookAllDay(demo: Demo, booked: { resourceRef: string; quantity: number }) {
  const [startDate, endDate] = ['00:00', '23:59'].map(
    (time) => `${getDayParameter(getNextTuesday())}T${time}:00.000Z`,
  );
  demo.book({ by: 'ingrid@lantern.example', startDate, endDate, ...booked });
}

/** The visible one: screens below have cards, too. */
function getCard(page: Page, name: string) {
  return page.getByRole('link', { name }).filter({ visible: true });
}
