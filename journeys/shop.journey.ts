import type { Page } from '@playwright/test';

import { createCaller } from '../demo/caller.ts';
import type { Demo } from '../demo/server.ts';
import { expect, followLink, signInByCode, tab, test } from './app.ts';

const card = (page: Page, name: string | RegExp) => page.getByRole('link', { name });

test('a product is found by category, by row and by search, and opens with its options', async ({
  page,
  demo,
  log,
  signIn,
}) => {
  await signIn();
  await page.goto('/suite/organizations/seoul/shop');
  // The catalogue has three pages, each announced once.
  await expect(page.getByRole('heading', { name: 'Linen' })).toBeVisible();
  const seen = () =>
    demo.requests().filter(({ path }) => path.startsWith('/notifications/badges/v1.0/products'));
  await expect.poll(() => seen().length).toBe(3);

  await page.getByRole('button', { name: 'See all' }).first().click();
  await expect(page.getByRole('heading', { name: 'Linen' }).last()).toBeVisible();
  await expect(card(page, /^Linen bag/)).toBeVisible();
  await page.goBack();
  // Products known from the shop's main page stay when the category fails to load.
  demo.fail({ path: '/shop/products/v1?categoryRef', status: 500 });
  await page.getByRole('button', { name: 'See all' }).nth(1).click();
  await expect.poll(() => log.join()).toContain('Not loaded: ');
  await expect(card(page, /^Cork bag/)).toBeVisible();
  await page.goBack();

  await page.getByRole('button', { name: 'Search' }).click();
  await page.getByPlaceholder('Search').fill('copper clock');
  await card(page, /^Copper clock/).click();
  await expect(page).toHaveURL(/shop\/product\/product-copper-clock/);
  await expect(page.getByRole('radio', { name: /Plain/ })).toBeChecked();
  await expect(page.getByRole('button', { name: 'Order' })).toBeEnabled();
  await expect(page.getByRole('heading', { name: 'More from this category' })).toBeVisible();
});

const failures = {
  'offline, the shop says so and can be asked again': {
    path: '/suite/organizations/london/shop',
    fault: { path: '/shop/products', disconnect: true },
    text: "Couldn't show products. Check the internet and try again.",
    afterwards: 'Locker',
  },
  'a product that is gone': {
    path: '/suite/organizations/london/shop/product/none',
    text: 'The product does not exist or was deleted.',
  },
  'a category that is gone': {
    path: '/suite/organizations/london/benefits/none',
    text: 'Benefit category does not exist or was deleted.',
  },
};

for (const [name, { path, text, ...more }] of Object.entries(failures)) {
  test(name, async ({ page, demo, signIn }) => {
    await signIn();
    if ('fault' in more) demo.fail(more.fault);
    await page.goto(path);
    await expect(page.getByText(text)).toBeVisible();
    if (!('afterwards' in more)) return;
    await page.getByRole('button', { name: 'Retry' }).click();
    await expect(page.getByText(more.afterwards).first()).toBeVisible();
  });
}

test('a product that does not load is not shown as the list had it', async ({ page, demo, signIn }) => {
  await signIn();
  await page.goto('/suite/organizations/london/shop');
  demo.fail({ path: '/shop/products/v1/', status: 500, times: 'always' });
  await card(page, /^Locker/)
    .first()
    .click();
  await expect(page.getByText("Couldn't show product.")).toBeVisible();
  await expect(page.getByRole('button', { name: /Retry|Order/ })).toHaveCount(0);
});

test('a member applies for a benefit once, and is told so', async ({ page, demo, signIn }) => {
  await signIn('tomasz@lantern.example');
  await page.goto('/suite/organizations/london/benefits');
  await card(page, /^Breakfast at the lock-keeper/)
    .first()
    .click();
  await page.getByRole('button', { name: 'Get' }).click();
  await page.getByLabel('Comment').fill('With oat milk.');
  demo.fail({ method: 'GET', path: '/benefits/applications', status: 500, times: 'always' });
  await page.getByRole('button', { name: 'Submit' }).dblclick();
  await expect(page.getByText('The benefit application is successfully submitted.')).toBeVisible();
  await page.getByRole('button', { name: 'Done' }).click();
  await expect(page.getByRole('button', { name: 'Get' })).toBeDisabled();
  const sent = demo
    .requests()
    .filter(({ method, path }) => method === 'POST' && path === '/benefits/applications/v1');
  expect(sent).toHaveLength(1);
});

