import type { OfferCategory } from '../../src/rules/records/offers.ts';
import type { Product, ProductOption, ShopOrder } from '../../src/rules/records/shop.ts';
import { type Charge, makeCharge, MEANS, type Means } from './charges.ts';
import type { Days } from './days.ts';
import { createId } from './ids.ts';
import type { Location } from './locations.ts';
import { MAIN_MEMBER_ID } from './people.ts';
import { createRandom } from './random.ts';
import type { With } from './with.ts';

type StoredProductCategory = OfferCategory & { locationRef: string };

export type StoredOption = With<ProductOption, 'title' | 'createDate'> & {
  stock: { enabled: boolean; quantity: number };
  price: {
    money: { enabled: boolean; amountDiscounted: number };
    credits: { enabled: boolean; amount: number; amountDiscounted: number };
  };
};

type StoredProduct = With<Omit<Product, 'options'>, 'locale' | 'media' | 'createDate'> & {
  options: StoredOption[];
};

export type StoredOrder = With<Omit<ShopOrder, 'product' | 'option' | 'user' | 'payment'>, 'status'> & {
  productRef: string;
  optionRef: string;
  userRef: string;
  charge: Charge;
};

function makeProductOption(fields: Partial<StoredOption> = {}): StoredOption {
  return {
    id: 'option-new',
    title: 'One',
    description: '',
    available: true,
    createDate: new Date().toISOString(),
    stock: { enabled: false, quantity: 0 },
    price: {
      money: { enabled: false, amountDiscounted: 0 },
      credits: { enabled: false, amount: 0, amountDiscounted: 0 },
    },
    ...fields,
  };
}

function makeProduct(fields: Partial<StoredProduct> = {}): StoredProduct {
  const now = new Date().toISOString();
  return {
    id: 'product-new',
    title: 'Paper boat',
    description: '',
    locale: 'en',
    media: [],
    categoryRef: 'category-for-the-desk',
    locationRef: 'london',
    featured: false,
    createDate: now,
    updateDate: now,
    order: { enabled: true, confirmationEmail: { enabled: true } },
    options: [makeProductOption()],
    ...fields,
  };
}

export function makeOrder(fields: Partial<StoredOrder> = {}): StoredOrder {
  const { id = 'order-new', userRef = MAIN_MEMBER_ID } = fields;
  return {
    id,
    number: 1,
    status: 'new',
    quantity: 1,
    comment: '',
    createDate: new Date().toISOString(),
    productRef: 'product-locker',
    optionRef: 'product-locker-1',
    userRef,
    charge: makeCharge({ id: `charge-${id}`, userRef }),
    ...fields,
  };
}

export function createProductCategories(): StoredProductCategory[] {
  return [...CATEGORIES, ...MATERIALS.map(([material]) => ['seoul', material] as const)].map(
    ([locationRef, title]) => ({ id: createId('category', title), locationRef, title }),
  );
}

export function createProducts(
  url: string,
  locations: Location[],
  categories: StoredProductCategory[],
  days: Days,
): StoredProduct[] {
  return [...PRODUCTS, ...createStationery()].map(({ category, title, description, options }, index) => {
    const { id: categoryRef, locationRef } = categories.find((other) => other.title === category)!;
    const id = createId('product', title);
    const createDate = days.daysAgo(500 - index * 9);
    return makeProduct({
      id,
      title,
      description,
      locale: locations.find((location) => location.id === locationRef)!.descriptionLocale,
      media: [{ url: `${url}/pictures/art/${id}.png` }],
      categoryRef,
      locationRef,
      // A small shop features nearly all that it has: fewer would leave a hole in the row on a tablet.
      featured: index % 4 === 0 || (locationRef !== 'seoul' && title !== 'Canal postcards'),
      createDate,
      updateDate: days.daysAgo(index + 2),
      options: options.map(([optionTitle, amount, stock], position) =>
        makeProductOption({
          id: `${id}-${position + 1}`,
          title: optionTitle,
          createDate,
          stock: { enabled: stock !== undefined, quantity: stock ?? 0 },
          price: {
            money: { enabled: amount > 0, amountDiscounted: amount },
            credits: { enabled: amount > 0, amount: amount / 10, amountDiscounted: amount / 10 },
          },
        }),
      ),
    });
  });
}

