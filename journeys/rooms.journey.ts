import type { Page } from '@playwright/test';

import { expect, signInByCode, test } from './app.ts';
import { formatInLondon, readQuote } from './bookings.ts';

const london = '/suite/organizations/london';
const HOUR = 3_600_000;

/** Noon in London on the next Tuesday after tomorrow, or `weeks` later. */
function tuesday(weeks = 0): Date {
  const date = new Date();
  date.setUTCHours(12, 0, 0, 0);
  const days = 2 + ((7 - date.getUTCDay()) % 7);
  date.setUTCDate(date.getUTCDate() + days + 7 * weeks);
  const hour = new Intl.DateTimeFormat('en-GB', { hour: 'numeric', timeZone: 'Europe/London' }).format(date);
  return new Date(date.getTime() + (12 - Number(hour)) * HOUR);
}

const toRouteDate = (date: Date) => date.toISOString().slice(0, '2000-01-01'.length);

/** A column's name for screen readers. */
function nameDay(date: Date): string {
  const day = date.toLocaleDateString('en-US', { weekday: 'long', month: 'long', day: 'numeric' });
  return `Book: ${day}`;
}

/** Presses a column, `hours` after the calendar's first time. */
async function press(page: Page, column: string, hours: number) {
  await page
    .getByRole('button', { name: column, exact: true })
    .click({ position: { x: 80, y: 120 * hours + 5 } });
}

async function expectProposal(page: Page, start: string, end: string) {
  await expect(page.getByRole('combobox', { name: `Start, ${start}` })).toBeVisible();
  await expect(page.getByRole('combobox', { name: `End, ${end}` })).toBeVisible();
}

test('a press on a free time in a week proposes it, or says why not', async ({ page, demo, signIn }) => {
  const day = tuesday();
  const by = 'ingrid@lantern.example';
  const startDate = day.toISOString();
  const endDate = new Date(day.getTime() + HOUR).toISOString();
  for (const resourceRef of ['room-una-corda', 'room-fermata'])
    demo.book({ by, resourceRef, startDate, endDate });
  await signIn();

  // It opens at seven. At noon it is taken.
  await page.goto(`${london}/rooms/room-una-corda?date=${toRouteDate(day)}`);
  await expect(page.getByRole('button', { name: /12:00 PM.*1:00 PM/ })).toBeVisible();
  // A keyboard press has no position, and gets the first free time.
  await page.getByRole('button', { name: nameDay(day) }).press('Enter');
  await expectProposal(page, '7:00', '7:30');
  await page.getByRole('link', { name: 'Go back' }).click();
  await press(page, nameDay(day), 4.5);
  await expectProposal(page, '11:30', '12:00');

  await page.goto(`${london}/rooms/room-fermata?date=${toRouteDate(day)}`);
  await expect(page.getByRole('button', { name: /12:00 PM.*1:00 PM/ })).toBeVisible();
  await press(page, nameDay(day), 8);
  await expect(page.getByRole('alertdialog')).toContainText(
    'This room is already booked on the selected date.',
  );

  const past = tuesday(-2);
  await page.goto(`${london}/rooms/room-una-corda?date=${toRouteDate(past)}`);
  await press(page, nameDay(past), 5);
  await expect(page.getByRole('alertdialog')).toContainText('Unable to book in the past.');
});

test.describe('after a flight', () => {
  // Without the zone of the other journeys, which can't be changed. A plain `undefined` would keep it.
  // oxlint-disable-next-line no-empty-pattern -- Playwright reads which fixtures are asked for
  test.use({ timezoneId: [async ({}, use) => use(undefined), { scope: 'test' }] });

  test('a week books the day that it names', async ({ page, demo, signIn }) => {
    const device = await page.context().newCDPSession(page);
    const flyTo = (timezoneId: string) => device.send('Emulation.setTimezoneOverride', { timezoneId });
    await flyTo('Europe/London');
    await signIn();
    await page.goto(`${london}/rooms/room-una-corda?date=${toRouteDate(tuesday())}`);
    await expect(page.getByRole('button', { name: nameDay(tuesday()) })).toBeVisible();
    await flyTo('Asia/Seoul');
    await page.getByRole('button', { name: formatInLondon(tuesday(1), { dateStyle: 'medium' }) }).click();
    await page.getByRole('button', { name: nameDay(tuesday(1)) }).press('Enter');
    await expect.poll(() => readQuote(demo)[0]).toBe(`${toRouteDate(tuesday(1))} 07:00`);
  });
});

