import { Pressable, StyleSheet, View } from 'react-native';

import { useIntl } from '#/components/intl';
import { useThemeNative } from '#/components/theme';
import { usePressAtTop } from '#/device/press-place';
import { isTimeInBetween } from '#/rules/dates';
import {
  convertFromPreparationToMin,
  getCalendarSlots,
  type CalendarAxisXItem,
  type CalendarSpan,
} from '#/rules/room-calendar';
import {
  COLUMN_WIDTH,
  getBookingRowHeight,
  getCalendarTop,
  ROW_BORDER_HEIGHT,
  ROW_MINUTES,
} from '#/rules/room-calendar-grid';
import { useOrganization } from '#/shell/location-loader';

import { CalendarAppointment, CalendarPreparation } from './calendar-blocks';

/** Distances from the top of the column. */
type CalendarPart = { top: number; bottom: number };

export function CalendarTableColumn({
  inView,
  item,
  label,
  now,
  span,
  start,
  userRef,
  onPress,
}: {
  inView: CalendarPart;
  item: CalendarAxisXItem;
  label: string;
  now: number;
  span: CalendarSpan;
  start: number;
  userRef: string | undefined;
  onPress: (item: CalendarAxisXItem, dateSelectedMsec: number) => void;
}) {
  const intl = useIntl();
  const theme = useThemeNative();
  const { timezoneId } = useOrganization();
  const { bookings, isDayDisabled, room, scheduleFromMsec, scheduleUntilMsec } = item;
  const slots = getCalendarSlots(item, span, timezoneId);
  const slotHeight = getBookingRowHeight(room.bookingStepMinutes);
  const preparation = getBookingRowHeight(convertFromPreparationToMin(room.preparationMinutes));

  const isInView = ({ top, bottom }: CalendarPart) => top < inView.bottom && bottom > inView.top;
  const getTop = (instant: number | string) => getCalendarTop(instant, item, span, timezoneId);
  const blocks = bookings
    .map((booking) => ({ booking, top: getTop(booking.startDate), bottom: getTop(booking.endDate) }))
    .filter(({ top, bottom }) => top < bottom)
    .filter(({ top, bottom }) => isInView({ top: top - preparation, bottom: bottom + preparation }));

  const press = usePressAtTop((pressed) => {
    const free = slots.filter(({ isDisabled }) => !isDisabled);
    // Keyboards and screen readers give no position: the next free time, or an alert why none is.
    const slot =
      pressed === undefined
        ? (free.find(({ end }) => end > now) ?? free.at(-1) ?? slots[0])
        : slots[Math.floor(pressed / slotHeight)];
    if (slot && (pressed === undefined || !slot.isDisabled)) onPress(item, slot.start);
  });

  return (
    <View style={[styles.column, { start, borderColor: theme.surfaceVariant }]}>
      <View style={styles.times}>
        <Pressable
          role="button"
          aria-label={`${intl.formatMessage({ id: 'bv2X6I', defaultMessage: 'Book' })}: ${label}`}
          disabled={isDayDisabled}
          style={StyleSheet.absoluteFill}
          {...press}
        />
        {slots.map((slot, index) => {
          const top = index * slotHeight;
          const hasLine = (span.from + index * room.bookingStepMinutes) % ROW_MINUTES === 0;
          if (!isInView({ top, bottom: top + slotHeight }) || !(hasLine || slot.isDisabled)) return null;
          return (
            <CalendarTableColumnSlot
              key={index}
              hasLine={hasLine}
              height={slotHeight}
              isDisabled={slot.isDisabled}
              top={top}
            />
          );
        })}
        {preparation > 0
          ? blocks.map(({ booking, ...block }) => (
              <CalendarPreparation key={booking.id} {...block} booking={booking} height={preparation} />
            ))
          : null}
        {blocks.map(({ booking, ...block }) => (
          <CalendarAppointment key={booking.id} {...block} booking={booking} userRef={userRef} />
        ))}
        {isTimeInBetween(scheduleFromMsec, now, scheduleUntilMsec) ? (
          <View style={[styles.now, { top: getTop(now), backgroundColor: theme.error }]} />
        ) : null}
      </View>
    </View>
  );
}

function CalendarTableColumnSlot({
  hasLine,
  height,
  isDisabled,
  top,
}: {
  hasLine: boolean;
  height: number;
  isDisabled: boolean;
  top: number;
}) {
  const { surfaceContainerLow, surfaceVariant } = useThemeNative();
  return (
    <View
      style={[
        styles.slot,
        { top, height },
        hasLine && { borderTopWidth: 1, borderColor: surfaceVariant },
        isDisabled && { backgroundColor: surfaceContainerLow },
      ]}
    />
  );
}

const styles = StyleSheet.create({
  column: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    width: COLUMN_WIDTH,
    borderEndWidth: 1,
    borderTopWidth: ROW_BORDER_HEIGHT,
    borderBottomWidth: ROW_BORDER_HEIGHT,
    overflow: 'hidden',
  },
  times: { flex: 1 },
  slot: { position: 'absolute', start: 0, end: 0, pointerEvents: 'none' },
  now: { position: 'absolute', start: 0, end: 0, height: 2, pointerEvents: 'none' },
});
