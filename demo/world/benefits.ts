import type { Benefit, BenefitApplication } from '../../src/rules/records/benefits.ts';
import type { OfferCategory } from '../../src/rules/records/offers.ts';
import type { Days } from './days.ts';
import { createId } from './ids.ts';
import type { Location } from './locations.ts';
import { MAIN_MEMBER_ID } from './people.ts';
import type { With } from './with.ts';

type StoredBenefitCategory = OfferCategory & { locationRef: string };

type StoredBenefit = With<Benefit, 'application' | 'createDate'>;

type StoredApplication = With<Omit<BenefitApplication, 'benefit' | 'user'>, 'benefitRef'> & {
  userRef: string;
};

function makeBenefit(fields: Partial<StoredBenefit> = {}): StoredBenefit {
  const now = new Date().toISOString();
  return {
    id: 'benefit-new',
    title: 'Free umbrellas',
    subtitle: 'When it rains',
    description: '',
    locale: 'en',
    media: [],
    categoryRef: 'benefits-food-and-rest',
    locationRef: 'london',
    featured: false,
    createDate: now,
    updateDate: now,
    application: {
      enabled: true,
      buttonLabel: 'get',
      allowance: 'unlimited',
      confirmationEmail: { enabled: true },
    },
    ...fields,
  };
}

export function createBenefitCategories(): StoredBenefitCategory[] {
  return CATEGORIES.map(([locationRef, title]) => ({ id: createId('benefits', title), locationRef, title }));
}

export function createBenefits(
  url: string,
  locations: Location[],
  categories: StoredBenefitCategory[],
  days: Days,
): StoredBenefit[] {
  return BENEFITS.map(({ category, buttonLabel, ...texts }, index) => {
    const { id: categoryRef, locationRef } = categories.find(({ title }) => title === category)!;
    const id = createId('benefit', texts.title);
    return makeBenefit({
      id,
      ...texts,
      locale: locations.find((location) => location.id === locationRef)!.descriptionLocale,
      media: [{ url: `${url}/pictures/art/${id}.png` }],
      categoryRef,
      locationRef,
      featured: index % 3 === 0,
      createDate: days.daysAgo(1200 - index),
      updateDate: days.daysAgo(index + 4),
      application: {
        enabled: true,
        buttonLabel,
        allowance: index === 0 ? 'once' : 'unlimited',
        confirmationEmail: { enabled: index % 2 === 0 },
      },
    });
  });
}

export function createApplications(days: Days): StoredApplication[] {
  return Array.from({ length: 31 }, (_, index) => ({
    number: 231 - index,
    benefitRef: WISHES[index % WISHES.length]!,
    userRef: MAIN_MEMBER_ID,
    comment: index % 3 === 0 ? 'Two of us, if that is all right.' : '',
    createDate: days.minutesAgo(90 + index * 33 * 24 * 60),
  }));
}

const WISHES = ['benefit-breakfast-at-lock-keepers', 'benefit-swimming-at-lido', 'benefit-bicycle-by-month'];

const CATEGORIES: [locationRef: string, title: string][] = [
  ['london', 'Food and rest'],
  ['london', 'Getting here'],
  ['berlin', 'Im Kiez'],
];

type Offer = Pick<Benefit, 'title' | 'subtitle' | 'description'> & {
  category: string;
  buttonLabel: NonNullable<StoredBenefit['application']['buttonLabel']>;
};

const BENEFITS: Offer[] = [
  {
    category: 'Food and rest',
    title: 'Breakfast at the lock-keeper’s',
    subtitle: 'A third off before nine',
    description: 'Show the app at the counter. The porridge is better than it looks.',
    buttonLabel: 'get',
  },
  {
    category: 'Food and rest',
    title: 'Swimming at the lido',
    subtitle: 'Ten lengths for the price of eight',
    description: 'Open all year. **The water is not heated**, and that is the point.',
    buttonLabel: 'apply',
  },
  {
    category: 'Getting here',
    title: 'Bicycle by the month',
    subtitle: 'First month free',
    description: 'With lights, a lock and somebody who mends it.',
    buttonLabel: 'buy',
  },
  {
    category: 'Im Kiez',
    title: 'Mittagstisch nebenan',
    subtitle: 'Suppe geht aufs Haus',
    description: 'Montag bis Donnerstag, solange der Topf reicht.',
    buttonLabel: 'get',
  },
  {
    category: 'Im Kiez',
    title: 'Sprachkurs am Abend',
    subtitle: 'Zwei Probestunden',
    description: 'Deutsch, Türkisch und Portugiesisch in kleinen Gruppen.',
    buttonLabel: 'contact',
  },
];
