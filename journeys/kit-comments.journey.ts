import { join } from 'node:path';

import { expect, test } from './gallery.ts';

for (const { locale, asideBy } of [
  { locale: 'en', asideBy: -130 },
  { locale: 'ar', asideBy: 130 },
]) {
  test(`a comment is written, files are attached, and one is swiped away (${locale})`, async ({ page }) => {
    // The gallery's server is a demo network too: it takes the files of whoever is signed in.
    await page.goto('/demo/open');
    await page.goto(`/?page=comments&locale=${locale}`);
    const field = page.getByPlaceholder('Add a comment...');
    const send = page.getByRole('button', { name: /Submit|إرسال/ }).first();
    await field.fill(' \n ');
    await expect(send).toBeDisabled();

    await field.fill('Hi @ada, @bob! https://example.com/a is long enough for a second and a third line.');
    const coloured = field.locator('xpath=following-sibling::*').locator('span');
    const colours = await coloured.evaluateAll((runs) =>
      runs.map((run) => [run.textContent, getComputedStyle(run).color] as const),
    );
    const plain = colours[0]![1];
    expect(colours.filter(([, colour]) => colour !== plain).map(([text]) => text)).toEqual([
      '@ada',
      'https://example.com/a',
    ]);
    // The coloured letters lie on those of the field only when both break their lines alike.
    const heights = await field.evaluate((own) => [own.scrollHeight, own.nextElementSibling!.clientHeight]);
    expect(heights[0]).toBe(heights[1]);
    await send.click();
    await expect(field).toHaveValue('');
    await expect(field).toBeFocused();

    for (const [entry, folder, name] of [
      [/Gallery|معرض/, 'assets', 'icon.png'],
      [/Document|مستند/, '.', 'package.json'],
    ] as const) {
      await page.getByRole('button', { name: /Attach|إرفاق/ }).click();
      const choosing = page.waitForEvent('filechooser');
      await page.getByRole('menuitem', { name: entry }).click();
      await (await choosing).setFiles(join(folder, name));
      await expect(page.getByRole('button', { name })).toBeVisible();
    }

    const comment = page.getByText('is long enough');
    const { x, y } = (await comment.last().boundingBox())!;
    await page.mouse.move(x + 140, y + 5);
    await page.mouse.down();
    await page.mouse.move(x + 140 + asideBy, y + 5, { steps: 12 });
    await page.mouse.up();
    await page
      .getByRole('button', { name: /Delete|حذف/ })
      .nth(1)
      .click();
    await expect(comment).toHaveCount(0);
  });
}

test('a plan is zoomed by the wheel and moved by the mouse; only a click presses a desk', async ({
  page,
  reports,
}) => {
  await page.goto('/?page=device');
  const desk = page.getByRole('button', { name: 'Desk 6' });
  const { x, y, width } = (await desk.boundingBox())!;
  await page.mouse.move(x + 5, y + 5);
  await page.mouse.wheel(0, -200);
  await expect.poll(async () => (await desk.boundingBox())!.width).toBeGreaterThan(1.5 * width);
  await page.mouse.down();
  await page.mouse.move(x + 30, y + 20, { steps: 5 });
  await page.mouse.up();
  await expect.poll(async () => (await desk.boundingBox())!.x).toBeGreaterThan(x + 10);
  expect(reports).toEqual([]);
  await page.mouse.click(x + 35, y + 25);
  await expect.poll(() => reports).toEqual(['Desk 6']);
});
