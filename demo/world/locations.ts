import type { Organization } from '../../src/rules/records/locations.ts';
import type { Schedule, Weekday } from '../../src/rules/records/schedules.ts';
import type { Days } from './days.ts';
import type { With } from './with.ts';

export type Location = With<
  Organization,
  'timezoneId' | 'currencyCode' | 'descriptionLocale' | 'description' | 'media'
> & {
  /** Share of other locations' credits that can be spent here, in percent. */
  foreignCreditsPercent?: number;
  /** Purchases can be paid at the front desk. */
  externalPaymentsEnabled?: boolean;
};

export function makeLocation(fields: Partial<Location> = {}): Location {
  return {
    ...EVERYTHING_ON,
    id: 'pier',
    title: 'Pier',
    description: '',
    descriptionLocale: 'en',
    media: [],
    address: '1 Pier, London',
    location: { latitude: 51.5, longitude: 0 },
    timezoneId: 'Europe/London',
    currencyCode: 'GBP',
    ...fields,
  };
}

export function createLocations(url: string, days: Days): Location[] {
  return [london(), berlin(), dubai(), seoul(), saoPaulo()].map(({ pictures, hours, ...location }) => ({
    ...location,
    schedule:
      hours &&
      schedule(hours, (daysFromToday) =>
        days.at(daysFromToday, '12:00', location.timezoneId).slice('2000-'.length, '2000-01-01'.length),
      ),
    media: pictures.map((picture) => ({
      key: `pictures/rooms/${picture}.png`,
      url: `${url}/pictures/rooms/${picture}.png`,
      mime: 'image/png',
      width: 720,
      height: 480,
    })),
  }));
}

type Hours = [from: string, to: string];
type WeekHours = { weekdays: Hours; weekend?: Hours; visitors?: Hours };
type Draft = Omit<Location, 'media' | 'schedule'> & { pictures: string[]; hours?: WeekHours };

const CONNECTED = 'INTEGRATION_CONNECTION_STATUS_CONNECTED';
const DISCONNECTED = 'INTEGRATION_CONNECTION_STATUS_DISCONNECTED';

const EVERYTHING_ON = {
  benefitsEnabled: true,
  deskBookingEnabled: true,
  equipmentEnabled: true,
  eventsEnabled: true,
  officesEnabled: true,
  parkingEnabled: true,
  roomBookingEnabled: true,
  servicesEnabled: true,
  streamEnabled: true,
  supportEnabled: true,
  visitorsEnabled: true,
  visitorsCheckOutEnabled: true,
  requestToJoinEnabled: true,
  creditsEnabled: true,
  dayPassesEnabled: true,
  dayPassesUsageLimit: 'unlimited',
  chargeCardEnabled: true,
  planSelfSignupAvailable: true,
  benefitsVisibilityType: 'members',
  brivoAccessVisibilityType: 'members',
  communityVisibilityType: 'networkMembers',
  desksVisibilityType: 'public',
  equipmentVisibilityType: 'networkMembers',
  eventsVisibilityType: 'public',
  informationVisibilityType: 'public',
  kisiAccessVisibilityType: 'members',
  membershipVisibilityType: 'public',
  officesVisibilityType: 'public',
  parkingVisibilityType: 'networkMembers',
  roomsVisibilityType: 'public',
  servicesVisibilityType: 'public',
  streamVisibilityType: 'networkMembers',
  streamCommentsVisibilityType: 'networkMembers',
  streamPostPermissionType: 'members',
  streamCommentPermissionType: 'networkMembers',
  supportVisibilityType: 'members',
  visitorsVisibilityType: 'members',
  deskBookingPeriod: 'BOOKING_PERIOD_ONE_MONTH',
  roomBookingPeriod: 'BOOKING_PERIOD_THREE_MONTHS',
  officeBookingPeriod: 'BOOKING_PERIOD_SIX_MONTHS',
  parkingBookingPeriod: 'BOOKING_PERIOD_TWO_WEEKS',
  equipmentBookingPeriod: 'BOOKING_PERIOD_ONE_MONTH',
  brivoConnectionStatus: DISCONNECTED,
  kisiConnectionStatus: DISCONNECTED,
  iwConnectionStatus: DISCONNECTED,
  stripeConnectionStatus: CONNECTED,
  printersIntegrationType: null,
} satisfies Partial<Location>;