test('a visitor orders after signing in, and sees that the app is at it', async ({ page, demo }) => {
  await page.goto('/suite/organizations/london/shop/product/product-locker');
  const order = page.getByRole('button', { name: 'Order' });
  await order.click();
  demo.fail({ path: '/memberships/v1.4/my', delay: 3000 });
  await signInByCode(page, demo);
  await expect(order).toBeDisabled();
  await expect(page.getByRole('heading', { name: 'New order' })).toBeVisible();
});

test('an order that is refused after its form was left is told, and begins anew', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  await page.goto('/suite/organizations/london/shop/product/product-locker');
  const order = page.getByRole('button', { name: 'Order' });
  await order.click();
  const comment = page.getByRole('textbox', { name: 'Comment' });
  await comment.fill('Near the door, please');
  demo.fail({ method: 'POST', path: '/shop/orders/v1', delay: 1000, status: 403 });
  await page.getByRole('button', { name: /^Get for/ }).click();
  await page.getByRole('link', { name: /back/ }).last().click();
  await page.getByRole('alertdialog', { name: 'Error' }).getByRole('button').click();
  await order.click();
  await expect(comment).toHaveValue('');
});

/** Somebody else orders something. */
async function order(demo: Demo, { optionId, quantity }: { optionId: string; quantity: number }) {
  const { status } = await createCaller(demo, 'mika@lantern.example')('POST', '/shop/orders/v1', {
    order: {
      comment: '',
      option: { id: optionId },
      quantity,
      payment: { method: { type: 'paymentGateway', paymentGateway: { type: 'stripe' } } },
    },
  });
  expect(status).toBe(200);
}

test('what others buy meanwhile can not be ordered, and is gone from its page', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  await page.goto('/suite/organizations/berlin/shop/product/product-wasserglas-mundgeblasen');
  const option = (name: RegExp) => page.getByRole('radio', { name });
  await option(/^Klar/).click();
  await page.getByRole('button', { name: 'Order' }).click();
  await page.getByRole('button', { name: /^Get for/ }).click();
  await page.getByRole('button', { name: 'Done' }).click();
  // The stock is lower than before.
  await expect(option(/^Grün/)).toBeChecked();

  await page.getByRole('button', { name: 'Order' }).click();
  await order(demo, { optionId: 'product-wasserglas-mundgeblasen-2', quantity: 2 });
  await page.getByRole('button', { name: /^Get for/ }).click();
  await page.getByRole('alertdialog').getByRole('button').click();
  await page.goBack();
  await expect(option(/^Grün.*Out of stock/)).toBeDisabled();
  await expect(option(/^Klar/)).toBeChecked();
});

test('a member orders with credits, as many as others have left, and cancels with a refund', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  await page.goto('/suite/organizations/london/shop/product/product-locker');
  await page.getByRole('button', { name: 'Order' }).click();
  const more = page.getByRole('button', { name: 'Quantity +1' });
  // As on phones: nothing moves the page back after it got shorter.
  await page.addStyleTag({ content: '* { overflow-anchor: none }' });
  await page.getByRole('radio').last().scrollIntoViewIfNeeded();
  const place = await more.boundingBox();
  // Six are there.
  for (let taken = 1; taken < 6; taken += 1) await more.dispatchEvent('click');
  await expect(more).toBeDisabled();
  await expect(page.getByRole('button', { name: /^Get for/ })).toBeEnabled();
  expect(await more.boundingBox()).toEqual(place);
  await page.getByLabel('Comment').fill('With a view, please.');
  // Somebody else is faster, and leaves four.
  await order(demo, { optionId: 'product-locker-1', quantity: 2 });
  await page.getByRole('button', { name: /^Get for/ }).click();
  await page.getByRole('alertdialog').getByRole('button').click();
  await expect(page.getByText('6', { exact: true })).toBeVisible();
  for (let taken = 6; taken > 4; taken -= 1) await page.getByRole('button', { name: 'Quantity -1' }).click();
  await page
    .getByRole('radio', { name: /credits/ })
    .first()
    .click();
  await page.getByRole('button', { name: /^Get for .*☆/ }).dblclick();
  await expect(page.getByText('The order is successful.')).toBeVisible();
  await page.getByRole('button', { name: 'Done' }).click();
  await expect(page.getByRole('button', { name: 'Order' })).toBeDisabled();
  const made = demo.requests().filter(({ method, path }) => method === 'POST' && path === '/shop/orders/v1');
  expect(made.map(({ body }) => (body as { order: { quantity: number } }).order.quantity)).toEqual([2, 6, 4]);

  await page.goto('/suite/account/orders');
  await page
    .getByRole('button', { name: /Locker/ })
    .first()
    .click();
  await expect(page.getByText('With a view, please.')).toBeVisible();
  await page.getByRole('button', { name: 'Cancel' }).click();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page.getByText(/refunded/).first()).toBeVisible();
  await expect(page.getByRole('button', { name: /Locker.*Canceled/ }).first()).toBeVisible();
});

