import type { Page } from '@playwright/test';

import { pages } from '../gallery/pages.ts';
import { expect, test } from './gallery.ts';

test('the gallery draws every component without a fault, in light, dark and Arabic', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 800 });
  for (const name of Object.keys(pages)) {
    for (const locale of ['en', 'ar']) {
      await page.goto(`/?page=${name}&locale=${locale}`);
      await expect(page.locator('#root')).not.toHaveText(/^(Gallery)?Loading$/);
      await expect.poll(() => page.evaluate(findOverTheEdge), `${name} (${locale})`).toEqual([]);
      await page.emulateMedia({ colorScheme: locale === 'en' ? 'dark' : 'light' });
    }
  }
});

test('controls have their measures', async ({ page }) => {
  await page.goto('/?page=buttons');
  await expectHeights(page, [
    [page.getByRole('button', { name: 'Book', exact: true }).first(), 40],
    [page.getByRole('button', { name: 'Book', exact: true }).nth(2), 36],
    [page.getByRole('button', { name: 'Clear' }), 40],
    [page.getByRole('button', { name: 'Info' }), 26],
    [page.getByRole('button', { name: 'New post' }), 56],
  ]);
  await page.goto('/?page=list-buttons');
  await expectHeights(page, [
    [page.getByRole('button', { name: 'Privacy' }), 56],
    [page.getByRole('button', { name: 'Unpaid' }), 64],
    [page.getByRole('button', { name: 'Ada Example' }), 64],
    [page.getByRole('button', { name: 'Unread chat' }), 88],
  ]);
});

test('a press acts first and opens its path then, unless the control is disabled', async ({
  page,
  reports,
}) => {
  for (const name of ['buttons', 'list-buttons']) {
    await page.goto(`/?page=${name}`);
    await page.getByRole('button', { name: 'Both' }).click();
    await expect.poll(() => reports).toEqual(['pressed', 'followed a link']);
    reports.length = 0;
  }
  await page.getByRole('button', { name: 'Disabled' }).first().click({ force: true });
  await page.goto('/?page=buttons');
  await page.getByRole('button', { name: 'Off' }).first().click({ force: true });
  // A button with a spinner can still be pressed.
  await page.getByRole('button', { name: 'Loading' }).first().click();
  await expect.poll(() => reports).toEqual(['pressed']);
});

test('tiles stand in as many columns as the width has room for', async ({ page }) => {
  for (const [width, small, large] of [
    [309, 1, 1],
    [440, 2, 1],
    [441, 2, 2],
    [595, 3, 2],
    [865, 3, 3],
  ] as const) {
    await page.setViewportSize({ width, height: 915 });
    await page.goto('/?page=layout');
    const count = async (name: string) => {
      const tops = await page
        .getByTestId(name)
        .evaluateAll((tiles) => tiles.map((tile) => tile.getBoundingClientRect().top));
      return tops.filter((top) => top === tops[0]).length;
    };
    await expect(page.getByTestId('small-tile').first()).toBeVisible();
    expect([width, await count('small-tile'), await count('large-tile')]).toEqual([width, small, large]);
  }
});

for (const kind of ['SectionGroupFlatList', 'FlatListWindowScroller', 'InfiniteList']) {
  test(`${kind} holds 5,000 rows and draws a few`, async ({ page }) => {
    await page.goto('/?page=lists');
    await page.getByRole('button', { name: kind }).click();
    const rows = page.getByRole('button', { name: /^Member \d+/ });
    await rows.first().hover();
    await expect(async () => {
      await page.mouse.wheel(0, 3000);
      await expect(rows.last()).toHaveText(/Member [1-9]\d\d/, { timeout: 50 });
    }).toPass({ intervals: [50] });
    expect(await rows.count()).toBeLessThan(70);

    await page.getByRole('button', { name: 'Empty' }).click();
    const emptyView = (await page.getByText('No members').boundingBox())!;
    expect(emptyView.y).toBeGreaterThan(400);
    expect(emptyView.y).toBeLessThan(600);
  });
}

for (const { locale, forward } of [
  { locale: 'en', forward: -280 },
  { locale: 'ar', forward: 280 },
]) {
  test(`the viewer turns pages, zooms and closes by a swipe (${locale})`, async ({ page }) => {
    await page.goto(`/?page=media&locale=${locale}`);
    const videos = page.locator('video');
    await page.getByRole('button', { name: 'Mountains' }).click();
    await swipe(page, forward, 0);
    await expect(videos).toHaveCount(1);
    await swipe(page, forward, 0);
    await expect(videos).toHaveCount(2);
    await swipe(page, -forward, 0);
    await expect(videos).toHaveCount(1);

    const portrait = page.getByRole('dialog').locator('img').nth(1);
    const { width } = (await portrait.boundingBox())!;
    await page.mouse.dblclick(206, 450);
    await expect.poll(async () => (await portrait.boundingBox())!.width).toBeCloseTo(2.5 * width, 0);
    await swipe(page, 0, 200);
    await expect(page.getByRole('dialog')).toBeVisible();
    await page.mouse.dblclick(206, 450);
    await expect.poll(async () => (await portrait.boundingBox())!.width).toBeCloseTo(width, 0);
    await swipe(page, 0, 300);
    await expect(page.getByRole('dialog')).toHaveCount(0);

    await page.getByRole('button', { name: 'Mountains' }).click();
    await page.keyboard.press('Escape');
    await expect(page.getByRole('dialog')).toHaveCount(0);
  });
}

