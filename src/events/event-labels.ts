import { fixedColors, type ThemeNative } from '#/components/theme';
import { formatDateTimeRelative, getRelativeInterval } from '#/rules/date-texts';
import { getEventStatus, type EventStatus } from '#/rules/events';
import type { AppIntl } from '#/rules/intl';
import type { Event, EventTicket } from '#/rules/records/events';

export function getBadgeLabel({
  areFewTickets,
  intl,
  isCanceled,
  isJoined,
  isPast,
  isSoldOut,
}: Omit<EventStatus, 'isNow'> & { intl: AppIntl; isJoined: boolean }): string | undefined {
  if (isCanceled) return intl.formatMessage({ id: 'PFtMy9', defaultMessage: 'Canceled' });
  if (isJoined) return undefined;
  if (isSoldOut) return intl.formatMessage({ id: 'spsPUc', defaultMessage: 'Sold out' });
  return areFewTickets && !isPast
    ? intl.formatMessage({ id: 'GoOFGa', defaultMessage: 'Last chance' })
    : undefined;
}

export function getTimeColor(
  { areFewTickets, isCanceled, isNow, isPast, isSoldOut }: EventStatus,
  { error, onBackground, onSurfaceVariant }: ThemeNative,
): string {
  if (isPast) return onSurfaceVariant;
  if (isCanceled || isSoldOut) return error;
  if (areFewTickets) return fixedColors.warning;
  return isNow ? fixedColors.success : onBackground;
}

/** "Now until 3:00 PM", "Today, 6:30 PM – 8:30 PM", "3 days ago". */
export function getAvailabilityText({
  event: { endDate, startDate },
  intl,
  isPast,
  now,
  timezoneId,
}: {
  event: Pick<Event, 'endDate' | 'startDate'>;
  intl: AppIntl;
  isPast: boolean;
  now: number;
  timezoneId?: string;
}): string {
  const end = endDate ?? startDate;
  return isPast
    ? formatDateTimeRelative(intl, end, {}, now)
    : getRelativeInterval({ startDate, endDate: end, intl, timezoneId }, now);
}

export function getJoinButton({
  event,
  eventUserCurrent,
  intl,
  now,
}: {
  event: Event;
  eventUserCurrent: EventTicket | undefined;
  intl: AppIntl;
  now: number;
}): { label: string; isDisabled: boolean } {
  const { isCanceled, isPast, isSoldOut } = getEventStatus(event, now);
  return {
    label: getJoinButtonLabel({ eventUserCurrent, intl, isCanceled, isPast, isSoldOut }),
    isDisabled: !eventUserCurrent && (isCanceled || isPast || isSoldOut),
  };
}

function getJoinButtonLabel({
  eventUserCurrent,
  intl,
  isCanceled,
  isPast,
  isSoldOut,
}: Pick<EventStatus, 'isCanceled' | 'isPast' | 'isSoldOut'> & {
  eventUserCurrent: EventTicket | undefined;
  intl: AppIntl;
}): string {
  if (eventUserCurrent?.payment?.request?.id) {
    return intl.formatMessage({ id: 'GlEF22', defaultMessage: 'Complete payment' });
  }
  if (eventUserCurrent) return intl.formatMessage({ id: 'Uwp3oZ', defaultMessage: 'View ticket' });
  if (isCanceled) return intl.formatMessage({ id: 'S90cN4', defaultMessage: 'Event canceled' });
  if (isPast) return intl.formatMessage({ id: 'mdQ2c0', defaultMessage: 'Event passed' });
  if (isSoldOut) return intl.formatMessage({ id: 'spsPUc', defaultMessage: 'Sold out' });
  return intl.formatMessage({ id: 'P6PLpi', defaultMessage: 'Join' });
}
