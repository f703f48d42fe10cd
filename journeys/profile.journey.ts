import { createCaller } from '../demo/caller.ts';
import { expect, nora, test } from './app.ts';

test.beforeEach(async ({ page, signIn }) => {
  await signIn();
  await page.goto('/suite/account');
  await page.getByText('Profile', { exact: true }).click();
  await expect(page.getByLabel('First name')).toHaveValue('Nora');
});

test('a failed save keeps what was typed, and the second one closes the form', async ({ page, demo }) => {
  await page.getByLabel('First name').fill('Eleonora');
  await page.getByLabel('About').fill('Maps.');
  demo.setOnline({ online: false });
  await page.getByRole('button', { name: 'Done' }).click();
  await expect(page.getByText('Something went wrong. Check internet connection.')).toBeVisible();
  await page.getByText('OK', { exact: true }).click();
  await expect(page.getByLabel('First name')).toHaveValue('Eleonora');

  demo.setOnline({ online: true });
  demo.fail({ path: '/users/v1.0/my', delay: 1000 });
  await page.getByRole('button', { name: 'Done' }).dblclick();
  await expect(page.getByText('Eleonora Whitfield')).toBeVisible();
  const saves = demo.requests().filter(({ method, path }) => method === 'PUT' && path === '/users/v1.0/my');
  expect(saves).toHaveLength(1);
});

test('an old phone number is to be mended first', async ({ page, demo }) => {
  const callFromOther = createCaller(demo, nora);
  await callFromOther('PUT', '/users/v1.0/my', { user: { phoneNumber: '020 7946 0018' } });
  await page.reload();
  await page.getByText('Profile', { exact: true }).click();
  await expect(page.getByLabel('Phone number')).toHaveValue('020 7946 0018');
  await page.getByLabel('First name').fill('Eleonora');
  await expect(page.getByRole('button', { name: 'Done' })).toBeDisabled();
  await page.getByLabel('Phone number').fill('+44 20 7946 0018');
  await page.getByRole('button', { name: 'Done' }).click();
  await expect(page.getByText('Eleonora Whitfield')).toBeVisible();
  expect((await callFromOther('GET', '/auth/v1.0/account')).body).toMatchObject({
    user: { name: 'Eleonora', phoneNumber: '+44 20 7946 0018' },
  });
});

test('a photo that is too large is refused; a save waits for the next, and takes along what is typed meanwhile', async ({
  page,
  demo,
}) => {
  const choose = async (name: string, size: number) => {
    await page.getByRole('button', { name: 'Choose photo' }).click();
    const chooser = page.waitForEvent('filechooser');
    await page.getByRole('menuitem', { name: 'Choose photo' }).click();
    await (await chooser).setFiles({ name, mimeType: 'image/png', buffer: Buffer.alloc(size) });
  };
  await choose('huge.png', 11 * 1024 * 1024);
  await expect(page.getByText('The file is too large. The maximum size is 10 MB.')).toBeVisible();
  await page.getByText('OK', { exact: true }).click();

  demo.fail({ path: '/storage/uploads', delay: 3000 });
  await choose('small.png', 1024);
  await page.getByRole('button', { name: 'Done' }).click();
  await expect(page.getByRole('button', { name: 'Choose photo' })).toBeDisabled();
  await page.getByLabel('About').fill('Maps.');
  await expect(page.getByLabel('First name')).toBeHidden();
  const { body } = demo.requests().findLast(({ path }) => path === '/users/v1.0/my')!;
  expect(body).toMatchObject({ user: { about: 'Maps.', photoKey: expect.stringMatching(/^portraits\//) } });
});
