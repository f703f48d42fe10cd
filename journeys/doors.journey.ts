import { expect, nora, readStoredCache, setVisibility, test } from './app.ts';

const kisi = '/integrations/kisi/v1.0/locks';
const brivo = '/integrations/brivo/v1.0/locks';

test('a Kisi door opens, and the page watches until it is closed', async ({
  page,
  context,
  demo,
  signIn,
}) => {
  await context.grantPermissions(['geolocation']);
  await context.setGeolocation({ latitude: 51.5327, longitude: -0.0955 });
  await signIn();
  await page.clock.install();
  await page.goto('/suite/organizations/london/kisi');
  const door = (name: string) => page.getByRole('button', { name });
  const unlocks = () => demo.requests().filter(({ path }) => path.endsWith('/unlock'));
  const readings = () => demo.requests().filter(({ path }) => path.startsWith(`${kisi}?`)).length;

  await expect(door('Roof')).toContainText('Offline');
  await expect(door('Roof')).toBeDisabled();
  await expect(door('Piano lift')).toContainText('Locked down');
  await expect(door('Piano lift')).toBeDisabled();

  await door('Wharf Road entrance').click();
  await expect(door('Wharf Road entrance')).toContainText('Unlocked');
  await door('Towpath entrance').click();
  await expect(door('Towpath entrance')).toContainText('Unlocked');
  // Only a door that requires a member nearby gets the position.
  expect(unlocks().map(({ body }) => body)).toEqual([
    { organizationRef: 'london' },
    expect.objectContaining({ latitude: 51.5327, longitude: -0.0955, organizationRef: 'london' }),
  ]);

  const before = readings();
  await page.clock.runFor(15_000);
  await expect.poll(readings).toBe(before + 1);
  await expect(door('Towpath entrance')).toContainText('Unlocked');

  const closed = ['lock-wharf-road-entrance', 'lock-towpath-entrance'].map((id) => ({
    id,
    unlockedUntil: 0,
  }));
  demo.store({ locks: closed });
  await page.clock.runFor(15_000);
  await expect(door('Towpath entrance')).toContainText('Locked');
  await page.clock.runFor(60_000);
  expect(readings()).toBe(before + 2);

  // It closes while the phone is in a pocket.
  await door('Towpath entrance').click();
  await expect(door('Towpath entrance')).toContainText('Unlocked');
  demo.fail({ method: 'GET', path: kisi, hang: true, times: 'always' });
  await setVisibility(page, 'hidden');
  await page.clock.fastForward(120_000);
  await setVisibility(page, 'visible');
  await expect(door('Towpath entrance')).toContainText('Locked');
  await door('Wharf Road entrance').click();
  await expect(door('Wharf Road entrance')).toContainText('Unlocked');
  await expect(door('Towpath entrance')).toContainText('Locked');
});

test('a far door says why it stays closed, and opens for who comes back to the app near it', async ({
  page,
  context,
  signIn,
}) => {
  await context.grantPermissions(['geolocation']);
  await context.setGeolocation({ latitude: 51.6, longitude: -0.0955 });
  await signIn();
  await page.goto('/suite/organizations/london/kisi');
  await page.getByRole('button', { name: 'Towpath entrance' }).click();
  await expect(page.getByRole('alertdialog')).toContainText('Go closer to Towpath entrance to open it.');
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page.getByRole('button', { name: 'Towpath entrance' })).toContainText('Locked');
  await context.setGeolocation({ latitude: 51.5327, longitude: -0.0955 });
  await setVisibility(page, 'hidden');
  await setVisibility(page, 'visible');
  // Waits for the position.
  await page.waitForTimeout(500);
  await page.getByRole('button', { name: 'Towpath entrance' }).click();
  await expect(page.getByRole('button', { name: 'Towpath entrance' })).toContainText('Unlocked');
});

test('Brivo doors open once the pass in another application is gone', async ({ page, demo, signIn }) => {
  demo.holdBrivoPassElsewhere({ email: nora });
  await signIn();
  await page.clock.install();
  await page.goto('/suite/organizations/berlin/brivo');
  await page.getByRole('button', { name: 'Remove Mobile Pass' }).click();
  const [gate, stairs] = ['Hoftor', 'Hinterhaus'].map((name) => page.getByRole('button', { name }));

  // One door never responds; another one opens meanwhile.
  demo.fail({ method: 'POST', path: brivo, hang: true });
  await gate!.click();
  await expect(gate!).toContainText('Unlocking');
  await gate!.click();
  await stairs!.click();
  await expect(stairs!).toContainText('Unlocked');
  expect(demo.requests().filter(({ path }) => path.endsWith('/unlock'))).toHaveLength(2);
  await page.clock.runFor(30_000);
  await page.getByRole('button', { name: 'OK' }).click();
  await gate!.click();
  await expect(gate!).toContainText('Unlocked');

  // It may have closed since.
  demo.fail({ method: 'GET', path: brivo, disconnect: true, times: 'always' });
  await page.clock.runFor(15_000);
  await expect(gate!).toContainText('Locked');
});

test('the last known doors stay when the list fails, unless the member may not see them', async ({
  page,
  demo,
  log,
  signIn,
}) => {
  await signIn();
  demo.fail({ path: brivo, disconnect: true });
  await page.goto('/suite/organizations/berlin/brivo');
  await expect(page.getByText("Couldn't show locks. Check the internet and try again.")).toBeVisible();
  await expect(page.getByRole('button', { name: 'Retry' })).toBeHidden();
  await page.reload();
  const gate = page.getByRole('button', { name: 'Hoftor' });
  await expect(gate).toBeVisible();
  await expect.poll(() => readStoredCache(page)).toContain('Hoftor');
  demo.fail({ path: brivo, disconnect: true });
  await page.reload();
  await expect.poll(() => log.some((line) => line.startsWith('Not loaded: /integrations/brivo'))).toBe(true);
  await expect(gate).toBeVisible();
  demo.fail({
    path: brivo,
    status: 403,
    exception: 'EXCEPTION_USER_HAS_NO_PERMISSION',
    times: 'always',
  });
  await page.reload();
  await expect(page.getByText('No locks')).toBeVisible();
});

test('visitors are asked to log in and see no door', async ({ page, demo }) => {
  await page.goto('/suite/organizations/london/kisi');
  await expect(page.getByRole('heading', { name: 'Log in required' })).toBeVisible();
  expect(demo.requests().filter(({ path }) => path.startsWith(kisi))).toEqual([]);
});