function createStationery(): Goods[] {
  return MATERIALS.flatMap(([category, price], index) =>
    FORMATS.map(([format, times], position) => ({
      category,
      title: `${category} ${format}`,
      description: `${category}, ${format}, as our neighbours make it.`,
      options: [
        ['Plain', (price + index) * times],
        ...(position % 5 === 0 ? [['Gilt edge', 90, 2] as const] : []),
      ] as Goods['options'],
    })),
  );
}

const MATERIALS: [title: string, price: number][] = [
  ['Linen', 3],
  ['Cork', 2],
  ['Felt', 2],
  ['Slate', 4],
  ['Beeswax', 1],
  ['Birch', 3],
  ['Copper', 6],
  ['Rope', 1],
  ['Canvas', 2],
  ['Glass', 5],
  ['Wool', 3],
  ['Clay', 2],
];

const FORMATS: [title: string, times: number][] = [
  'bookmark 1',
  'notebook 4',
  'folder 3',
  'pencil case 5',
  'coaster 2',
  'envelope 1',
  'tray 6',
  'lamp 20',
  'box 8',
  'clock 18',
  'label 1',
  'frame 7',
  'mat 5',
  'bag 9',
  'ruler 2',
  'stand 8',
  'cup 4',
  'vase 11',
  'hook 2',
  'basket 10',
  'cushion 12',
].map((line) => [line.replace(/ \d+$/, ''), Number(line.match(/\d+$/)?.[0])]);

export function createOrders(locations: Location[], products: StoredProduct[], days: Days): StoredOrder[] {
  return Array.from({ length: 47 }, (_, index) => {
    const number = 1047 - index;
    const id = `order-${number}`;
    const random = createRandom(id);
    const {
      status,
      means = 'card',
      ...more
    }: Draft = DRAFTS[index] ?? {
      status: 'completed',
      means: random.pick(['card', 'ownCredits', 'ownBill']),
    };
    const [productId, optionNumber] = random.pick(HABITS);
    const product = products.find((other) => other.id === productId)!;
    const option = product.options[optionNumber - 1]!;
    const { currencyCode } = locations.find((location) => location.id === product.locationRef)!;
    const quantity = random.pick([1, 1, 2, 3]);
    const createDate = days.minutesAgo(index < 4 ? 40 + index * 7 * 60 : (index - 3) * 23 * DAY);
    return makeOrder({
      id,
      number,
      status,
      quantity,
      createDate,
      ...(more.isCanceled ? { deleteDate: createDate } : {}),
      productRef: product.id,
      optionRef: option.id,
      charge: makeCharge({
        ...MEANS[means],
        id: `charge-${id}`,
        amount:
          quantity *
          (means === 'ownCredits' ? option.price.credits.amount : option.price.money.amountDiscounted),
        currencyCode,
        createDate,
        ...(more.isPending ? { status: 'pending' } : {}),
        ...(more.isDisputed ? { disputeDate: createDate } : {}),
      }),
    });
  });
}

const DAY = 24 * 60;

const HABITS: [productId: string, optionNumber: number][] = [
  ['product-locker', 1],
  ['product-canal-postcards', 1],
  ['product-canal-postcards', 2],
  ['product-puncture-rescue', 1],
  ['product-wasserglas-mundgeblasen', 2],
  ['product-geburtstagskuchen', 1],
];

type Draft = {
  status: ShopOrder['status'] & string;
  means?: Means;
  isPending?: boolean;
  isDisputed?: boolean;
  isCanceled?: boolean;
};

const DRAFTS: Draft[] = [
  { status: 'new', isPending: true },
  { status: 'new' },
  { status: 'inProgress', means: 'ownCredits' },
  { status: 'canceled', isPending: true, isCanceled: true },
  { status: 'completed', isDisputed: true },
  { status: 'canceled', means: 'free' },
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
