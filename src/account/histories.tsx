import type { ComponentType } from 'react';

import { useIntl } from '#/components/intl';
import { BUTTON_3_LINES_HEIGHT } from '#/components/row-heights';
import type { Message } from '#/rules/intl';
import { PagedList } from '#/shell/paged-list';

import { AccountPage } from './account-page';
import { ListButtonApplication, ListButtonBooking, ListButtonOrder, ListButtonTicket } from './history-rows';
import { getApplicationsPath, getBookingsPath, getOrdersPath, getTicketsPath } from './queries';

export const PageAccountBookings = makeHistory({
  page: 'Account Bookings',
  title: { id: 'uxvKKF', defaultMessage: 'Bookings' },
  getPath: getBookingsPath,
  name: 'bookings',
  Row: ListButtonBooking,
  emptyText: { id: 'ijeUgr', defaultMessage: 'No bookings' },
  errorText: { id: 'JqowZQ', defaultMessage: "Couldn't show bookings." },
});

export const PageAccountEventTickets = makeHistory({
  page: 'Account Tickets',
  title: { id: 'wbjZNA', defaultMessage: 'Tickets' },
  hasTitleSignedOut: false,
  getPath: getTicketsPath,
  name: 'tickets',
  Row: ListButtonTicket,
  emptyText: { id: 'events-no-tickets', defaultMessage: 'No tickets' },
  errorText: { id: 'PsjHe/', defaultMessage: "Couldn't show tickets." },
});

export const PageAccountOrders = makeHistory({
  page: 'Account Orders',
  title: { id: 'X7jl6w', defaultMessage: 'Orders' },
  getPath: getOrdersPath,
  name: 'orders',
  Row: ListButtonOrder,
  canRetry: false,
  emptyText: { id: 'lf+twp', defaultMessage: 'No orders' },
  errorText: { id: 'i/rEnB', defaultMessage: "Couldn't show orders." },
});

export const PageAccountBenefitApplications = makeHistory({
  page: 'Account Benefit Applications',
  title: { id: '5+aSRE', defaultMessage: 'Benefit applications' },
  getPath: getApplicationsPath,
  name: 'applications',
  Row: ListButtonApplication,
  canRetry: false,
  emptyText: { id: '3h09UT', defaultMessage: 'No benefit applications' },
  errorText: { id: 'D6pLr/', defaultMessage: "Couldn't show benefit applications." },
});

type HistoryOptions<Item> = {
  page: string;
  title: Message;
  hasTitleSignedOut?: boolean;
  getPath: (userRef: string) => string;
  name: string;
  Row: ComponentType<{ item: Item }>;
  canRetry?: boolean;
  emptyText: Message;
  errorText: Message;
};

function makeHistory<Item extends object>({
  page,
  title,
  hasTitleSignedOut,
  getPath,
  Row,
  ...list
}: HistoryOptions<Item>) {
  return function HistoryPage() {
    const intl = useIntl();
    return (
      <AccountPage page={page} titleText={intl.formatMessage(title)} hasTitleSignedOut={hasTitleSignedOut}>
        {({ id: userRef }) => (
          <PagedList<Item>
            {...list}
            key={userRef}
            firstPath={getPath(userRef)}
            rowHeight={BUTTON_3_LINES_HEIGHT}
            renderRow={({ item }) => <Row item={item} />}
          />
        )}
      </AccountPage>
    );
  };
}
