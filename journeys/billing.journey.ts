import type { Page } from '@playwright/test';

import { createCaller } from '../demo/caller.ts';
import type { Demo } from '../demo/server.ts';
import { expect, followLink, nora, setVisibility, test } from './app.ts';

const membership = '/suite/organizations/london/membership';
const own = `${membership}/member/billing`;
const company = `${membership}/company/billing`;
const companyPath = '/companies/v1.1/company-otter-compass';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });
const dialog = (page: Page) => page.getByRole('alertdialog');

async function choose(page: Page, row: string, entry: string) {
  const label = page.getByText(row, { exact: true });
  await page
    .locator('div')
    .filter({ has: label })
    .filter({ has: button(page, 'Options') })
    .last()
    .getByRole('button', { name: 'Options' })
    .click();
  await page.getByRole('menuitem', { name: entry }).click();
}

async function press(page: Page, opens: ReturnType<typeof button>, ending: string) {
  const gateway = page.waitForEvent('popup');
  await opens.click();
  await (await gateway).getByRole('button', { name: ending }).click();
}

function findBodies(demo: Demo, method: string, path: string) {
  return demo
    .requests()
    .filter((request) => request.method === method && request.path.startsWith(path))
    .map(({ body }) => body);
}

test('a member makes another card the default, and then removes the first', async ({ page, signIn }) => {
  await signIn();
  await page.goto(own);
  await choose(page, 'Visa ending in 4242', 'Delete');
  await dialog(page).getByRole('button', { name: 'OK' }).click();
  await expect(dialog(page)).toContainText('The payment method is in use by a subscription.');
  await dialog(page).getByRole('button').click();
  await choose(page, 'Mastercard ending in 0002', 'Set as default');
  await choose(page, 'Visa ending in 4242', 'Delete');
  await dialog(page).getByRole('button', { name: 'OK' }).click();
  await expect(page.getByText('Visa ending in 4242')).toHaveCount(0);
  await page.reload();
  await expect(page.getByText('Mastercard ending in 0002')).toBeVisible();
  await expect(page.getByText('Default', { exact: true })).toHaveCount(1);
});

test('a company’s new card is offered as its default', async ({ page, demo, signIn }) => {
  await signIn();
  await page.goto(company);
  // Each gateway has a button: of the two that the location has, this is the second.
  const add = button(page, 'Add').last();
  await press(page, add, 'Let the bank decline');
  await expect(dialog(page)).toContainText('Something went wrong. Try again.');
  await dialog(page).getByRole('button').click();
  await press(page, add, 'Save card');
  await expect(dialog(page)).toContainText('Would you like to set Visa ending in 1881 as a default');
  await dialog(page).getByRole('button', { name: 'OK' }).click();
  await expect(page.getByText('Default', { exact: true })).toBeVisible();
  const { paymentMethods } = (await createCaller(demo, nora)('GET', `${companyPath}/payment_methods`)).body;
  expect(paymentMethods.at(-1)).toMatchObject({ label: 'Visa ending in 1881', isDefault: true });
});

test('a default that is refused goes back, and an account is verified', async ({ page, demo, signIn }) => {
  await signIn();
  demo.fail({ method: 'PUT', path: '/memberships/', status: 500 });
  await page.goto(own);
  await choose(page, 'Mastercard ending in 0002', 'Set as default');
  await dialog(page).getByRole('button').click();
  await choose(page, 'Visa ending in 4242', 'Delete');
  await expect(dialog(page)).toContainText('Delete Visa ending in 4242');
  await dialog(page).getByRole('button', { name: 'Cancel' }).click();
  await expect(page.getByText('Default', { exact: true })).toBeVisible();
  await press(page, button(page, 'Verify'), 'Save card');
  await expect(button(page, 'Verify')).toHaveCount(0);
  await expect(page.getByText('Bacs account ending in 3000')).toBeVisible();
});

