import { expect, tab, test } from './app.ts';

const membership = '/suite/organizations/london/membership';

test('a member buys credits with a promo code, and sees them in the balance and on the invoice', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  await page.goto(`${membership}/member/credits`);
  await expect(page.getByText('24☆', { exact: true })).toBeVisible();
  await page.getByText('25☆', { exact: true }).click();
  await page.getByLabel('Promo code').fill('STARS');
  // As on phones: the keyboard takes room, a press leaves the focus in the field, and nothing moves the page back.
  await page.setViewportSize({ width: 412, height: 400 });
  await page.addStyleTag({ content: '* { overflow-anchor: none }' });
  const method = page.getByRole('radio', { name: 'Personal invoice' });
  await method.scrollIntoViewIfNeeded();
  await method.dispatchEvent('click');
  const buy = page.getByRole('button', { name: 'Get for £180.00' });
  await expect(buy).toBeEnabled();
  // The field tells whether the code counts.
  await expect(page.getByText(/ off$/)).toBeInViewport();
  // A response without a purchase counts as a failure.
  demo.fail({ method: 'POST', path: '/credit_options/', body: {} });
  await buy.click();
  await page.getByRole('alertdialog').getByRole('button').click();
  await buy.dblclick();
  await page.getByRole('alertdialog', { name: 'Payment' }).getByRole('button', { name: 'OK' }).click();
  await expect(page.getByText("You've successfully purchased credits.")).toBeVisible();
  const bought = demo
    .requests()
    .filter(({ method, path }) => method === 'POST' && path.startsWith('/credit_options/'));
  expect(bought.map(({ body }) => body)).toMatchObject([
    {},
    { paymentType: 'PAYMENT_TYPE_USER_BILL', promocodeRef: 'STARS' },
  ]);
  await page.getByRole('button', { name: 'Done' }).click();
  await expect(page.getByText('49☆', { exact: true })).toBeVisible();
  await page.goto(`${membership}/invoices/upcoming?subscriptionRef=subscription-membership-nora-london`);
  await expect(page.getByRole('button', { name: /^Credits \(25☆\).*£180\.00/ })).toBeVisible();
});

test('a package that costs nothing tells its price, and one that nobody can pay the reason', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  await page.goto(`${membership}/member/credits`);
  const money = { currencyCode: 'GBP', grossAmount: 0, unitAmount: 0 };
  const external = { id: 'external', type: 'PAYMENT_TYPE_EXTERNAL', category: 'external' };
  demo.fail({ path: '/credit_options/v1.2', body: { paymentMethods: [external], price: { money } } });
  await page.getByText('25☆', { exact: true }).click();
  await expect(page.getByRole('button', { name: 'Get for £0.00' })).toBeEnabled();
  await page.goBack();
  demo.fail({ path: '/credit_options/v1.2', body: { paymentMethods: [], price: { money } } });
  await page.getByText('10☆', { exact: true }).click();
  // The same text as without a gateway, though London has two.
  await expect(page.getByText(/because no payment gateway is connected/)).toBeVisible();
});

test('a linked transaction opens once, and has no "Retry" if it does not load', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  demo.fail({ path: '/transactions/v1.3/credits/', status: 403, times: 'always' });
  await page.goto(`${membership}/member/credits?transactionId=1`);
  await expect(page.getByText('Something went wrong. Check internet connection.')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Retry' })).toHaveCount(0);
  await page.goBack();
  await tab(page, 'Account').click();
  await page.getByRole('button', { name: 'Options' }).click();
  await page.getByRole('menuitem', { name: 'Log out' }).click();
  await expect(page.getByText('Log in to create or manage your account.')).toBeVisible();
  // Time for the page in the other tab to load anew.
  await page.waitForTimeout(1000);
  await expect(tab(page, 'Account')).toBeVisible();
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
    await expect(page.getByText(text).last()).toBeVisible();
  });
}
