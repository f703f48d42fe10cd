import type { Locator } from '@playwright/test';

import {
  expect,
  followLink,
  leaveForAWhile,
  nora,
  readStoredCache,
  setVisibility,
  signInByCode,
  tab,
  test,
  waitForPushes,
} from './app.ts';

async function readBadge(tabButton: Locator): Promise<number> {
  return Number((await tabButton.getAttribute('aria-label'))?.match(/\d+$/)?.[0] ?? 0);
}

test('a visit: sign in, be reached on another tab, follow a push, go back, sign out', async ({
  page,
  demo,
}) => {
  await page.goto('/suite/account');
  await page.getByRole('button', { name: 'Log in' }).click();
  await signInByCode(page, demo);
  await expect(page.getByText('Nora Whitfield')).toBeVisible();

  // A socket message counts without a request; a push refetches the badges.
  const chats = tab(page, 'Chats');
  const locations = tab(page, 'Locations');
  await expect(chats).toHaveAccessibleName(/\d/);
  const unread = await readBadge(chats);
  const unseen = await readBadge(locations);
  demo.writeMessage({ from: 'layla@lantern.example', to: nora, text: 'Lunch?' });
  await expect(chats).toHaveAccessibleName(`Chats, ${unread + 1}`);
  demo.addBadge({ to: nora, type: 'activity', organizationRef: 'berlin', activityRef: 'p1' });
  const push = {
    to: nora,
    title: 'Alte Glaserei',
    body: 'A new post',
    action: { type: 'STREAM_POST_PUSH', organizationId: 'berlin', activityId: 'p1' },
  };
  await expect.poll(() => demo.push(push).devices).toBe(1);
  await expect(locations).toHaveAccessibleName(`Locations, ${unseen + 1}`);

  await page.getByRole('button', { name: 'A new post' }).click();
  await expect(page).toHaveURL(/\/suite\/organizations\/berlin\/feed\/posts\/p1/);
  await page.getByRole('link', { name: /back/ }).click();
  await expect(page).toHaveURL(/\/suite\/account$/);

  await page.getByRole('button', { name: 'Options' }).click();
  await page.getByRole('menuitem', { name: 'Log out' }).click();
  await expect(page.getByText('Log in to create or manage your account.')).toBeVisible();
  // Only public data is left.
  await expect.poll(() => readStoredCache(page)).toContain('/organizations/v1.0');
  expect(await readStoredCache(page)).not.toMatch(/user-nora|badges|chats\/v1/);
});

test('chats come back complete after a lost connection', async ({ page, demo, signIn }) => {
  await signIn();
  await page.goto('/');
  const chats = tab(page, 'Chats');
  await expect(chats).toHaveAccessibleName(/Chats/);
  await expect
    .poll(() => demo.requests().filter(({ path }) => path === '/auth/v1.0/ws/token').length)
    .toBe(1);
  await page.waitForTimeout(500);
  const before = await readBadge(chats);
  demo.dropSockets();
  demo.writeMessage({ from: 'layla@lantern.example', to: nora, text: 'While you were away' });
  await expect(chats).toHaveAccessibleName(`Chats, ${before + 1}`);
});

test('chats come back complete after a minute in the background', async ({ page, demo, signIn }) => {
  await signIn();
  await page.clock.install();
  await page.goto('/');
  const chats = tab(page, 'Chats');
  await expect(chats).toHaveAccessibleName(/\d/);
  const before = await readBadge(chats);
  await setVisibility(page, 'hidden');
  demo.silenceSockets();
  demo.writeMessage({ from: 'layla@lantern.example', to: nora, text: 'While you were away' });
  await page.clock.fastForward(60_000);
  await expect(chats).toHaveAccessibleName(`Chats, ${before}`);
  await setVisibility(page, 'visible');
  await expect(chats).toHaveAccessibleName(`Chats, ${before + 1}`);
});

test('a link that starts the app has its tab below it; a later one comes on top', async ({
  page,
  log,
  signIn,
}) => {
  const screenViews = () =>
    log.filter((line) => line.includes('screen_view')).map((line) => line.split('"')[3]);
  await signIn();
  await page.goto('/suite/organizations/berlin/support/9');
  await expect(page.getByText('This ticket may not exist.')).toBeVisible();
  expect(screenViews()).toEqual([]);
  await followLink(page, 'https://members.example.com/suite/organizations/berlin/desks/1');
  await followLink(page, 'lunvara-demo://suite/organizations/berlin/desks/2');
  await expect(page).toHaveURL(/desks\/2/);
  await page.goBack();
  await expect(page).toHaveURL(/desks\/1/);
  await page.goBack();
  await expect(page).toHaveURL(/support\/9/);
  await page.getByRole('link', { name: /back/i }).click();
  await expect(page).toHaveURL(/\/suite\/organizations$/);
  const desk = '/suite/organizations/:organizationId/desks/:deskId';
  const ticket = '/suite/organizations/:organizationId/support/:ticketId';
  expect(screenViews()).toEqual([desk, ticket, '/suite/organizations']);
});

