import { ButtonRoundUniversal, ButtonsRowColumn } from '#/components/buttons';
import { askToConfirm } from '#/components/confirmation';
import { useCloseModal } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { useTask } from '#/components/task';
import { alertSuccess } from '#/device/alerts';
import { getRefundNotices, getRefundText } from '#/rules/cancellations';
import { getDateTimeConfig } from '#/rules/date-texts';
import type { Booking } from '#/rules/records/bookings';

import { useBookingChanges } from './queries';

/** Asks whether to cancel a booking, does it, and tells what came back. */
export function useCancellation(booking: Booking) {
  const intl = useIntl();
  const close = useCloseModal();
  const { cancel } = useBookingChanges(booking);
  const { isRunning, run } = useTask('The booking was not canceled:');
  const question = intl.formatMessage({
    id: 'dnn03a',
    defaultMessage: 'Are you sure you want to cancel this booking?',
  });
  return {
    isRunning,
    ask: () =>
      askToConfirm({
        intl,
        title: intl.formatMessage({ id: '24MWJR', defaultMessage: 'Cancel booking' }),
        text: [question, getRefundText({ ...booking, intl })].filter(Boolean).join(' '),
        onConfirm: () =>
          void run(async () => {
            const refund = await cancel();
            for (const text of getRefundNotices({ intl, refund })) alertSuccess({ text });
            close();
          }),
      }),
  };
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
      <ButtonsRowColumn isPaddingLeftAndroid>
        <ButtonRoundUniversal
          isDestructive
          typeAndroid="outlined"
          label={intl.formatMessage({ id: '47FYwb', defaultMessage: 'Cancel' })}
          isDisabled={isDisabled}
          onPress={onPress}
        />
      </ButtonsRowColumn>
    </SectionGroup>
  );
}