test('a manager decides who may pay with what the company has', async ({ page, demo, signIn }) => {
  await signIn();
  // Plans differ in what they let a company put on its invoice.
  const { body } = await createCaller(demo, nora)('GET', companyPath);
  const subscription = { ...body.company.subscription, payWithInvoice: { desks: true, shop: true } };
  const invoicePermissions = { roomBookings: 'companyManagers', deskBookings: 'companyMembers' } as const;
  demo.store({ companies: [{ id: body.company.id, subscription, invoicePermissions }] });
  await page.goto(company);

  await choose(page, 'Company invoice', 'Edit');
  await expect(page.getByRole('combobox')).toHaveCount(2);
  await page.getByRole('combobox', { name: /^Desk bookings, Company members/ }).click();
  await page.getByRole('menuitem', { name: 'Company managers' }).click();
  await button(page, 'Done').click();
  await expect(page.getByText('Payment methods')).toBeVisible();
  expect(findBodies(demo, 'PATCH', '/companies/')).toEqual([
    { company: { invoicePermissions: { deskBookings: 'companyManagers' } } },
  ]);
  await choose(page, 'Company invoice', 'Edit');
  await expect(page.getByRole('combobox', { name: 'Desk bookings, Company managers' })).toBeVisible();
  await page.goBack();

  await choose(page, 'American Express ending in 1005', 'Edit');
  await page.getByRole('combobox', { name: 'Event tickets, Company managers' }).click();
  await page.getByRole('menuitem', { name: 'Company members' }).click();
  demo.fail({ method: 'PUT', path: '/integrations/', status: 500 });
  await button(page, 'Done').click();
  await dialog(page).getByRole('button').click();
  await button(page, 'Done').click();
  await choose(page, 'American Express ending in 1005', 'Edit');
  await expect(page.getByRole('combobox', { name: 'Event tickets, Company members' })).toBeVisible();
});

test('billing details outlast slow and failing answers', async ({ page, demo, signIn }) => {
  await signIn();
  await page.goto(company);
  const city = page.getByLabel('City');
  const taxId = page.getByLabel('Tax ID');
  const email = page.getByLabel('Email');
  await taxId.fill('GB 1');
  await city.fill('London');
  await city.blur();
  await expect
    .poll(() => findBodies(demo, 'PATCH', '/companies/'))
    .toContainEqual({
      company: { businessAddress: { city: 'London' } },
    });

  // The first is refused while the second is pending.
  demo.fail({ method: 'PATCH', path: '/companies/', delay: 500, status: 500 });
  demo.fail({ method: 'PATCH', path: '/companies/', delay: 1500 });
  const countChanges = () => findBodies(demo, 'PATCH', '/companies/').length;
  const before = countChanges();
  await taxId.fill('GB 2');
  await city.fill('Leeds');
  await expect.poll(countChanges).toBe(before + 1);
  await city.blur();
  await dialog(page).getByRole('button').click();
  await expect(taxId).toHaveValue('GB 1');
  await expect(city).toHaveValue('Leeds');

  await email.fill('nobody');
  await email.blur();
  await expect(page.getByText('Type a valid Email.')).toBeVisible();
  await email.fill('bills@otter.example');
  await email.blur();
  const read = async () => (await createCaller(demo, nora)('GET', companyPath)).body.company;
  await expect.poll(read).toMatchObject({
    email: 'bills@otter.example',
    taxId: 'GB 1',
    businessAddress: { city: 'Leeds', countryCode: 'GB' },
  });
  await expect(city).toHaveValue('Leeds');

  // A refusal keeps text typed meanwhile.
  demo.fail({ method: 'PATCH', path: '/companies/', delay: 1000, status: 400 });
  await city.fill('Lonodn');
  await city.blur();
  await city.fill('London');
  await dialog(page).getByRole('button').click();
  await expect(city).toHaveValue('London');
  await expect.poll(read).toMatchObject({ businessAddress: { city: 'London' } });

  // On phones, the field keeps its focus when the member leaves the app.
  await city.fill('Bath');
  await setVisibility(page, 'hidden');
  await expect.poll(read).toMatchObject({ businessAddress: { city: 'Bath' } });
  await setVisibility(page, 'visible');

  // The unsaved value shows after a remount.
  demo.fail({ method: 'PATCH', path: '/companies/', hang: true });
  await taxId.fill('GB 3');
  await page.getByRole('link', { name: 'Locations, back' }).click();
  await expect(taxId).toHaveCount(0);
  await followLink(page, `lunvara-demo:/${company}`);
  await expect(taxId).toHaveValue('GB 3');
});

