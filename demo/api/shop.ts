import type { CheckoutQuote, ItemPrice } from '../../src/rules/records/checkout.ts';
import type { ShopOrder } from '../../src/rules/records/shop.ts';
import { charge, refund } from '../checkout/charges.ts';
import { matchesPaymentMethod, readPromocode } from '../checkout/methods.ts';
import type { ListPrice } from '../checkout/prices.ts';
import { getQuote, type Quote, showItemPrice } from '../checkout/quote.ts';
import { showPayment } from '../checkout/records.ts';
import { type Call, createFamily, fieldsOf, readBody, textOf } from '../family.ts';
import { page } from '../paging.ts';
import { permissionError, requireCaller } from '../permissions.ts';
import { requireFound, Refusal } from '../refusals.ts';
import { makeOrder, type StoredOption, type StoredOrder } from '../world/shop.ts';
import { addOffers } from './offers.ts';
import { findLocation } from './organizations.ts';
import { showUser } from './users.ts';

export const shop = createFamily();

addOffers(shop, {
  feature: 'services',
  names: ['product', 'products'],
  paths: { offers: '/products/v1', translation: '/v1.0/products/:id/translation' },
  getCategories: ({ productCategories }) => productCategories,
  getOffers: ({ products }) => products,
});

shop.get('/orders/v1', (c) => {
  const { user } = requireCaller(c);
  const { status, userRef } = c.req.query();
  if (userRef !== user.id) throw permissionError();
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

shop.post('/orders/v1', async (c) => {
  const { network, world } = c.env;
  const { user } = requireCaller(c);
  const sent = await readBody(c, 'order');
  const { option, product } = findOption(c, textOf(fieldsOf(sent.option, 'option'), 'id'));
  const quantity = Number(sent.quantity);
  if (!Number.isInteger(quantity) || quantity < 1) throw new Refusal(400, undefined, 'How many?');
  if (!option.available || (option.stock.enabled && option.stock.quantity < quantity)) {
    throw new Refusal(409, undefined, 'There is not enough left.');
  }
  const id = network.createId('order');
  const payment = sent.payment === undefined ? undefined : fieldsOf(sent.payment, 'payment');
  const order = makeOrder({
    id,
    number: Math.max(0, ...world.orders.map(({ number }) => Number(number))) + 1,
    quantity,
    comment: textOf(sent, 'comment'),
    productRef: product.id,
    optionRef: option.id,
    userRef: user.id,
    charge: charge(world, quoteOption(c, option.id, quantity, readPromocode(payment)), {
      id: `charge-${id}`,
      userRef: user.id,
      title: product.title,
      isChosen: matchesPaymentMethod(payment),
    }),
  });
  if (option.stock.enabled) option.stock.quantity -= quantity;
  world.orders.unshift(order);
  return c.json({ order: showOrder(c, order) });
});

shop.post('/orders/v1/:id/cancel', (c) => {
  const { world } = c.env;
  const { user } = requireCaller(c);
  const order = requireFound(
    world.orders.find(({ id, userRef }) => id === c.req.param('id') && userRef === user.id),
    'The order',
  );
  const isTooLate = order.status !== 'new';
  Object.assign(order, { deleteDate: new Date().toISOString(), status: 'canceled' });
  refund(world, order.charge, isTooLate);
  return c.json({ order: showOrder(c, order) });
});

shop.get('/v1.2/options/:id/payment_methods', (c) => {
  const { promocode, quantity } = c.req.query();
  const { option } = findOption(c, c.req.param('id'));
  const quote = quoteOption(c, option.id, Number(quantity), promocode);
  return c.json({
    ...quote.answer,
    price: showItemPrice(quote, listPrice(option)),
  } satisfies CheckoutQuote<ItemPrice>);
});

function findOption(c: Call, id: string) {
  const { products } = c.env.world;
  const product = requireFound(
    products.find(({ options }) => options.some((option) => option.id === id)),
    'The product',
  );
  return { product, option: product.options.find((option) => option.id === id)! };
}

function quoteOption(c: Call, id: string, quantity: number, promocode: unknown): Quote {
  const { option, product } = findOption(c, id);
  const one = listPrice(option);
  const price = {
    ...(one.money === undefined ? {} : { money: one.money * quantity }),
    ...(one.credits === undefined ? {} : { credits: one.credits * quantity }),
  };
  return getQuote(
    c.env.world,
    {
      purpose: 'shop',
      location: findLocation(c, product.locationRef),
      price: Object.keys(price).length === 0 ? 'free' : price,
      buyerId: requireCaller(c).user.id,
    },
    { promocode },
  );
}

function listPrice({ price: { credits, money } }: StoredOption): ListPrice {
  return {
    ...(money.enabled ? { money: money.amountDiscounted } : {}),
    ...(credits.enabled ? { credits: credits.amountDiscounted } : {}),
  };
}

function showOrder(c: Call, { charge: paid, ...order }: StoredOrder): ShopOrder {
  const { world } = c.env;
  const { option, product } = findOption(c, order.optionRef);
  return {
    ...order,
    product,
    option,
    user: showUser(world, requireCaller(c), order.userRef),
    payment: showPayment(world, paid, order.status === 'new'),
  };
}
