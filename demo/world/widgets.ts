import type { Days } from './days.ts';
import type { Location } from './locations.ts';
import { MAIN_MEMBER_ID } from './people.ts';

/** A card at the top of the home page: its type, and the record that it is about. */
export type Widget = {
  userRef: string;
  item: { type: `WIDGET_ITEM_TYPE_${string}` } & Record<string, unknown>;
};

/**
 * The cards of records that no family keeps yet; one that does makes them itself, as `widgets.ts` does for
 * bookings and tickets.
 */
export function createWidgets(locations: Location[], days: Days): Widget[] {
  const berlin = locations.find(({ id }) => id === 'berlin')!;
  const place = ({ id, title, timezoneId, visitorsCheckOutEnabled }: Location) => ({
    id,
    title,
    timezoneId,
    visitorsCheckOutEnabled,
  });
  return [
    {
      userRef: MAIN_MEMBER_ID,
      item: {
        type: 'WIDGET_ITEM_TYPE_INVOICE',
        invoice: {
          id: 'invoice-gl-1047',
          organizationRef: berlin.id,
          companyRef: null,
          title: 'GL-1047',
          amount: 83.3,
          currencyCode: berlin.currencyCode,
        },
      },
    },
    {
      userRef: MAIN_MEMBER_ID,
      item: {
        type: 'WIDGET_ITEM_TYPE_VISIT',
        visit: {
          id: 'visit-berlin',
          date: days.at(3, '14:00', berlin.timezoneId),
          code: '4182',
          checkInDate: null,
          organization: place(berlin),
        },
      },
    },
  ];
}
