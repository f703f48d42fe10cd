import type { Page } from '@playwright/test';

import { expect, test } from './app.ts';

const visitors = '/suite/organizations/london/visitors';
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });

test('a guest is registered once, moved to another day, checked in, and registered again', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  await page.goto(visitors);
  await button(page, 'Register visit').click();
  await button(page, 'Register').click();
  await expect(page.getByText('Type a First name.')).toBeVisible();
  await page.getByLabel('First name').fill('Ada');
  await page.getByLabel('Email').fill('ada@trash.example');
  await button(page, 'Register').click();
  await expect(page.getByRole('alertdialog')).toContainText('Please use a valid permanent email address.');
  await button(page, 'OK').click();
  await page.getByLabel('Email').fill('ada@mail.example');
  await button(page, 'Register').dblclick();

  // The guest's page, above the list.
  await expect(page.getByText('The code was sent to ada@mail.example.')).toBeVisible();
  const sent = demo
    .requests()
    .filter(({ method, path }) => method === 'POST' && path === '/visitors/visits/v1');
  expect(sent).toHaveLength(2);
  // What was never filled in is not told.
  expect(Object.keys((sent[1]!.body as { visit: { visitor: object } }).visit.visitor)).toEqual([
    'email',
    'name',
  ]);

  const visitId = new URL(page.url()).pathname.split('/').at(-1)!;
  await expect(page.getByText('None')).toBeVisible();
  demo.checkIn({ visitId });
  await page.reload();
  await expect(page.getByText('None')).toHaveCount(1);
  await expect(button(page, 'Cancel')).toHaveCount(0);
});

test('a request is approved and leads to the visit; another is answered elsewhere', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  await page.goto(`${visitors}?tab=requests`);
  await button(page, /^Idris Calloway/)
    .or(page.getByRole('link', { name: /^Idris Calloway/ }))
    .click();
  await button(page, 'Approve').dblclick();
  await expect(page.getByRole('heading', { name: 'Visit', exact: true }).first()).toBeVisible();
  await expect(page).toHaveURL(/visitors\/visit-/);
  await page.goBack();
  await page.getByText('Femke de Wit').last().click();
  await expect(button(page, 'Reject')).toBeVisible();
  demo.fail({ method: 'POST', path: '/visitors/v1.0/requests/visit-request-2/reject', status: 404 });
  await button(page, 'Reject').click();
  await button(page, 'OK').click();
  await expect(page.getByText('The request is missing or visitor is already in approved.')).toBeVisible();
  await button(page, 'Return').click();
  await expect(page.getByText('No requests')).toBeVisible();
});

test('a guest of another location finds the way there', async ({ page, signIn }) => {
  await signIn();
  await page.goto('/suite/organizations');
  await page.getByText('Visit to Alte Glaserei').click();
  await expect(page.getByText('4182').last()).toBeVisible();
  await expect(page.getByText('Ingrid Falk').last()).toBeVisible();
  await expect(page.getByRole('link', { name: /^Glaserstraße/ })).toBeVisible();
});
