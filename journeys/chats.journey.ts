import type { Page } from '@playwright/test';

import type { Demo } from '../demo/server.ts';
import { expect, leaveForAWhile, nora, setVisibility, tab, test } from './app.ts';

const tomasz = 'tomasz@lantern.example';
const conversation = '/suite/chats/user-tomasz';
const bubble = (page: Page, text: string) => page.getByText(text, { exact: true });

async function openConnected(page: Page, path: string) {
  const connected = page.waitForEvent('console', (line) => line.text() === 'WebSocket onopen.');
  await page.goto(path);
  await connected;
}

async function write(page: Page, text: string) {
  await page.getByLabel('Message').fill(text);
  await page.getByRole('button', { name: 'Submit' }).click();
}

async function attach(
  page: Page,
  source: 'Document' | 'Gallery',
  file: { name: string; mimeType: string; buffer: Buffer },
) {
  await page.getByRole('button', { name: 'Attach from' }).click();
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('menuitem', { name: source }).click();
  await (await chooser).setFiles(file);
}

/** Unlike a closed page, an app that the phone ends can't store any more that its requests were cut off. */
async function endApp(page: Page) {
  await setVisibility(page, 'hidden');
  await page.evaluate(() => {
    Storage.prototype.setItem = () => undefined;
  });
  await page.goto('about:blank');
}

/** Retries, since the entries of a message's menu change once it is sent or has failed. */
async function choose(page: Page, text: string, entry: string) {
  const item = page.getByRole('menuitem', { name: entry }).or(page.getByText(entry, { exact: true }));
  await expect(async () => {
    await bubble(page, text).last().click({ delay: 800 });
    await item
      .first()
      .click({ timeout: 1000 })
      .catch(async (failure: unknown) => {
        await page.keyboard.press('Escape');
        throw failure;
      });
  }).toPass();
}

test('a text stands there at once, survives a lost connection, and arrives once', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  await page.goto(conversation);
  await expect(page.getByText(/^Bring the lemon ones/).last()).toBeVisible();

  demo.fail({ method: 'POST', path: '/chats/v1.0/messages', disconnect: true });
  await write(page, 'Lemon it is.');
  await expect(page.getByLabel('Message')).toHaveValue('');
  await expect(bubble(page, 'Lemon it is.')).toBeVisible();
  // The failed message survives a change of tab.
  await tab(page, 'Account').click();
  await tab(page, 'Chats').click();
  await expect(page.getByRole('article', { name: 'Error: Lemon it is.' })).toBeVisible();
  // The phone ends the app while another message is on its way.
  demo.fail({ method: 'POST', path: '/chats/v1.0/messages', hang: true });
  await write(page, 'Or lime?');
  await endApp(page);
  demo.fail({ method: 'GET', path: '/chats/v1.0/user-tomasz/messages', delay: 2000 });
  await page.goto(conversation);
  // It may have arrived: a retry would send it twice.
  await expect(page.getByRole('article', { name: 'Or lime?', exact: true })).toBeVisible();
  await expect(page.getByRole('article', { name: 'Error: Or lime?' })).toBeVisible();
  // From then on it stays failed, also while the list loads again.
  await endApp(page);
  demo.fail({ method: 'GET', path: '/chats/v1.0/user-tomasz/messages', hang: true });
  await page.goto(conversation);
  await expect(page.getByRole('article', { name: 'Error: Or lime?' })).toBeVisible();
  await choose(page, 'Or lime?', 'Cancel sending');
  await choose(page, 'Lemon it is.', 'Retry sending');
  const countSent = () => demo.requests().filter(({ path }) => path === '/chats/v1.0/messages').length;
  await expect.poll(countSent).toBe(3);
  await expect(page.getByText('Seen')).toHaveCount(0);
  demo.readChat({ reader: tomasz, writer: nora });
  demo.writeMessage({ from: tomasz, to: nora, text: 'You are an angel.' });
  await expect(bubble(page, 'You are an angel.').last()).toBeVisible();
  await expect(bubble(page, 'Lemon it is.')).toHaveCount(1);

  await choose(page, 'Lemon it is.', 'Delete');
  await expect(bubble(page, 'Lemon it is.')).toHaveCount(0);
});

test('a message taller than the screen shows its whole menu', async ({ page, demo, signIn }) => {
  demo.fail({ method: 'POST', path: '/chats/v1.0/messages', status: 403 });
  await signIn();
  await page.goto(conversation);
  await write(page, 'And another thing.\n'.repeat(60));
  await page.getByRole('article', { name: /^Error: And another/ }).click({ delay: 800 });
  const last = page.getByRole('menuitem', { name: 'Cancel sending' });
  // Waits until the menu has opened.
  await last.hover();
  await expect(last).toBeInViewport({ ratio: 1 });
});