test('a pinch keeps in place what it takes hold of, also if a finger comes back', async ({ page }) => {
  await page.goto('/?page=media');
  await page.getByRole('button', { name: 'Mountains' }).click();
  const picture = page.getByRole('dialog').locator('img').first();
  const devTools = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...fingers: { id: number; x: number }[]) =>
    devTools.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: fingers.map((finger) => ({ ...finger, y: 450 })),
    });
  const thumb = { id: 0, x: 110 };
  const spread = async (from: number, to: number) => {
    await touch('touchStart', thumb, { id: 1, x: from });
    for (let x = from; x <= to; x += 5) await touch('touchMove', thumb, { id: 1, x });
    await touch('touchEnd', { id: 1, x: to });
    const { x, width } = (await picture.boundingBox())!;
    return { zoom: width / 412, held: x + (150 * width) / 412 };
  };
  // One that looks whole again must be whole: otherwise it could not be swiped away.
  const readWidth = async () => (await picture.boundingBox())!.width;
  const edge = { id: 0, x: 10 };
  await touch('touchStart', edge);
  await touch('touchStart', edge, { id: 1, x: 340 });
  for (let x = 345; x <= 405; x += 5) await touch('touchMove', edge, { id: 1, x });
  expect(await readWidth()).toBeGreaterThan(412);
  await touch('touchEnd');
  await expect.poll(readWidth).toBe(412);

  await touch('touchStart', thumb);
  const first = await spread(170, 390);
  expect(first.zoom).toBeGreaterThan(2);
  expect(Math.abs(first.held - 150)).toBeLessThan(50);
  const second = await spread(290, 320);
  expect(second.zoom / first.zoom).toBeLessThan(1.3);
});

test('a late picture leaves its place to the placeholder, and fades in once', async ({ page }) => {
  let answer = () => {};
  await page.route(/\?late$/, async (route) => {
    await new Promise<void>((resolve) => (answer = resolve));
    await route.continue();
  });
  await page.goto('/?page=media');
  const picture = page.getByRole('img', { name: 'Late' }).and(page.locator('[src$="?late"]'));
  await expect(picture).toBeAttached();
  const opacities = picture.evaluate(async (image) => {
    const seen: number[] = [];
    while (seen.at(-1) !== 1) {
      seen.push(Number(getComputedStyle(image).opacity));
      await new Promise(requestAnimationFrame);
    }
    return seen;
  });
  await page.waitForTimeout(300);
  await expect(page.locator('[src*="placeholder"]:not([src$="?late"])').last()).toBeVisible();
  await expect(picture).toHaveCSS('opacity', '0');
  answer();
  const seen = await opacities;
  expect(seen.length).toBeGreaterThan(5);
  expect(seen).toEqual([...seen].sort((a, b) => a - b));
});

test('the system turning dark redraws the open screen', async ({ page }) => {
  await page.emulateMedia({ colorScheme: 'light' });
  await page.goto('/?page=page-bodies');
  const title = page.getByRole('heading', { name: 'Log in required' });
  const getColor = () => title.evaluate((text) => getComputedStyle(text).color);
  await expect.poll(getColor).toBe('rgb(22, 29, 29)');
  await page.emulateMedia({ colorScheme: 'dark' });
  await expect.poll(getColor).toBe('rgb(221, 228, 227)');
});

/** Texts that overflow the screen's sides. */
function findOverTheEdge(): (string | null)[] {
  return [...document.querySelectorAll('#root *')]
    .filter((element) => {
      const { left, right, height } = element.getBoundingClientRect();
      if (height === 0 || (left >= -1 && right <= innerWidth + 1)) return false;
      for (let above = element.parentElement; above; above = above.parentElement) {
        if (['auto', 'scroll'].includes(getComputedStyle(above).overflowX)) return false;
      }
      return true;
    })
    .map((element) => element.textContent);
}

async function expectHeights(page: Page, cases: [ReturnType<Page['getByRole']>, number][]) {
  for (const [control, height] of cases) {
    expect([await control.textContent(), (await control.boundingBox())?.height]).toEqual([
      await control.textContent(),
      height,
    ]);
  }
}

async function swipe(page: Page, byX: number, byY: number) {
  const from = { x: 206 - byX / 2, y: 450 };
  await page.mouse.move(from.x, from.y);
  await page.mouse.down();
  await page.mouse.move(from.x + byX, from.y + byY, { steps: 12 });
  await page.mouse.up();
  // The page settles before the next touch.
  await page.waitForTimeout(400);
}
