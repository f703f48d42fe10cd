import type {
  SupportTicket,
  SupportTicketStatus,
  SupportTicketType,
  TicketActivity,
  TicketActivityAttachment,
} from '../../src/rules/records/support.ts';
import type { Days } from './days.ts';
import { MAIN_MEMBER_ID } from './people.ts';
import { createRandom } from './random.ts';
import type { With } from './with.ts';

export type StoredSupportTicket = With<
  Omit<SupportTicket, 'userRequester' | 'userAssignee' | 'membershipRequester' | 'membershipAssignee'>,
  'description' | 'status' | 'type' | 'updateDate'
> & { userRefRequester: string; userRefAssignee?: string };

/** Without a `userRef`, the platform did it by itself. */
export type StoredTicketActivity = Pick<TicketActivity, 'createDate' | 'id' | 'type'> & {
  ticketRef: string;
  userRef?: string;
  text?: string;
  attachments?: TicketActivityAttachment[];
  status?: SupportTicketStatus;
  userRefAssignee?: string;
  userRefAssigneeBefore?: string;
};

export function makeSupportTicket(fields: Partial<StoredSupportTicket> = {}): StoredSupportTicket {
  const now = new Date().toISOString();
  return {
    id: 'support-new',
    number: 1,
    type: 'other',
    status: 'new',
    description: 'The kettle sings.',
    createDate: now,
    updateDate: now,
    locationRef: 'london',
    userRefRequester: MAIN_MEMBER_ID,
    ...fields,
  };
}

export function makeTicketActivity(fields: Partial<StoredTicketActivity> = {}): StoredTicketActivity {
  return {
    id: 'activity-new',
    ticketRef: 'support-new',
    type: 'comment',
    createDate: new Date().toISOString(),
    userRef: 'user-tomasz',
    ...fields,
  };
}

export function createSupport(url: string, days: Days) {
  const tickets: StoredSupportTicket[] = [];
  const activities: StoredTicketActivity[] = [];
  for (const [locationRef, drafts] of Object.entries(createDrafts())) {
    const oldestFirst = [...drafts].sort((one, other) => other.age - one.age);
    drafts.forEach((draft, index) => {
      const { age, description, events = [], requester = MAIN_MEMBER_ID, type } = draft;
      const id = `support-${locationRef}-${index + 1}`;
      const history: Event[] = [{ type: 'ticketCreated', userRef: requester, after: 0 }, ...events];
      const mine = history.map(({ after, picture, ...event }, step) =>
        makeTicketActivity({
          userRef: undefined,
          ...event,
          ...(picture && { attachments: [makePicture(url, id)] }),
          id: `${id}-${step + 1}`,
          ticketRef: id,
          createDate: days.minutesAgo(age - after),
        }),
      );
      activities.push(...mine);
      tickets.push(
        makeSupportTicket({
          id,
          number: oldestFirst.indexOf(draft) + 1,
          type,
          description,
          status: mine.findLast(({ status }) => status)?.status ?? 'new',
          userRefAssignee: mine.findLast((activity) => activity.type === 'assigneeUpdated')?.userRefAssignee,
          createDate: mine[0]!.createDate,
          updateDate: mine.at(-1)!.createDate,
          locationRef,
          userRefRequester: requester,
        }),
      );
    });
  }
  return { tickets, activities };
}

type Event = Omit<StoredTicketActivity, 'createDate' | 'id' | 'ticketRef'> & {
  /** Minutes after the ticket was made. */
  after: number;
  picture?: true;
};

type Draft = {
  type: SupportTicketType;
  description: string;
  requester?: string;
  /** Minutes since it was made. */
  age: number;
  /** The oldest first. */
  events?: Event[];
};

const HOUR = 60;
const DAY = 24 * HOUR;
const tomasz = 'user-tomasz';
const ingrid = 'user-ingrid';

