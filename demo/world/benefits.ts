import type { Days } from './days.ts';
import type { Location } from './locations.ts';
import { findMainMember, type Person } from './people.ts';

export type BenefitCategory = { id: string; locationRef: string; title: string };

export type Benefit = {
  id: string;
  title: string;
  subtitle: string;
  description: string;
  locale: string;
  media: { url: string }[];
  categoryRef: string;
  locationRef: string;
  featured: boolean;
  createDate: string;
  updateDate: string;
  application: {
    enabled: boolean;
    buttonLabel: string;
    allowance: string;
    confirmationEmail: { enabled: boolean };
  };
};

/** An application for a benefit, as stored. */
export type Application = {
  number: number;
  benefitRef: string;
  userRef: string;
  comment: string;
  createDate: string;
};

export function createBenefitCategories(): BenefitCategory[] {
  return CATEGORIES.map(([locationRef, title], index) => ({
    id: `benefit-category-${index + 1}`,
    locationRef,
    title,
  }));
}

export function createBenefits(
  url: string,
  locations: Location[],
  categories: BenefitCategory[],
  days: Days,
): Benefit[] {
  return BENEFITS.map(({ category, buttonLabel, ...texts }, index) => {
    const { id: categoryRef, locationRef } = categories.find(({ title }) => title === category)!;
    return {
      id: `benefit-${index + 1}`,
      ...texts,
      locale: locations.find(({ id }) => id === locationRef)!.descriptionLocale,
      media: [{ url: `${url}/pictures/art/benefit-${index + 1}.png` }],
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
    };
  });
}

/** The main member asks for something about once a month. */
export function createApplications(people: Person[], benefits: Benefit[], days: Days): Application[] {
  const userRef = findMainMember(people).user.id;
  return Array.from({ length: 31 }, (_, index) => ({
    number: 231 - index,
    benefitRef: benefits[index % benefits.length]!.id,
    userRef,
    comment: index % 3 === 0 ? 'Two of us, if that is all right.' : '',
    createDate: days.minutesAgo(90 + index * 33 * 24 * 60),
  }));
}

const CATEGORIES: [locationRef: string, title: string][] = [
  ['london', 'Food and rest'],
  ['london', 'Getting here'],
  ['berlin', 'Im Kiez'],
];

type Offer = Pick<Benefit, 'title' | 'subtitle' | 'description'> & { category: string; buttonLabel: string };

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
