import { isIntervalInInterval } from '../../src/rules/dates.ts';
import type { Booking, BookingAttendee } from '../../src/rules/records/bookings.ts';
import { getBookingSale } from '../checkout/bookings.ts';
import { getAmount } from '../checkout/charges.ts';
import { getSaleTotal } from '../checkout/quote.ts';
import { type Charge, makeCharge, type Means, MEANS } from './charges.ts';
import type { StoredCompany } from './companies.ts';
import type { Days } from './days.ts';
import { CLOSED_DAY, type Location } from './locations.ts';
import type { StoredMembership } from './memberships.ts';
import { MAIN_MEMBER_ID } from './people.ts';
import { createRandom, type Random } from './random.ts';
import { type StoredResource, WHOLE_DAY } from './resources.ts';
import type { With } from './with.ts';

export type StoredBooking = With<
  Omit<Booking, 'paymentType' | 'paymentCategory' | 'transaction' | 'billItem' | 'attendees'>,
  'title' | 'memo' | 'quantity' | 'createDate' | 'userRefCreator' | 'refundThreshold'
> & {
  userRefDeletedBy?: string;
  attendees: (BookingAttendee & { userRef: string })[];
  charge: Charge;
};

export function makeBooking(fields: Partial<StoredBooking> = {}): StoredBooking {
  const { id = 'booking-new', userRefOwner = MAIN_MEMBER_ID, createDate = inHours(0) } = fields;
  return {
    id,
    title: '',
    memo: '',
    organizationRef: 'london',
    resourceRef: 'room-una-corda',
    startDate: fields.startDate ?? inHours(24),
    endDate: fields.endDate ?? inHours(25),
    quantity: 1,
    createDate,
    userRefOwner,
    userRefCreator: userRefOwner,
    attendees: [],
    refundThreshold: 'oneDay',
    isCheckInRequired: false,
    isCheckedIn: false,
    isGCalImported: false,
    charge: fields.charge ?? makeCharge({ id: `charge-${id}`, userRef: userRefOwner, createDate }),
    ...fields,
  };
}

function inHours(hours: number): string {
  return new Date(Date.now() + hours * HOUR).toISOString();
}

const HOUR = 3_600_000;

export function createBookings(world: {
  organizations: Location[];
  companies: StoredCompany[];
  memberships: StoredMembership[];
  resources: StoredResource[];
  days: Days;
}): StoredBooking[] {
  const own = createOwnBookings(world);
  return [...own, ...world.resources.flatMap((resource) => createOthersBookings(world, resource, own))];
}

type Sources = Parameters<typeof createBookings>[0];

function createOwnBookings(world: Sources): StoredBooking[] {
  const { organizations, resources, days } = world;
  const book = (
    id: string,
    resourceRef: string,
    [day, from, to]: [day: number, from: string, to: string],
    means: Means,
    { charge, ...more }: Partial<Omit<StoredBooking, 'charge'>> & { charge?: Partial<Charge> } = {},
  ) => {
    const resource = resources.find((other) => other.id === resourceRef)!;
    const location = organizations.find((other) => other.id === resource.organizationRef)!;
    const startDate = days.at(day, from, location.timezoneId);
    const endDate = days.at(day, to, location.timezoneId);
    const booked = Math.min(Date.parse(startDate), days.now.getTime()) - 3 * 86_400_000;
    const createDate = new Date(booked).toISOString();
    const { quantity = 1 } = more;
    const reservation = { startDate, endDate, quantity, userRefOwner: MAIN_MEMBER_ID };
    const { total } = getSaleTotal(world, getBookingSale(world, resource, reservation));
    return makeBooking({
      id,
      organizationRef: location.id,
      resourceRef,
      startDate,
      endDate,
      createDate,
      refundThreshold: resource.refundThreshold,
      charge: makeCharge({
        ...MEANS[means],
        id: `charge-${id}`,
        amount: getAmount(total, MEANS[means].paymentCategory),
        currencyCode: location.currencyCode,
        createDate,
        ...charge,
      }),
      ...more,
    });
  };
  const canceled = (day: number) => ({
    deleteDate: days.daysAgo(day),
    userRefDeletedBy: MAIN_MEMBER_ID,
  });

  const history = Array.from({ length: 170 }, (_, index) => {
    const id = `booking-history-${index + 1}`;
    const random = createRandom(id);
    const [resourceRef, ...means] = random.pick(HABITS);
    const hour = random.between(8, 15);
    const day = -4 - index * 6 - random.between(0, 3);
    return book(
      id,
      resourceRef,
      [day, `${hour}:00`, `${hour + random.between(1, 5)}:30`],
      random.pick(means),
      {
        quantity: resourceRef.startsWith('desk-') ? random.pick([1, 1, 1, 2]) : 1,
        ...(random.chance(0.1) ? canceled(-day + 1) : {}),
      },
    );
  });
  return [
    book('booking-map-room', 'room-una-corda', [1, '10:00', '11:30'], 'companyCredits', {
      title: 'Map room: spring edition',
      memo: 'Bring the big ruler.',
      attendees: [
        { id: 'attendee-map-room-1', userRef: 'user-london-8' },
        { id: 'attendee-map-room-2', userRef: 'user-tomasz' },
      ],
    }),
    book('booking-proofs', 'room-schmelzofen', [9, '14:00', '17:00'], 'companyBill', { title: 'Proofs' }),
    book('booking-choir', 'room-sounding-board', [6, '18:00', '21:00'], 'card', {
      charge: { status: 'pending' },
    }),
    book('booking-windows', 'desk-canal-windows', [4, '09:00', '17:00'], 'card', {
      quantity: 2,
      charge: { status: 'pending' },
      deleteDate: days.daysAgo(1),
    }),
    { ...book('booking-now', 'desk-canal-windows', [0, '09:00', '10:00'], 'dayPasses'), ...aroundNow(days) },
    book('booking-projector', 'equipment-projector-on-wheels', [-1, '09:00', '12:00'], 'card', {
      charge: { disputeDate: days.daysAgo(0) },
    }),
    book('booking-parking', 'parking-towpath-yard', [-2, '08:00', '18:00'], 'ownBill', {
      quantity: 2,
      ...canceled(3),
    }),
    book('booking-invoiced', 'room-sostenuto', [5, '13:00', '15:00'], 'ownBill', {
      title: 'On an invoice that is already out',
      charge: { invoiceRef: 'invoice-wr-0311' },
    }),
    book('booking-by-tomasz', 'room-sostenuto', [2, '15:00', '16:00'], 'free', {
      title: 'Welcome back',
      userRefCreator: 'user-tomasz',
    }),
    ...history,
  ];
}

