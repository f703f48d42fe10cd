import { usePayment } from '#/checkout/public';
import { useIntl } from '#/components/intl';
import { useNavigation } from '#/components/navigation';
import { alertError, alertSuccess } from '#/device/alerts';
import { logGAPurchaseEvent } from '#/device/analytics';
import { getAlertErrorOptions } from '#/rules/exceptions';
import type { Event, EventTicket } from '#/rules/records/events';
import { useOrganization } from '#/shell/location-loader';
import { useMemberAction } from '#/shell/member-action';

import { getJoinButton } from './event-labels';
import { useEventChanges, type useEvent, type useEventTickets } from './queries';

/** The main button of an event: to a ticket, to the payment that was left, or to the member's ticket. */
export function useJoinButton({
  event,
  eventQuery,
  tickets,
}: {
  event: Event;
  eventQuery: ReturnType<typeof useEvent>;
  tickets: ReturnType<typeof useEventTickets>;
}) {
  const intl = useIntl();
  const navigation = useNavigation();
  const organization = useOrganization();
  const payment = useTicketPayment(event.id, tickets);
  const { ownTicket } = tickets;
  // A ticket holder would read "Join" until the tickets are there.
  const isKnown = !eventQuery.isLoading && !tickets.isLoading;

  const join = useMemberAction(async () => {
    // Whoever has signed in for it may have a ticket already, which the visitor's answer did not tell.
    const hasTicket = ownTicket ?? (tickets.isValidating && (await tickets.refetchOwnTicket()));
    if (!hasTicket) navigation.navigate('ModalOrganizationEventJoin', { event, organization });
  });

  const press = () => {
    if (ownTicket?.payment?.request?.id) payment.complete(ownTicket);
    else if (ownTicket) navigation.navigate('ModalOrganizationEventTicket', { eventUser: ownTicket });
    else join();
  };
  const isWaiting = payment.isOpen || join.isWaiting;
  const { isDisabled, label } = getJoinButton({ event, eventUserCurrent: ownTicket, intl });
  return {
    label,
    isDisabled: isDisabled || !isKnown || isWaiting,
    isLoading: isWaiting,
    onPress: press,
  };
}

/** The payment of a ticket that was left on the gateway's page: that page opens again. */
function useTicketPayment(eventId: string, tickets: ReturnType<typeof useEventTickets>) {
  const intl = useIntl();
  const { open, state } = usePayment();
  const { countAttendee, refetch } = useEventChanges(eventId);
  const tellPaid = () =>
    alertSuccess({
      text: intl.formatMessage({ id: 'TbXc4t', defaultMessage: 'Event paid successfully.' }),
    });
  return {
    isOpen: state === 'started',
    complete: ({ id, payment }: EventTicket) =>
      open({
        path: payment?.request?.url,
        async findPaid() {
          const answer = await tickets.mutate();
          refetch();
          const ticket = answer?.tickets?.find((other) => other.id === id);
          const isPaid = ticket?.payment?.status === 'succeeded';
          if (isPaid) tellPaid();
          return isPaid;
        },
        onResult(status) {
          if (status === 'success') {
            const { amount, currencyCode } = payment?.request ?? {};
            void logGAPurchaseEvent({ currency: currencyCode, items: [], value: amount });
            tellPaid();
            countAttendee();
            void tickets.mutate();
            return;
          }
          refetch();
          if (status === 'failure') alertError(getAlertErrorOptions(undefined, intl));
        },
      }),
  };
}
