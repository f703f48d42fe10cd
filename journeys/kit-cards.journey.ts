import { expect, test } from './gallery.ts';

test('cards are as wide as their kind has it, and fill the columns of a grid', async ({ page }) => {
  // `rows` are the widths of cards with their margins, `columns` the numbers of columns in the grids.
  for (const { width, rows, columns } of [
    { width: 400, rows: [263.2, 188, 376, 282], columns: [2, 1] },
    { width: 440, rows: [291.2, 208, 416, 312], columns: [2, 1] },
    { width: 441, rows: [280, 200, 400, 300], columns: [3, 2] },
    { width: 865, rows: [280, 200, 400, 300], columns: [5, 3] },
  ]) {
    await page.setViewportSize({ width, height: 900 });
    await page.goto('/?page=cards');
    const places = async (list: number) => {
      const cards = page.getByTestId('cards').nth(list).getByRole('link');
      await expect(cards.first()).toBeAttached();
      return cards.evaluateAll((links) => links.map((link) => link.getBoundingClientRect()));
    };
    for (const [index, itemWidth] of rows.entries()) {
      const [first, second] = await places(index);
      expect(second!.x - first!.x, `row ${index} at ${width}`).toBeCloseTo(itemWidth, 0);
    }
    for (const [index, count] of columns.entries()) {
      const cards = await places(rows.length + index);
      expect(cards.filter(({ y }) => y === cards[0]!.y).length, `grid ${index} at ${width}`).toBe(count);
    }
  }
});

for (const { locale, forward } of [
  { locale: 'en', forward: 1 },
  { locale: 'ar', forward: -1 },
]) {
  test(`a row draws the cards in view and one beside, in their places (${locale})`, async ({
    page,
    reports,
  }) => {
    await page.goto(`/?page=cards&locale=${locale}`);
    const cards = page.getByTestId('cards').first().getByRole('link');
    await expect(cards).toHaveCount(3);
    await cards.first().hover();
    await page.mouse.wheel(forward * 25 * 271.6, 0);
    const card = cards.filter({ hasText: 'Item 25' });
    await expect(card).toBeInViewport({ ratio: 0.99 });
    await expect(cards).toHaveCount(5);
    const { x, width } = (await card.boundingBox())!;
    expect(forward > 0 ? x : 412 - x - width).toBeCloseTo(16, 0);
    await card.click();
    await expect.poll(() => reports).toEqual(['followed a link']);
  });
}

test('a grid of 5,000 cards draws a few', async ({ page, reports }) => {
  await page.goto('/?page=lists');
  await page.getByRole('button', { name: 'CardGridPage' }).click();
  const cards = page.getByRole('link', { name: /^Member \d+/ });
  await cards.first().hover();
  await expect(async () => {
    await page.mouse.wheel(0, 3000);
    await expect(cards.last()).toHaveText(/Member [1-9]\d\d/, { timeout: 50 });
  }).toPass({ intervals: [50] });
  expect(await cards.count()).toBeLessThan(70);
  expect(reports).toEqual([]);
});
