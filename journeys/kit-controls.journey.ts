import { expect, test } from './gallery.ts';

test('a header keeps its buttons in reverse, and its search reports every change', async ({
  page,
  reports,
}) => {
  await page.goto('/?page=headers');
  const header = page.getByRole('button', { name: /Options|Information|Share/ });
  await expect(header.nth(0)).toHaveAccessibleName('Share');
  await expect(header.nth(1)).toHaveAccessibleName('Information');
  await header.nth(2).click();
  await expect(page.getByRole('menuitem')).toHaveText(['Entry C', 'Entry B', 'Entry A']);
  await page.getByRole('menuitem', { name: 'Entry B' }).click();
  await expect(page.getByRole('menuitem')).toHaveCount(0);

  await page.getByText('Modal, search').click();
  const field = page.getByPlaceholder('Search');
  await expect(field).toBeFocused();
  await page.keyboard.type('ab');
  await page.getByRole('button', { name: 'Remove' }).click();
  await expect(field).toHaveValue('');
  await expect(field).toBeFocused();
  expect(reports).toEqual(['B', 'a', 'ab', '']);
});

test('a field that is saved when left is also saved when it is taken away', async ({ page, reports }) => {
  await page.goto('/?page=fields');
  const field = page.getByLabel('Saved when left');
  await field.fill('First');
  await page.getByLabel('Email').focus();
  await expect.poll(() => reports).toEqual(['saved First']);

  await page.getByText('Close the form soon').click();
  await field.fill('Second');
  await expect(field).toHaveCount(0);
  expect(reports).toEqual(['saved First', 'saved Second']);
});

test('a select offers a long list from its chosen entry on', async ({ page }) => {
  await page.goto('/?page=fields');
  const select = page.getByRole('combobox', { name: /^Country/ });
  await select.click();
  const entries = page.getByRole('menuitem');
  await entries.first().hover();
  await page.mouse.wheel(0, 48 * 200);
  await page.getByRole('menuitem', { name: 'Country 203', exact: true }).click();
  await expect(select).toContainText('Country 203');
  await select.click();
  await expect(page.getByRole('menuitem', { name: 'Country 203', exact: true })).toBeInViewport();
  expect(await entries.count()).toBeLessThan(60);
});

test('a date is picked within its bounds, a number stepped within its own', async ({ page }) => {
  await page.goto('/?page=list-items');
  await page.getByRole('button', { name: 'Date' }).click();
  await page.getByText('19', { exact: true }).click({ force: true });
  await page.getByText('25', { exact: true }).click();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page.getByText('12/25/2026')).toBeVisible();

  await page.getByRole('button', { name: 'Date' }).click();
  await page.getByText('26', { exact: true }).click();
  await expect(page.getByText('Sat, Dec 26, 2026')).toBeVisible();
  await page.getByRole('button', { name: 'Cancel' }).click();
  await expect(page.getByText('12/25/2026')).toBeVisible();

  const plus = page.getByRole('button', { name: 'Seats +1', exact: true });
  await plus.click();
  await plus.click();
  await expect(plus).toBeDisabled();
  await expect(page.getByText('3 seats')).toBeVisible();
});

for (const { locale, direction, monday, next } of [
  { locale: 'de', direction: 1, monday: 'Mo', next: 'Januar 2027' },
  { locale: 'ar', direction: -1, monday: 'الاثنين', next: 'يناير 2027' },
]) {
  test(`a month runs in the direction of the language, also on a phone on its side (${locale})`, async ({
    page,
  }) => {
    await page.setViewportSize({ width: 740, height: 360 });
    await page.goto(`/?page=list-items&locale=${locale}`);
    await page.getByText('Day', { exact: true }).click();
    const dialog = page.getByRole('dialog');
    const day = dialog.getByRole('button', { pressed: true });
    await expect(day).toHaveText('31');
    await expect(day).toBeInViewport({ ratio: 1 });

    const getX = async (text: string) => (await dialog.getByText(text, { exact: true }).boundingBox())!.x;
    expect(direction * ((await getX('31')) - (await getX('28')))).toBeGreaterThan(100);
    expect(Math.abs((await getX('28')) - (await getX(monday)))).toBeLessThan(25);
    const arrows = dialog.getByRole('button', { name: /202[67]$/ });
    const nextBox = (await arrows.last().boundingBox())!;
    expect(direction * (nextBox.x - (await arrows.nth(1).boundingBox())!.x)).toBeGreaterThan(0);
    await arrows.last().click();
    await expect(dialog.getByText(next)).toBeVisible();
  });
}

