import { useEffect, useEffectEvent, useState } from 'react';

import { ButtonDestructive } from '#/components/buttons';
import { useCancellation } from '#/components/confirmation';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { useTask } from '#/components/task';
import { getRefundNotices, getRefundText } from '#/rules/cancellations';
import { getDateTimeConfig } from '#/rules/date-texts';
import type { Booking } from '#/rules/records/bookings';
import { isGone } from '#/shell/sending';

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
  refetch,
  onAsk,
}: {
  booking: Booking;
  isDisabled: boolean;
  refetch: () => Promise<unknown>;
  onAsk: () => void;
}) {
  const intl = useIntl();
  const { isRunning, run } = useTask('The booking was not read again:');
  // The question tells what comes back, and that changes when the booking is moved.
  const [reads, setReads] = useState(0);
  const ask = useEffectEvent(onAsk);
  useEffect(() => {
    if (reads > 0) ask();
  }, [reads]);
  const readAndAsk = () =>
    run(async () => {
      // When it is gone the page tells it.
      if (!(await isGone(refetch))) setReads(reads + 1);
    });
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
      <ButtonDestructive isDisabled={isDisabled} isLoading={isRunning} onPress={() => void readAndAsk()} />
    </SectionGroup>
  );
}
