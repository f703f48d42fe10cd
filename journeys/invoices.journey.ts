import type { Page } from '@playwright/test';

import { createCaller } from '../demo/caller.ts';
import type { Demo } from '../demo/server.ts';
import { expect, loseAnswers, nora, test } from './app.ts';

const membership = '/suite/organizations/london/membership';
const unpaid = 'invoice-wr-0311';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

function countPayments(demo: Demo): number {
  return demo.requests().filter(({ method, path }) => method === 'POST' && path.endsWith('/pay')).length;
}

async function readStatus(demo: Demo, id = unpaid): Promise<string> {
  return (await createCaller(demo, nora)('GET', `/billing/invoices/v0.1/${id}/items`)).body.bill.status;
}

test('an invoice is found in the list, paid with a saved card, and then shown as paid', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  await page.goto(`${membership}/member/invoices`);
  await button(page, /^WR-0311.*Unpaid £/).click();
  await expect(button(page, /^Sostenuto booking of Nora Whitfield/)).toBeVisible();
  await expect(button(page, /^Framed map × 2/)).toBeVisible();
  await expect(page.getByRole('radio').first()).toBeChecked();
  // The bank is slow; the member returns and presses again.
  demo.fail({ method: 'POST', path: '/billing/invoices', delay: 4000 });
  await button(page, /^Pay £/).dblclick();
  // Another card would look charged.
  await expect(page.getByRole('radio').last()).toBeDisabled();
  await page.goBack();
  await button(page, /^WR-0311.*Unpaid £/).click();
  await button(page, /^Pay £/).click();
  await expect(button(page, /Visa ending in 4242.*Paid/)).toBeVisible();
  await expect(button(page, /^Pay £/)).toHaveCount(0);
  expect(countPayments(demo)).toBe(1);

  await page.goBack();
  await expect(button(page, /^WR-0311.*Paid £/)).toBeVisible();
});

test('a paid invoice stays paid, though the platform reads an old copy for a moment', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  await page.goto(`${membership}/invoices/${unpaid}`);
  const path = `/billing/invoices/v0.1/${unpaid}/items`;
  await expect(button(page, /^Pay £/)).toBeEnabled();
  const { body } = await createCaller(demo, nora)('GET', path);
  await page.route(`**${path}`, (route) => route.fulfill({ json: body }), { times: 1 });
  const oldCopy = page.waitForResponse(`**${path}`);
  await button(page, /^Pay £/).click();
  await oldCopy;
  await page.waitForTimeout(500);
  await expect(button(page, /^Pay £/)).toHaveCount(0);
  await expect(button(page, /Visa ending in 4242.*Paid/)).toBeVisible();
});

test('a payment whose answer gets lost shows as paid', async ({ page, demo, signIn }) => {
  await signIn();
  await page.goto(`${membership}/invoices/${unpaid}`);
  await expect(button(page, /^Pay £/)).toBeEnabled();
  await loseAnswers(page, '/billing/invoices/');
  await button(page, /^Pay £/).click();
  await expect(page.getByRole('alertdialog')).toContainText('Check internet connection.');
  // Refetched after the failure.
  await expect(button(page, /Visa ending in 4242.*Paid/)).toBeVisible();
  expect(countPayments(demo)).toBe(1);
});

test('a payment on the gateway’s page can fail, be left, gone on with, and given up', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  await page.goto(`${membership}/member/invoices`);
  await button(page, /^WR-0311.*Unpaid £/).click();
  const press = async (opens: string | RegExp, ending: string | RegExp) => {
    const gateway = page.waitForEvent('popup');
    await button(page, opens).click();
    await (await gateway).getByRole('button', { name: ending }).click();
  };
  await page.getByRole('radio', { name: /Card, Klarna/ }).click();
  await press(/^Pay £/, 'Let the bank decline');
  await expect(page.getByText('Your bank declined the card.')).toBeVisible();
  await button(page, 'Go back').click();
  await press('Complete payment', 'Leave without paying');
  await expect(button(page, 'Complete payment')).toBeEnabled();
  await press('Complete payment', 'Keep the bank busy');
  await expect(button(page, /Processing/)).toBeVisible();
  await expect(button(page, 'Complete payment')).toHaveCount(0);
  demo.settlePayment({ id: demo.payments().at(-1)!.id, status: 'failure' });
  await page.reload();

  await button(page, 'Cancel payment').click();
  await expect(page.getByText('Request for payment cancellation was successfully sent.')).toBeVisible();
  await page.getByRole('radio', { name: /Card, Klarna/ }).click();
  await press(/^Pay £/, /^Pay £/);
  await expect(page.getByText('The invoice has been paid successfully.')).toBeVisible();
  await expect(button(page, /ending in 4242.*Paid/)).toBeVisible();
  expect(await readStatus(demo)).toBe('paid');
});

test('what somebody else has paid meanwhile is not paid again', async ({ page, demo, signIn }) => {
  await signIn();
  await page.goto(`${membership}/invoices/${unpaid}`);
  await expect(button(page, /^Pay £/)).toBeEnabled();
  await createCaller(demo, nora)('POST', `/billing/invoices/v0.1/${unpaid}/pay`, {
    paymentMethodId: 'card-nora',
    paymentType: 'PAYMENT_TYPE_STRIPE',
  });
  await button(page, /^Pay £/).click();
  await page.getByRole('alertdialog', { name: 'Error' }).getByRole('button').click();
  await expect(button(page, /Visa ending in 4242.*Paid/)).toBeVisible();
});