test('Space presses buttons, radio rows and checkboxes', async ({ page, reports }) => {
  await page.goto('/?page=buttons');
  await page.getByRole('button', { name: 'Continue' }).press('Space');
  await expect.poll(() => reports).toEqual(['pressed']);
  await page.goto('/?page=list-items');
  const radio = page.getByRole('radio', { name: /^Credits/ });
  await radio.press('Space');
  await expect(radio).toBeChecked();
  await page.goto('/?page=modal-bodies');
  await page.getByText('Invite').click();
  const checkbox = page.getByRole('checkbox').first();
  await checkbox.press('Space');
  await expect(checkbox).toBeChecked();
});

test('an option without a price says too that it is sold out', async ({ page }) => {
  await page.goto('/?page=list-items');
  await expect(page.getByRole('radio', { name: 'Sold out' })).toContainText('Out of stock');
});

test('a screen reader hears what is wrong with a field as soon as it is', async ({ page }) => {
  await page.goto('/?page=fields');
  const field = page.getByLabel('Email');
  await field.fill('anna@example.com');
  await expect(page.getByText('We never share it.')).toBeVisible();
  // Screen readers only announce a text in a region that was there before it.
  await page
    .locator('[aria-live]')
    .evaluateAll((regions) => regions.forEach((region) => region.setAttribute('data-known', '')));
  await field.fill('anna');
  await expect(page.locator('[data-known]').getByText('Type a valid email.')).toBeVisible();
});

test('a time is typed, its hours on the left in Arabic too', async ({ page }) => {
  await page.goto('/?page=list-items&locale=ar');
  await page.getByText('13:45').click();
  const dialog = page.getByRole('dialog');
  await dialog.getByRole('button', { name: 'تعديل' }).click();
  const [hours, minutes] = [dialog.getByRole('textbox').first(), dialog.getByRole('textbox').last()];
  expect((await hours.boundingBox())!.x).toBeLessThan((await minutes.boundingBox())!.x);
  await minutes.fill('٣٠');
  await hours.fill('24');
  await dialog.getByRole('button', { name: 'موافق' }).click();
  await expect(page.getByText('0:30', { exact: true })).toBeVisible();
});

test('an hour is deleted and typed anew on a 12-hour clock', async ({ page }) => {
  await page.goto('/?page=list-items&locale=en');
  await page.getByText('13:45').click();
  const dialog = page.getByRole('dialog');
  // Only the clock's hand goes in steps: another hour, or AM, keeps the 45 minutes.
  await dialog.getByText('2', { exact: true }).click({ force: true });
  await dialog.getByText('AM', { exact: true }).click();
  await dialog.getByRole('button', { name: 'Edit' }).click();
  await dialog.getByRole('button', { name: 'AM' }).click();
  const [hours, minutes] = [dialog.getByRole('textbox').first(), dialog.getByRole('textbox').last()];
  await hours.click();
  await hours.press('End');
  await hours.press('Backspace');
  await hours.pressSequentially('12');
  await dialog.getByRole('button', { name: 'PM' }).click();
  await dialog.getByRole('button', { name: 'OK' }).click();
  await page.getByText('12:45', { exact: true }).click();
  await dialog.getByRole('button', { name: 'Edit' }).click();
  await dialog.getByRole('button', { name: 'AM' }).click();
  // 19 is a slip, a 1 typed before the 9.
  for (const typed of ['9', '19', '10']) await hours.fill(typed);
  await dialog.getByRole('button', { name: 'OK' }).click();
  await page.getByText('10:45', { exact: true }).click();
  await dialog.getByRole('button', { name: 'Edit' }).click();
  await hours.fill('15');
  await minutes.fill('30');
  await dialog.getByRole('button', { name: 'OK' }).click();
  await expect(page.getByText('15:30', { exact: true })).toBeVisible();
});

