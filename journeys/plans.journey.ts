import type { Page } from '@playwright/test';

import type { Demo } from '../demo/server.ts';
import { askForCode, expect, followLink, test } from './app.ts';

const london = '/suite/organizations/london';
const plan = (id: string) => `${london}/membership/plans/${id}`;
const mika = 'mika@lantern.example';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

/** The journey's changes on the platform, in order. */
const readChanges = (demo: Demo) =>
  demo
    .requests()
    .filter(({ method, path }) => method !== 'GET' && /^\/(users|subscriptions|support)\//.test(path));

test('a stranger follows a link to a plan, signs in for it, and is a member once it is paid', async ({
  page,
  demo,
}) => {
  await page.goto(plan('plan-canal-club'));
  await expect(page.getByText('£180.00 / month')).toBeVisible();
  await followLink(page, 'lunvara-demo://suite/organizations?organizationId=london');
  await page.getByRole('radio', { name: /^Canal club/ }).click();
  await button(page, 'Continue').click();
  await button(page, 'Subscribe').click();
  await askForCode(page, mika);
  await page.getByLabel('Confirmation code').fill(demo.mails()[0]!.code!);

  await page.getByLabel('First name').fill('');
  await button(page, /^Subscribe for £180/).click();
  await expect(page.getByText('Type a First name.')).toBeVisible();
  // The invalid field gets the focus, a moment later.
  await expect(page.getByLabel('First name')).toBeFocused();
  await page.getByLabel('First name').fill('Mikaela');
  await page.getByLabel('Legal business name').fill('Sørensen Maps');
  await page.getByLabel('Promo code').fill('SETTLE');
  await page.getByLabel('Promo code').blur();
  const gateway = page.waitForEvent('popup');
  await button(page, 'Subscribe for £135.00').dblclick();
  await (await gateway).getByRole('button', { name: 'Leave without paying' }).click();
  await expect(page.getByText('Payment incomplete')).toBeVisible();
  const again = page.waitForEvent('popup');
  // A busy phone hands over both taps of a double tap at once. The second one must not tell how the payment ends.
  await button(page, 'Complete payment').evaluate((element: HTMLElement) => {
    element.click();
    element.click();
  });
  await page.waitForTimeout(1500);
  await expect(page.getByText('Payment is processing...')).toBeVisible();
  await (await again).getByRole('button', { name: 'Pay £135.00' }).click();
  await expect(page.getByText('Thank you!')).toBeVisible();

  expect(readChanges(demo)).toMatchObject([
    { method: 'PUT', body: { user: { email: mika, name: 'Mikaela', surname: 'Sørensen' } } },
    {
      method: 'POST',
      body: {
        membership: { legalName: 'Sørensen Maps' },
        planRepeat: true,
        promocodeRef: 'SETTLE',
        quantity: 1,
      },
    },
  ]);
  // The page of the plan closes too, and the home has what members see.
  await button(page, 'Done').click();
  await expect(page).toHaveURL(/\/suite\/organizations\?organizationId=london$/);
  await expect(page.getByText('Support', { exact: true }).first()).toBeVisible();
});

test('a plan with nothing due today is still paid for on the gateway’s page', async ({ page, signIn }) => {
  await page.route('**/subscriptions/v1.0/payment_methods*', async (route) => {
    const response = await route.fetch();
    const quote = await response.json();
    await route.fulfill({ response, json: { ...quote, price: { ...quote.price, moneyGrossAmount: 0 } } });
  });
  await signIn(mika);
  await page.goto(plan('plan-canal-club'));
  await button(page, 'Subscribe').click();
  const gateway = page.waitForEvent('popup');
  await button(page, 'Subscribe for £0.00').click();
  await (await gateway).getByRole('button', { name: 'Leave without paying' }).click();
  await expect(page.getByText('Payment incomplete')).toBeVisible();
});

test('a company takes two of a plan, and keeps what it is billed by', async ({ page, demo, signIn }) => {
  await signIn();
  await page.goto(`${plan('plan-evenings')}?planPurchaseAsBusiness=true`);
  await button(page, 'Subscribe').click();
  await expect(page.getByRole('switch', { name: "I'm purchasing as a business" })).toBeChecked();
  await button(page, 'Quantity +1').click();
  await expect(page.getByText(/^Due today: £/)).toBeVisible();
  await page.getByRole('radio', { name: /^Visa/ }).first().click();
  await button(page, /^Subscribe for £90/).dblclick();
  await expect(page.getByText('Thank you!')).toBeVisible();
  const [purchase, ...more] = readChanges(demo);
  expect(more).toEqual([]);
  expect(purchase!.body).toMatchObject({
    quantity: 2,
    company: { id: 'company-otter-compass', legalName: 'Otter & Compass Cartography Ltd' },
  });
});

test('a plan for the company leaves its billing details as another manager corrected them', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  await page.goto(`${london}/membership/company/billing`);
  await expect(page.getByLabel('Legal business name')).toHaveValue('Otter & Compass Cartography Ltd');
  demo.store({ companies: [{ id: 'company-otter-compass', legalName: 'Otter & Compass Maps Ltd' }] });
  // The cache asks for nothing twice within two seconds.
  await page.waitForTimeout(2000);
  await followLink(page, `lunvara-demo:/${plan('plan-evenings')}?planPurchaseAsBusiness=true`);
  await button(page, 'Subscribe').last().click();
  await expect(page.getByLabel('Legal business name').last()).toHaveValue('Otter & Compass Maps Ltd');
});