test('a link that is tapped while the app loads has its tab below it, and each tab one first screen', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  demo.fail({ path: '/networks', delay: 2500 });
  await page.goto('/');
  await expect.poll(() => demo.requests().some(({ path }) => path.startsWith('/networks'))).toBe(true);
  await followLink(page, 'lunvara-demo://suite/account/security');
  const back = page.getByRole('link', { name: /back/ });
  await back.click();
  await expect(page.getByText('Nora Whitfield')).toBeVisible();
  await followLink(page, 'lunvara-demo://suite/account/security');
  await expect(back).toBeVisible();
  await followLink(page, 'lunvara-demo://suite/account');
  await expect(page.getByText('Nora Whitfield')).toBeVisible();
  await expect(back).toBeHidden();
});

test('a page that was opened from another tab leads back there', async ({ page, demo, signIn }) => {
  await signIn();
  await page.goto('/suite/organizations/berlin/information');
  await expect(page.getByRole('heading', { name: 'Alte Glaserei' })).toBeVisible();
  await followLink(page, 'lunvara-demo://suite/chats/user-layla');
  // Below the conversation stands the list of all.
  await page.getByRole('link', { name: 'ليلى الهاشمي' }).last().click();
  await expect(page).toHaveURL(/profile\/user-layla/);
  await page.getByRole('link', { name: /back/ }).click();
  await expect(page).toHaveURL(/chats\/user-layla/);

  const field = page.getByPlaceholder('Message');
  await field.fill('Half a thought');
  await waitForPushes(demo);
  const action = { type: 'STREAM_POST_PUSH', organizationId: 'berlin', activityId: 'p1' };
  demo.push({ to: nora, title: 'Alte Glaserei', body: 'A new post', action });
  await page.getByRole('button', { name: 'A new post' }).click();
  await expect(page).toHaveURL(/berlin\/feed\/posts\/p1/);
  await page.getByRole('link', { name: /back/ }).click();
  await expect(field).toHaveValue('Half a thought');
  // What stood in the other tab is still there.
  await tab(page, 'Locations').click();
  await expect(page).toHaveURL(/berlin\/information/);
});

test('no open picture or menu hides the screen of a link', async ({ page, signIn }) => {
  await signIn();
  await page.goto('/suite/organizations/berlin/information');
  await page.getByRole('button', { name: 'Alte Glaserei' }).first().click();
  await expect(page.getByRole('dialog')).toBeVisible();
  await followLink(page, 'lunvara-demo://suite/account');
  await page.getByRole('button', { name: 'Options' }).click();
  await expect(page.getByRole('menuitem', { name: 'Log out' })).toBeVisible();
  await followLink(page, 'lunvara-demo://suite/chats');
  await tab(page, 'Locations').click();
  await expect(page).toHaveURL(/berlin\/information/);
});

test('a form for another location is another form, and signing out above one leaves nothing', async ({
  page,
  signIn,
}) => {
  await signIn();
  await page.goto('/suite/organizations/london/feed');
  await page.getByRole('button', { name: 'Create post' }).click();
  const field = page.getByPlaceholder("What's on your mind?");
  await field.fill('For London only');
  await followLink(page, 'lunvara-demo://suite/organizations/berlin/feed');
  await page.getByRole('button', { name: 'Create post' }).last().click();
  await expect(field.last()).toHaveValue('');

  await followLink(page, 'lunvara-demo://suite/account');
  await page.getByRole('button', { name: 'Options' }).last().click();
  await page.getByRole('menuitem', { name: 'Log out' }).click();
  await expect(tab(page, 'Account')).toBeVisible();
  await expect(field).toHaveCount(0);
  await expect.poll(() => readStoredCache(page)).not.toContain('Otter & Compass');
});

test('what is typed in a modal outlives a push', async ({ page, demo, signIn }) => {
  const text = 'Whose umbrella is this?';
  await signIn();
  await page.goto('/suite/organizations/london/feed');
  await waitForPushes(demo);
  await page.getByRole('button', { name: 'Create post' }).click();
  const field = page.getByPlaceholder("What's on your mind?");
  await field.fill(text);
  const action = { type: 'CHAT_MESSAGE_PUSH', userId: 'user-layla' };
  demo.push({ to: nora, title: 'Layla', body: 'Lunch?', action });
  await page.getByRole('button', { name: 'Lunch?' }).click();
  await expect(page).toHaveURL(/chats\/user-layla/);
  await page.getByRole('link', { name: /back/ }).click();
  await expect(field).toHaveValue(text);
  await followLink(page, 'lunvara-demo://suite/organizations/nowhere/desks');
  await page.getByRole('button', { name: 'Return' }).click();
  await expect(field).toHaveValue(text);
});