test('a plan whose payment was left is paid for, or given up', async ({ page, demo, signIn }) => {
  await signIn('ingrid@lantern.example');
  const ask = createCaller(demo, 'ingrid@lantern.example');
  const buy = () =>
    ask('POST', '/subscriptions/v1.0/purchase?planRef=plan-canal-club', {
      paymentType: 'PAYMENT_TYPE_STRIPE',
      startDate: new Date().toISOString(),
    });
  await buy();
  await page.goto(own);
  await expect(button(page, 'Cancel payment')).toBeEnabled();
  // The page changes without waiting for the refetched membership.
  await page.route('**/memberships/**', () => {});
  await button(page, 'Cancel payment').click();
  await expect(button(page, 'Subscribe')).toBeVisible();
  await page.unrouteAll();
  await buy();
  await page.reload();
  await press(page, button(page, 'Complete payment'), 'Pay and leave');
  await expect(button(page, /^Canal club/)).toBeVisible();
});

for (const [block, path, fault] of [
  ['Buy credits', `${membership}/member/credits`, '/credit_options/'],
  ['Upcoming invoice', own, '/billing/invoices/v0.1/upcoming'],
] as const) {
  test(`"${block}" is left out where it does not load`, async ({ page, demo, log, signIn }) => {
    await signIn();
    demo.fail({ path: fault, status: 500, times: 'always' });
    await page.goto(path);
    await expect.poll(() => log.join()).toContain(`Not loaded: ${fault}`);
    await expect(page.getByText('Transactions')).toBeVisible();
    await expect(page.getByText(block)).toHaveCount(0);
    await expect(page.getByText("Couldn't")).toHaveCount(0);
  });
}

test('slow payment methods keep nothing else back', async ({ page, demo, signIn }) => {
  await signIn();
  demo.fail({ path: `${companyPath}/payment_methods`, hang: true });
  await page.goto(company);
  await expect(page.getByText('Upcoming invoice')).toBeVisible();
  await expect(page.getByText('Company credits')).toBeVisible();
  await expect(page.getByLabel('Legal business name')).toBeVisible();
});

const views: Record<string, { path: string; as?: string | null; fault?: string; text: string }> = {
  'a member’s billing before sign-in': { path: own, as: null, text: 'Log in required' },
  'the plans for who has no membership': {
    path: own,
    as: 'ingrid@lantern.example',
    text: 'Choose your plan',
  },
  'memberships that do not load': { path: own, fault: '/memberships/v1.4/my', text: "Couldn't load" },
  'an overview whose memberships do not load': {
    path: membership,
    fault: '/memberships/v1.4/my',
    text: "Couldn't load",
  },
  'a company before who has none': {
    path: company,
    as: 'tomasz@lantern.example',
    text: "You don't have permission to access this page.",
  },
  'payment methods that do not load': {
    path: company,
    fault: companyPath + '/payment_methods',
    text: "Couldn't fetch payment methods. Check internet connection.",
  },
  'what waits for an invoice': { path: own, text: 'Guest badge × 3' },
};

for (const [name, { path, as = nora, fault, text }] of Object.entries(views)) {
  test(name, async ({ page, demo, signIn }) => {
    if (as) await signIn(as);
    if (fault) demo.fail({ path: fault, status: 500, times: 'always' });
    await page.goto(path);
    await expect(page.getByText(text).filter({ visible: true }).first()).toBeVisible();
  });
}
