import type { ResourceType } from '../../src/rules/records/resources.ts';
import type { VisibilityType } from '../../src/rules/records/roles.ts';
import type { Schedule } from '../../src/rules/records/schedules.ts';
import type { RefundThreshold } from '../../src/rules/refunds.ts';
import type { Days } from './days.ts';
import type { Location } from './locations.ts';

/** A bookable thing of a location, as the platform keeps it. Times are minutes; prices are for an hour. */
export type Resource = {
  id: string;
  organizationRef: string;
  type: ResourceType;
  title: string;
  description: string;
  locale: string;
  image?: { url: string };
  coverUrl?: string;
  capacity: number;
  minimumTime: number;
  maximumTime: number;
  bookingStepMinutes: number;
  preparationMinutes: string;
  schedule: Schedule;
  visibilityType: VisibilityType;
  bookingPermission: VisibilityType;
  createDate: string;
  money: Prices;
  credits: Prices;
  dayPassesEnabled: boolean;
  refundThreshold: RefundThreshold;
  autoRelease: { enabled: boolean; interval: string };
  checkIn: { interval: string };
};

type Prices = {
  enabled: boolean;
  tiersDiscounted: { from: number; flatAmount: number; unitAmount: number }[];
};

/** Things that are booked for the whole day. */
const DAY = 24 * 60;

export function createResources(url: string, locations: Location[], days: Days): Resource[] {
  return DRAFTS.map(({ picture, price, credits, ...draft }, index) => {
    const location = locations.find(({ id }) => id === draft.organizationRef)!;
    const pictureUrl = picture && `${url}/pictures/rooms/${picture}.png`;
    const isRoom = draft.type === 'room';
    const isWholeDay = draft.type === 'office' || draft.type === 'dedicatedDesk';
    return {
      id: `resource-${index + 1}`,
      description: '',
      locale: location.descriptionLocale,
      ...(pictureUrl ? { image: { url: pictureUrl }, coverUrl: pictureUrl } : {}),
      minimumTime: isWholeDay ? DAY : isRoom ? 30 : 60,
      maximumTime: isWholeDay ? DAY : isRoom ? 8 * 60 : 12 * 60,
      bookingStepMinutes: isWholeDay ? DAY : 30,
      preparationMinutes: 'PROPERTY_PREPARATION_MINUTES_ZERO_MINUTES',
      schedule: { enabled: false },
      visibilityType: 'public',
      bookingPermission: 'networkMembers',
      createDate: days.daysAgo((DRAFTS.length - index) * 20),
      money: createPrices(price),
      credits: createPrices(credits),
      dayPassesEnabled: draft.type === 'hotDesk',
      refundThreshold: isRoom ? 'oneDay' : 'twoHours',
      autoRelease: { enabled: false, interval: 'AUTO_RELEASE_INTERVAL_TYPE_FIFTEEN_MINUTES' },
      checkIn: { interval: 'CHECK_IN_INTERVAL_TYPE_TEN_MINUTES' },
      ...draft,
    };
  });
}

function createPrices(unitAmount = 0): Prices {
  return { enabled: unitAmount > 0, tiersDiscounted: [{ from: 0, flatAmount: 0, unitAmount }] };
}

type Draft = Pick<Resource, 'organizationRef' | 'type' | 'title' | 'capacity'> &
  Partial<Pick<Resource, 'description'>> & { picture?: string; price?: number; credits?: number };

const DRAFTS: Draft[] = [
  {
    organizationRef: 'london',
    type: 'room',
    title: 'Una Corda',
    capacity: 4,
    description: 'The small one at the back. Felt on the walls, so nobody hears you rehearse.',
    picture: 'wharf-meeting-una-corda',
    price: 18,
    credits: 2,
  },
  {
    organizationRef: 'london',
    type: 'room',
    title: 'Sostenuto',
    capacity: 8,
    description: 'For meetings that go on. There is a kettle.',
    picture: 'wharf-meeting-sostenuto',
    price: 32,
    credits: 4,
  },
  {
    organizationRef: 'london',
    type: 'room',
    title: 'The Sounding Board',
    capacity: 14,
    picture: 'wharf-hall',
    price: 55,
    credits: 7,
  },
  {
    organizationRef: 'london',
    type: 'hotDesk',
    title: 'Canal windows',
    capacity: 12,
    picture: 'wharf-canal',
    price: 4,
    credits: 0.5,
  },
  {
    organizationRef: 'london',
    type: 'hotDesk',
    title: 'Kitchen tables',
    capacity: 8,
    picture: 'wharf-kitchen',
    price: 3,
    credits: 0.4,
  },
  {
    organizationRef: 'london',
    type: 'dedicatedDesk',
    title: 'Desk 27',
    capacity: 1,
    picture: 'wharf-desk-27',
  },
  {
    organizationRef: 'london',
    type: 'office',
    title: "Tuner's Office",
    capacity: 6,
    picture: 'wharf-studio',
    price: 7.5,
  },
  { organizationRef: 'london', type: 'parkingLot', title: 'Towpath yard', capacity: 5, price: 2 },
  { organizationRef: 'london', type: 'equipment', title: 'Projector on wheels', capacity: 2, price: 5 },
  {
    organizationRef: 'berlin',
    type: 'room',
    title: 'Schmelzofen',
    capacity: 10,
    picture: 'glaserei-studio-ofen',
    price: 28,
    credits: 4,
  },
  { organizationRef: 'berlin', type: 'room', title: 'Kittkammer', capacity: 2, price: 9, credits: 1 },
  {
    organizationRef: 'berlin',
    type: 'hotDesk',
    title: 'Hinterhaus',
    capacity: 16,
    picture: 'glaserei-hinterhaus',
    price: 3.5,
    credits: 0.5,
  },
  {
    organizationRef: 'berlin',
    type: 'dedicatedDesk',
    title: 'Fensterplatz 4',
    capacity: 1,
    picture: 'glaserei-fenster',
  },
  { organizationRef: 'berlin', type: 'parkingLot', title: 'Erster Hof', capacity: 3, price: 1.5 },
  { organizationRef: 'berlin', type: 'equipment', title: 'Diaprojektor', capacity: 1, price: 4 },
  {
    organizationRef: 'dubai',
    type: 'room',
    title: 'المجلس الكبير',
    capacity: 12,
    picture: 'khor-meeting',
    price: 150,
    credits: 5,
  },
  {
    organizationRef: 'dubai',
    type: 'hotDesk',
    title: 'طاولة الفناء',
    capacity: 10,
    picture: 'khor-courtyard',
    price: 25,
    credits: 1,
  },
  {
    organizationRef: 'seoul',
    type: 'room',
    title: '활자실',
    capacity: 6,
    picture: 'seongsu-meeting',
    price: 22000,
    credits: 3,
  },
  {
    organizationRef: 'seoul',
    type: 'hotDesk',
    title: '옥상 앞 자리',
    capacity: 9,
    picture: 'seongsu-desks',
    price: 4000,
    credits: 0.5,
  },
];