for (const language of ['en', 'ar']) {
  test(`tabs follow a tap, a link and a turned phone (${language})`, async ({ page, reports }) => {
    await page.addInitScript((value) => Object.defineProperty(navigator, 'language', { value }), language);
    await page.goto(`/?page=tabs&locale=${language}`);
    await expect(page.locator('html')).toHaveAttribute('dir', language === 'ar' ? 'rtl' : 'ltr');
    const shown = page.getByText(/^(Visits|Requests) 0$/);
    const requests = page.getByRole('tab', { name: 'Requests' });
    await requests.click();
    await expect(requests).toHaveAttribute('aria-selected', 'true');
    await expect(shown.nth(1)).toBeInViewport({ ratio: 1 });
    await page.getByRole('tab', { name: 'Visits' }).click();
    await expect(shown.nth(0)).toBeInViewport({ ratio: 1 });
    await expect.poll(() => reports).toEqual(['changed to requests', 'changed to visits']);

    await page.getByText('Link to requests').click();
    await expect(shown.nth(1)).toBeInViewport({ ratio: 1 });
    await page.setViewportSize({ width: 915, height: 412 });
    await expect(shown.nth(1)).toBeInViewport({ ratio: 1 });
    await expect(shown.nth(0)).not.toBeInViewport();
    expect(reports).toHaveLength(2);

    const bar = await page.getByTestId('tab-indicator').last().boundingBox();
    const tab = await requests.boundingBox();
    expect(bar!.x + bar!.width / 2).toBeCloseTo(tab!.x + tab!.width / 2, 0);
  });
}

test('a checklist reports the order of the taps, and nothing when left by going back', async ({
  page,
  reports,
}) => {
  await page.goto('/?page=modal-bodies');
  await page.getByText('Invite').click();
  await page.getByPlaceholder('Search').fill(' zoe 9');
  await page.getByRole('checkbox', { name: 'Zoë 29' }).click();
  await page.getByRole('checkbox', { name: 'Zoë 9', exact: true }).click();
  await page.getByRole('button', { name: 'Done' }).click();
  await expect.poll(() => reports).toEqual(['5,2,29,9']);

  await page.getByText('Invite').click();
  await page.getByRole('checkbox').first().click();
  await page.getByLabel(/back/).click();
  await expect(page.getByText('Invite')).toBeVisible();
  expect(reports).toHaveLength(1);
});

test('a page that lay under a modal comes back with its tiles in place', async ({ page }) => {
  await page.goto('/?page=modal-bodies');
  const tile = page.getByTestId('tile').first();
  await expect(tile).toBeVisible();
  await tile.evaluate((element) => {
    const widths = new Set<number>();
    new ResizeObserver(() => {
      widths.add(element.clientWidth);
      element.setAttribute('data-widths', [...widths].filter(Boolean).join());
    }).observe(element);
  });
  await page.getByText('Save slowly').click();
  await expect(tile).toBeHidden();
  await page.getByLabel(/back/).click();
  await expect(tile).toBeVisible();
  await expect(tile).toHaveAttribute('data-widths', '186');
});

test('a modal that is done closes itself, not the one above it', async ({ page }) => {
  await page.goto('/?page=modal-bodies');
  await page.getByText('Save slowly').click();
  await page.getByRole('button', { name: 'Save', exact: true }).click();
  const search = page.getByPlaceholder('Search');
  await search.fill('anna');
  await page.waitForTimeout(1200);
  await expect(page.getByText('Results for anna')).toBeVisible();
  await page.getByLabel(/back/).last().click();
  await expect(page.getByText('Save slowly')).toBeVisible();
});
