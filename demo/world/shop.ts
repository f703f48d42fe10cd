import type { ShopOrderStatus } from '../../src/rules/orders.ts';
import type { Days } from './days.ts';
import type { Location } from './locations.ts';
import { type Bought, createPayment, type Purchase } from './payments.ts';
import { findMainMember, type Person } from './people.ts';
import { createRandom } from './random.ts';

export type ProductCategory = { id: string; locationRef: string; title: string };

export type Product = {
  id: string;
  title: string;
  description: string;
  locale: string;
  media: { url: string }[];
  categoryRef: string;
  locationRef: string;
  featured: boolean;
  createDate: string;
  updateDate: string;
  order: { enabled: boolean; confirmationEmail: { enabled: boolean } };
  options: ProductOption[];
};

export type ProductOption = {
  id: string;
  title: string;
  description: string;
  available: boolean;
  createDate: string;
  stock: { enabled: boolean; quantity: number };
  price: {
    money: { enabled: boolean; amountDiscounted: number };
    credits: { enabled: boolean; amount: number; amountDiscounted: number };
  };
};

/** An order, as stored. */
export type Order = {
  id: string;
  number: number;
  status: ShopOrderStatus;
  quantity: number;
  comment: string;
  createDate: string;
  deleteDate?: string;
  productRef: string;
  optionRef: string;
  userRef: string;
  payment?: Bought;
};

const DAY = 24 * 60;

export function createProductCategories(): ProductCategory[] {
  return CATEGORIES.map(([locationRef, title], index) => ({
    id: `product-category-${index + 1}`,
    locationRef,
    title,
  }));
}

export function createProducts(
  url: string,
  locations: Location[],
  categories: ProductCategory[],
  days: Days,
): Product[] {
  return PRODUCTS.map(({ category, title, description, options }, index) => {
    const { id: categoryRef, locationRef } = categories.find((other) => other.title === category)!;
    const createDate = days.daysAgo(500 - index * 9);
    return {
      id: `product-${index + 1}`,
      title,
      description,
      locale: locations.find(({ id }) => id === locationRef)!.descriptionLocale,
      media: [{ url: `${url}/pictures/art/product-${index + 1}.png` }],
      categoryRef,
      locationRef,
      featured: index % 4 === 0,
      createDate,
      updateDate: days.daysAgo(index + 2),
      order: { enabled: true, confirmationEmail: { enabled: index % 2 === 0 } },
      options: options.map(([optionTitle, amount, stock], position) => ({
        id: `product-${index + 1}-option-${position + 1}`,
        title: optionTitle,
        description: '',
        available: true,
        createDate,
        stock: { enabled: stock !== undefined, quantity: stock ?? 0 },
        price: {
          money: { enabled: amount > 0, amountDiscounted: amount },
          credits: { enabled: amount > 0, amount: amount / 10, amountDiscounted: amount / 10 },
        },
      })),
    };
  });
}

/** What the main member has bought, the newest first. */
export function createOrders({
  seed,
  people,
  locations,
  products,
  days,
}: {
  seed: string;
  people: Person[];
  locations: Location[];
  products: Product[];
  days: Days;
}): Order[] {
  const random = createRandom(`${seed} orders`);
  const userRef = findMainMember(people).user.id;
  let age = 40;
  return Array.from({ length: 47 }, (_, index) => {
    const {
      status,
      purchase,
      isCanceled = false,
    }: Draft = DRAFTS[index] ?? {
      status: 'completed',
      purchase: random.pick(['card', 'credits', 'invoice']),
    };
    const product = random.pick(products);
    const option = random.pick(product.options);
    const quantity = random.pick([1, 1, 2, 3]);
    const amount = option.price.money.amountDiscounted * quantity;
    const { currencyCode } = locations.find(({ id }) => id === product.locationRef)!;
    const createDate = days.minutesAgo(age);
    age += index < 3 ? 7 * 60 : random.between(8, 40) * DAY;
    return {
      id: `order-${index + 1}`,
      number: 1047 - index,
      status,
      quantity,
      comment: '',
      createDate,
      ...(isCanceled ? { deleteDate: createDate } : {}),
      productRef: product.id,
      optionRef: option.id,
      userRef,
      payment: createPayment(purchase, { amount, currencyCode, createDate }),
    };
  });
}

type Draft = { status: ShopOrderStatus; purchase: Purchase; isCanceled?: boolean };

/** The newest orders show everything that can happen to one. */
const DRAFTS: Draft[] = [
  { status: 'new', purchase: 'pending' },
  { status: 'new', purchase: 'card' },
  { status: 'inProgress', purchase: 'credits' },
  { status: 'canceled', purchase: 'pending', isCanceled: true },
  { status: 'completed', purchase: 'disputed' },
  { status: 'canceled', purchase: 'free' },
];

const CATEGORIES: [locationRef: string, title: string][] = [
  ['london', 'For the desk'],
  ['london', 'For the bicycle'],
  ['berlin', 'Aus der Werkstatt'],
  ['berlin', 'Küche'],
];

type Goods = {
  category: string;
  title: string;
  description: string;
  options: [title: string, amount: number, stock?: number][];
};

const PRODUCTS: Goods[] = [
  {
    category: 'For the desk',
    title: 'Locker',
    description: 'Big enough for a laptop, a coat and one secret. By the month.',
    options: [
      ['Ground floor', 14, 6],
      ['Third floor', 11, 0],
    ],
  },
  {
    category: 'For the desk',
    title: 'Canal postcards',
    description: 'Printed in the basement by *Pennyroyal Press*.',
    options: [
      ['Set of five', 6],
      ['Set of twenty', 19],
    ],
  },
  {
    category: 'For the desk',
    title: 'Second screen for a week',
    description: 'We carry it to your desk.',
    options: [['27 inches', 15, 3]],
  },
  {
    category: 'For the bicycle',
    title: 'Puncture rescue',
    description: 'Leave the key at the front desk before noon, ride home at five.',
    options: [
      ['One wheel', 9],
      ['Both wheels', 16],
    ],
  },
  {
    category: 'Aus der Werkstatt',
    title: 'Wasserglas, mundgeblasen',
    description: 'Jedes ein bisschen schief.',
    options: [
      ['Klar', 18, 12],
      ['Grün', 21, 2],
    ],
  },
  {
    category: 'Aus der Werkstatt',
    title: 'Ersatzschlüssel',
    description: 'Für Büro oder Schrank, am nächsten Werktag fertig.',
    options: [['Stück', 12]],
  },
  {
    category: 'Küche',
    title: 'Geburtstagskuchen',
    description: 'Zwei Tage vorher bestellen. Kerzen inklusive.',
    options: [
      ['Mohn', 32],
      ['Schokolade', 34],
    ],
  },
];
