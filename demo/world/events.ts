import { zoneOffset } from '../../src/rules/dates.ts';
import type { Event, EventTicket } from '../../src/rules/records/events.ts';
import { type Charge, makeCharge, MEANS, type Means } from './charges.ts';
import type { Days } from './days.ts';
import { type EventDraft, EVENTS, SERIES } from './event-drafts.ts';
import type { Location } from './locations.ts';
import { MAIN_MEMBER_ID } from './people.ts';
import { createRandom } from './random.ts';
import type { With } from './with.ts';

export type StoredEvent = With<
  Omit<Event, 'attendees' | 'joined' | 'price'>,
  'locationRef' | 'limitedAttendees' | 'createDate' | 'refundThreshold'
> & { price: Record<'credits' | 'money', { enabled: boolean; amount: number }> };

export type StoredTicket = With<Omit<EventTicket, 'event' | 'payment'>, 'createDate' | 'role'> & {
  eventRef: string;
  userRef: string;
  userRefDeletedBy?: string;
  charge: Charge;
};

export function makeEvent(fields: Partial<StoredEvent> = {}): StoredEvent {
  const inHours = (hours: number) => new Date(Date.now() + hours * 3_600_000).toISOString();
  return {
    id: 'event-new',
    locationRef: 'london',
    title: 'Open evening',
    description: '',
    locale: 'en',
    venue: 'The kitchen',
    media: [],
    startDate: inHours(24),
    endDate: inHours(26),
    limitedAttendees: { enabled: false, limit: 0 },
    applicationType: 'purchase',
    price: { credits: { enabled: false, amount: 0 }, money: { enabled: false, amount: 0 } },
    refundThreshold: 'oneDay',
    createDate: inHours(0),
    ...fields,
  };
}

export function makeTicket(fields: Partial<StoredTicket> = {}): StoredTicket {
  const { id = 'ticket-new', userRef = MAIN_MEMBER_ID, createDate = new Date().toISOString() } = fields;
  return {
    id,
    role: 'attendee',
    eventRef: 'event-lunch',
    userRef,
    createDate,
    charge: fields.charge ?? makeCharge({ id: `charge-${id}`, userRef, createDate }),
    ...fields,
  };
}

export function createEvents(url: string, locations: Location[], days: Days): StoredEvent[] {
  const create = (id: string, draft: EventDraft): StoredEvent => {
    const { on, picture, money = 0, credits = 0, limit, left: _, ...fields } = draft;
    const { descriptionLocale, timezoneId } = locations.find((other) => other.id === draft.locationRef)!;
    const [day, from, to, lastDay = day] = on;
    const startDate = days.at(day, from, timezoneId);
    return makeEvent({
      id,
      locale: descriptionLocale,
      media: picture === undefined ? [] : [{ url: `${url}/pictures/${picture}.png` }],
      startDate,
      endDate: days.at(lastDay, to, timezoneId),
      limitedAttendees: { enabled: limit !== undefined, limit: limit ?? 0 },
      createDate: new Date(
        Math.min(Date.parse(startDate) - 70 * DAY, days.now.getTime() - 7 * DAY),
      ).toISOString(),
      price: {
        credits: { enabled: credits > 0, amount: credits },
        money: { enabled: money > 0, amount: money },
      },
      ...fields,
    });
  };
  const night = getDaysUntilClockChange(days, 'Europe/London');
  const special = [
    create('event-lunch', {
      locationRef: 'london',
      title: 'Lunch without laptops',
      description: 'Bring food, or an appetite. Phones go into the bread bin.',
      picture: 'rooms/wharf-kitchen',
      on: [0, '12:00', '13:00'],
      startDate: days.minutesAgo(25),
      endDate: days.minutesAgo(-65),
    }),
    create('event-clocks', {
      locationRef: 'london',
      title: 'The night in which the clocks change',
      venue: 'The lounge',
      on: [night, '22:00', '04:00', night + 1],
    }),
    ...Object.entries(EVENTS).map(([id, draft]) => create(id, draft)),
  ].map((event) => (event.id === 'event-canceled' ? { ...event, cancelDate: days.daysAgo(1) } : event));
  const evenings = Array.from({ length: 300 - special.length }, (_, index) =>
    create(`event-${index + 1}`, {
      ...SERIES[index % SERIES.length]!,
      on: [Math.round(index * 1.27) - 180, '18:30', '20:30'],
    }),
  );
  return [...special, ...evenings];
}

function getDaysUntilClockChange(days: Days, timezoneId: string): number {
  const offset = (day: number) => zoneOffset(days.at(day, '12:00', timezoneId), timezoneId);
  return Array.from({ length: 365 }, (_, day) => day).find((day) => offset(day) !== offset(day + 1)) ?? 30;
}

export function createTickets(locations: Location[], events: StoredEvent[]): StoredTicket[] {
  return events.flatMap((event) => {
    const { id: eventRef, locationRef, limitedAttendees } = event;
    const key = eventRef.replace('event-', 'ticket-');
    const random = createRandom(key);
    const createDate = new Date(Date.parse(event.createDate) + 2 * DAY).toISOString();
    const { currencyCode } = locations.find(({ id }) => id === locationRef)!;

    const isEvening = /\d$/.test(eventRef);
    const goes = isEvening && random.chance(0.3) ? { means: random.pick(USUAL) } : OWN_TICKETS[eventRef];
    const own = goes && createOwnTicket(event, goes, { id: `${key}-nora`, createDate, currencyCode });
    const left = EVENTS[eventRef]?.left;
    const guests =
      left === undefined
        ? random.between(0, 12)
        : limitedAttendees.limit! - left - (own === undefined ? 0 : 1);
    const first = random.between(1, 20);
    return [
      makeTicket({
        id: `${key}-host`,
        role: 'host',
        eventRef,
        userRef: HOSTS[locationRef],
        createDate: event.createDate,
      }),
      ...Array.from({ length: guests }, (_, index) =>
        makeTicket({
          id: `${key}-${index + 1}`,
          eventRef,
          userRef: `user-${locationRef}-${first + index}`,
          createDate,
        }),
      ),
      ...(own === undefined ? [] : [own]),
    ];
  });
}

type Going = { means: Means; isCanceled?: boolean; isDisputed?: boolean; isPending?: boolean };

function createOwnTicket(
  { id: eventRef, price }: StoredEvent,
  { means, isCanceled, isDisputed, isPending }: Going,
  { id, createDate, currencyCode }: { id: string; createDate: string; currencyCode: string },
): StoredTicket {
  return makeTicket({
    id,
    eventRef,
    createDate,
    ...(isCanceled ? { deleteDate: createDate, userRefDeletedBy: MAIN_MEMBER_ID } : {}),
    charge: makeCharge({
      ...(price.money.enabled || price.credits.enabled ? MEANS[means] : MEANS.free),
      id: `charge-${id}`,
      amount: means === 'ownCredits' ? price.credits.amount : price.money.amount,
      currencyCode,
      createDate,
      ...(isDisputed ? { disputeDate: createDate } : {}),
      ...(isPending ? { status: 'pending' } : {}),
    }),
  });
}

const DAY = 86_400_000;

const HOSTS: Record<string, string> = { london: 'user-tomasz', berlin: 'user-ingrid' };

const USUAL: Means[] = ['card', 'ownBill'];

const OWN_TICKETS: Record<string, Going> = {
  'event-lunch': { means: 'free' },
  'event-festival': { means: 'card', isPending: true },
  'event-glass': { means: 'card', isDisputed: true },
  'event-canceled': { means: 'ownBill', isCanceled: true },
  'event-novel': { means: 'free' },
};
