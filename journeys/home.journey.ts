import type { Page } from '@playwright/test';

import type { Demo } from '../demo/server.ts';
import { makeBooking, type StoredBooking } from '../demo/world/bookings.ts';
import { makeResource } from '../demo/world/resources.ts';
import { expect, followLink, leaveForAWhile, nora, readStoredCache, tab, test } from './app.ts';

const location = (page: Page, title: string | RegExp) => page.getByRole('heading', { name: title });

/** The visible texts: the locations, each with its buttons. */
function readLocations(page: Page): Promise<string[]> {
  return page.evaluate(() => {
    const lines: string[] = [];
    for (const part of document.querySelectorAll('[role=heading], [role^=button]')) {
      // Skips the hidden tabs.
      if (part.closest('[aria-hidden=true]') || part.getBoundingClientRect().top > innerHeight) continue;
      // Icons are letters of an icon font.
      const text = (part.textContent ?? '').replaceAll(/\p{Co}/gu, '');
      if (part.getAttribute('role') === 'heading') lines.push(`${text}:`);
      // Badges come later.
      else if (text !== '' && lines.length > 1) lines[lines.length - 1] += ` ${text.replace(/\d+$/, '')}`;
    }
    return lines.slice(1);
  });
}

/** Texts that have shifted since the page loaded. */
function readMovedTexts(page: Page): Promise<string[]> {
  type Shift = PerformanceEntry & { sources: { node: Node | null }[] };
  return page.evaluate(
    () =>
      new Promise<string[]>((resolve) => {
        new PerformanceObserver((list) => {
          const nodes = (list.getEntries() as Shift[]).flatMap(({ sources }) =>
            sources.map(({ node }) => node),
          );
          resolve(nodes.filter((node) => node !== document.body).map((node) => node?.textContent ?? ''));
        }).observe({ type: 'layout-shift', buffered: true });
        setTimeout(() => resolve([]), 500);
      }),
  );
}

const forVisitors = 'Rooms Desks Offices Events Shop';
const forGuests = 'Rooms Desks Offices Parking Equipment Membership Community Feed Events Shop';
const forMembers = `${forGuests} Benefits Visitors Access Support`;

test.describe('each location shows its own people more', () => {
  // All five locations at once.
  test.use({ viewport: { width: 1024, height: 2000 } });

  for (const [who, email, expected] of [
    [
      'a visitor',
      undefined,
      [
        `Alte Glaserei: Sign up ${forVisitors}`,
        'Casa Jatobá:',
        `Wharf Road: Sign up ${forVisitors}`,
        `بيت الخور: Sign up ${forVisitors}`,
        '성수 인쇄소: Sign up Desks Events Shop Support',
      ],
    ],
    [
      'a member of two, who has a plan and has asked to join a third',
      nora,
      [
        `Alte Glaserei: ${forMembers}`,
        `Wharf Road: ${forMembers}`,
        'بيت الخور: Update request Rooms Desks Offices Equipment Membership Community Feed Events Shop',
        'Casa Jatobá:',
        '성수 인쇄소: Rooms Desks Parking Equipment Membership Feed Events Shop Support',
      ],
    ],
    [
      'an administrator of the smallest',
      'caetano@lantern.example',
      [
        'Casa Jatobá: Membership',
        `Alte Glaserei: Sign up ${forGuests}`,
        `Wharf Road: Sign up ${forGuests}`,
        'بيت الخور: Sign up Rooms Desks Offices Equipment Membership Community Feed Events Shop',
        '성수 인쇄소: Sign up Rooms Desks Parking Equipment Membership Feed Events Shop Support',
      ],
    ],
  ] as const) {
    test(who, async ({ page, signIn }) => {
      if (email) await signIn(email);
      await page.goto('/');
      await expect.poll(() => readLocations(page)).toEqual(expected);
    });
  }
});

