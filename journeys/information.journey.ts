import { expect, signInByCode, test } from './app.ts';

const london = '/suite/organizations/london/information';

test('a member finds the Wi-Fi, the hours and a guide', async ({ page, log, signIn }) => {
  await signIn();
  await page.goto(london);
  await expect(page.getByText('biscuit-naps-at-noon')).toBeVisible();
  await expect(page.getByText('Lantern Makers')).toBeVisible();
  // The location's own network is in both lists.
  await expect(page.getByText('Lantern Wharf')).toHaveCount(1);

  await page.getByRole('button', { name: 'Schedule' }).click();
  await expect(page.getByText('Members', { exact: true })).toBeVisible();
  await expect(page.getByText('Public', { exact: true })).toBeVisible();
  await page.goBack();

  await page.getByRole('button', { name: 'Search' }).click();
  await page.keyboard.type('lift');
  await expect(page.getByRole('button', { name: /Phone booths/ })).toHaveCount(0);
  await page.getByPlaceholder('Search').fill('cafe');
  await page.getByRole('button', { name: /Café corner/ }).click();
  await expect(page.getByText(/^Grind, tamp, lock, press/)).toBeVisible();
  await page.getByRole('button', { name: 'The counter' }).click();
  await page.keyboard.press('Escape');
  // Back through the search, which keeps its text.
  await page.getByLabel(/back/).last().click();
  await expect(page.getByPlaceholder('Search')).toHaveValue('cafe');
  await page.getByLabel(/back/).last().click();
  await expect(page.getByText('biscuit-naps-at-noon')).toBeVisible();
  expect(log.filter((line) => line.includes('Page Viewed') && line.includes('"Information"'))).toHaveLength(
    1,
  );
});

test('visitors see what is public, in their language', async ({ page, demo }) => {
  await page.goto('/suite/organizations/berlin/information');
  await expect(page.getByRole('heading', { name: 'Alte Glaserei' })).toBeVisible();
  await expect(page.getByText('Wi-Fi')).toHaveCount(0);
  demo.fail({ path: '/organizations/v1.3/berlin/translation', status: 500 });
  await page.getByText('See translation').click();
  // The first request has failed; another press retries.
  await page.getByText('See translation').click();
  await expect(page.getByText('(en)').first()).toBeVisible();
});

test('a location that has next to nothing, and guides with too much', async ({ page, signIn }) => {
  await signIn();
  await page.goto('/suite/organizations/sao-paulo/information');
  await expect(page.getByRole('button', { name: 'Schedule' })).toContainText('Closed');
  await expect(page.getByRole('button', { name: 'Address' })).toBeDisabled();

  // One of its two pictures is missing: it takes no space, and doesn't lie over the other.
  await page.getByRole('button', { name: 'Diário da obra' }).click();
  await page.getByRole('button', { name: 'Depois' }).click({ trial: true });
  await expect(page.getByRole('button', { name: 'Antes' })).toHaveCount(0);
  await page.goBack();

  await page.getByRole('button', { name: /Regulamento interno/ }).click();
  await expect(page.getByText('Artigo 1.', { exact: true })).toBeVisible();
  await expect(page.getByText(/Artigo 1300\./).first()).toBeAttached();
});

test('a guide that cannot be shown says why, also when its list is known', async ({ page, demo, signIn }) => {
  const guide = '/suite/organizations/london/information/guide/';
  await signIn('ingrid@lantern.example');
  await page.goto(`${guide}guide-alarm-and-closing-time`);
  await expect(page.getByText('No permission')).toBeVisible();

  await page.goto(`${guide}deleted`);
  await expect(page.getByText('The guide does not exist or was deleted.')).toBeVisible();

  await page.goto(london);
  demo.fail({ path: '/guides/v1.0/guide-your-first-day', disconnect: true });
  await page.getByRole('button', { name: 'Your first day' }).click();
  await expect(page.getByText("Couldn't show guide. Check the internet and try again.")).toBeVisible();
  await page.getByRole('button', { name: 'Retry' }).click();
  await expect(page.getByRole('heading', { name: 'Your first day' })).toBeVisible();
});

test('a guide for members shows once the visitor has signed in', async ({ page, demo }) => {
  await page.goto('/suite/organizations/london/information/guide/guide-alarm-and-closing-time');
  await page.getByRole('button', { name: 'Log in' }).click();
  await signInByCode(page, demo);
  await expect(page.getByText('Alarm and closing time')).toBeVisible();
});

test('somebody new asks to join, corrects the request and withdraws it', async ({ page, demo, signIn }) => {
  await signIn('mika@lantern.example');
  await page.goto('/');
  await page.getByRole('button', { name: 'Request to join' }).click();
  // From now on only the responses to changes update the page.
  demo.fail({ path: '/memberships/v1.4/my', status: 500, times: 'always' });
  const firstName = page.getByRole('textbox', { name: 'First name' });
  const send = page.getByRole('button', { name: 'Request', exact: true });
  await firstName.fill('  ');
  await send.click();
  await expect(page.getByText('Type a First name.')).toBeVisible();
  await expect(send).toBeDisabled();
  await firstName.fill('Mikael');
  await page.getByRole('combobox', { name: /Location/ }).click();
  await page.getByRole('menuitem', { name: 'Wharf Road' }).click();
  await send.click();

  await page.getByRole('button', { name: 'Update request' }).click();
  await expect(firstName).toHaveValue('Mikael');
  await page.getByRole('textbox', { name: 'Self-introduction' }).fill('I draw boats.');
  await page.getByRole('button', { name: 'Done' }).click();
  await page.getByRole('button', { name: 'Update request' }).click();
  await expect(page.getByRole('textbox', { name: 'Self-introduction' })).toHaveValue('I draw boats.');

  demo.fail({ method: 'DELETE', path: '/membership_requests', status: 403 });
  await page.getByRole('button', { name: 'Cancel' }).click();
  await expect(page.getByText('Your request to join Wharf Road will be canceled.')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  await page.getByRole('alertdialog', { name: 'Error' }).getByRole('button', { name: 'OK' }).click();
  await expect(page.getByRole('textbox', { name: 'Self-introduction' })).toHaveValue('I draw boats.');
  await page.getByRole('button', { name: 'Cancel' }).click();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page.getByRole('button', { name: 'Request to join' })).toBeVisible();
});