function london(): Draft {
  return {
    ...EVERYTHING_ON,
    id: 'london',
    title: 'Wharf Road',
    description: [
      'Four floors of a former piano warehouse on the canal. **Quiet desks** are upstairs, the *loud* ones are next to the kitchen, and the dog is called Biscuit.',
      '',
      '- Step-free entrance from the towpath',
      '- Showers and 40 bicycle hooks in the basement',
      '- Coffee until it runs out, usually at four',
    ].join('\n'),
    descriptionLocale: 'en',
    pictures: ['wharf-lounge', 'wharf-desks', 'wharf-meeting', 'wharf-kitchen'],
    address: '41 Wharf Road, London N1 7ZZ',
    location: { latitude: 51.5327, longitude: -0.0955 },
    phoneNumber: '+44 20 7946 0120',
    email: 'wharfroad@lantern.example',
    link: 'https://lantern.example/wharf-road',
    wifiSSID: 'Lantern Wharf',
    wifiPassword: 'biscuit-naps-at-noon',
    policyDetails: [
      'Rooms and desks can be cancelled free of charge until the time named on the booking.',
      '',
      'Later than that we keep half of the price, because somebody else could have had the room.',
    ].join('\n'),
    hours: { weekdays: ['07:00', '22:00'], weekend: ['09:00', '18:00'], visitors: ['09:00', '18:00'] },
    timezoneId: 'Europe/London',
    currencyCode: 'GBP',
    taxEnabled: true,
    taxRate: 20,
    taxIsInclusive: true,
    foreignCreditsPercent: 50,
    fondyConnectionStatus: CONNECTED,
    kisiConnectionStatus: CONNECTED,
    iwConnectionStatus: CONNECTED,
    printersIntegrationType: 'PRINTERS_INTEGRATION_SINDOH',
  };
}

function berlin(): Draft {
  return {
    ...EVERYTHING_ON,
    id: 'berlin',
    title: 'Alte Glaserei',
    description: [
      'Eine Glaserei aus dem Jahr 1908 mit zwei Höfen, hohen Fenstern und einer Werkbank, die jetzt die Theke ist.',
      'Im **Vorderhaus** wird telefoniert, im **Hinterhaus** nicht.',
      '',
      'Der Eingang liegt im zweiten Hof. Bitte nach 20 Uhr leise durchs Treppenhaus gehen.',
    ].join('\n'),
    descriptionLocale: 'de',
    pictures: ['glaserei-hof', 'glaserei-studio', 'glaserei-theke'],
    address: 'Glaserstraße 14, 10999 Berlin',
    location: { latitude: 52.4986, longitude: 13.4247 },
    phoneNumber: '+49 30 23125 140',
    email: 'glaserei@lantern.example',
    link: 'lantern.example/glaserei',
    wifiSSID: 'Glaserei',
    wifiPassword: 'zweiter-hof-links',
    policyDetails:
      'Stornierungen sind bis zu der Frist kostenlos, die bei der Buchung steht. Danach berechnen wir den vollen Preis.',
    hours: { weekdays: ['00:00', '24:00'], weekend: ['00:00', '24:00'], visitors: ['09:00', '18:00'] },
    timezoneId: 'Europe/Berlin',
    currencyCode: 'EUR',
    taxEnabled: true,
    taxRate: 19,
    taxIsInclusive: false,
    dayPassesUsageLimit: 'onePerDay',
    foreignCreditsPercent: 0,
    externalPaymentsEnabled: true,
    brivoConnectionStatus: CONNECTED,
  };
}

function dubai(): Draft {
  return {
    ...EVERYTHING_ON,
    id: 'dubai',
    title: 'بيت الخور',
    description: [
      'بيت تجاري قديم على ضفة الخور، بفناء مظلل وبرجي هواء ومكاتب هادئة في الطابق العلوي.',
      'القهوة والتمر في الفناء كل يوم **من الرابعة عصرًا**.',
      '',
      'قاعة الاجتماعات الكبيرة تتسع لاثني عشر شخصًا، والمصلى في الطابق الأرضي.',
    ].join('\n'),
    descriptionLocale: 'ar',
    pictures: ['khor-courtyard', 'khor-library', 'khor-terrace'],
    address: 'شارع السيف ٢٢، الشندغة، دبي',
    location: { latitude: 25.2664, longitude: 55.2925 },
    phoneNumber: '+971 4 555 0142',
    email: 'khor@lantern.example',
    link: 'https://lantern.example/khor',
    wifiSSID: 'Bayt Al Khor',
    wifiPassword: 'qahwa-at-four',
    policyDetails: 'يمكن إلغاء الحجز مجانًا حتى الموعد المذكور فيه.',
    hours: { weekdays: ['08:00', '20:00'], weekend: ['10:00', '16:00'], visitors: ['09:00', '17:00'] },
    timezoneId: 'Asia/Dubai',
    currencyCode: 'AED',
    taxEnabled: true,
    taxRate: 5,
    taxIsInclusive: true,
    visitorsCheckOutEnabled: false,
    parkingEnabled: false,
  };
}