test('an invoice that was changed meanwhile tells its new price before it is paid', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  await page.goto(`${membership}/invoices/${unpaid}`);
  await expect(button(page, /^Pay £192/)).toBeEnabled();
  await page.route(`**/${unpaid}/payment_methods`, async (route) => {
    const response = await route.fetch();
    const quote = await response.json();
    await route.fulfill({ response, json: { ...quote, price: { ...quote.price, moneyGrossAmount: 500 } } });
  });
  await button(page, /^Pay £192/).click();
  await expect(page.getByRole('alertdialog')).toContainText('The price is invalid.');
  await page.getByRole('alertdialog').getByRole('button').click();
  await expect(button(page, 'Pay £500.00')).toBeEnabled();
  expect(countPayments(demo)).toBe(0);
  await button(page, 'Pay £500.00').click();
  await expect(button(page, /Visa ending in 4242.*Paid/)).toBeVisible();
  // The price is refetched once more while the page closes.
  await page.unrouteAll({ behavior: 'ignoreErrors' });
});

test('a payment that is gone already is given up without an alert', async ({ page, demo, signIn }) => {
  await signIn();
  await page.goto(`${membership}/invoices/invoice-wr-0304`);
  await expect(button(page, 'Complete payment')).toBeVisible();
  await createCaller(demo, nora)('POST', '/billing/invoices/v0.2/invoice-wr-0304/cancel_payment');
  await button(page, 'Cancel payment').click();
  await expect(button(page, /^Pay £/)).toBeVisible();
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
});

const noPermission = "You don't have permission to access this page.";
/** Of the main member's company, but no manager. */
const colleague = 'user-london-8';

/** Tomasz is an administrator, who can see everybody's address. */
async function findEmail(demo: Demo, userId: string): Promise<string> {
  return (await createCaller(demo, 'tomasz@lantern.example')('GET', `/users/v1.0/${userId}`)).body.user.email;
}

const views: Record<string, { path: string; as?: string | null; fault?: string; text: string | RegExp }> = {
  'an invoice that is gone': {
    path: `${membership}/invoices/none`,
    text: 'The invoice does not exist or was deleted.',
  },
  'an invoice that does not load': {
    path: `${membership}/invoices/${unpaid}`,
    fault: '/billing/invoices',
    text: "Couldn't show invoice items. Check the internet and try again.",
  },
  'invoices that do not load': {
    path: `${membership}/member/invoices`,
    fault: '/billing/invoices',
    text: /^Couldn't load/,
  },
  'an invoice before sign-in': {
    path: `${membership}/invoices/${unpaid}`,
    as: null,
    text: 'Log in required',
  },
  'a company’s invoices before its staff': {
    path: `${membership}/company/invoices`,
    as: colleague,
    text: "You can't access this page because only company managers have access.",
  },
  'a company’s payments before its staff': {
    path: `${membership}/company/transactions/money`,
    as: colleague,
    text: noPermission,
  },
  'a company’s credits before its staff': {
    path: `${membership}/company/transactions/credits`,
    as: colleague,
    text: 'For the flooded desk ∙ Tomasz Zieliński',
  },
  'the next invoice of a company with another currency': {
    path: `${membership}/invoices/upcoming?subscriptionRef=subscription-company-otter-compass`,
    text: 'This invoice will be issued in EUR. The current exchange rate is 1.17 EUR/GBP.',
  },
  'the next invoice of a member with a saved card': {
    path: `${membership}/invoices/upcoming?subscriptionRef=subscription-membership-nora-london`,
    text: /^Your Visa ending in 4242 will be charged on .* when the invoice is issued\.$/,
  },
};

for (const [name, { path, as = nora, fault, text }] of Object.entries(views)) {
  test(name, async ({ page, demo, signIn }) => {
    if (as) await signIn(as === colleague ? await findEmail(demo, as) : as);
    if (fault) demo.fail({ path: fault, disconnect: true, times: 'always' });
    await page.goto(path);
    await expect(page.getByText(text).first()).toBeVisible();
  });
}

test('the histories lead to what was paid for, what came back, and the invoice', async ({ page, signIn }) => {
  await signIn();
  await page.goto(`${membership}/company/transactions/money`);
  // Its invoices are paid in its own currency.
  await button(page, /^Invoice OC-0088.*€187\.20.*Partially refunded/).click();
  await expect(page.getByRole('heading', { name: 'Refunds' })).toBeVisible();
  await expect(page.getByText('€40.00')).toBeVisible();
  await page.getByRole('link', { name: 'Tomasz Zieliński' }).click();
  await expect(page).toHaveURL(/profile\/user-tomasz/);

  await page.goto('/suite/organizations/london/bookings/booking-invoiced');
  await button(page, /Personal invoice/).click();
  await expect(page.getByRole('heading', { name: 'Booking details' })).toBeVisible();
  await button(page, 'View invoice').click();
  await expect(page).toHaveURL(new RegExp(`invoices/${unpaid}`));
});
