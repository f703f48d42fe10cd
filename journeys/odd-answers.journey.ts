import type { Page } from '@playwright/test';

import type { Demo } from '../demo/server.ts';
import { makeLocation } from '../demo/world/locations.ts';
import { expect, nora, tab, test } from './app.ts';

/** An unusual response, and the text that shows then. */
type Case = {
  path: string;
  as?: string;
  answers: Parameters<Demo['fail']>[0][];
  act?: (page: Page, demo: Demo) => Promise<void>;
  shows: (page: Page) => ReturnType<Page['getByText']>;
};

const location = makeLocation({ id: 'london', title: 'Wharf Road' });
const nothing = { media: null, description: null, timezoneId: null, location: null, address: null };
const noHours = { enabled: null, items: null, closedDays: null };
const text = (words: string | RegExp) => (page: Page) => page.getByText(words).first();

const cases: Record<string, Case> = {
  'a list that is null': {
    path: '/suite/organizations/london/kisi',
    answers: [{ path: '/integrations/kisi', body: { locks: null } }],
    shows: text('No locks'),
  },
  'a list without content': {
    path: '/suite/account/orders',
    answers: [{ path: '/shop/orders', status: 204 }],
    shows: text('No orders'),
  },
  'a web page in place of an answer': {
    path: '/suite/account/bookings',
    answers: [{ path: '/room_bookings', body: '<html>Maintenance</html>' }],
    shows: text(/^Couldn't show bookings\.$/),
  },
  'an error without a word': {
    path: '/suite/account/benefit-applications',
    answers: [{ path: '/benefits/applications', status: 500, body: null }],
    shows: text(/^Couldn't show benefit applications\.$/),
  },
  'bookings of a new kind that hold next to nothing': {
    path: '/suite/account/bookings',
    answers: [
      {
        path: '/room_bookings',
        body: {
          bookings: ['room', 'rooftop'].map((type) => ({
            id: type,
            organizationRef: 'london',
            startDate: '2025-03-01T10:00:00Z',
            endDate: '2025-03-01T11:00:00Z',
            paymentType: 'BARTER',
            transaction: { money: null, credits: null },
            resource: { id: type, type, title: null, organization: null },
          })),
        },
      },
    ],
    shows: text('No title'),
  },
  'a location without pictures and hours': {
    path: '/suite/organizations/london/information',
    answers: [
      {
        path: '/organizations/v1.0/london',
        body: { organization: { ...location, ...nothing, schedule: { default: noHours, public: noHours } } },
      },
    ],
    act: (page) => page.getByRole('button', { name: /^Schedule\s*Closed/ }).click(),
    shows: (page) => page.getByText('Closed').nth(6),
  },
  'a home of which only the locations are known': {
    path: '/',
    answers: [
      { path: '/organizations/v1.0', exact: true, body: { organizations: [{ ...location, ...nothing }] } },
      { path: '/memberships/v1.4/my', body: { memberships: null } },
      { path: '/companies/v1.0/my', status: 204 },
      { path: '/notifications/badges', body: {} },
      { path: '/widgets', body: { items: [{ type: 'WIDGET_ITEM_TYPE_BOOKING', booking: null }, {}] } },
    ],
    shows: (page) => page.getByRole('heading', { name: 'Wharf Road' }),
  },
  'assignments without a list of locations': {
    path: '/suite/account/assignments',
    answers: [{ path: '/organizations/v1.0', exact: true, body: { organizations: null } }],
    act: (page) => expect(page.getByRole('progressbar')).toHaveCount(0),
    shows: (page) => page.getByRole('heading', { name: 'Assignments' }),
  },
  'a product with an option that has no name': {
    path: '/suite/organizations/london/shop/product/soap',
    answers: [
      {
        path: '/shop/products/v1/soap',
        body: {
          product: {
            id: 'soap',
            title: 'Soap',
            locationRef: 'london',
            order: { enabled: true },
            options: [{ title: 'Bar' }, { id: 'bottle', title: 'Bottle' }],
          },
        },
      },
    ],
    shows: text('Bottle'),
  },
  'the first request to join': {
    path: '/',
    as: 'mika@lantern.example',
    answers: [{ path: '/memberships/v1.4/my', body: { memberships: null, membershipRequests: null } }],
    async act(page) {
      await page.getByRole('button', { name: 'Request to join' }).click();
      await page.getByRole('button', { name: 'Request', exact: true }).click();
    },
    shows: text('Request successfully sent.'),
  },
  'a request to join without its record': {
    path: '/',
    as: 'mika@lantern.example',
    answers: [{ method: 'POST', path: '/membership_requests/', body: {} }],
    async act(page) {
      await page.getByRole('button', { name: 'Request to join' }).click();
      await page.getByRole('button', { name: 'Request', exact: true }).click();
      await page.getByRole('alertdialog', { name: 'Error' }).getByRole('button').click();
      await page.reload();
    },
    shows: (page) => page.getByRole('heading', { name: 'Wharf Road' }),
  },
  'the first chat': {
    path: '/',
    answers: [{ path: '/chats/v1.0', body: { chats: null } }],
    async act(page, demo) {
      await expect.poll(() => demo.requests().some(({ path }) => path === '/auth/v1.0/ws/token')).toBe(true);
      await expect(async () => {
        demo.writeMessage({ from: 'user-tomasz', to: nora, text: 'Hello!' });
        await expect(tab(page, 'Chats')).toContainText('1', { timeout: 300 });
      }).toPass();
    },
    shows: (page) => tab(page, 'Chats'),
  },
  'a list that never comes': {
    path: '/suite/account/tickets',
    answers: [{ path: '/events/tickets', hang: true }],
    shows: text("Couldn't show tickets. Check the internet and try again."),
  },
  'a change that is never confirmed': {
    path: '/suite/account/security',
    answers: [{ path: '/users/v1.0/my', hang: true }],
    async act(page) {
      await page.getByRole('button', { name: 'Privacy' }).click();
      await page.getByRole('button', { name: 'Done' }).click();
    },
    shows: text('Something went wrong. Check internet connection.'),
  },
};

for (const [name, { path, as, answers, act, shows }] of Object.entries(cases)) {
  test(name, async ({ page, demo, log, signIn }) => {
    for (const answer of answers) demo.fail({ times: 'always', ...answer });
    await signIn(as);
    const hangs = answers.some(({ hang }) => hang);
    if (hangs) await page.clock.install();
    await page.goto(path);
    await act?.(page, demo);
    await expect(async () => {
      // The app gives up after a minute.
      if (hangs) await page.clock.runFor(10_000);
      await expect(shows(page)).toBeVisible({ timeout: 500 });
    }).toPass();
    expect(await page.locator('body').innerText()).not.toMatch(/\b(undefined|null|NaN|Invalid Date|JSON)\b/);
    expect(log.filter((line) => line.startsWith('[crash]'))).toEqual([]);
  });
}
