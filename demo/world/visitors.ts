import type { Visit, Visitor, VisitRequest } from '../../src/rules/records/visitors.ts';
import type { Days } from './days.ts';
import type { Location } from './locations.ts';
import { MAIN_MEMBER_ID } from './people.ts';
import { createRandom } from './random.ts';
import type { With } from './with.ts';

export type StoredVisit = With<
  Omit<Visit, 'location' | 'organization' | 'organizationRef' | 'userHost'>,
  'createDate' | 'locationRef'
> & { userRefHost: string };

export function makeVisit(fields: Partial<StoredVisit> = {}): StoredVisit {
  const now = new Date().toISOString();
  return {
    id: 'visit-new',
    date: now,
    createDate: now,
    code: '1047',
    locationRef: 'london',
    userRefHost: MAIN_MEMBER_ID,
    visitor: { name: 'Ada', surname: 'Thorne', email: 'ada@mail.example' },
    ...fields,
  };
}

export function makeVisitRequest(fields: Partial<VisitRequest> = {}): VisitRequest {
  return {
    id: 'visit-request-new',
    organizationRef: 'london',
    createDate: new Date().toISOString(),
    visitorName: 'Ada',
    visitorSurname: 'Thorne',
    visitorEmail: 'ada@mail.example',
    userRefHost: MAIN_MEMBER_ID,
    ...fields,
  };
}

export function createVisits(locations: Location[], days: Days): StoredVisit[] {
  const { timezoneId } = locations.find(({ id }) => id === 'london')!;
  const received = Array.from({ length: 60 }, (_, index) => {
    const id = `visit-${index + 1}`;
    const random = createRandom(id);
    const day = 5 - Math.floor(index * 3.5);
    const date = days.at(day, random.pick(['09:30', '11:00', '14:15', '16:00']), timezoneId);
    const isPast = date < days.now.toISOString();
    const after = (minutes: number) => new Date(Date.parse(date) + minutes * 60_000).toISOString();
    return makeVisit({
      id,
      date,
      createDate: after(-2 * 24 * 60),
      code: String(random.between(1000, 9999)),
      visitor: random.pick(GUESTS),
      ...(isPast ? { checkInDate: after(4), checkOutDate: after(random.between(30, 180)) } : {}),
      ...(index % 6 === 5 ? { visitRequestRef: `visit-request-of-${id}` } : {}),
    });
  });
  const berlin = locations.find(({ id }) => id === 'berlin')!;
  const own = makeVisit({
    id: 'visit-berlin',
    date: days.at(3, '14:00', berlin.timezoneId),
    createDate: days.daysAgo(1),
    code: '4182',
    locationRef: berlin.id,
    userRefHost: 'user-ingrid',
    userRefVisitor: MAIN_MEMBER_ID,
    visitor: { name: 'Nora', surname: 'Whitfield', email: 'nora@lantern.example' },
  });
  return [...received, own];
}

export function createVisitRequests(days: Days): VisitRequest[] {
  return GUESTS.slice(0, 2).map(({ email, name, phoneNumber, surname }, index) =>
    makeVisitRequest({
      id: `visit-request-${index + 1}`,
      createDate: days.minutesAgo(25 + index * 26 * 60),
      visitorName: name,
      visitorSurname: surname,
      visitorEmail: email,
      visitorPhoneNumber: phoneNumber,
    }),
  );
}

const GUESTS: Visitor[] = [
  { name: 'Idris', surname: 'Calloway', email: 'idris@mail.example', phoneNumber: '+447700900123' },
  { name: 'Femke', surname: 'de Wit', email: 'femke@mail.example' },
  { name: 'Rosalind', surname: 'Achebe', email: 'rosalind@mail.example', phoneNumber: '+447700900456' },
  { name: 'Otto', email: 'otto@mail.example' },
  { name: '지우', surname: '박', email: 'jiwoo@mail.example' },
  { name: 'Marguerite', surname: 'Fontaine-Beaulieu', email: 'marguerite@mail.example' },
];