test('after a failure another quantity is ordered only after a question', async ({ page, demo, signIn }) => {
  await signIn();
  await page.clock.install();
  await page.goto('/suite/organizations/london/shop/product/product-canal-postcards');
  await page.getByRole('button', { name: 'Order' }).click();
  demo.fail({ method: 'POST', path: '/shop/orders/v1', status: 500 });
  await page.getByRole('button', { name: /^Get for/ }).click();
  await page.getByRole('alertdialog').getByRole('button').click();
  // The form stays open over lunch.
  await page.clock.fastForward('02:00:00');
  await page.getByRole('button', { name: 'Quantity +1' }).click();
  await page.getByRole('button', { name: /^Get for/ }).click();
  await expect(page.getByRole('alertdialog')).toContainText('It may have been bought.');
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page.getByText('The order is successful.')).toBeVisible();
  const sent = demo.requests().filter(({ method, path }) => method === 'POST' && path === '/shop/orders/v1');
  expect(sent).toHaveLength(2);
});

test('after a failure another way to pay asks first, too, and the purchase after that does not', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  const buy = async (way: RegExp) => {
    await page.goto('/suite/organizations/london/shop/product/product-canal-postcards');
    await page.getByRole('button', { name: 'Order' }).click();
    await page.getByRole('radio', { name: way }).first().click();
    await page.getByRole('button', { name: /^Get for/ }).click();
  };
  demo.fail({ method: 'POST', path: '/shop/orders/v1', status: 500 });
  await buy(/^Visa/);
  await expect(page.getByRole('alertdialog', { name: 'Error' })).toBeVisible();
  await buy(/^Personal invoice/);
  await expect(page.getByRole('alertdialog')).toContainText('It may have been bought.');
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page.getByText('The order is successful.')).toBeVisible();
  await buy(/^Visa/);
  await expect(page.getByText('The order is successful.')).toBeVisible();
  const sent = demo.requests().filter(({ method, path }) => method === 'POST' && path === '/shop/orders/v1');
  expect(sent).toHaveLength(3);
});

test('an order that was left on the payment page is paid from the list of orders', async ({
  page,
  signIn,
}) => {
  await signIn();
  await page.goto('/suite/account/orders');
  await expect(page.getByRole('button', { name: /^#/ }).first()).toBeVisible();
  await followLink(page, 'lunvara-demo://suite/organizations/london/shop/product/product-puncture-rescue');
  await page.getByRole('button', { name: 'Order' }).click();
  await page.getByRole('radio', { name: /Card, Klarna/ }).click();
  const gateway = page.waitForEvent('popup');
  await page.getByRole('button', { name: /^Get for £/ }).click();
  await (await gateway).getByRole('button', { name: 'Leave without paying' }).click();
  await expect(page.getByText('Payment incomplete')).toBeVisible();

  // The list was loaded before the purchase, but has the order.
  await page.goBack();
  await tab(page, 'Account').click();
  await page
    .getByRole('button', { name: /Puncture rescue/ })
    .first()
    .click();
  const again = page.waitForEvent('popup');
  await page.getByRole('button', { name: 'Complete payment' }).click();
  await (await again).getByRole('button', { name: /^Pay £/ }).click();
  await expect(page.getByText('Order paid successfully.')).toBeVisible();
  // The list shows it as paid.
  await page
    .getByRole('button', { name: /Puncture rescue.*New/ })
    .first()
    .click();
  await page.getByRole('button', { name: 'Cancel' }).click();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page.getByText('£16.00 refund initiated.')).toBeVisible();
  await page
    .getByRole('button', { name: /Puncture rescue.*Canceled/ })
    .first()
    .click();
  await expect(page.getByText('The order is refunded')).toBeVisible();

  // How the first purchase ended is known, so the second needs no question.
  await page.goto('/suite/organizations/london/shop/product/product-puncture-rescue');
  await page.getByRole('button', { name: 'Order' }).click();
  await page.getByRole('radio', { name: /^Visa/ }).first().click();
  await page.getByRole('button', { name: /^Get for £/ }).click();
  await expect(page.getByText('Good job!')).toBeVisible();
});
