import { type Call, createFamily } from '../family.ts';
import { page } from '../paging.ts';
import { noPermission, signedIn } from '../permissions.ts';
import { found } from '../refusals.ts';
import type { Order } from '../world/shop.ts';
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
    page(
      c,
      'orders',
      own.map((order) => showOrder(c, order)),
      { by: ({ createDate, id }) => `${createDate} ${id}`, newestFirst: true },
    ),
  );
});

function showOrder(c: Call, order: Order) {
  const product = found(
    c.env.world.products.find(({ id }) => id === order.productRef),
    'The product',
  );
  const option = product.options.find(({ id }) => id === order.optionRef);
  return {
    ...order,
    product: { id: product.id, title: product.title, media: product.media },
    option: option && { id: option.id, title: option.title },
    user: showUser(c.env.world, signedIn(c), order.userRef),
  };
}
