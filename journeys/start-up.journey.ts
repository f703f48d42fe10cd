import { expect, tab, test } from './app.ts';

const cannotStart = 'Could not start the app. Check your internet connection and try again.';

test('without a connection the app says so, and starts when it is back', async ({ page, demo }) => {
  demo.setOnline({ online: false });
  await page.goto('/');
  await expect(page.getByText(cannotStart)).toBeVisible();
  demo.setOnline({ online: true });
  await page.getByRole('button', { name: 'Retry' }).click();
  await expect(tab(page, 'Locations')).toBeVisible();

  // From now on the app knows its network and starts without a connection.
  await page.waitForTimeout(1500);
  demo.setOnline({ online: false });
  await page.reload();
  await expect(tab(page, 'Locations')).toBeVisible();
});

test('a platform that hangs for a minute, then answers with a web page, gives the same page', async ({
  page,
  demo,
}) => {
  demo.fail({ path: '/networks', hang: true });
  demo.fail({ path: '/networks', status: 502, body: '<html>Bad gateway</html>' });
  await page.clock.install();
  await Promise.all([page.waitForRequest('**/networks/**'), page.goto('/')]);
  await page.clock.runFor(50_000);
  await expect(page.getByRole('progressbar')).toBeVisible();
  await page.clock.runFor(11_000);
  await expect(page.getByText(cannotStart)).toBeVisible();
  await page.reload();
  await expect(page.getByText(cannotStart)).toBeVisible();
});

test('a damaged cache and a catalogue that does not load cost nothing but themselves', async ({
  page,
  log,
}) => {
  await page.route(/\/static\/js\/web\/(de|en)-.*\.js/, (route) => route.abort());
  await page.addInitScript(() => {
    localStorage.setItem(
      'persist:swr',
      '{"version":5,"endpoints":[["/organizations/v1.0",{"data":7}],null,3',
    );
  });
  await page.goto('/');
  await expect(tab(page, 'Locations')).toBeVisible();
  expect(log.some((line) => line.includes('The language did not load'))).toBe(true);
  expect(log.some((line) => line.includes('request cache cannot be read'))).toBe(true);
});

test('an outdated app can only be updated', async ({ page, demo }) => {
  demo.fail({ path: '/mobile/v1.0/version', status: 400, exception: 'EXCEPTION_DEPRECATED_APP_VERSION' });
  await page.goto('/');
  await expect(page.getByText('Your app is outdated')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Update' })).toBeVisible();
  await expect(tab(page, 'Locations')).toBeHidden();
});

test.describe('in German', () => {
  test.use({ locale: 'de-DE' });
  test('the app speaks German', async ({ page }) => {
    await page.goto('/');
    await expect(tab(page, 'Standorte')).toBeVisible();
  });

  test('another language that was chosen meanwhile shows at the next start', async ({ page }) => {
    await page.addInitScript(() => {
      const languages = () => (localStorage.getItem('chosen') ?? navigator.language).split(',');
      Object.defineProperty(navigator, 'languages', { get: languages });
    });
    await page.goto('/');
    await expect(tab(page, 'Standorte')).toBeVisible();
    await page.evaluate(() => localStorage.setItem('chosen', 'fr-FR,de-DE'));
    await page.reload();
    await expect(tab(page, 'Sites')).toBeVisible();
  });
});
