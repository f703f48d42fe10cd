import type { ShopOrder } from '../../src/rules/records/shop.ts';
import { showPayment } from '../checkout/records.ts';
import { type Call, createFamily } from '../family.ts';
import { page } from '../paging.ts';
import { noPermission, signedIn } from '../permissions.ts';
import { found } from '../refusals.ts';
import type { StoredOrder } from '../world/shop.ts';
import { showUser } from './users.ts';

export const shop = createFamily();

/** A member's own orders, the newest first. */
shop.get('/orders/v1', (c) => {
  const { user } = signedIn(c);
  const { status, userRef } = c.req.query();
  if (userRef !== user.id) throw noPermission();
  const wanted = status?.split(',');
  const own = c.env.world.orders.filter(
    (order) => order.userRef === user.id && (wanted === undefined || wanted.includes(order.status)),
  );
  return c.json(
    page(c, 'orders', own, {
      by: ({ createDate, id }) => `${createDate} ${id}`,
      newestFirst: true,
      show: (order) => showOrder(c, order),
    }),
  );
});

function showOrder(c: Call, { charge, ...order }: StoredOrder): ShopOrder {
  const { world } = c.env;
  const product = found(
    world.products.find(({ id }) => id === order.productRef),
    'The product',
  );
  return {
    ...order,
    product,
    option: product.options.find(({ id }) => id === order.optionRef),
    user: showUser(world, signedIn(c), order.userRef),
    payment: showPayment(world, charge, order.status === 'new'),
  };
}
