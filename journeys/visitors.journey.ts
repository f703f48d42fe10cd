import type { Page } from '@playwright/test';

import { createCaller } from '../demo/caller.ts';
import { makeVisit } from '../demo/world/visitors.ts';
import { expect, nora, tab, test, waitForPushes } from './app.ts';

const visitors = '/suite/organizations/london/visitors';
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });

test('a guest is registered once, and moved to another day', async ({ page, demo, signIn }) => {
  await signIn();
  await page.goto(visitors);
  await button(page, 'Register visit').click();
  await button(page, 'Register').click();
  await expect(page.getByText('Type a First name.')).toBeVisible();
  await expect(page.getByText('Type a valid Email.')).toBeVisible();
  await expect(page.getByLabel('First name')).toBeFocused();
  await page.getByLabel('First name').fill('Ada');
  await page.getByLabel('Email').fill('ada@trash.example');
  await button(page, 'Register').click();
  await expect(page.getByRole('alertdialog')).toContainText('Please use a valid permanent email address.');
  await button(page, 'OK').click();
  await page.getByLabel('Email').fill('Ada@mail.example');
  await button(page, 'Register').dblclick();

  // The guest's page, above the list.
  await expect(page.getByText('The code was sent to ada@mail.example.')).toBeVisible();
  const sent = demo
    .requests()
    .filter(({ method, path }) => method === 'POST' && path === '/visitors/visits/v1');
  expect(sent).toHaveLength(2);
  // Fields never filled in are left out.
  expect(Object.keys((sent[1]!.body as { visit: { visitor: object } }).visit.visitor)).toEqual([
    'email',
    'name',
  ]);

  await button(page, 'Options').click();
  await page.getByRole('menuitem', { name: 'Edit' }).click();
  await button(page, /^Date/).click();
  await button(page, /^[A-Z][a-z]+ \d{4}$/)
    .last()
    .click();
  await button(page, / 15$/).click();
  await button(page, 'OK').click();
  await button(page, 'OK').click();
  await button(page, 'Done').click();
  await expect(page.getByText('Visit updated.')).toBeVisible();
  await expect(page.getByText(/^\w+ 15, \d+, .* GMT/).last()).toBeVisible();

  await button(page, 'Options').click();
  await page.getByRole('menuitem', { name: 'Edit' }).click();
  // On another device.
  const visitId = page.url().split('/').at(-1)!;
  await createCaller(demo, nora)('DELETE', `/visitors/visits/v1/${visitId}`);
  await button(page, 'Done').click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click();
  await expect(page.getByRole('heading', { name: 'Edit visit' })).toBeVisible();
});

test('a guest is seen coming in, and registered again', async ({ page, demo, signIn }) => {
  demo.store({ visits: [makeVisit({ id: 'visit-ada' })] });
  await signIn();
  await page.goto(`${visitors}/visit-ada`);
  await expect(button(page, 'Cancel')).toBeVisible();
  await waitForPushes(demo);
  demo.checkIn({ visitId: 'visit-ada' });
  await expect(button(page, 'Cancel')).toHaveCount(0);
  await expect(page.getByText('Check out', { exact: true })).toBeVisible();

  await button(page, 'Options').click();
  await page.getByRole('menuitem', { name: 'Register again' }).click();
  await expect(page.getByLabel('Email')).toHaveValue('ada@mail.example');
  await button(page, 'Register').click();
  await expect(page).toHaveURL(/visitors\/visit-\d+/);
  await expect(button(page, 'Cancel')).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL(/visitors\/visit-ada/);
});

test('a request is approved from its push, one is rejected, one was answered elsewhere', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  await page.goto(`${visitors}?tab=requests`);
  await waitForPushes(demo);
  demo.askToVisit({ to: nora });
  await page.getByText('Ada would like to visit you').click();
  await button(page, 'Approve').dblclick();
  await expect(page.getByRole('heading', { name: 'Visit', exact: true }).first()).toBeVisible();
  await expect(page).toHaveURL(/visitors\/visit-/);
  await button(page, 'Cancel').click();
  await button(page, 'OK').click();
  await expect(page.getByText('Visit canceled.')).toBeVisible();

  // Whoever has moved on meanwhile stays there.
  demo.askToVisit({ to: nora });
  await button(page, /^Ada/).click();
  demo.fail({ method: 'POST', path: '/visitors/v1.1/requests/', delay: 3000 });
  const approval = page.waitForResponse(/\/approve$/);
  await button(page, 'Approve').click();
  await tab(page, 'Chats').click();
  await approval;
  await page.waitForTimeout(300);
  await expect(page).toHaveURL(/\/suite\/chats$/);
  await tab(page, 'Locations').click();

  await button(page, /^Idris Calloway/).click();
  await page.context().setOffline(true);
  await button(page, 'Reject').click();
  await button(page, 'OK').click();
  await page.waitForTimeout(1000);
  await expect(button(page, 'Reject')).toBeVisible();
  await page.context().setOffline(false);
  await button(page, 'Reject').click();
  await expect(button(page, /^Idris Calloway/)).toHaveCount(0);

  await button(page, /^Femke de Wit/).click();
  await createCaller(demo, nora)('POST', '/visitors/v1.1/requests/visit-request-2/approve');
  await button(page, 'Reject').click();
  await button(page, 'OK').click();
  await expect(page.getByText('The request is missing or visitor is already in approved.')).toBeVisible();
  await button(page, 'Return').click();
  await expect(page.getByText('No requests')).toBeVisible();
});

test('a guest of another location finds the way there', async ({ page, demo, signIn }) => {
  await signIn();
  await page.goto('/suite/organizations');
  demo.fail({ path: '/visitors/visits/v1/', status: 500 });
  await page.getByText('Visit to Alte Glaserei').click();
  await expect(page.getByText('Something went wrong. Check internet connection.')).toBeVisible();
  await expect(button(page, 'Retry')).toHaveCount(0);
  await page.goBack();
  await page.getByText('Visit to Alte Glaserei').click();
  await expect(page.getByText('4182').last()).toBeVisible();
  await expect(page.getByText('Ingrid Falk').last()).toBeVisible();
  await expect(page.getByRole('link', { name: /^Glaserstraße/ })).toBeVisible();
});
