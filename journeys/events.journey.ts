import type { Page } from '@playwright/test';
import type jsQR from 'jsqr';

import { expect, nora, readStoredCache, signInByCode, test } from './app.ts';

declare global {
  interface Window {
    jsQR: typeof jsQR;
  }
}

const events = '/suite/organizations/london/events';
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

async function scan(page: Page): Promise<string | undefined> {
  await page.addScriptTag({ path: 'node_modules/jsqr/dist/jsQR.js' });
  const screen = (await page.screenshot()).toString('base64');
  return page.evaluate(async (png) => {
    const image = new Image();
    image.src = `data:image/png;base64,${png}`;
    await image.decode();
    const { height, width } = image;
    const context = new OffscreenCanvas(width, height).getContext('2d')!;
    context.drawImage(image, 0, 0);
    return window.jsQR(context.getImageData(0, 0, width, height).data, width, height)?.data;
  }, screen);
}

test('a member finds an event by search and by calendar', async ({ page, demo, signIn }) => {
  await signIn();
  await page.goto(events);
  await expect(page.getByRole('link', { name: /^Lunch without laptops/ })).toBeVisible();
  const seen = () =>
    demo.requests().filter(({ path }) => path.startsWith('/notifications/badges/v1.0/events'));
  await expect.poll(() => seen().length).toBe(1);

  // This event is on a page of the list that isn't loaded yet.
  await button(page, 'Search').click();
  await page.getByPlaceholder('Search').fill('clocks change');
  await page.getByRole('link', { name: /^The night in which the clocks change/ }).click();
  await expect(page.getByRole('heading', { name: 'The night in which the clocks change' })).toBeVisible();

  await page.goto(`${events}?view=calendar&date=2024-13-01`);
  await expect(page.getByText('January 2025')).toBeVisible();
  await button(page, 'Today').click();
  await page.getByRole('link', { name: 'Lunch without laptops' }).click();
  await expect(page.getByRole('heading', { name: 'Lunch without laptops' })).toBeVisible();
  await button(page, 'Tomasz Zieliński').click();
  await expect(page.getByText('Community lead at Wharf Road.')).toBeVisible();
});

test('an open list follows the clock, and says when there is more that did not load', async ({
  page,
  signIn,
}) => {
  let isBroken = true;
  await page.route('**/events/v1?*cursor=*', (route) => (isBroken ? route.abort() : route.fallback()));
  await page.clock.install();
  await signIn();
  await page.goto(events);
  const lunch = (when: string) =>
    expect(page.getByRole('link', { name: `Lunch without laptops ${when}` })).toBeVisible();
  await lunch('Now until');
  await page.clock.fastForward('02:00:00');
  await lunch('1 hour ago');

  const cards = page.getByRole('link', { name: /[AP]M/ });
  const retry = button(page, 'Retry');
  await page.mouse.move(200, 600);
  await expect(async () => {
    await page.mouse.wheel(0, 3000);
    await expect(retry).toBeVisible({ timeout: 100 });
  }).toPass();
  const last = await cards.last().innerText();
  isBroken = false;
  // The cache's own retry may be faster.
  await retry.click({ timeout: 2000 }).catch(() => undefined);
  await expect(cards.last()).not.toHaveText(last);
  await expect(retry).toBeHidden();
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
  const bank = await gateway;
  // The app must look up the payment, and update the event.
  demo.fail({ path: '/events/tickets/v1?', delay: 1000, times: 'always' });
  await bank.getByRole('button', { name: 'Pay and leave' }).click();
  await expect(page.getByText("You've successfully joined the event.")).toBeVisible();
  await button(page, 'Done').click();
  expect(await button(page, /^(Complete payment|View ticket)$/).textContent()).toBe('View ticket');

  demo.setOnline({ online: false });
  await button(page, 'View ticket').click();
  await expect.poll(() => scan(page)).toMatch(/\/demo\/locations\/london\/events\/ticket\/ticket-\d+$/);
  demo.setOnline({ online: true });

  await button(page, 'Cancel ticket').click();
  await button(page, 'OK').click();
  await expect(button(page, 'Join')).toBeVisible();
});

