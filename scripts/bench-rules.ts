import { getOffers } from '../src/booking/offers.ts';
import { getRelativeInterval } from '../src/rules/date-texts.ts';
import { createAppIntl } from '../src/rules/intl.ts';
import { formatName } from '../src/rules/names.ts';
import { getPaymentPrice } from '../src/rules/prices.ts';
import { listSearch } from '../src/rules/search.ts';
import { getTransactionMoneyStatusTranslationNew } from '../src/rules/transactions.ts';

print('1,000 rows of date range, price and status', 50, timeRows);
print('the day of 200 desks with 2,000 bookings', 30, timeDesks);
print('slowest keystroke of a search over 5,000 people', 30, timeSearch);

function print(name: string, limit: number, run: () => number) {
  const times = Array.from({ length: 9 }, run).sort((a, b) => a - b);
  console.log(`${name}: ${times[4]!.toFixed(1)} ms (limit ${limit} ms)`);
}

function timeRows(): number {
  const intl = createAppIntl({ locale: 'en' });
  const start = Date.UTC(2025, 0, 1, 9);
  return time(() => {
    for (let row = 0; row < 1000; row += 1) {
      const startDate = new Date(start + row * 5_400_000);
      const endDate = new Date(startDate.getTime() + 7_200_000);
      getRelativeInterval({ startDate, endDate, intl, timezoneId: 'Europe/Berlin' }, Date.now());
      getPaymentPrice({
        intl,
        payment: { price: { type: 'money', money: { grossAmount: row, currencyCode: 'EUR' } } },
      });
      getTransactionMoneyStatusTranslationNew({ intl, status: 'pending' });
    }
  });
}

function timeDesks(): number {
  const days = {
    monday: true,
    tuesday: true,
    wednesday: true,
    thursday: true,
    friday: true,
    saturday: true,
    sunday: true,
  };
  const schedule = { enabled: true, default: { items: [{ days, hours: { from: '07:00', to: '22:00' } }] } };
  const organization = { schedule, timezoneId: 'Europe/London' };
  const resources = Array.from({ length: 200 }, (_, index) => ({
    id: `desk-${index}`,
    type: 'hotDesk' as const,
    title: `Desk ${index}`,
    bookingStepMinutes: 15,
    capacity: 12,
    maximumTime: 720,
    minimumTime: 60,
  }));
  const opening = Date.UTC(2025, 0, 7, 7);
  const bookings = new Map(
    resources.map(({ id }) => [
      id,
      Array.from({ length: 10 }, (_, index) => ({
        id: `${id}-${index}`,
        organizationRef: 'london',
        resourceRef: id,
        startDate: new Date(opening + index * 3_600_000).toISOString(),
        endDate: new Date(opening + (index + 2) * 3_600_000).toISOString(),
        userRefOwner: 'user',
      })),
    ]),
  );
  const day = { dateObject: { year: 2025, month: 0, day: 7 }, membership: undefined, roleType: undefined };
  return time(() => getOffers({ ...day, bookings, now: opening, organization, resources, seats: 3 }));
}

function timeSearch(): number {
  const names = ['Anna', 'Юлия', 'Émile', 'John', 'Nguyễn', 'Mohammed', 'Søren', 'Zoë', 'Andrea', 'Li'];
  const surnames = ['Berg', 'Smith', 'Щукина', 'Müller', 'García', 'Kim', 'Ivanov', 'O’Neil', 'Bernard'];
  const works = ['designs chairs', 'writes software', 'teaches yoga', 'translates novels', 'brews coffee'];
  const people = Array.from({ length: 5000 }, (_, index) => ({
    fullName: formatName(names[index % names.length], surnames[index % surnames.length]),
    about: `Member number ${index} ${works[index % works.length]} and likes long walks and good books.`,
    email: `member${index}@example.com`,
    phoneNumber: `+49 30 ${100_000 + index}`,
    company: `Company ${index % 300}`,
  }));
  const search = listSearch<(typeof people)[number]>({
    fullName: (person) => person.fullName,
    about: (person) => person.about,
    email: (person) => person.email,
    phoneNumber: (person) => person.phoneNumber,
    company: (person) => person.company,
  });
  const query = 'anna berg';
  return Math.max(...Array.from(query, (_, index) => time(() => search(people, query.slice(0, index + 1)))));
}

function time(run: () => void): number {
  const start = performance.now();
  run();
  return performance.now() - start;
}
