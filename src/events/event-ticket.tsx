import { SectionPaymentDetails } from '#/checkout/public';
import { ButtonDestructive, ButtonRoundUniversal, ButtonsRowColumn } from '#/components/buttons';
import { useCancellation } from '#/components/confirmation';
import { SectionFooterDeleteNotice } from '#/components/delete-notice';
import { HeaderForClosableModals } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ModalBodySections } from '#/components/modal-bodies';
import { useNavigation, useRoute, type ModalParams } from '#/components/navigation';
import { PageBodyLoading, SectionLoadError } from '#/components/page-bodies';
import { ButtonProfile } from '#/components/profile-links';
import { QRCode } from '#/components/qr-code';
import { build } from '#/device/build';
import { getNewRefundNotices, getNewRefundText } from '#/rules/cancellations';
import { getDateTimeConfig } from '#/rules/date-texts';
import { fillPath } from '#/rules/paths';
import type { EventTicket, TicketEvent } from '#/rules/records/events';
import { transactionMoneyStatusIsPendingNew } from '#/rules/transactions';
import { useUserLoggedIn, withMiddlewareLoginRequired } from '#/shell/login-required';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';
import { useNetwork } from '#/shell/queries';

import { useCalendarButton } from './calendar-button';
import { EventSummary } from './event-summary';
import { useCancelTicket, useIsEventCanceled, useTicket } from './queries';

declare module '#/components/navigation' {
  interface ModalParams {
    /** `eventUser` shows until the response comes: there may be no connection at the door. */
    ModalOrganizationEventTicket: { eventUser: EventTicket };
  }
}

export const ModalOrganizationEventTicket = withMiddlewareLoginRequired(TicketDetails);

function TicketDetails() {
  const intl = useIntl();
  const { eventUser } = useRoute<ModalParams['ModalOrganizationEventTicket']>().params;
  const query = useTicket(eventUser.id);
  useTrackMixpanelPageViewedEvent({ page: 'Ticket Details' });
  return (
    <>
      <HeaderForClosableModals titleText={intl.formatMessage({ id: '1TyNRB', defaultMessage: 'Ticket' })} />
      <BodyEventTicket eventUser={query.record ?? eventUser} query={query} />
    </>
  );
}

type TicketProps = { eventUser: EventTicket };
type TicketQuery = { query: ReturnType<typeof useTicket> };

function BodyEventTicket({ eventUser, query }: TicketProps & TicketQuery) {
  const intl = useIntl();
  const member = useUserLoggedIn();
  const { ask, isRunning } = useTicketCancellation(eventUser);
  const { createDate, deleteDate, event, id, locationRef = event?.location?.id, user } = eventUser;
  const isEventCanceled = useIsEventCanceled(event?.id);
  if (isRunning) return <PageBodyLoading />;
  return (
    <ModalBodySections>
      {deleteDate ? null : <TicketCode id={id} locationRef={locationRef} query={query} />}
      {event ? (
        <EventSummary event={event} isCanceled={isEventCanceled} timezoneId={event.location?.timezoneId} />
      ) : null}
      <SectionGroup header={intl.formatMessage({ id: 'fWXtrt', defaultMessage: 'Attendee' })}>
        <ButtonProfile user={user ?? member} />
      </SectionGroup>
      {event && !isEventCanceled ? (
        <SectionCalendar event={event} organizationId={locationRef ?? ''} />
      ) : null}
      <SectionPayment eventUser={eventUser} />
      {deleteDate ? (
        <SectionGroup footer={<SectionFooterDeleteNotice kind="ticket" record={eventUser} />} />
      ) : (
        <SectionGroup
          footer={
            createDate &&
            intl.formatMessage(
              { id: 'AGTlHR', defaultMessage: 'This ticket was purchased on {date}.' },
              { date: intl.formatDate(createDate, getDateTimeConfig()) },
            )
          }
        >
          <ButtonDestructive
            label={intl.formatMessage({ id: 'tcnSRQ', defaultMessage: 'Cancel ticket' })}
            // Without `locationRef`, this is still the home screen's record. It lacks the payment, too, so
            // the question couldn't tell the refund.
            isDisabled={!locationRef}
            onPress={ask}
          />
        </SectionGroup>
      )}
    </ModalBodySections>
  );
}

function TicketCode({ id, locationRef, query }: { id: string; locationRef?: string } & TicketQuery) {
  const { subdomain } = useNetwork();
  // The home screen's record lacks its location, without which the code leads nowhere.
  if (!locationRef) {
    return query.error ? <SectionLoadError error={query.error} onRetry={query.retry} /> : null;
  }
  const path = fillPath('/:subdomain/locations/:locationRef/events/ticket/:id', {
    subdomain,
    locationRef,
    id,
  });
  return <QRCode value={build.urlApp + path} />;
}

function SectionCalendar({ event, organizationId }: { event: TicketEvent; organizationId: string }) {
  return (
    <SectionGroup>
      <ButtonsRowColumn isPaddingLeftAndroid>
        <ButtonRoundUniversal typeAndroid="filled-tonal" {...useCalendarButton(event, organizationId)} />
      </ButtonsRowColumn>
    </SectionGroup>
  );
}

function SectionPayment({ eventUser: { deleteDate, payment } }: TicketProps) {
  const intl = useIntl();
  const navigation = useNavigation();
  if (!payment) return null;
  return (
    <SectionPaymentDetails
      navigation={navigation}
      payment={payment}
      footer={
        !deleteDate &&
        transactionMoneyStatusIsPendingNew(payment) &&
        intl.formatMessage({
          id: '4roZlH',
          defaultMessage:
            'The ticket is pending and will be deleted in 15 minutes if the payment is not completed.',
        })
      }
    />
  );
}

function useTicketCancellation(eventUser: EventTicket) {
  const intl = useIntl();
  const cancel = useCancelTicket(eventUser);
  const question = intl.formatMessage({
    id: '2nfvtJ',
    defaultMessage: 'Are you sure you want to cancel ticket?',
  });
  return useCancellation({
    title: intl.formatMessage({ id: 'tcnSRQ', defaultMessage: 'Cancel ticket' }),
    text: [question, getNewRefundText({ intl, payment: eventUser.payment })].filter(Boolean).join(' '),
    failureText: 'The ticket was not canceled:',
    cancel: async () => getNewRefundNotices({ intl, payment: (await cancel()).payment }),
  });
}