const createDrafts = (): Record<string, Draft[]> => ({
  london: [
    {
      type: 'temperatureAndVentilation',
      description:
        'The canal windows on the second floor no longer close. It is fine until the geese wake up.',
      age: 3 * HOUR,
      events: [
        { type: 'comment', userRef: MAIN_MEMBER_ID, text: 'This is the one that moves.', after: 4 },
        { type: 'comment', userRef: MAIN_MEMBER_ID, picture: true, after: 5 },
        { type: 'assigneeUpdated', userRef: tomasz, userRefAssignee: tomasz, after: 30 },
        { type: 'statusUpdated', userRef: tomasz, status: 'inProgress', after: 31 },
        {
          type: 'comment',
          userRef: tomasz,
          text: 'A joiner comes at four. Until then there are warm seats next to the kitchen, or call me: +44 20 7946 0120.',
          after: 35,
        },
      ],
    },
    {
      type: 'accountAndBilling',
      description:
        'Could the invoices name our new address? It is on https://lantern.example/whitfield-maps.',
      age: 2 * DAY,
    },
    {
      type: 'printing',
      description: 'The printer on the ground floor adds a thin green line to every coast.',
      age: 20 * DAY,
      events: [
        { type: 'assigneeUpdated', userRefAssignee: 'user-london-5', after: HOUR },
        {
          type: 'assigneeUpdated',
          userRef: tomasz,
          userRefAssignee: tomasz,
          userRefAssigneeBefore: 'user-london-5',
          after: DAY,
        },
        {
          type: 'comment',
          userRef: tomasz,
          text: 'New drum. The coasts should be quiet again.',
          after: 2 * DAY,
        },
        { type: 'statusUpdated', userRef: tomasz, status: 'solved', after: 2 * DAY + 1 },
        { type: 'assigneeUpdated', userRefAssigneeBefore: tomasz, after: 9 * DAY },
        { type: 'statusUpdated', status: 'closed', after: 9 * DAY },
      ],
    },
    ...createCrowd(),
  ],
  berlin: [
    {
      type: 'access',
      description: 'Meine Karte öffnet das Tor, aber nicht die Tür zur Werkstatt.',
      age: 5 * DAY,
      events: [
        { type: 'assigneeUpdated', userRef: ingrid, userRefAssignee: ingrid, after: 2 * HOUR },
        {
          type: 'comment',
          userRef: ingrid,
          text: 'Bitte einmal neu anmelden, dann geht es.',
          after: 3 * HOUR,
        },
        { type: 'statusUpdated', userRef: ingrid, status: 'solved', after: DAY },
      ],
    },
  ],
});

function createCrowd(): Draft[] {
  return Array.from({ length: 24 }, (_, index) => {
    const random = createRandom(`ticket ${index}`);
    const [type, description] = random.pick(REPORTS);
    const status = random.pick(['new', 'inProgress', 'solved', 'closed'] as const);
    return {
      type,
      description,
      requester: `user-london-${random.between(7, 60)}`,
      age: (2 + index * 3) * DAY + random.between(0, 600),
      events: [
        ...(random.chance(0.6)
          ? [{ type: 'assigneeUpdated', userRef: tomasz, userRefAssignee: tomasz, after: 2 * HOUR }]
          : []),
        ...(status === 'new' ? [] : [{ type: 'statusUpdated', userRef: tomasz, status, after: DAY }]),
      ],
    };
  });
}

const REPORTS: [SupportTicketType, string][] = [
  ['internet', 'The connection drops whenever somebody in Adagio starts a call.'],
  ['cleaning', 'There is glitter in the phone box again.'],
  ['noiseAndAcoustics', 'The lift hums in F sharp. We are trying to tune a piano.'],
  ['repairAndMaintenance', 'One wheel of the chair at desk 11 has retired.'],
  ['mailAndPackages', 'A parcel for me was signed for by “Biscuit”.'],
  ['bookings', 'Can a room be booked for half an hour at lunch?'],
  ['websiteAndApp', 'The floor plan shows the kitchen where the roof is.'],
];

function makePicture(url: string, id: string): TicketActivityAttachment {
  return {
    key: `pictures/art/${id}.png`,
    url: `${url}/pictures/art/${id}.png`,
    mime: 'image/png',
    name: 'window.png',
    size: 48_211,
    width: 720,
    height: 480,
  };
}
