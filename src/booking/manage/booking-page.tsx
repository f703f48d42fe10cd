import { ButtonAddToCalendar } from '#/booking/create/calendar-button';
import { PageBodyPaymentFailed, useUnfinishedPayment } from '#/checkout/public';
import { ButtonRoundUniversal, ButtonsRowColumn } from '#/components/buttons';
import { SectionFooterDeleteNotice } from '#/components/delete-notice';
import { getPageEditButton, HeaderForPages } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { PageBodySections, SectionGroup } from '#/components/layout';
import { ListItemLabelValue } from '#/components/list-items';
import { useNavigation, useRoute } from '#/components/navigation';
import { PageBodyLoading } from '#/components/page-bodies';
import { usePullToRefresh } from '#/components/pull';
import { TextUniversalRichMediumWithIcon, TextUniversalSubheadSecondary } from '#/components/texts';
import { openURLEmbedded } from '#/device/open-address';
import { formatDateTimeRange, getDateTimeConfig } from '#/rules/date-texts';
import { paymentTypeIsExternal } from '#/rules/prices';
import type { Booking } from '#/rules/records/bookings';
import {
  displayResourceLocation,
  getBookedResourceLabel,
  getResourceTypeIconAndroid,
} from '#/rules/resources';
import { isStringFilled } from '#/rules/validators';
import { useOrganization } from '#/shell/location-loader';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';
import { useAccountUserId } from '#/shell/queries';
import { PageBodyRecord } from '#/shell/record-page';

import { SectionCancel, useBookingCancellation } from './booking-cancel';
import { SectionsPayment } from './booking-payment';
import { SectionBookingPeople } from './booking-people';
import { useBookedResource, useBooking } from './queries';

export function PageOrganizationBookingDetails() {
  const intl = useIntl();
  const navigation = useNavigation();
  const organization = useOrganization();
  const userId = useAccountUserId();
  const { bookingId } = useRoute<{ bookingId: string }>().params;
  const query = useBooking(bookingId);
  const booking = query.record;
  const {
    isLoading: isResourceLoading,
    mutate: refetchResource,
    resource,
  } = useBookedResource(booking?.resourceRef);
  useTrackMixpanelPageViewedEvent({ page: 'Booking Details' });

  const canEdit = booking && isManagedHere(booking) && isOwn(booking, userId);
  return (
    <>
      <HeaderForPages
        titleText={intl.formatMessage({
          id: 'suite-page-organization-bookings-booking-details-title',
          defaultMessage: 'Booking',
        })}
        rightButtons={
          canEdit && resource
            ? [
                getPageEditButton({
                  intl,
                  onPress: () =>
                    navigation.navigate('ModalOrganizationBookingEdit', { booking, organization, resource }),
                }),
              ]
            : undefined
        }
      />
      <PageBodyRecord
        query={query}
        errorText={{ id: 'YJX+r0', defaultMessage: "Couldn't load" }}
        notFoundText={{ id: '4KGsrT', defaultMessage: 'The booking does not exist or was canceled.' }}
      >
        {(record) => (
          <PageBodyBooking
            booking={record}
            isResourceLoading={isResourceLoading}
            refresh={() => Promise.all([query.mutate(), refetchResource()])}
          />
        )}
      </PageBodyRecord>
    </>
  );
}

type BookingProps = { booking: Booking };

function PageBodyBooking({
  booking,
  isResourceLoading,
  refresh,
}: BookingProps & { isResourceLoading: boolean; refresh: () => Promise<unknown> }) {
  const userId = useAccountUserId();
  const payment = useUnfinishedPayment({
    moves: ['bookings'],
    paidText: { id: 'MNsdhU', defaultMessage: 'Booking paid successfully.' },
  });
  const cancellation = useBookingCancellation(booking);
  const pull = usePullToRefresh(refresh);
  if (cancellation.isRunning) return <PageBodyLoading />;
  if (payment.isDeclined) {
    return <PageBodyPaymentFailed errorMessage={payment.errorMessage} onGoBack={payment.clear} />;
  }

  const isOwner = isOwn(booking, userId);
  const isInvited = userId !== undefined && booking.attendees?.some(({ user }) => user?.id === userId);
  return (
    <PageBodySections {...pull}>
      <SectionReservation booking={booking} isOwner={isOwner} />
      <SectionBookingPeople booking={booking} />
      {booking.isGCalImported ? (
        <SectionImported booking={booking} />
      ) : (
        <>
          {isOwner || isInvited ? <SectionCalendar booking={booking} /> : null}
          {isOwner ? <SectionsPayment booking={booking} payment={payment} /> : null}
        </>
      )}
      {booking.deleteDate ? (
        <SectionGroup footer={<SectionFooterDeleteNotice kind="booking" record={booking} />} />
      ) : null}
      {isOwner && isManagedHere(booking) && !paymentTypeIsExternal(booking.paymentType) ? (
        <SectionCancel booking={booking} isDisabled={isResourceLoading} onPress={cancellation.ask} />
      ) : null}
    </PageBodySections>
  );
}

function SectionReservation({ booking, isOwner }: BookingProps & { isOwner: boolean }) {
  const intl = useIntl();
  const { endDate, memo, quantity, resource, startDate, title } = booking;
  return (
    <SectionGroup>
      <ListItemLabelValue
        iconLeftNameAndroid={getResourceTypeIconAndroid({ type: resource?.type })}
        label={getBookedResourceLabel({ intl, seats: quantity, title, type: resource?.type })}
        value={displayResourceLocation(resource)}
      />
      <TextUniversalSubheadSecondary isPaddingLeftAndroid>
        {formatDateTimeRange(intl, startDate, endDate, getDateTimeConfig(resource?.organization?.timezoneId))}
      </TextUniversalSubheadSecondary>
      {isOwner && isStringFilled(memo) ? (
        <TextUniversalRichMediumWithIcon iconLeftNameAndroid="notes">{memo}</TextUniversalRichMediumWithIcon>
      ) : null}
    </SectionGroup>
  );
}

function SectionImported({ booking: { gcalEventLink } }: BookingProps) {
  const intl = useIntl();
  return (
    <>
      <SectionGroup
        footer={intl.formatMessage({
          id: 'WU9UN6',
          defaultMessage: 'This booking was created by Google Calendar and can only be managed from there.',
        })}
      />
      {gcalEventLink ? (
        <SectionGroup>
          <ButtonsRowColumn isPaddingLeftAndroid>
            <ButtonRoundUniversal
              label={intl.formatMessage({ id: 'HJImtH', defaultMessage: 'Google Calendar booking' })}
              onPress={() => void openURLEmbedded(gcalEventLink)}
            />
          </ButtonsRowColumn>
        </SectionGroup>
      ) : null}
    </>
  );
}

function SectionCalendar({ booking }: BookingProps) {
  const organization = useOrganization();
  return (
    <SectionGroup>
      <ButtonsRowColumn isPaddingLeftAndroid>
        <ButtonAddToCalendar booking={booking} organization={organization} typeAndroid="filled-tonal" />
      </ButtonsRowColumn>
    </SectionGroup>
  );
}

function isOwn({ userRefOwner }: Booking, userId: string | undefined): boolean {
  return userId !== undefined && userRefOwner === userId;
}

function isManagedHere({ deleteDate, isGCalImported }: Booking): boolean {
  return !deleteDate && !isGCalImported;
}
