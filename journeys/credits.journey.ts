import { expect, test } from './app.ts';

const membership = '/suite/organizations/london/membership';

test('a member buys credits with a promo code and sees the new balance', async ({ page, demo, signIn }) => {
  await signIn();
  await page.goto(`${membership}/member/credits`);
  await expect(page.getByText('24☆', { exact: true })).toBeVisible();
  await page.getByText('25☆', { exact: true }).click();
  await page.getByLabel('Promo code').fill('STARS');
  await page.getByRole('radio', { name: /^Visa/ }).click();
  await page.getByRole('button', { name: /^Get for £/ }).dblclick();
  await expect(page.getByText("You've successfully purchased credits.")).toBeVisible();
  const bought = demo
    .requests()
    .filter(({ method, path }) => method === 'POST' && path.startsWith('/credit_options/'));
  expect(bought.map(({ body }) => body)).toMatchObject([{ promocodeRef: 'STARS' }]);
  await page.getByRole('button', { name: 'Done' }).click();
  await expect(page.getByText('49☆', { exact: true })).toBeVisible();
});

const refusals = {
  'who has no company sees no company balance': [
    'tomasz@lantern.example',
    '/company/credits',
    'No permission',
  ],
  'a visitor logs in first': [undefined, '/member/day-passes', 'Log in required'],
} as const;

for (const [name, [email, path, text]] of Object.entries(refusals)) {
  test(name, async ({ page, signIn }) => {
    if (email) await signIn(email);
    await page.goto(membership + path);
    await expect(page.getByText(text)).toBeVisible();
  });
}
