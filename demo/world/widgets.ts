import type { Days } from './days.ts';
import type { Location } from './locations.ts';
import { MAIN_MEMBER_EMAIL, type Person } from './people.ts';

/** A card at the top of the home page: its type, and the record that it is about. */
export type Widget = {
  userRef: string;
  item: { type: `WIDGET_ITEM_TYPE_${string}` } & Record<string, unknown>;
};

/** What is next for the main member. A family that keeps such records itself takes over their cards. */
export function createWidgets(people: Person[], locations: Location[], days: Days): Widget[] {
  const userRef = people.find(({ user }) => user.email === MAIN_MEMBER_EMAIL)!.user.id;
  const [london, berlin] = ['london', 'berlin'].map((id) =>
    locations.find((location) => location.id === id)!,
  ) as [Location, Location];
  const place = ({ id, title, timezoneId, visitorsCheckOutEnabled }: Location) => ({
    id,
    title,
    timezoneId,
    visitorsCheckOutEnabled,
  });
  return [
    {
      userRef,
      item: {
        type: 'WIDGET_ITEM_TYPE_BOOKING',
        booking: {
          id: 'booking-1',
          organizationRef: london.id,
          title: 'Map room: spring edition',
          startDate: days.at(1, '10:00', london.timezoneId),
          endDate: days.at(1, '11:30', london.timezoneId),
          userRefOwner: userRef,
          resource: { type: 'room', title: 'Steinway', organization: place(london) },
        },
      },
    },
    {
      userRef,
      item: {
        type: 'WIDGET_ITEM_TYPE_EVENT_USER',
        eventTicket: {
          id: 'ticket-1',
          event: {
            title: 'Soup and small disasters',
            venue: 'The kitchen',
            startDate: days.at(2, '18:30', london.timezoneId),
            endDate: days.at(2, '20:00', london.timezoneId),
            location: place(london),
          },
          transaction: { status: 'succeeded' },
        },
      },
    },
    {
      userRef,
      item: {
        type: 'WIDGET_ITEM_TYPE_INVOICE',
        invoice: {
          id: 'invoice-1',
          organizationRef: berlin.id,
          companyRef: null,
          title: 'GL-1047',
          amount: 83.3,
          currencyCode: berlin.currencyCode,
        },
      },
    },
    {
      userRef,
      item: {
        type: 'WIDGET_ITEM_TYPE_VISIT',
        visit: {
          id: 'visit-1',
          date: days.at(3, '14:00', berlin.timezoneId),
          code: '4182',
          checkInDate: null,
          organization: place(berlin),
        },
      },
    },
  ];
}