test('plans of all pages stand in one order, and the chosen one opens', async ({ page, signIn }) => {
  await signIn(mika);
  await page.goto('/suite/organizations');
  await expect(page.getByText('Wharf Road').first()).toBeVisible();
  await followLink(page, 'lunvara-demo://suite/organizations?organizationId=london');
  const plans = page.getByRole('radio');
  await expect(plans).toHaveCount(12);
  await expect(plans.first()).toContainText('Open house');
  await expect(plans.first()).toBeChecked();
  await expect(plans.last()).toContainText('A year on the towpath');
  await plans.filter({ hasText: 'A season by the water' }).click();
  await button(page, 'Continue').click();
  await expect(page).toHaveURL(plan('plan-season'));
  await expect(page.getByText(/^Every 3 months, you will receive credits/)).toBeVisible();
  await expect(page.getByText('This plan requires a minimum commitment of 4 billing cycles.')).toBeVisible();
});

test('a plan that the staff assign is asked for by a ticket', async ({ page, demo, signIn }) => {
  await signIn('tomasz@lantern.example');
  await page.goto(plan('plan-towpath-year'));
  await button(page, 'Subscribe').click();
  await page.getByRole('switch', { name: "I'm purchasing as a business" }).click();
  await button(page, 'Apply').click();
  await expect(page.getByText('Type a Company name.')).toBeVisible();
  await page.getByLabel('Company name').fill('Lockside');
  await button(page, 'Apply').dblclick();
  await expect(page).toHaveURL(/\/support\/[^/]+$/);
  const [request, ...more] = readChanges(demo);
  expect(more).toEqual([]);
  const { text } = (request!.body as { ticket: { text: string } }).ticket;
  expect(text).toMatch(
    /^I'm interested in A year on the towpath subscription\.\n\nStart: .+\nRenewal: Yes\nQuantity: 1\nCompany name: Lockside\nBilling details:\n$/,
  );
});

test('without the company nothing is bought: a second one would be founded', async ({ page, signIn }) => {
  await signIn();
  const company = '**/api/companies/v1.1/*';
  await page.route(company, (route) => route.fulfill({ status: 500 }));
  await page.goto(plan('plan-evenings'));
  await button(page, 'Subscribe').click();
  await expect(page.getByText("Couldn't load")).toBeVisible();
  await page.unroute(company);
  await button(page, 'Retry').click();
  await expect(page.getByLabel('First name')).toHaveValue('Nora');
});

test('a plan that can not be shown', async ({ page, demo }) => {
  demo.fail({ path: '/plans/v1/plan-evenings', disconnect: true, times: 'always' });
  for (const [id, text, way] of [
    ['plan-evenings', "Couldn't show plans. Check the internet and try again.", 'Retry'],
    ['none', 'The plan does not exist or was deleted.', 'Return'],
    ['plan-first-tenants', 'The plan is not available for sign-up.', 'Return'],
  ] as const) {
    await page.goto(plan(id));
    await expect(page.getByText(text)).toBeVisible();
    await expect(button(page, way)).toBeVisible();
    await expect(button(page, 'Share')).toBeHidden();
  }
});