test('a week is drawn where it stands after a booking that was begun with a keyboard', async ({
  page,
  signIn,
}) => {
  await signIn();
  await page.goto(`${london}/rooms/room-cadenza?date=${toRouteDate(tuesday())}`);
  // With the focus, Wednesday comes into view, and Thursday beside it.
  await page.getByRole('button', { name: /^Book: Wednesday/ }).press('Enter');
  await expect(page.getByLabel('Title')).toBeVisible();
  await page.getByRole('link', { name: 'Go back' }).click();
  await expect(page.getByText('Thursday')).toBeInViewport();
});

test('the rooms of a day show what others book meanwhile, and stay where they are', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  await page.clock.install();
  const day = tuesday();
  await page.goto(`${london}/rooms?date=${toRouteDate(day)}`);
  await expect(page.getByRole('link', { name: 'Adagio' })).toBeVisible();
  // A phone shows two of the forty.
  expect(await page.getByRole('button', { name: /^Book: / }).count()).toBeLessThan(6);

  await page.mouse.move(200, 600);
  await page.mouse.wheel(5000, 500);
  const places = [page.getByRole('link', { name: 'Scherzo' }), page.getByText('2:00 PM', { exact: true })];
  const readPlaces = () => Promise.all(places.map((place) => place.boundingBox()));
  await expect(places[0]!).toBeInViewport();
  const before = await readPlaces();

  const [startDate, endDate] = [2.5, 3.25].map((hours) =>
    new Date(day.getTime() + hours * HOUR).toISOString(),
  );
  demo.book({ by: 'ingrid@lantern.example', resourceRef: 'room-scherzo', startDate, endDate });
  await page.clock.runFor(30_000);
  await expect(page.getByRole('button', { name: /2:30.*3:15/ })).toBeInViewport();
  expect(await readPlaces()).toEqual(before);

  await places[0]!.click();
  await expect(page).toHaveURL(`${london}/rooms/room-scherzo`);
  // Opens this week, whatever day was shown. Today is the first column.
  const column = page.getByRole('button', { name: nameDay(new Date()) });
  await expect.poll(async () => (await column.boundingBox())?.x).toBeLessThan(100);
  await page.goBack();
  await expect.poll(readPlaces).toEqual(before);
});

test('what is taken looks taken: on the plan of another day, and early in a week', async ({
  page,
  demo,
  signIn,
}) => {
  const day = tuesday(1);
  const sunday = new Date(day.getTime() - 48 * HOUR);
  const book = (date: Date, from: number, until: number) => {
    const [startDate, endDate] = [from, until].map((hours) =>
      new Date(date.getTime() + hours * HOUR).toISOString(),
    );
    demo.book({ by: 'ingrid@lantern.example', resourceRef: 'room-una-corda', startDate, endDate });
  };
  book(day, -8, 11);
  book(sunday, -8, -2);
  await signIn();
  await page.goto(`${london}/rooms?date=${toRouteDate(day)}&floorId=floor-canal`);
  await expect(page.getByRole('button', { name: 'Una Corda, Unavailable' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Sostenuto', exact: true })).toBeVisible();
  await page.goto(`${london}/rooms/room-una-corda?date=${toRouteDate(sunday)}`);
  await expect(page.getByRole('button', { name: /4:00 AM.*10:00 AM/ })).toBeVisible();
});

test('no hour looks free before the bookings are there', async ({ page, signIn }) => {
  await signIn();
  const path = '**/api/room_bookings/v1.3*';
  await page.route(path, (route) => route.abort());
  await page.goto(`${london}/rooms`);
  await expect(page.getByText("Couldn't show bookings. Check the internet and try again.")).toBeVisible();
  const hour = page.getByText('10:00 AM').filter({ visible: true });
  await expect(hour).toHaveCount(0);
  await page.unroute(path);
  await page.getByRole('button', { name: 'Retry' }).click();
  await expect(hour.first()).toBeInViewport();
});

test('a link with an odd date opens today', async ({ page, signIn }) => {
  await signIn();
  await page.goto(`${london}/rooms?date=soon`);
  await expect(page).toHaveURL(/date=20\d\d-\d\d-\d\d$/);
  await expect(page.getByRole('link', { name: 'Adagio' })).toBeVisible();
});

test('a visitor signs in for a booking and goes on with it', async ({ page, demo }) => {
  const day = tuesday();
  await page.goto(`${london}/rooms/room-gigue?date=${toRouteDate(day)}`);
  // The public comes from nine.
  await press(page, nameDay(day), 8.5);
  await signInByCode(page, demo);
  await expectProposal(page, '5:30', '6:00');
});