test('after signing out an open conversation asks to log in, and no push shows', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  await page.goto('/suite/chats/user-layla');
  await waitForPushes(demo);
  await tab(page, 'Account').click();
  await page.getByRole('button', { name: 'Options' }).click();
  await page.getByRole('menuitem', { name: 'Log out' }).click();
  await expect(page.getByRole('button', { name: 'Log in' })).toBeVisible();
  const action = { type: 'CHAT_MESSAGE_PUSH', userId: 'user-layla' };
  demo.push({ to: nora, title: 'Layla', body: 'Lunch?', action });
  await tab(page, 'Chats').click();
  await expect(page.getByRole('heading', { name: 'Log in required' })).toBeVisible();
  // The app shows a push after a second.
  await page.waitForTimeout(1500);
  await expect(page.getByText('Lunch?')).toBeHidden();
});

test('a session that was ended on another device asks to log in', async ({ page, context, demo, signIn }) => {
  await signIn();
  await page.goto('/suite/organizations/london/support/support-london-2');
  await expect(page.getByPlaceholder('Add a comment...')).toBeVisible();
  await waitForPushes(demo);
  await context.clearCookies();
  // Refetches the ticket.
  demo.push({
    to: nora,
    action: { type: 'TICKET_PUSH', organizationId: 'london', ticketId: 'support-london-2' },
  });
  await expect(page.getByRole('heading', { name: 'Log in required' })).toBeVisible();
});

test('hostile links open a screen of the app or nothing', async ({ page, log }) => {
  const crashes: string[] = [];
  page.on('pageerror', (error) => crashes.push(String(error)));
  const links = [
    'lunvara-demo://suite/organizations/..%2F..%2Fauth%2Fv1.0%2Fsignout/information',
    'lunvara-demo://suite/organizations/%/desks',
    'lunvara-demo://suite/organizations/berlin/desks?date=1e9-1-1',
    'lunvara-demo://suite/login?callbackOnAuthSuccess=x&step=1',
    'lunvara-demo://suite/organizations/__proto__/feed',
    'https://members.example.com.evil.example/suite/account',
    'javascript:alert(1)',
    `lunvara-demo://suite/chats/${'a'.repeat(20_000)}`,
    'lunvara-demo://',
  ];
  await page.goto('/');
  await expect(tab(page, 'Locations')).toBeVisible();
  for (const link of links) {
    await followLink(page, link);
    await page.waitForTimeout(100);
  }
  expect(crashes).toEqual([]);
  expect(log.filter((line) => line.startsWith('[crash]'))).toEqual([]);
});

test('a record that breaks its screen leaves the others usable', async ({ page, demo, log }) => {
  const organization = {
    id: 'berlin',
    title: { de: 'a record in place of a text' },
    informationVisibilityType: 'public',
  };
  demo.fail({ path: '/organizations/v1.0/berlin', body: { organization } });
  const broken = '/suite/organizations/berlin/information';
  await page.goto(broken);
  const update = page.getByRole('button', { name: 'Update' });
  await expect(update).toBeVisible();
  await tab(page, 'Account').click();
  await expect(page.getByText('Log in to create or manage your account.')).toBeVisible();
  await expect.poll(() => readStoredCache(page)).toContain(organization.title.de);

  await page.goto(broken);
  await expect(update).toBeVisible();
  demo.setOnline({ online: false });
  await update.click();
  await expect.poll(() => log.some((line) => line.includes('could not be built again'))).toBe(true);
  demo.setOnline({ online: true });
  await update.click();
  await expect(page.getByRole('heading', { name: 'Alte Glaserei' })).toBeVisible();
});

test('a record that breaks more than a screen can be read again', async ({ page, demo, signIn }) => {
  demo.fail({ path: '/notifications/badges/v1.0', body: { badges: {} } });
  await signIn();
  await page.goto('/');
  await page.getByRole('button', { name: 'Update' }).click();
  await expect(tab(page, 'Account')).toBeVisible();
});

test('when another member is signed in all at once, nothing of the last one stays', async ({
  page,
  signIn,
}) => {
  await page.clock.install();
  // Her company is the only data in the cache that others don't have.
  await signIn(nora);
  await page.goto('/suite/account');
  await expect.poll(async () => (await readStoredCache(page)).includes('Otter & Compass')).toBe(true);
  await signIn('mika@lantern.example');
  await leaveForAWhile(page);
  await expect(page.getByText('mika@lantern.example')).toBeVisible();
  await expect.poll(async () => (await readStoredCache(page)).includes('/memberships/v1.4/my')).toBe(true);
  expect((await readStoredCache(page)).includes('Otter & Compass')).toBe(false);
});

test('a location that does not load leads back to the others', async ({ page, demo }) => {
  demo.fail({ path: '/organizations/v1.0', status: 500, times: 'always' });
  await page.goto('/suite/organizations/berlin/desks');
  await expect(page.getByText("We couldn't find the page you were looking for.")).toBeVisible();
  await expect(page.getByRole('button', { name: 'Retry' })).toHaveCount(0);
  await page.getByRole('button', { name: 'Return' }).click();
  await expect(page).toHaveURL(/\/suite\/organizations$/);
});
