import { ButtonDestructive } from '#/components/buttons';
import { useCancellation } from '#/components/confirmation';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { getRefundNotices, getRefundText } from '#/rules/cancellations';
import { getDateTimeConfig } from '#/rules/date-texts';
import type { Booking } from '#/rules/records/bookings';

import { useBookingChanges } from './queries';

export function useBookingCancellation(booking: Booking) {
  const intl = useIntl();
  const { cancel } = useBookingChanges(booking);
  const question = intl.formatMessage({
    id: 'dnn03a',
    defaultMessage: 'Are you sure you want to cancel this booking?',
  });
  return useCancellation({
    title: intl.formatMessage({ id: '24MWJR', defaultMessage: 'Cancel booking' }),
    text: [question, getRefundText({ ...booking, intl })].filter(Boolean).join(' '),
    failureText: 'The booking was not canceled:',
    cancel: async () => getRefundNotices({ intl, refund: await cancel() }),
  });
}

export function SectionCancel({
  booking: { createDate },
  isDisabled,
  onPress,
}: {
  booking: Booking;
  isDisabled: boolean;
  onPress: () => void;
}) {
  const intl = useIntl();
  return (
    <SectionGroup
      footer={
        createDate &&
        intl.formatMessage(
          { id: 'VgyUPB', defaultMessage: 'This booking was made on {date}.' },
          { date: intl.formatDate(createDate, getDateTimeConfig()) },
        )
      }
    >
      <ButtonDestructive isDisabled={isDisabled} onPress={onPress} />
    </SectionGroup>
  );
}