const HABITS: [resourceRef: string, ...means: Means[]][] = [
  ['desk-canal-windows', 'dayPasses', 'ownCredits', 'card'],
  ['desk-canal-windows', 'dayPasses', 'companyCredits'],
  ['desk-kitchen-tables', 'dayPasses', 'ownCredits'],
  ['room-una-corda', 'companyCredits', 'companyBill', 'card'],
  ['room-sostenuto', 'card', 'ownBill'],
  ['parking-towpath-yard', 'ownBill', 'atTheDesk'],
  ['room-schmelzofen', 'companyBill', 'card'],
  ['desk-hinterhaus', 'dayPasses', 'atTheDesk'],
];

function aroundNow({ now }: Days) {
  const last = Math.floor((now.getTime() * 2) / HOUR) * (HOUR / 2);
  return {
    startDate: new Date(last - HOUR / 2).toISOString(),
    endDate: new Date(last + 2.5 * HOUR).toISOString(),
  };
}

function createOthersBookings(
  { days, organizations }: Sources,
  resource: StoredResource,
  own: StoredBooking[],
): StoredBooking[] {
  const { id: resourceRef, organizationRef, popularity, capacity } = resource;
  if (popularity === 0) return [];
  const { timezoneId } = organizations.find(({ id }) => id === organizationRef)!;
  const isRoom = resource.type === 'room';
  const isTaken = ({ startDate, endDate }: Span) =>
    isRoom &&
    own.some(
      (booking) =>
        booking.resourceRef === resourceRef &&
        !booking.deleteDate &&
        isIntervalInInterval(booking.startDate, booking.endDate, startDate, endDate),
    );
  const parties = isRoom || capacity < 3 ? 1 : 3;
  const most = Math.max(1, Math.floor(capacity / 4));
  return EVERYDAY.flatMap((day) =>
    Array.from({ length: parties }, (_, party) => {
      const id = `booking-${resourceRef}-${day}-${party}`;
      const random = createRandom(id);
      const nine = Date.parse(days.at(day, '09:00', timezoneId));
      const at = (halfHours: number) => new Date(nine + halfHours * (HOUR / 2)).toISOString();
      return chooseTimes(random, resource)
        .map(([from, to]) => ({ startDate: at(from), endDate: at(to) }))
        .filter((span) => !isTaken(span))
        .map((span, index) => {
          const state = random.pick(STATES);
          const isCanceled = random.chance(0.1);
          return makeBooking({
            id: `${id}-${index}`,
            title: isRoom ? random.pick(TITLES) : '',
            organizationRef,
            resourceRef,
            ...span,
            quantity: isRoom ? 1 : random.between(1, most),
            createDate: days.daysAgo(random.between(8, 28)),
            ...(isCanceled ? { deleteDate: days.daysAgo(random.between(7, 8)) } : {}),
            userRefOwner: `user-${organizationRef}-${random.between(7, 30)}`,
            refundThreshold: resource.refundThreshold,
            ...state,
            // Imported bookings may overlap the next one.
            ...(state.isGCalImported ? { endDate: halfAnHourAfter(span.endDate) } : {}),
          });
        });
    }).flat(),
  );
}

function halfAnHourAfter(date: string): string {
  return new Date(Date.parse(date) + HOUR / 2).toISOString();
}

type Span = { startDate: string; endDate: string };

const EVERYDAY = Array.from({ length: 32 }, (_, index) => index - 3).filter((day) => day !== CLOSED_DAY);

const HALF_HOURS = 17;

/** In half hours since nine. */
function chooseTimes(random: Random, resource: StoredResource): [from: number, to: number][] {
  if (resource.minimumTime === WHOLE_DAY) return random.chance(resource.popularity) ? [[0, HALF_HOURS]] : [];
  const least = Math.ceil(resource.minimumTime / 30);
  const most = Math.min(resource.type === 'room' ? 4 : 10, resource.maximumTime / 30);
  const times: [from: number, to: number][] = [];
  for (let from = 0; from + least <= HALF_HOURS;) {
    const to = Math.min(from + random.between(least, most), HALF_HOURS);
    if (random.chance(resource.popularity)) times.push([from, to]);
    from = to;
  }
  return times;
}

const TITLES = [
  'Monday, but later',
  'Interview',
  'Budget',
  '',
  'Reading group',
  'Call with Oslo',
  'Retro',
  '1:1',
];

const STATES: Partial<StoredBooking>[] = [
  ...Array.from({ length: 7 }, () => ({})),
  { isCheckInRequired: true, isCheckedIn: true },
  { purchaseStatus: 'BOOKING_PURCHASE_IN_PROCESS' },
  { isGCalImported: true, gcalEventLink: 'https://calendar.example/event?eid=3' },
];