test('over a connection that died without a word, all arrives once and in order', async ({
  page,
  demo,
  signIn,
}) => {
  // A socket that opens and stays silent.
  await page.routeWebSocket(/\/chats\?token=/, () => {});
  await signIn();
  await page.goto(conversation);
  await expect(page.getByText(/^Bring the lemon ones/).last()).toBeVisible();
  // The first response is slow, and gets lost.
  const canceled = Promise.withResolvers<void>();
  let isFirst = true;
  await page.route('**/chats/v1.0/messages', async (route) => {
    if (!isFirst) return route.continue();
    isFirst = false;
    await canceled.promise;
    await route.fetch();
    await route.abort();
  });
  const texts = ['Lemon it is.', 'Or poppy seed?', 'Both.'];
  for (const text of [...texts, 'Neither.']) await write(page, text);
  await choose(page, 'Neither.', 'Cancel sending');
  canceled.resolve();
  const sent = () =>
    demo
      .requests()
      .filter(({ method, path }) => method === 'POST' && path === '/chats/v1.0/messages')
      .map(({ body }) => (body as { message: { text: string } }).message.text);
  await expect.poll(sent).toEqual(texts);

  await choose(page, 'Lemon it is.', 'Delete');
  await expect(bubble(page, 'Lemon it is.')).toHaveCount(0);
  expect(sent()).toEqual(texts);
});

test('messages taken back one after the other are gone from the list of chats, too', async ({
  page,
  demo,
  signIn,
}) => {
  // The socket stays silent, so that only responses update the list.
  await page.routeWebSocket(/\/chats\?token=/, () => {});
  await signIn();
  await page.goto(conversation);
  for (const text of ['Lemon it is.', 'Or poppy seed?']) {
    const answer = page.waitForResponse('**/chats/v1.0/messages');
    await write(page, text);
    await answer;
  }
  demo.fail({ method: 'DELETE', path: '/chats/v1.0/messages', delay: 3000, times: 2 });
  await choose(page, 'Or poppy seed?', 'Delete');
  await choose(page, 'Lemon it is.', 'Delete');
  await expect(bubble(page, 'Lemon it is.')).toHaveCount(0);
});

test('two members write, send files, take back, and block each other', async ({
  page,
  demo,
  signIn,
  browser,
  baseURL,
}) => {
  await signIn();
  await openConnected(page, conversation);
  const context = await browser.newContext({ baseURL });
  await context.addCookies([demo.signIn({ email: tomasz })]);
  const his = await context.newPage();
  await openConnected(his, '/suite/chats/user-nora');
  await expect(his.getByText(/^Bring the lemon ones/).last()).toBeVisible();

  const buffer = await (await page.request.get('/pictures/art/towpath.png')).body();
  await attach(page, 'Gallery', { name: 'map.png', mimeType: 'image/png', buffer });
  await expect(his.getByRole('button', { name: 'Nora Whitfield: map.png' })).toBeVisible();
  await attach(his, 'Document', { name: 'lease.pdf', mimeType: 'text/plain', buffer: Buffer.alloc(1536) });
  await expect(page.getByRole('button', { name: 'Tomasz Zieliński: lease.pdf 1 KB' })).toBeVisible();
  await choose(his, 'lease.pdf', 'Delete');
  await expect(page.getByRole('button', { name: 'lease.pdf 1 KB' })).toHaveCount(0);

  await his.getByRole('link', { name: /Nora/ }).first().click();
  await his.getByRole('button', { name: 'Options' }).click();
  await his.getByRole('menuitem', { name: 'Block' }).click();
  await his.getByRole('button', { name: 'OK' }).click();
  await expect(his.getByText('Blocked successfully.')).toBeVisible();
  await write(page, 'Too large a map?');
  await expect(page.getByText('The user is not available.')).toBeVisible();
  await his.getByRole('button', { name: 'Options' }).click();
  await his.getByRole('menuitem', { name: 'Unblock' }).click();
  await expect(his.getByText('Unblocked successfully.')).toBeVisible();
  // The app doesn't request the same data twice within two seconds.
  await page.waitForTimeout(2000);
  await tab(page, 'Chats').click();
  await page.getByRole('button', { name: /^Tomasz Zieliński .* map/ }).click();
  await choose(page, 'Too large a map?', 'Retry sending');
  await tab(his, 'Chats').click();
  await expect(bubble(his, 'Too large a map?').last()).toBeVisible();
  await context.close();
});

