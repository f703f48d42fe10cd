import type { StoredEvent } from './events.ts';

export type EventDraft = Partial<Omit<StoredEvent, 'price'>> & {
  locationRef: string;
  title: string;
  picture?: string;
  /** Days from today, and local times. */
  on: [day: number, from: string, to: string, lastDay?: number];
  money?: number;
  credits?: number;
  limit?: number;
  /** Free places of `limit`. */
  left?: number;
};

export const EVENTS: Record<string, EventDraft> = {
  'event-soup': {
    locationRef: 'london',
    title: 'Soup and small disasters',
    description:
      'Three members tell what went wrong this month. Everybody else eats soup.\n\n- Bring a spoon\n- #soup',
    venue: 'The kitchen',
    picture: 'art/soup-and-small-disasters',
    on: [2, '18:30', '20:30'],
  },
  'event-drawing': {
    locationRef: 'london',
    title: 'Drawing the canal from memory',
    description: 'Forty minutes of looking, forty of drawing. **Pencils are there**; talent is not required.',
    venue: 'Third floor, by the big windows',
    picture: 'art/canal-from-memory',
    on: [5, '17:00', '18:30'],
    money: 12,
    credits: 1.5,
    limit: 24,
  },
  'event-last-seat': {
    locationRef: 'london',
    title: 'How to tune a piano in a hurry',
    venue: 'The Sounding Board',
    picture: 'rooms/wharf-hall',
    on: [6, '19:00', '21:00'],
    money: 15,
    limit: 10,
    left: 1,
  },
  'event-sold-out': {
    locationRef: 'london',
    title: 'Midnight kayaks',
    venue: 'Towpath',
    picture: 'art/midnight-kayaks',
    on: [8, '23:00', '24:00'],
    money: 20,
    limit: 8,
    left: 0,
  },
  'event-credits': {
    locationRef: 'london',
    title: 'Desk yoga for sceptics',
    description: 'For credits only.',
    venue: 'Canal windows',
    on: [3, '12:30', '13:00'],
    credits: 1,
    refundThreshold: 'noRefund',
  },
  'event-canceled': {
    locationRef: 'london',
    title: 'Open-air cinema in the yard',
    venue: 'Towpath yard',
    picture: 'art/open-air-cinema',
    on: [4, '21:00', '23:00'],
    money: 6,
  },
  'event-festival': {
    locationRef: 'london',
    title: 'Four days of wooden toys',
    description: 'Drop in whenever you like.',
    venue: 'All floors',
    picture: 'art/wooden-toys',
    on: [10, '10:00', '18:00', 13],
    money: 9,
    refundThreshold: 'oneWeek',
  },
  'event-by-letter': {
    locationRef: 'london',
    title: 'Dinner with the lock-keeper',
    description: 'Write him a letter. He chooses.',
    venue: '',
    on: [12, '19:00', '22:00'],
    applicationType: 'request',
  },
  'event-bare': {
    locationRef: 'london',
    title: 'Something with bees',
    venue: null,
    on: [15, '10:00', '10:00'],
    endDate: null,
  },
  'event-novel': {
    locationRef: 'london',
    title: 'Reading a novel aloud, all of it',
    description: Array.from(
      { length: 1400 },
      (_, index) =>
        `**Chapter ${index + 1}.** It was raining on the canal, and *nobody* had closed the window. [More](https://lantern.example/novel/${index + 1})`,
    ).join('\n\n'),
    venue: 'The lounge',
    on: [20, '09:00', '21:00'],
  },
  'event-glass': {
    locationRef: 'berlin',
    title: 'Glasblasen für Ungeduldige',
    description: 'Ein Abend am Ofen mit der letzten Glasbläserin des Hauses. Geschlossene Schuhe, bitte.',
    venue: 'Werkstatt im zweiten Hof',
    picture: 'rooms/glaserei-theke-ofen',
    on: [7, '18:30', '20:30'],
    money: 35,
    limit: 12,
    left: 2,
  },
};

export const SERIES: Omit<EventDraft, 'on'>[] = [
  {
    locationRef: 'london',
    title: 'Choir without an audience',
    description: 'We sing for an hour and never perform.',
    venue: 'The Sounding Board',
    picture: 'rooms/wharf-hall',
    money: 8,
    credits: 1,
  },
  {
    locationRef: 'london',
    title: 'Repair café',
    description: 'Toasters, trousers, bicycles. No phones.',
    venue: 'Workbench on the ground floor',
    picture: 'art/repair-cafe',
  },
  {
    locationRef: 'berlin',
    title: 'Steuererklärung, aber gemeinsam',
    description: 'Belege mitbringen. Es gibt Kuchen und jemanden, der das schon einmal gemacht hat.',
    venue: '',
    picture: 'art/steuererklaerung',
  },
  {
    locationRef: 'london',
    title: 'Maps nobody asked for',
    description: 'Show one, take one home.',
    venue: 'The lounge',
    picture: 'art/maps-nobody-asked-for',
    money: 5,
    limit: 30,
  },
  {
    locationRef: 'berlin',
    title: 'Flohmarkt im Hinterhaus',
    description: 'Tische stehen da, Decken bitte selbst mitbringen.',
    venue: 'Hinterhaus',
    picture: 'rooms/glaserei-hof',
    money: 3,
  },
];
