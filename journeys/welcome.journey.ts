import { askForCode, expect, followLink, tab, test } from './app.ts';

test('a new member goes through every step, and goes on where they left', async ({ page, demo, signIn }) => {
  await signIn('newcomer@mail.example');
  await page.goto('/');
  const next = page.getByRole('button', { name: 'Continue' });
  await expect(page.getByText('Welcome to Lantern Yard')).toBeVisible();
  // The second tap consents to nothing on the page that shows by then.
  await next.dblclick({ delay: 100 });

  demo.fail({ path: '/registrations', status: 500, body: {} });
  await next.click();
  await page.getByText('OK', { exact: true }).click();
  await expect(page.getByText('Data & privacy')).toBeVisible();
  await next.click();

  // A link opens its screen below.
  await expect(page.getByText('Edit profile')).toBeVisible();
  await followLink(page, 'lunvara-demo://suite/organizations/london/information');
  await expect(page.getByRole('heading', { name: 'Information', includeHidden: true })).toBeAttached();
  await expect(page.getByText('Edit profile')).toBeVisible();
  await page.getByLabel('First name').fill('  ');
  await next.click();
  await expect(page.getByText('Type a First name.')).toBeVisible();
  await page.reload();

  await page.getByLabel('First name').fill('Ada');
  await page.getByLabel('Phone number').fill('0171 3920012');
  await page.getByLabel('Phone number').blur();
  await expect(next).toBeDisabled();
  await page.getByLabel('Phone number').fill('+49 171 3920012');
  await next.click();

  await expect(page.getByRole('heading', { name: 'Terms of use' })).toBeVisible();
  await next.click();
  await page.getByRole('button', { name: 'Done' }).click();

  await tab(page, 'Account').click();
  await expect(page.getByText('Ada')).toBeVisible();
  await page.reload();
  await expect(page.getByText('Ada')).toBeVisible();
  await expect(next).toBeHidden();
});

test('what a new member wanted to do follows the last step', async ({ page, demo }) => {
  await page.goto('/suite/organizations/seoul/support');
  await page.getByRole('button', { name: 'Create ticket' }).click();
  await askForCode(page, 'ada@mail.example');
  await page.getByLabel('Confirmation code').fill(demo.mails()[0]!.code!);
  const next = page.getByRole('button', { name: 'Continue' });
  await next.click();
  await expect(page.getByText('Data & privacy')).toBeVisible();
  // The link makes the app check again which steps are due.
  await followLink(page, 'lunvara-demo://suite/organizations/seoul/information');
  await next.click();
  await page.getByLabel('First name').fill('Ada');
  await next.click();
  await expect(page.getByRole('heading', { name: 'Terms of use' })).toBeVisible();
  await next.click();
  await page.getByRole('button', { name: 'Done' }).click();
  await expect(page.getByPlaceholder('How can we help?')).toBeVisible();
});
