import { expect, tab, test } from './app.ts';

test('without a connection the app says so, and starts when it is back', async ({ page, demo }) => {
  demo.setOnline({ online: false });
  await page.goto('/');
  await expect(page.getByText('Could not start the app. Check your internet connection and try again.')).toBeVisible();
  demo.setOnline({ online: true });
  await page.getByRole('button', { name: 'Retry' }).click();
  await expect(tab(page, 'Locations')).toBeVisible();
});