test('whoever is a moment too late for the last ticket is refused, and then reads that it is gone', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  await page.goto(`${events}/event-last-seat`);
  await button(page, 'Join').click();
  const buy = button(page, 'Join for £15.00');
  await expect(buy).toBeEnabled();
  demo.joinEvent({ by: 'ingrid@lantern.example', eventId: 'event-last-seat' });
  await buy.click();
  await page.getByRole('alertdialog').getByRole('button').click();
  await page.goBack();
  await expect(button(page, 'Sold out')).toBeDisabled();
});

test('an event that has sold out since the list was loaded never reads "Join"', async ({ page, demo }) => {
  await page.goto(events);
  await expect.poll(() => readStoredCache(page)).toContain('event-last-seat');
  demo.joinEvent({ by: nora, eventId: 'event-last-seat' });
  demo.fail({ path: '/events/v1/event-last-seat', delay: 1500 });
  await page.goto(`${events}/event-last-seat`);
  await page.getByRole('heading', { name: /^Attendees \(/ }).waitFor();
  // At once, not after the response.
  expect(await button(page, 'Join').count()).toBe(0);
  await expect(button(page, 'Sold out')).toBeDisabled();
});

test('whoever has a ticket never reads "Join"', async ({ page, demo, signIn }) => {
  demo.joinEvent({ by: nora, eventId: 'event-soup' });
  await signIn();
  demo.fail({ path: '/events/tickets/v1?', delay: 1500 });
  await page.goto(`${events}/event-soup`);
  const attendees = await page.getByRole('heading', { name: /^Attendees \(/ }).elementHandle();
  await expect(page.getByRole('progressbar').last()).toBeVisible();
  await expect(button(page, 'Join')).toHaveCount(0);
  await expect(button(page, 'View ticket')).toBeEnabled();
  // The list must not be mounted anew: it would jump to its top.
  expect(await attendees?.isVisible()).toBe(true);
});

test('a ticket that the home has shown opens at once, also without a connection after a restart', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  await page.emulateMedia({ colorScheme: 'dark' });
  await page.goto('/');
  await expect(page.getByText('Lunch without laptops')).toBeVisible();
  await expect.poll(() => readStoredCache(page)).toContain('Lunch without laptops');
  const card = button(page, /Lunch without laptops/);
  const code = /\/locations\/london\/events\/ticket\/ticket-lunch-nora$/;
  demo.fail({ path: '/events/tickets/v1/', hang: true });
  await card.click();
  await expect.poll(() => scan(page)).toMatch(code);
  demo.setOnline({ online: false });
  await page.goto('/');
  await card.click();
  await expect.poll(() => scan(page)).toMatch(code);
});

test('the ticket of a canceled event says so, and offers no calendar entry', async ({
  page,
  demo,
  signIn,
}) => {
  demo.store({ events: [{ id: 'event-lunch', cancelDate: new Date().toISOString() }] });
  await signIn();
  await page.goto('/');
  await button(page, /Lunch without laptops/).click();
  await expect(page.getByText('Event is canceled.')).toBeVisible();
  await expect(button(page, 'Add to calendar')).toHaveCount(0);
});

test('whoever signs in to join, and has a ticket, gets no second one', async ({ page, demo }) => {
  demo.joinEvent({ by: nora, eventId: 'event-soup' });
  await page.goto(`${events}/event-soup`);
  await button(page, 'Join').click();
  await signInByCode(page, demo);
  await button(page, /^Join for/).click();
  await expect(page.getByRole('alertdialog')).toContainText("You've already joined the event.");
  await button(page, 'OK').click();
  await page.getByRole('link', { name: 'Go back' }).click();
  await expect(button(page, 'View ticket')).toBeEnabled();
});

const failures: Record<string, [path: string, text: string, fault?: string]> = {
  'events that the platform does not list': [events, "Couldn't load", '/events/v1?'],
  'an event that is gone': [`${events}/none`, 'The event does not exist or was deleted.'],
  'a ticket that is gone': [`${events}/ticket/none`, 'The attendee is missing.'],
};

for (const [name, [path, text, fault]] of Object.entries(failures)) {
  test(name, async ({ page, demo, signIn }) => {
    if (fault) demo.fail({ path: fault, status: 500, times: 'always' });
    await signIn();
    await page.goto(path);
    await expect(page.getByText(text)).toBeVisible();
  });
}
