import type { Page } from '@playwright/test';

import { makeSubscription } from '../demo/world/subscriptions.ts';
import { expect, test } from './app.ts';

const membership = '/suite/organizations/london/membership';
const profile = `${membership}/company/profile`;
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

test('the overview tells what is owed and what is left', async ({ page, demo, signIn }) => {
  demo.store({
    companies: [{ id: 'company-otter-compass', billBalanceToPay: -12.5, billAutoChargeFailed: true }],
    memberships: [{ id: 'membership-nora-london', creditsBalance: null, dayPassesBalance: 0 }],
  });
  await signIn();
  await page.goto(membership);
  for (const name of [/^Credits 0☆/, /^Day passes 0$/, /^Billing £12\.50/, /^Credits 60☆/, /^Members$/]) {
    await expect(button(page, name)).toBeVisible();
  }
  await button(page, 'Printing').click();
  await expect(page.getByText('Sindoh login')).toBeVisible();
});

test('a company whose payment is pending only has its billing', async ({ page, demo, signIn }) => {
  demo.store({
    companies: [{ id: 'company-otter-compass', type: 'lead', subscriptionPending: { id: '1' } }],
  });
  await signIn();
  await page.goto(membership);
  await expect(page.getByText(/will be canceled in 15 minutes/)).toBeVisible();
  await expect(button(page, /^Billing/)).toHaveCount(2);
  await expect(button(page, 'Members')).toBeHidden();
});

test('a subscription tells what its items cost, and until when they are held', async ({
  page,
  demo,
  signIn,
}) => {
  const customTax = { enabled: true, rate: 5 };
  const locker = { id: '1', title: 'Locker', quantity: 3, price: 10, customTax };
  const subscription = makeSubscription({
    price: 30,
    items: [{ ...locker, commitmentEndDate: '2031-03-01T12:00:00Z' }],
  });
  demo.store({
    organizations: [{ id: 'london', taxIsInclusive: false }],
    memberships: [{ id: 'membership-nora-london', subscription }],
  });
  await signIn();
  await page.goto(`${membership}/member/billing`);
  await button(page, /^Locker × 3/).click();
  await expect(page.getByText(/^£30\.00 \(excl\. 5% tax\) \(commitment .* Mar 1, 2031\)$/)).toBeVisible();
  await expect(page.getByText('The total price is £30.00.')).toBeVisible();
});

test('a manager invites a colleague', async ({ page, demo, signIn }) => {
  await signIn();
  await page.goto(profile);
  await button(page, 'Invite user').last().click();
  const invite = page.getByRole('button', { name: 'Invite', exact: true });
  await page.getByLabel('First name').fill('Ida');
  await invite.click();
  await expect(page.getByLabel('Email')).toBeFocused();
  await expect(page.getByText('Type a valid Email.')).toBeVisible();
  await page.getByLabel('Email').fill('ida@somewhere.example');

  demo.fail({ path: '/membership_requests/v1.1', status: 500 });
  await invite.click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click();
  await invite.click();
  await expect(page.getByText(/will receive an email invitation/)).toBeVisible();
  await button(page, 'Done').click();
  await button(page, 'Ida').click();
  await expect(page.getByText(/^Invited by Nora Whitfield\./)).toBeVisible();
});

test('a manager removes a colleague, and then themselves', async ({ page, demo, signIn }) => {
  await signIn();
  await page.goto(profile);
  const people = page.getByRole('button', { name: 'Options' });
  await expect(people).toHaveCount(7);
  const remove = async (name: RegExp) => {
    const row = page
      .locator('div')
      .filter({ has: button(page, name) })
      .filter({ has: people })
      .last();
    await row.getByRole('button', { name: 'Options' }).click();
    await page.getByRole('menuitem', { name: 'Remove' }).click();
  };
  demo.fail({ path: '/memberships/v1.4/membership-london-8-london/company', status: 500 });
  await remove(/^Amara Thackeray/);
  await page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click();
  await expect(people).toHaveCount(7);
  await remove(/^Amara Thackeray/);
  await expect(people).toHaveCount(6);
  await remove(/^Nora Whitfield/);
  await expect(page.getByText("You don't have permission to access this page.")).toBeVisible();
});

test('a colleague who is no manager can only ask for an invitation', async ({ page, demo, signIn }) => {
  demo.store({ memberships: [{ id: 'membership-nora-london', companyPermission: 'USER_TEAM_MEMBER' }] });
  await signIn();
  await page.goto(profile);
  await button(page, 'Invite user').last().click();
  await expect(button(page, 'Request invitation')).toBeVisible();
  await page.getByRole('link', { name: 'Go back' }).click();
  await expect(button(page, /^Nora Whitfield$/)).toBeVisible();
  await expect(button(page, 'Options')).toHaveCount(0);
});

const failures = {
  'printers that are not connected': {
    fault: {
      status: 400,
      body: { message: 'Ask Tomasz.', details: { exception: 'EXCEPTION_NO_PRINTERS_CONNECTION' } },
    },
    text: "Couldn't show printed pages. The location has no printer integration.",
  },
  'printers out of reach': {
    fault: { disconnect: true },
    text: "Couldn't show printed pages. Check the internet and try again.",
  },
  'a member without a login at the printers': {
    fault: { status: 204 },
    text: "Couldn't show user's printed pages.",
  },
};

for (const [name, { fault, text }] of Object.entries(failures)) {
  test(name, async ({ page, demo, signIn }) => {
    demo.fail({ path: '/memberships/v1.3', times: 'always', ...fault });
    await signIn();
    await page.goto(`${membership}/member/printers`);
    await expect(page.getByText(text)).toBeVisible();
  });
}
