import type { Page } from '@playwright/test';

import { expect, nora, signInByCode, test } from './app.ts';

const events = '/suite/organizations/london/events';
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

test('a member finds an event by search and by calendar', async ({ page, demo, signIn }) => {
  await signIn();
  await page.goto(events);
  await expect(page.getByRole('link', { name: /^Lunch without laptops/ })).toBeVisible();
  const seen = () =>
    demo.requests().filter(({ path }) => path.startsWith('/notifications/badges/v1.0/events'));
  await expect.poll(() => seen().length).toBe(1);

  // It stands on a page that is not loaded yet.
  await button(page, 'Search').click();
  await page.getByPlaceholder('Search').fill('clocks change');
  await page.getByRole('link', { name: /^The night in which the clocks change/ }).click();
  await expect(page.getByRole('heading', { name: 'The night in which the clocks change' })).toBeVisible();

  await page.goto(`${events}?view=calendar&date=2024-13-01`);
  await expect(page.getByText('January 2025')).toBeVisible();
  await button(page, 'Today').click();
  await page.getByRole('link', { name: 'Lunch without laptops' }).click();
  await expect(page.getByRole('heading', { name: 'Lunch without laptops' })).toBeVisible();
});

test('a ticket is bought with a new card, shown without a connection, and canceled', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  await page.goto(`${events}/event-drawing`);
  await button(page, 'Join').click();
  await page.getByRole('radio', { name: /Card, Klarna/ }).click();
  const gateway = page.waitForEvent('popup');
  await button(page, /^Join for £/).click();
  await (await gateway).getByRole('button', { name: /^Pay £[\d.]+$/ }).click();
  await expect(page.getByText("You've successfully joined the event.")).toBeVisible();
  await button(page, 'Done').click();

  demo.setOnline({ online: false });
  await button(page, 'View ticket').click();
  await expect(page.getByText('This ticket was purchased on')).toBeVisible();
  await expect(page.locator('svg path').last()).toBeVisible();
  demo.setOnline({ online: true });

  await button(page, 'Cancel ticket').click();
  await button(page, 'OK').click();
  await expect(button(page, 'Join')).toBeVisible();
});

test('whoever signs in to join, and has a ticket, is not sent to buy another', async ({ page, demo }) => {
  demo.joinEvent({ by: nora, eventId: 'event-soup' });
  await page.goto(`${events}/event-soup`);
  await button(page, 'Join').click();
  await signInByCode(page, demo);
  await expect(button(page, 'View ticket')).toBeEnabled();
  await expect(page.getByRole('heading', { name: 'Join event' })).toHaveCount(0);
});

const failures = {
  'an event that is gone': [`${events}/none`, 'The event does not exist or was deleted.'],
  'an event of another location': [
    '/suite/organizations/berlin/events/event-soup',
    'The event does not exist or was deleted.',
  ],
  'a ticket that is gone': [`${events}/ticket/none`, 'The attendee is missing.'],
} as const;

for (const [name, [path, text]] of Object.entries(failures)) {
  test(name, async ({ page, signIn }) => {
    await signIn();
    await page.goto(path);
    await expect(page.getByText(text)).toBeVisible();
  });
}
