import type { TicketEvent } from '#/rules/records/events';
import type { Payment } from '#/rules/records/payments';
import { getTicketStatus, type Status } from '#/rules/row-status';

import { useIntl } from './intl';
import { Button3Lines, type Button3LinesProps } from './list-buttons';
import { fixedColors, useThemeNative } from './theme';

export function Button3LinesWithStatusColor({
  isCanceled,
  isNow,
  isPaymentPending,
  line3StyleColor,
  ...row
}: Button3LinesProps & Omit<Status, 'line3Text'>) {
  const { error } = useThemeNative();
  const getColor = () => {
    // First: while a payment is pending, not even "Canceled" is red.
    if (isPaymentPending) return line3StyleColor;
    if (isCanceled) return error;
    return isNow ? fixedColors.success : line3StyleColor;
  };
  return <Button3Lines {...row} line3StyleColor={getColor()} />;
}

export function ButtonEventUser({
  deleteDate,
  event,
  now,
  transaction,
  ...row
}: Omit<Button3LinesProps, 'line1Text' | 'line2Text' | 'line3Text'> & {
  deleteDate?: string | null;
  event?: TicketEvent | null;
  now: number;
  transaction?: Payment | null;
}) {
  const intl = useIntl();
  return (
    <Button3LinesWithStatusColor
      {...row}
      {...getTicketStatus({ deleteDate, event, payment: transaction }, intl, now)}
      line1Text={event?.title}
      line2Text={event?.venue}
    />
  );
}
