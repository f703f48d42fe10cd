import type { RefundThreshold } from '../../src/rules/refunds.ts';
import type { Days } from './days.ts';
import type { Location } from './locations.ts';
import { type Bought, createPayment, type Purchase } from './payments.ts';
import { findMainMember, type Person } from './people.ts';
import { createRandom } from './random.ts';

/** An event of a location. */
export type Happening = {
  id: string;
  title: string;
  description: string;
  locale: string;
  venue: string;
  media: { url: string }[];
  startDate: string;
  endDate: string;
  cancelDate?: string;
  limitedAttendees: { enabled: boolean; limit: number };
  applicationType: string;
  locationRef: string;
  createDate: string;
  price: Record<'credits' | 'money', { enabled: boolean; amount: number }>;
  refundThreshold: RefundThreshold;
};

/** Somebody's place at an event. */
export type Ticket = {
  id: string;
  role: 'host' | 'attendee';
  eventRef: string;
  userRef: string;
  createDate: string;
  deleteDate?: string;
  userRefDeletedBy?: string;
  payment?: Bought;
};

const DAY = 24 * 60;

/** Every ten days something happens, from three years ago until in two months; one event is on right now. */
export function createEvents(url: string, locations: Location[], days: Days): Happening[] {
  const dates = Array.from({ length: 116 }, (_, index) => 62 - index * 10);
  const events = dates.map((day, index) => {
    const draft = DRAFTS[index % DRAFTS.length]!;
    const { timezoneId } = locations.find(({ id }) => id === draft.locationRef)!;
    return {
      draft,
      startDate: days.at(day, '18:30', timezoneId),
      endDate: days.at(day, '20:30', timezoneId),
    };
  });
  const now = { draft: LUNCH, startDate: days.minutesAgo(25), endDate: days.minutesAgo(-65) };
  return [now, ...events].map(({ draft: { amount, picture, ...draft }, startDate, endDate }, index) => ({
    id: `event-${index + 1}`,
    ...draft,
    locale: locations.find(({ id }) => id === draft.locationRef)!.descriptionLocale,
    media: [{ url: `${url}/pictures/${picture}.png` }],
    startDate,
    endDate,
    limitedAttendees: { enabled: amount > 0, limit: 24 },
    applicationType: 'purchase',
    createDate: new Date(Date.parse(startDate) - 70 * DAY * 60_000).toISOString(),
    price: { credits: { enabled: amount > 0, amount: 1.5 }, money: { enabled: amount > 0, amount } },
    refundThreshold: 'oneDay',
  }));
}

/** The main member goes to most of them. */
export function createTickets({
  seed,
  people,
  locations,
  events,
}: {
  seed: string;
  people: Person[];
  locations: Location[];
  events: Happening[];
}): Ticket[] {
  const random = createRandom(`${seed} tickets`);
  const userRef = findMainMember(people).user.id;
  // The nearest ones show everything that can happen to a ticket.
  const first: Purchase[] = ['free', 'pending', 'card', 'credits', 'dayPass', 'disputed', 'invoice'];
  const canceled = [3, 8];
  return events
    .filter((_, index) => index < first.length || random.chance(0.6))
    .map((event, index) => {
      const { currencyCode } = locations.find(({ id }) => id === event.locationRef)!;
      const createDate = new Date(Date.parse(event.startDate) - 5 * DAY * 60_000).toISOString();
      const purchase = first[index] ?? random.pick(['card', 'credits', 'invoice'] as const);
      const { amount } = event.price.money;
      return {
        id: `ticket-${index + 1}`,
        role: 'attendee',
        eventRef: event.id,
        userRef,
        createDate,
        ...(canceled.includes(index) ? { deleteDate: createDate, userRefDeletedBy: userRef } : {}),
        payment: createPayment(amount === 0 ? 'free' : purchase, { amount, currencyCode, createDate }),
      };
    });
}

type Draft = Pick<Happening, 'title' | 'description' | 'venue' | 'locationRef'> & {
  amount: number;
  picture: string;
};

const LUNCH: Draft = {
  locationRef: 'london',
  title: 'Lunch without laptops',
  description: 'Bring food, or an appetite. Phones go into the bread bin.',
  venue: 'The kitchen',
  picture: 'rooms/wharf-kitchen',
  amount: 0,
};

const DRAFTS: Draft[] = [
  {
    locationRef: 'london',
    title: 'Drawing the canal from memory',
    description: 'Forty minutes of looking, forty of drawing. **Pencils are there**; talent is not required.',
    venue: 'Third floor, by the big windows',
    picture: 'art/canal-from-memory',
    amount: 12,
  },
  {
    locationRef: 'berlin',
    title: 'Glasblasen für Ungeduldige',
    description: 'Ein Abend am Ofen mit der letzten Glasbläserin des Hauses. Geschlossene Schuhe, bitte.',
    venue: 'Werkstatt im zweiten Hof',
    picture: 'rooms/glaserei-theke-ofen',
    amount: 35,
  },
  {
    locationRef: 'london',
    title: 'Soup and small disasters',
    description: 'Three members tell what went wrong this month. Everybody else eats soup.',
    venue: 'The kitchen',
    picture: 'art/soup-and-small-disasters',
    amount: 5,
  },
  {
    locationRef: 'berlin',
    title: 'Steuererklärung, aber gemeinsam',
    description: 'Belege mitbringen. Es gibt Kuchen und jemanden, der das schon einmal gemacht hat.',
    venue: '',
    picture: 'art/steuererklaerung',
    amount: 0,
  },
  {
    locationRef: 'london',
    title: 'Choir without an audience',
    description: 'We sing for an hour and never perform.',
    venue: 'The Sounding Board',
    picture: 'rooms/wharf-hall',
    amount: 8,
  },
  {
    locationRef: 'berlin',
    title: 'Flohmarkt im Hinterhaus',
    description: 'Tische stehen da, Decken bitte selbst mitbringen.',
    venue: 'Hinterhaus',
    picture: 'rooms/glaserei-hof',
    amount: 3,
  },
];