function seoul(): Draft {
  return {
    ...EVERYTHING_ON,
    id: 'seoul',
    title: '성수 인쇄소',
    description: [
      '옛 인쇄소를 고쳐 만든 공간입니다. 1층은 카페와 이벤트 홀, 2층과 3층은 조용한 업무 공간입니다.',
      '**옥상 정원**은 날씨가 좋은 날 저녁 9시까지 열려 있습니다.',
    ].join('\n'),
    descriptionLocale: 'ko',
    pictures: ['seongsu-print', 'seongsu-hall'],
    address: '서울특별시 성동구 인쇄로 27',
    location: { latitude: 37.5446, longitude: 127.0559 },
    phoneNumber: '+82 2 555 0127',
    email: 'seongsu@lantern.example',
    link: 'https://lantern.example/seongsu',
    wifiSSID: 'Seongsu Press',
    wifiPassword: 'ink-never-dries',
    policyDetails: '',
    hours: { weekdays: ['08:00', '23:00'], weekend: ['10:00', '19:00'] },
    timezoneId: 'Asia/Seoul',
    currencyCode: 'KRW',
    taxEnabled: false,
    officesEnabled: false,
    benefitsEnabled: false,
    requestToJoinEnabled: false,
    communityVisibilityType: 'members',
    roomsVisibilityType: 'networkMembers',
    supportVisibilityType: 'public',
  };
}

/** Opens next season: little more than a name so far. */
function saoPaulo(): Draft {
  return {
    id: 'sao-paulo',
    title: 'Casa Jatobá',
    description: 'Abrimos em breve. Por enquanto, venha tomar um café no jardim às quintas-feiras.',
    descriptionLocale: 'pt',
    pictures: [],
    address: '',
    location: { latitude: -23.5536, longitude: -46.6912 },
    phoneNumber: '',
    email: 'jatoba@lantern.example',
    link: '',
    wifiSSID: '',
    wifiPassword: '',
    policyDetails: '',
    timezoneId: 'America/Sao_Paulo',
    currencyCode: '',
    taxEnabled: false,
    creditsEnabled: false,
    dayPassesEnabled: false,
    dayPassesUsageLimit: 'unlimited',
    chargeCardEnabled: false,
    planSelfSignupAvailable: false,
    benefitsEnabled: false,
    deskBookingEnabled: false,
    equipmentEnabled: false,
    eventsEnabled: false,
    officesEnabled: false,
    parkingEnabled: false,
    roomBookingEnabled: false,
    servicesEnabled: false,
    streamEnabled: false,
    supportEnabled: false,
    visitorsEnabled: false,
    visitorsCheckOutEnabled: false,
    requestToJoinEnabled: true,
    communityVisibilityType: 'admins',
    informationVisibilityType: 'public',
    membershipVisibilityType: 'members',
    brivoConnectionStatus: DISCONNECTED,
    kisiConnectionStatus: DISCONNECTED,
    iwConnectionStatus: DISCONNECTED,
    stripeConnectionStatus: DISCONNECTED,
    printersIntegrationType: null,
  };
}

/** Days from today. */
export const CLOSED_DAY = 16;

const WORKDAYS: Weekday[] = ['monday', 'tuesday', 'wednesday', 'thursday', 'friday'];
const WEEKEND: Weekday[] = ['saturday', 'sunday'];

// Closed days move with today: on a real holiday, tests would find every location closed.
function schedule(hours: WeekHours, monthDay: (daysFromToday: number) => string): Schedule {
  return {
    enabled: true,
    default: {
      items: [
        item(WORKDAYS, hours.weekdays),
        ...(hours.weekend === undefined ? [] : [item(WEEKEND, hours.weekend)]),
      ],
      closedDays: [monthDay(CLOSED_DAY)],
    },
    public: {
      enabled: hours.visitors !== undefined,
      items: [item(WORKDAYS, hours.visitors ?? hours.weekdays)],
      closedDays: [monthDay(CLOSED_DAY), monthDay(CLOSED_DAY + 7)],
    },
  };
}

function item(openDays: Weekday[], [from, to]: Hours) {
  const flags = [...WORKDAYS, ...WEEKEND].map((day) => [day, openDays.includes(day)] as const);
  return { days: Object.fromEntries(flags), hours: { from, to } };
}