test('a member sees what is new, opens what is next, and finds fresh data on coming back', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  const addTicketBadge = (organizationRef: string, ticketRef: string) =>
    demo.addBadge({ to: nora, type: 'ticket', organizationRef, ticketRef });
  for (const ticketRef of ['1', '1', '2']) addTicketBadge('berlin', ticketRef);
  addTicketBadge('london', '3');
  await page.goto('/');
  await expect(page.getByRole('button', { name: /^Support/ }).first()).toHaveText(/Support2$/);

  await page.getByRole('button', { name: /Map room: spring edition/ }).click();
  await expect(page).toHaveURL(/\/suite\/organizations\/london\/bookings\/booking-map-room$/);
  const paths = ['/widgets/v1.0', '/organizations/v1.0', '/companies/v1.0/my', '/memberships/v1.4/my'];
  const before = demo.requests().length;
  const countAsked = () => {
    const asked = new Set(
      demo
        .requests()
        .slice(before)
        .map(({ path }) => path),
    );
    return paths.filter((path) => asked.has(path)).length;
  };
  await page.goBack();
  await expect.poll(countAsked).toBe(2);
  await expect.poll(countAsked).toBe(4);
});

test('the home asks anew on each return, but not when it is first seen', async ({ page, demo, signIn }) => {
  await signIn();
  await page.goto('/suite/chats');
  const countAsked = () => demo.requests().filter(({ path }) => path === '/widgets/v1.0').length;
  await expect.poll(countAsked).toBe(1);
  await tab(page, 'Locations').click();
  await page.waitForTimeout(500);
  expect(countAsked()).toBe(1);
  await tab(page, 'Account').click();
  await tab(page, 'Locations').click();
  await expect.poll(countAsked).toBe(2);
});

test('the cards tell how a booking, an invoice and a visit stand', async ({ page, demo, signIn }) => {
  const minute = Math.floor(Date.now() / 60_000) * 60_000;
  const hours = (count: number) => new Date(minute + count * 3_600_000).toISOString();
  const place = { title: 'Pier', timezoneId: 'Europe/Berlin', visitorsCheckOutEnabled: true };
  const attic = { ...makeResource({ type: 'hotDesk', title: 'Attic' }), organization: place };
  const booking = (id: string, fields: Partial<StoredBooking>) => ({
    type: 'WIDGET_ITEM_TYPE_BOOKING',
    booking: {
      ...makeBooking({ id, startDate: hours(0), endDate: hours(1), resource: attic, ...fields }),
      seats: 2,
    },
  });
  const visit = (id: string, fields: object) => ({
    type: 'WIDGET_ITEM_TYPE_VISIT',
    visit: { id, code: `code ${id}`, date: hours(-1), organization: place, ...fields },
  });
  const invoice = { id: '3', organizationRef: 'london', title: 'INV-3', amount: 12.5, currencyCode: 'EUR' };
  const items = [
    booking('1', { title: 'Not shown' }),
    booking('2', {
      title: ' ',
      deleteDate: hours(-2),
      resource: { ...makeResource({ title: 'Cabin' }), organization: place },
    }),
    { type: 'WIDGET_ITEM_TYPE_INVOICE', invoice: { ...invoice, companyRef: 'company-1' } },
    visit('4', {}),
    visit('5', { checkInDate: hours(-1) }),
    visit('6', { checkInDate: hours(-1), organization: { ...place, visitorsCheckOutEnabled: false } }),
    visit('7', { date: hours(72) }),
    { type: 'WIDGET_ITEM_TYPE_PARCEL', parcel: { id: '8' } },
  ];
  demo.fail({ path: '/widgets', body: { items }, times: 'always' });
  await signIn();
  await page.goto('/');
  const cards = page.getByRole('button', { name: /Pier|INV/ });
  await expect(cards).toHaveText([
    /^2 seatsPier, AtticNow until/,
    /^No titlePier, CabinCanceled$/,
    /^Pay company invoiceINV-3€12.50$/,
    /^Visit to PierUse code 4 to check inVisit in progress$/,
    /^Visit to PierUse code 5 to check outVisit in progress$/,
    /^Visit to PierChecked inVisit in progress$/,
    /^Visit to PierUse code 7 to check inIn 3 days$/,
  ]);

  // The same response, at another time.
  await page.clock.setFixedTime(hours(3));
  await leaveForAWhile(page);
  await expect(cards.first()).not.toHaveText(/Now until/);
});