test('a conversation counts as read while one looks at it, on both sides', async ({ page, demo, signIn }) => {
  const countMarks = () =>
    demo.requests().filter(({ method, path }) => method === 'PUT' && path.endsWith('/read')).length;
  await page.clock.install();
  await signIn();
  await openConnected(page, conversation);
  const buffer = await (await page.request.get('/pictures/art/towpath.png')).body();
  const sent = page.waitForResponse('**/chats/v1.0/messages');
  await attach(page, 'Gallery', { name: 'map.png', mimeType: 'image/png', buffer });
  await sent;
  await expect.poll(countMarks).toBe(1);

  // "Seen" shows once the chat's own record is fetched again.
  demo.readChat({ reader: tomasz, writer: nora });
  demo.writeMessage({ from: 'mika@lantern.example', to: nora, text: 'The scarf is yours.' });
  await expect(tab(page, 'Chats')).toHaveAccessibleName('Chats, 2');
  await expect(page.getByText('Seen')).toHaveCount(0);
  await leaveForAWhile(page);
  await expect(page.getByText('Seen')).toBeVisible();
  await expect.poll(countMarks).toBe(2);

  // An open picture hides new messages.
  await page.getByRole('button', { name: 'map.png', exact: true }).click();
  await expect.poll(countMarks).toBe(3);
  demo.writeMessage({ from: tomasz, to: nora, text: 'Where is that?' });
  await page.waitForTimeout(1500);
  expect(countMarks()).toBe(3);
  await page.keyboard.press('Escape');
  await expect.poll(countMarks).toBe(4);

  await setVisibility(page, 'hidden');
  demo.writeMessage({ from: tomasz, to: nora, text: 'Ah, the towpath.' });
  await page.waitForTimeout(1500);
  expect(countMarks()).toBe(4);
  await setVisibility(page, 'visible');
  await expect.poll(countMarks).toBe(5);
});

test('a chat whose mark got lost is read once the member leaves it', async ({ page, demo, signIn }) => {
  const path = '/chats/v1.0/user-tomasz/messages/read';
  demo.fail({ method: 'PUT', path, disconnect: true });
  await signIn();
  await page.goto(conversation);
  await expect.poll(() => demo.requests().some((request) => request.path === path)).toBe(true);
  await expect(tab(page, 'Chats')).toHaveAccessibleName('Chats, 2');
  await tab(page, 'Account').click();
  await expect(tab(page, 'Chats')).toHaveAccessibleName('Chats, 1');
});

test('an unread message of somebody who is no longer available can be read off', async ({
  page,
  demo,
  signIn,
}) => {
  demo.writeMessage({ from: 'user-london-6', to: nora, text: 'Goodbye.' });
  await signIn();
  await page.goto('/suite/chats');
  await expect(tab(page, 'Chats')).toHaveAccessibleName('Chats, 3');
  await page.getByRole('button', { name: /^Unavailable user .*Goodbye/ }).click();
  await expect(page.getByText('The user is not available.')).toBeVisible();
  await expect(tab(page, 'Chats')).toHaveAccessibleName('Chats, 2');
});

test('a conversation far back is read once', async ({ page, demo, signIn }) => {
  for (let line = 1; line <= 60; line += 1) {
    demo.writeMessage({ from: tomasz, to: nora, text: `Line ${line}` });
  }
  const count = (end: string) => demo.requests().filter(({ path }) => path.endsWith(end)).length;
  await signIn();
  await openConnected(page, conversation);
  await expect.poll(() => count('/read')).toBe(1);
  await page.mouse.move(200, 400);
  await expect(async () => {
    await page.mouse.wheel(0, -3000);
    await expect(bubble(page, 'Line 1')).toBeVisible({ timeout: 1000 });
  }).toPass();
  // The app waits half a second before it marks a chat as read.
  await page.waitForTimeout(1000);
  expect(count('/read')).toBe(1);
});

type Step = (page: Page, demo: Demo) => Promise<void>;

const readBack: Step = async (page) => {
  await page.mouse.move(200, 400);
  await expect(async () => {
    await page.mouse.wheel(0, -3000);
    await expect(bubble(page, 'Line 1')).toBeVisible({ timeout: 500 });
  }).toPass();
};

const leaveForAMinute: Step = async (page, demo) => {
  await setVisibility(page, 'hidden');
  demo.silenceSockets();
  demo.writeMessage({ from: tomasz, to: nora, text: 'The tuner is gone.' });
  demo.writeMessage({ from: 'mika@lantern.example', to: nora, text: 'The scarf is yours.' });
  await page.clock.fastForward(60_000);
  await setVisibility(page, 'visible');
};

