import type { PriceTier } from '../../src/rules/records/resources.ts';
import type { ResourceDraft } from './resources.ts';

export function listResources(): Record<string, ResourceDraft[]> {
  return { london: [...createRooms(), ...createDesks(), ...createOtherPlaces()], ...ELSEWHERE };
}

const LONG_AND_SHORT: PriceTier[] = [
  { from: 0, flatAmount: 0, unitAmount: 24 },
  { from: 240, flatAmount: 15, unitAmount: 16 },
];

function byTheDay(flatAmount: number): PriceTier[] {
  return [{ from: 0, flatAmount, unitAmount: 0 }];
}

const ROOMS: (Partial<ResourceDraft> & { title: string; capacity: number })[] = [
  {
    title: 'Una Corda',
    floorRef: 'floor-canal',
    capacity: 4,
    description: 'The small one at the back. Felt on the walls, so nobody hears you rehearse.',
    money: 18,
    credits: 2,
    popularity: 0,
  },
  {
    title: 'Sostenuto',
    floorRef: 'floor-canal',
    capacity: 8,
    description: 'For meetings that go on. There is a kettle.',
    money: 32,
    credits: 4,
  },
  {
    title: 'The Sounding Board',
    floorRef: 'floor-canal',
    capacity: 14,
    money: 55,
    credits: 7,
    refundThreshold: 'twoDays',
  },
  {
    title: 'Presto',
    floorRef: 'floor-canal',
    capacity: 1,
    minimumTime: 15,
    maximumTime: 60,
    bookingStepMinutes: 15,
    autoRelease: { enabled: true, interval: 'AUTO_RELEASE_INTERVAL_TYPE_TEN_MINUTES' },
  },
  {
    title: 'Vivace',
    floorRef: 'floor-canal',
    capacity: 1,
    minimumTime: 15,
    maximumTime: 60,
    bookingStepMinutes: 15,
  },
  // The shortest booking is no whole number of steps.
  {
    title: 'Intermezzo',
    floorRef: 'floor-canal',
    capacity: 4,
    money: 14,
    minimumTime: 45,
    maximumTime: 120,
    preparationMinutes: 'PROPERTY_PREPARATION_MINUTES_FIFTEEN_MINUTES',
  },
  {
    title: 'Overture',
    floorRef: 'floor-canal',
    capacity: 10,
    money: 40,
    bookingPermission: 'public',
    preparationMinutes: 'ROOM_PREPARATION_MINUTES_TEN_MINUTES',
    refundThreshold: 'noRefund',
  },
  {
    title: 'Fermata',
    floorRef: 'floor-first',
    capacity: 12,
    money: byTheDay(180),
    minimumTime: 1440,
    maximumTime: 1440,
    popularity: 0,
  },
  { title: 'Cadenza', floorRef: 'floor-first', capacity: 8, money: LONG_AND_SHORT, credits: 3 },
  {
    title: 'Rubato',
    floorRef: 'floor-first',
    capacity: 6,
    credits: [{ from: 0, flatAmount: 1, unitAmount: 2 }],
  },
  {
    title: 'Cantabile',
    floorRef: 'floor-first',
    capacity: 6,
    money: 20,
    schedule: createHours('10:00', '16:00'),
    refundThreshold: 'zeroMinutes',
  },
  {
    title: 'Nocturne',
    floorRef: 'floor-first',
    capacity: 5,
    money: 22,
    credits: 2.5,
    schedule: createHours('16:10', '22:00'),
  },
  {
    title: 'Legato',
    floorRef: 'floor-first',
    capacity: 6,
    money: 20,
    visibilityType: 'members',
    bookingPermission: 'members',
  },
  {
    title: 'Coda',
    floorRef: 'floor-second',
    capacity: 3,
    visibilityType: 'admins',
    bookingPermission: 'admins',
  },
  {
    title: 'Ostinato',
    floorRef: 'floor-second',
    capacity: 8,
    visibilityType: 'members',
    bookingPermission: 'members',
    popularity: 0,
  },
  { title: 'Chaconne', floorRef: 'floor-second', capacity: 9, plans: ['plan-residency'], popularity: 0 },
  {
    title: 'Maestoso',
    floorRef: 'floor-second',
    capacity: 16,
    money: 60,
    credits: 8,
    plans: ['plan-residency'],
  },
  { title: 'Gigue', floorRef: 'floor-second', capacity: 4, money: 0 },
];

const OTHER_ROOMS = {
  'floor-canal': ['Barcarolle', 'Serenade', 'Encore', 'Allegretto', 'Prelude', 'Rondo'],
  'floor-first': ['Adagio', 'Andante', 'Larghetto', 'Dolce', 'Berceuse', 'Scherzo', 'Capriccio', 'Glissando'],
  'floor-second': ['Fugue', 'Canon', 'Toccata', 'Gavotte', 'Minuet', 'Sarabande', 'Courante', 'Bourrée'],
};

function createRooms(): ResourceDraft[] {
  const others = Object.entries(OTHER_ROOMS).flatMap(([floorRef, titles]) =>
    titles.map((title) => {
      const capacity = title.length;
      return { title, floorRef, capacity, money: capacity * 4, credits: capacity / 2 };
    }),
  );
  return [...ROOMS, ...others].map((room) => ({
    type: 'room',
    popularity: 0.5,
    ...room,
  }));
}