test('a member who is not known yet is not asked to log in, to sign up or to get an invitation', async ({
  page,
  demo,
  log,
  signIn,
}) => {
  const berlin = {
    id: 'berlin',
    title: 'Alte Glaserei',
    chargeCardEnabled: true,
    planSelfSignupAvailable: true,
  };
  const organizations = [{ ...berlin, informationVisibilityType: 'members' }];
  demo.fail({ path: '/organizations/v1.0', exact: true, body: { organizations }, times: 'always' });
  // The plan is their company's.
  const memberships = [{ id: '1', type: 'member', organizationRef: 'berlin', companyRef: 'company-1' }];
  demo.fail({ path: '/auth/v1.0/account', delay: 300, times: 'always' });
  demo.fail({ path: '/memberships/v1.4/my', delay: 300, body: { memberships }, times: 'always' });
  demo.fail({ path: '/companies/v1.0/my', delay: 600, status: 500, times: 'always' });
  await page.addInitScript(() => {
    const watch = () => {
      const text = document.body?.textContent?.match(/Please authenticate|Sign up|invitation/)?.[0];
      if (text) console.log('asked:', text);
    };
    new MutationObserver(watch).observe(document, { childList: true, subtree: true });
  });
  await signIn();
  await page.goto('/');
  await expect(location(page, 'Alte Glaserei')).toBeVisible();
  await expect.poll(() => log.some((line) => line.startsWith('Not loaded: /companies'))).toBe(true);
  await page.waitForTimeout(500);
  expect(log.filter((line) => line.startsWith('asked:'))).toEqual([]);
});

test('the next start stands complete at once, and nothing moves when the answers arrive', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  await page.goto('/');
  await expect(location(page, 'Wharf Road')).toBeVisible();
  await expect.poll(() => readStoredCache(page)).toContain('/widgets/v1.0');
  const complete = await readLocations(page);

  demo.setOnline({ online: false });
  await page.reload();
  await location(page, 'Alte Glaserei').waitFor();
  expect(await readLocations(page)).toEqual(complete);
  await expect(page.getByRole('button', { name: /Map room: spring edition/ })).toBeVisible();

  demo.setOnline({ online: true });
  demo.fail({ path: '/', delay: 500, times: 'always' });
  await page.reload();
  await location(page, 'Alte Glaserei').waitFor();
  await page.waitForTimeout(2000);
  expect(await readMovedTexts(page)).toEqual([]);
});

test('200 locations stand in the order of their distance and scroll to the last one', async ({
  page,
  context,
  demo,
  signIn,
}) => {
  const organizations = Array.from({ length: 200 }, (_, index) => ({
    id: `branch-${index}`,
    title: `Branch ${index}`,
    // Every third has no position, and comes last.
    location: index % 3 === 0 ? null : { latitude: 10, longitude: (index * 89) % 180 },
    informationVisibilityType: 'public',
    roomBookingEnabled: true,
    roomsVisibilityType: 'public',
  }));
  demo.fail({ path: '/organizations/v1.0', exact: true, body: { organizations }, times: 'always' });
  await context.grantPermissions(['geolocation']);
  await context.setGeolocation({ latitude: 10, longitude: 0 });
  await signIn('caetano@lantern.example');
  await page.goto('/');
  const nearest = organizations
    .filter(({ location: place }) => place)
    .sort((a, b) => a.location!.longitude - b.location!.longitude);
  await expect.poll(async () => (await readLocations(page))[0]).toContain(`${nearest[0]!.title}:`);
  expect((await readLocations(page))[1]).toContain(`${nearest[1]!.title}:`);

  await page.mouse.move(200, 500);
  await expect(async () => {
    await page.mouse.wheel(0, 5000);
    await expect(location(page, 'Branch 99')).toBeInViewport({ timeout: 100 });
  }).toPass();
  // Only those near the screen are rendered.
  expect(await location(page, /Branch/).count()).toBeLessThan(100);
});

