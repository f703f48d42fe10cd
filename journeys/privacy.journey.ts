import { createCaller } from '../demo/caller.ts';
import { expect, nora, test } from './app.ts';

test.beforeEach(async ({ page, signIn }) => {
  await signIn();
  await page.goto('/suite/account/security');
});

test('a new address counts once its code is typed', async ({ page, demo }) => {
  await page.getByText('Email', { exact: true }).click();
  const done = page.getByRole('button', { name: 'Done' });
  await page.getByLabel('Email').fill('tomasz@lantern.example');
  await done.click();
  await expect(page.getByText('The email is incorrect or connected to another account.')).toBeVisible();

  await page.getByLabel('Email').fill('nora@home.example');
  await done.click();
  await page.getByLabel('Confirmation code').fill('no code');
  await expect(page.getByText('Type a valid code from the email message.')).toBeVisible();
  await page.getByLabel('Confirmation code').fill(demo.mails()[0]!.code!);
  await expect(page.getByLabel('Confirmation code')).toBeHidden();
  await expect(page.getByText('nora@home.example').last()).toBeVisible();
});

test('privacy settings go out with their defaults, and a value the form does not offer stays', async ({
  page,
  demo,
}) => {
  // Another version of the app may have stored it.
  await createCaller(demo, nora)('PUT', '/users/v1.0/my', { user: { emailVisibilityType: 'company' } });
  await page.reload();

  await page.getByText('Privacy', { exact: true }).click();
  await expect(
    page.getByText('All members of your location will see your name on bookings and events.'),
  ).toBeVisible();
  const phoneVisibility = page.getByRole('combobox', { name: 'Phone number visibility' });
  const choosePhoneVisibility = async (name: string) => {
    await phoneVisibility.click();
    await page.getByRole('menuitem', { name }).click();
  };
  // Here the menu has more room above its field, and must not cover it.
  await page.setViewportSize({ width: 412, height: 600 });
  await phoneVisibility.click();
  const { y } = (await phoneVisibility.boundingBox())!;
  const firstEntry = page.getByRole('menuitem', { name: 'Administrators' });
  await expect.poll(async () => (await firstEntry.boundingBox())!.y).toBeLessThan(y - 48);
  await firstEntry.click();
  demo.fail({ method: 'PUT', path: '/users/v1.0/my', delay: 3000 });
  await page.getByRole('button', { name: 'Done' }).click();
  // Too late for this save.
  await choosePhoneVisibility('Public');
  await expect(page.getByRole('combobox')).toHaveCount(0);
  expect(demo.requests().findLast(({ path }) => path === '/users/v1.0/my')?.body).toMatchObject({
    user: {
      profileInBookingsVisibility: 'USER_PROFILE_IN_BOOKINGS_VISIBILITY_BRANCH',
      emailVisibilityType: 'company',
      phoneNumberVisibilityType: 'admins',
      bookingTitleVisibilityType: 'members',
    },
  });
});
