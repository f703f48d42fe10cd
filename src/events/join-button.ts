import { useUnfinishedPayment } from '#/checkout/public';
import { useIntl } from '#/components/intl';
import { useNavigation } from '#/components/navigation';
import { alertError } from '#/device/alerts';
import { getAlertErrorOptions } from '#/rules/exceptions';
import type { Event } from '#/rules/records/events';
import { useNow } from '#/shell/clock';
import { useOrganization } from '#/shell/location-loader';
import { useMemberAction } from '#/shell/member-action';

import { getJoinButton } from './event-labels';
import { useCountAttendee, type useEvent, type useEventTickets } from './queries';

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
  const { ownTicket } = tickets;
  const payment = useUnfinishedPayment({
    moves: ['events'],
    onPaid: useCountAttendee(event.id),
    onDeclined: () => alertError(getAlertErrorOptions(undefined, intl)),
    paidText: { id: 'TbXc4t', defaultMessage: 'Event paid successfully.' },
  });
  // Until both have loaded, "Join" could show for a ticket holder or a sold-out event.
  const isKnown = !eventQuery.isLoading && !tickets.isLoading;

  const join = useMemberAction(() => {
    // The payment of an earlier, canceled ticket would hide the button for the new one.
    payment.clear();
    navigation.navigate('ModalOrganizationEventJoin', { event, organization });
  });

  const press = () => {
    if (ownTicket?.payment?.request?.id) payment.complete(ownTicket.payment.request);
    else if (ownTicket) navigation.navigate('ModalOrganizationEventTicket', { eventUser: ownTicket });
    else join();
  };
  const isWaiting = !isKnown || payment.isOpen || join.isWaiting;
  const { isDisabled, label } = getJoinButton({ event, eventUserCurrent: ownTicket, intl, now: useNow() });
  return {
    label: isKnown ? label : undefined,
    'aria-label': isKnown ? undefined : (event.title ?? undefined),
    /** Hides the button until the platform knows of the payment, so that nobody pays twice. */
    isProcessing: (payment.isProcessing || payment.isPaid) && Boolean(ownTicket?.payment?.request?.id),
    isDisabled: isDisabled || isWaiting,
    isLoading: isWaiting,
    onPress: press,
  };
}