const loads: Record<string, { path: string; before?: Step; load: Step; seen: string }> = {
  'a conversation is read back': { path: conversation, load: readBack, seen: 'Line 1' },
  'a conversation opens for the first time': {
    path: '/suite/chats',
    load: (page) => page.getByRole('button', { name: /Tomasz/ }).click(),
    seen: 'Line 60',
  },
  'a conversation that was read back is returned to': {
    path: conversation,
    before: readBack,
    load: leaveForAMinute,
    seen: 'The tuner is gone.',
  },
  'the list of chats is returned to': {
    path: '/suite/chats',
    load: leaveForAMinute,
    seen: 'The scarf is yours.',
  },
};

for (const [title, { path, before, load, seen }] of Object.entries(loads)) {
  test(`${title} while messages arrive faster than it loads`, async ({ page, demo, signIn }) => {
    for (let line = 1; line <= 60; line += 1) {
      demo.writeMessage({ from: tomasz, to: nora, text: `Line ${line}` });
    }
    const waiting: (() => void)[] = [];
    page.on('websocket', (socket) =>
      socket.on('framereceived', () => {
        for (const goOn of waiting.splice(0)) goOn();
      }),
    );
    await page.clock.install();
    await signIn();
    await openConnected(page, path);
    await before?.(page, demo);

    // A message overtakes each response.
    await page.route(/\/chats\/v1\.0(\/user-tomasz\/messages)?(\?|$)/, async (route) => {
      const response = await route.fetch();
      const arrival = new Promise<void>((resolve) => waiting.push(resolve));
      demo.writeMessage({ from: tomasz, to: nora, text: 'Still there?' });
      await arrival;
      await route.fulfill({ response });
    });
    await load(page, demo);
    await expect(bubble(page, seen)).toBeVisible();
    await page.unrouteAll({ behavior: 'ignoreErrors' });
  });
}

test('the list shows the latest first and what is unread; a blocked person is gone from it', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  await openConnected(page, '/suite/chats');
  demo.writeMessage({ from: 'mika@lantern.example', to: nora, text: 'The scarf is yours.' });
  // Not the notification above it.
  const row = page.getByRole('button', { name: /The scarf is yours/ }).first();
  await expect(row).toBeVisible();
  const marks = () =>
    demo.requests().filter(({ method, path }) => method === 'PUT' && path.endsWith('/read'));
  expect(marks()).toHaveLength(0);
  await row.click();
  await expect.poll(() => marks().length).toBeGreaterThan(0);

  await page.getByRole('link', { name: /Mika/ }).first().click();
  await page.getByRole('button', { name: 'Options' }).click();
  await page.getByRole('menuitem', { name: 'Block' }).click();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page.getByText('The user is blocked.').last()).toBeVisible();
  await tab(page, 'Chats').click();
  await expect(page.getByLabel('Message')).toHaveCount(0);
});

const uploads = {
  'a conversation': [conversation, '/chats/v1.0/messages'],
  'a support ticket': ['/suite/organizations/london/support/support-london-1', '/support/tickets/v1/comment'],
} as const;

for (const [place, [path, postPath]] of Object.entries(uploads)) {
  test(`a file on its way to ${place} is not sent once the member has signed out`, async ({
    page,
    demo,
    signIn,
  }) => {
    await signIn();
    await page.goto(path);
    const gone = Promise.withResolvers<void>();
    await page.route('**/storage/uploads', async (route) => {
      await gone.promise;
      await route.continue();
    });
    const uploaded = page.waitForResponse('**/storage/uploads');
    await attach(page, 'Document', { name: 'lease.pdf', mimeType: 'text/plain', buffer: Buffer.alloc(10) });

    await tab(page, 'Account').click();
    await page.getByRole('button', { name: 'Options' }).click();
    await page.getByRole('menuitem', { name: 'Log out' }).click();
    await expect(page.getByText('Log in to create or manage your account.')).toBeVisible();
    gone.resolve();
    await uploaded;
    // Time for requests that must not be sent.
    await page.waitForTimeout(500);
    expect(demo.requests().filter((request) => request.path === postPath)).toEqual([]);
  });
}

test('who writes while reading far up sees what they have written', async ({ page, signIn }) => {
  await signIn();
  await page.goto('/suite/chats/user-london-7');
  const newest = page.getByText('How bad can a towpath be?').first();
  await expect(newest).toBeInViewport();
  await newest.hover();
  await expect(async () => {
    await page.mouse.wheel(0, -3000);
    await expect(newest).not.toBeInViewport({ timeout: 500 });
  }).toPass();
  await write(page, 'Back to today.');
  await expect(bubble(page, 'Back to today.').last()).toBeInViewport();
});