test('a link offers the plans of a location, each time it is followed', async ({ page, demo, signIn }) => {
  const follow = (organizationId: string) =>
    followLink(page, `lunvara-demo://suite/organizations?organizationId=${organizationId}`);
  // Signed out, the home is ready while the app still starts.
  await page.goto('/suite/organizations?organizationId=london');
  await expect(page.getByRole('heading', { name: 'Choose your plan' })).toBeVisible();
  // This member has no company to wait for.
  demo.fail({ path: '/companies/v1.0/my', status: 500, times: 'always' });
  await signIn('caetano@lantern.example');
  await page.goto('/');
  await expect(location(page, 'Casa Jatobá')).toBeVisible();
  // Opens nothing: this location has no plans that members choose themselves.
  await follow('sao-paulo');
  for (let time = 1; time <= 2; time += 1) {
    await expect(tab(page, 'Locations')).toBeVisible();
    await follow('london');
    await expect(tab(page, 'Locations')).toBeHidden();
    await page.goBack();
  }
});

test('a link offers no second plan to a manager whose company has an unpaid one', async ({
  page,
  demo,
  signIn,
}) => {
  const company = { id: 'company-1', subscriptionPending: {} };
  const memberships = [{ id: '1', type: 'member', organizationRef: 'berlin', companyRef: company.id }];
  demo.fail({ path: '/memberships/v1.4/my', body: { memberships }, times: 'always' });
  demo.fail({ path: '/companies/v1.0/my', delay: 1000, body: { companies: [company] }, times: 'always' });
  await signIn();
  const companies = page.waitForResponse(/\/companies\/v1\.0\/my/);
  await page.goto('/suite/organizations?organizationId=berlin');
  await companies;
  await page.waitForTimeout(500);
  await expect(tab(page, 'Locations')).toBeVisible({ timeout: 1000 });
  await page.goto('/suite/organizations?organizationId=london');
  await expect(tab(page, 'Locations')).toBeHidden();
});

test('locations that did not load can be asked for again', async ({ page, demo }) => {
  demo.fail({ path: '/organizations/v1.0', exact: true, disconnect: true, times: 'always' });
  await page.goto('/');
  await expect(page.getByText("Couldn't show locations. Check the internet and try again.")).toBeVisible();
  demo.reset();
  await page.getByRole('button', { name: 'Retry' }).click();
  await expect(location(page, 'Wharf Road')).toBeVisible();
});

test('a member whose memberships did not load is not told to get an invitation', async ({
  page,
  demo,
  signIn,
}) => {
  const organizations = [{ id: 'berlin', title: 'Alte Glaserei', informationVisibilityType: 'members' }];
  demo.fail({ path: '/organizations/v1.0', exact: true, body: { organizations }, times: 'always' });
  demo.fail({ path: '/memberships/v1.4/my', disconnect: true });
  await signIn();
  await page.goto('/');
  await expect(page.getByText("Couldn't show locations. Check the internet and try again.")).toBeVisible();
  await page.getByRole('button', { name: 'Retry' }).click();
  await expect(location(page, 'Alte Glaserei')).toBeVisible();
});

test('when the session ends, what is open to everybody stays', async ({ page, demo, signIn }) => {
  await page.clock.install();
  await signIn();
  await page.goto('/');
  await expect(page.getByRole('button', { name: 'Benefits' }).first()).toBeVisible();
  await endSession(page, demo);
  await expect(page.getByRole('button', { name: 'Log in' })).toBeVisible();
  await expect(location(page, 'Wharf Road')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Benefits' })).toHaveCount(0);
});

/** The app notices on its return to the foreground. */
async function endSession(page: Page, demo: Demo) {
  demo.reset();
  // The worst order: the public locations load first, and are purged with the member's data.
  demo.fail({ path: '/auth/v1.0/account', delay: 500, times: 'always' });
  await leaveForAWhile(page);
}
