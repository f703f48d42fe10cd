import { describe, expect, test } from 'vitest';

import { createAppIntl } from './intl.ts';
import type { ProductOption, ShopOrder } from './records/shop.ts';
import {
  compareByUpdate,
  displayProductOptionPriceLabel,
  getDefaultOption,
  getOrderFlags,
  getProductPricesValue,
  isOrderable,
} from './shop.ts';
import { compareByName } from './text-order.ts';

const intl = createAppIntl({ locale: 'en' });

describe('a price label', () => {
  const option = (money?: number, credits?: number): ProductOption => ({
    id: '1',
    price: {
      money: { enabled: money !== undefined, amountDiscounted: money ?? 99 },
      credits: { enabled: credits !== undefined, amountDiscounted: credits ?? 99 },
    },
  });
  const shop = { creditsEnabled: true, currencyCode: 'EUR', intl, userHasMembershipInNetwork: true };
  const forVisitor = { userHasMembershipInNetwork: false };
  const withoutCredits = { creditsEnabled: false };

  test.each<[options: ProductOption[], shop: object, card: string | undefined, rows: (string | undefined)[]]>(
    [
      [[], {}, undefined, []],
      [[option(30), option(20)], {}, '€20.00', ['€30.00', '€20.00']],
      [[option(12), option(undefined, 5)], {}, '5☆ • €12.00', ['€12.00', '5☆']],
      [[option(12, 5)], forVisitor, '€12.00', ['€12.00']],
      [[option(12), option(0)], {}, 'Free', ['€12.00', undefined]],
      [[option()], {}, 'Free', ['Free']],
      [[{ id: '1' }], {}, 'Free', ['Free']],
      [[option(undefined, 5)], withoutCredits, 'Free', ['Free']],
      [[option(undefined, 5)], forVisitor, undefined, [undefined]],
      [[option(undefined, 0)], forVisitor, 'Free', [undefined]],
      // 0 credits is only free if one can pay in credits.
      [[option(12, 0)], {}, 'Free', [undefined]],
      [[option(12, 0)], withoutCredits, '€12.00', ['€12.00']],
      [[option(12, 0)], forVisitor, '€12.00', ['€12.00']],
    ],
  )('of %j with %j', (productOptions, fields, card, rows) => {
    const here = { ...shop, ...fields };
    expect(getProductPricesValue({ productOptions, ...here })).toBe(card);
    expect(productOptions.map((entry) => displayProductOptionPriceLabel({ option: entry, ...here }))).toEqual(
      rows,
    );
  });
});

test.each([
  [{ available: true }, true],
  [{ available: true, stock: { enabled: false, quantity: 0 } }, true],
  [{ available: true, stock: { enabled: true, quantity: 1 } }, true],
  [{ available: true, stock: { enabled: true, quantity: 0 } }, false],
  [{ available: false }, false],
  [{}, false],
])('an option with %j can be ordered: %s', (option, expected) => {
  expect(isOrderable(option)).toBe(expected);
});

test('products are sorted by name, or by latest change', () => {
  const products = [
    { id: 'b', title: 'banana', createDate: '2024-01-02', updateDate: '2024-03-01' },
    { id: 'a2', title: 'Apple', createDate: '2024-01-03', updateDate: '2024-02-01' },
    { id: 'a1', title: 'apple', createDate: '2024-01-01', updateDate: '2024-02-01' },
  ];
  expect([...products].sort(compareByName).map(({ id }) => id)).toEqual(['a1', 'a2', 'b']);
  expect([...products].sort(compareByUpdate).map(({ id }) => id)).toEqual(['b', 'a2', 'a1']);
  const options = products.map((product) => ({ ...product, available: product.id !== 'a1' }));
  expect(getDefaultOption(options)?.id).toBe('a2');
  expect(getDefaultOption([])).toBeUndefined();
});

test.each([
  [{ status: 'new' }, []],
  [{ status: 'canceled' }, ['isCanceled']],
  [{ deleteDate: '2024-03-05T12:00:00Z' }, ['isCanceled']],
  [{ payment: { status: 'pending', request: { url: '/pay?id=1' } } }, ['isPayable']],
  [{ payment: { status: 'pending' } }, []],
  [{ status: 'canceled', payment: { status: 'pending', request: { url: '/pay?id=1' } } }, ['isCanceled']],
])('an order with %j is %j', (order, flags) => {
  const raised = Object.entries(getOrderFlags(order as ShopOrder)).filter(([, isRaised]) => isRaised);
  expect(raised.map(([name]) => name)).toEqual(flags);
});