function createDesks(): ResourceDraft[] {
  const numbered = Array.from({ length: 58 }, (_, index): ResourceDraft => {
    const number = index + 1;
    const floorRef = number <= 18 ? 'floor-canal' : number <= 38 ? 'floor-first' : 'floor-second';
    if (number % 3 === 0) {
      return {
        type: 'dedicatedDesk',
        title: `Desk ${number}`,
        floorRef,
        money: byTheDay(24),
        plans: ['plan-own-desk', 'plan-desk-week'],
        popularity: 0.2,
      };
    }
    const isTable = number % 10 === 0;
    return {
      type: 'hotDesk',
      title: `${isTable ? 'Table' : 'Desk'} ${number}`,
      floorRef,
      capacity: isTable ? 4 : 1,
      popularity: 0.3,
      ...DESK_PRICES[number % DESK_PRICES.length],
    };
  });
  return [
    {
      type: 'hotDesk',
      title: 'Canal windows',
      floorRef: 'floor-canal',
      capacity: 12,
      money: 4,
      credits: 0.5,
      plans: ['plan-table-seat'],
      bookingPermission: 'public',
      popularity: 0.1,
    },
    {
      type: 'hotDesk',
      title: 'Kitchen tables',
      floorRef: 'floor-canal',
      capacity: 8,
      money: 3,
      credits: 0.4,
      popularity: 0.6,
    },
    ...numbered,
  ];
}

const DESK_PRICES: Partial<ResourceDraft>[] = [
  { money: 3, credits: 0.5 },
  { dayPassesEnabled: true },
  { dayPassesEnabled: false },
  { credits: 0.5, dayPassesEnabled: false },
  { money: [{ from: 0, flatAmount: 2, unitAmount: 2.5 }], visibilityType: 'members' },
  { plans: ['plan-open-house'], dayPassesEnabled: false },
  { money: 4, bookingPermission: 'members', schedule: createHours('08:00', '18:00') },
];

function createOtherPlaces(): ResourceDraft[] {
  return [
    {
      type: 'office',
      title: "Tuner's Office",
      floorRef: 'floor-first',
      capacity: 6,
      money: 7.5,
      plans: ['plan-small-office'],
    },
    {
      type: 'office',
      title: 'Damper',
      floorRef: 'floor-first',
      capacity: 3,
      plans: ['plan-small-office'],
    },
    {
      type: 'office',
      title: 'Hammer',
      floorRef: 'floor-second',
      capacity: 4,
      plans: ['plan-small-office', 'plan-office-seat'],
    },
    {
      type: 'office',
      title: 'Soundpost',
      floorRef: 'floor-second',
      capacity: 8,
      plans: ['plan-office-seat'],
    },
    // Without plans, members can only contact the staff about these two.
    { type: 'office', title: 'Felt', floorRef: 'floor-canal', capacity: 2 },
    { type: 'office', title: 'Bridge', floorRef: 'floor-canal', capacity: 10 },
    {
      type: 'parkingLot',
      title: 'Towpath yard',
      capacity: 5,
      money: 2,
      plans: ['plan-parking'],
      popularity: 0.3,
    },
    { type: 'parkingLot', title: 'Wharf Road kerb', capacity: 1, money: 3, popularity: 0.5 },
    { type: 'equipment', title: 'Projector on wheels', capacity: 2, money: 5, popularity: 0.3 },
    { type: 'equipment', title: 'Folding chairs', capacity: 40, popularity: 0.2 },
    { type: 'equipment', title: 'Loudspeaker', capacity: 1, money: 8, credits: 1, popularity: 0.2 },
  ];
}

function createHours(from: string, to: string): ResourceDraft['schedule'] {
  const days = {
    monday: true,
    tuesday: true,
    wednesday: true,
    thursday: true,
    friday: true,
    saturday: true,
    sunday: true,
  };
  return { enabled: true, default: { items: [{ days, hours: { from, to } }], closedDays: [] } };
}

const ELSEWHERE: Record<string, ResourceDraft[]> = {
  berlin: [
    {
      type: 'room',
      title: 'Schmelzofen',
      capacity: 10,
      money: 28,
      credits: 4,
      popularity: 0.4,
    },
    {
      type: 'room',
      title: 'Kittkammer',
      capacity: 2,
      money: 9,
      credits: 1,
      plans: ['plan-workshop'],
    },
    {
      type: 'hotDesk',
      title: 'Hinterhaus',
      capacity: 16,
      money: 3.5,
      credits: 0.5,
      plans: ['plan-ten-days'],
      popularity: 0.5,
    },
    { type: 'dedicatedDesk', title: 'Fensterplatz 4' },
    { type: 'parkingLot', title: 'Erster Hof', capacity: 3, money: 1.5 },
    { type: 'equipment', title: 'Diaprojektor', capacity: 1, money: 4 },
  ],
  dubai: [
    {
      id: 'room-majlis',
      type: 'room',
      title: 'المجلس الكبير',
      capacity: 12,
      money: 150,
      credits: 5,
      popularity: 0.3,
    },
    {
      id: 'desk-courtyard',
      type: 'hotDesk',
      title: 'طاولة الفناء',
      capacity: 10,
      money: 25,
      credits: 1,
    },
  ],
  seoul: [
    {
      id: 'room-type',
      type: 'room',
      title: '활자실',
      capacity: 6,
      money: 22000,
      credits: 3,
      popularity: 0.3,
    },
    {
      id: 'desk-rooftop',
      type: 'hotDesk',
      title: '옥상 앞 자리',
      capacity: 9,
      money: 4000,
      credits: 0.5,
    },
  ],
};
