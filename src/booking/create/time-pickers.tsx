import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { ACTION_ICON_SIZE } from '#/components/buttons';
import { TimeDialogAnchor } from '#/components/date-dialog';
import { SelectBox } from '#/components/fields';
import { MaterialIconOnSurfaceVariant } from '#/components/icons';
import { useIntl } from '#/components/intl';
import { MenuAnchor } from '#/components/menu';
import {
  getListOfTimePoints,
  getPickedTime,
  moveEnd,
  moveStart,
  type BookingRange,
  type RangeLimits,
} from '#/rules/booking-range';
import { getTimeConfig } from '#/rules/date-texts';
import { getDateTimeObjectInTimezone } from '#/rules/dates';
import { uses24HourClock } from '#/rules/device-clock';

/** In minutes. Longer steps fit into a menu. */
const LONGEST_DIALOG_STEP = 30;

/** All times are instants in milliseconds. */
function ListItemTimePicker({
  date,
  opening,
  latest,
  minimumTime,
  maximumTime,
  minuteInterval = 15,
  timezoneId,
  label,
  isDisabled = false,
  onChange,
}: {
  date: number;
  /** In the dialog, where a picked time may move the other end. */
  opening: number;
  latest: number;
  /** In the menu. */
  minimumTime: number;
  maximumTime: number;
  minuteInterval?: number;
  timezoneId?: string;
  label: string;
  isDisabled?: boolean;
  onChange: (date: number) => void;
}) {
  const intl = useIntl();
  const formatTime = (time: number) => intl.formatTime(time, getTimeConfig(timezoneId));
  const renderBox = (open: () => void) => (
    <SelectBox label={label} text={formatTime(date)} isDisabled={isDisabled} onPress={open} />
  );
  if (minuteInterval > LONGEST_DIALOG_STEP) {
    const times = getListOfTimePoints({
      minuteInterval,
      timestampMin: minimumTime,
      timestampMax: maximumTime,
      timestampSelected: date,
    });
    const entries = times.map((time) => ({
      label: formatTime(time),
      isSelected: time === date,
      onPress: () => onChange(time),
    }));
    return (
      <MenuAnchor isFullWidth entries={entries}>
        {renderBox}
      </MenuAnchor>
    );
  }
  const { hour, minute } = getDateTimeObjectInTimezone({ date, timezoneId });
  return (
    <TimeDialogAnchor
      minuteInterval={minuteInterval}
      firstMinute={getDateTimeObjectInTimezone({ date: opening, timezoneId }).minute}
      time={{ hours: hour, minutes: minute }}
      isHour12={!uses24HourClock()}
      onChange={(time) =>
        onChange(getPickedTime({ time, date, opening, latest, minuteInterval, timezoneId }))
      }
    >
      {renderBox}
    </TimeDialogAnchor>
  );
}

export function TimeRangePickers({
  range,
  limits,
  bookedEnd,
  isStartDisabled,
  isEndDisabled,
  onChange,
  ...picker
}: {
  range: BookingRange;
  limits: RangeLimits;
  /** Set if the booking can only be extended. */
  bookedEnd?: number;
  minuteInterval: number;
  timezoneId?: string;
  isStartDisabled: boolean;
  isEndDisabled: boolean;
  onChange: (range: BookingRange) => void;
}) {
  const intl = useIntl();
  const { start, end } = range;
  const { opening, closing, minDuration, maxDuration } = limits;
  const { fontScale } = useWindowDimensions();
  return (
    <TimeRangeWrapper
      iconLeftNameAndroid="access-time"
      isStacked={fontScale > 1.1}
      childStarts={
        <ListItemTimePicker
          {...picker}
          label={intl.formatMessage({ id: 'mOFG3K', defaultMessage: 'Start' })}
          date={start}
          opening={opening}
          latest={closing - minDuration}
          minimumTime={opening}
          maximumTime={closing - minDuration}
          isDisabled={isStartDisabled}
          onChange={(time) => onChange(moveStart(range, time, limits))}
        />
      }
      childEnds={
        <ListItemTimePicker
          {...picker}
          label={intl.formatMessage({ id: '3JVa6k', defaultMessage: 'End' })}
          date={end}
          opening={opening}
          latest={closing}
          minimumTime={bookedEnd ?? start + minDuration}
          maximumTime={Math.min(start + maxDuration, closing)}
          isDisabled={isEndDisabled}
          onChange={(time) => onChange(moveEnd(range, time, { ...limits, bookedEnd }))}
        />
      }
    />
  );
}

function TimeRangeWrapper({
  childStarts,
  childEnds,
  iconLeftNameAndroid,
  isStacked,
}: {
  childStarts: ReactNode;
  childEnds: ReactNode;
  iconLeftNameAndroid?: string;
  isStacked: boolean;
}) {
  return (
    <View style={styles.row}>
      {iconLeftNameAndroid ? (
        <View style={styles.icon}>
          <MaterialIconOnSurfaceVariant name={iconLeftNameAndroid} size={ACTION_ICON_SIZE} />
        </View>
      ) : null}
      <View style={[styles.pickers, isStacked && styles.stacked]}>
        <View style={!isStacked && styles.column}>{childStarts}</View>
        <View style={!isStacked && styles.column}>{childEnds}</View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', marginVertical: 8, paddingHorizontal: 8 },
  icon: { width: 56, alignItems: 'center', paddingTop: 20 },
  pickers: { flex: 1, flexDirection: 'row', gap: 16, marginHorizontal: 8 },
  stacked: { flexDirection: 'column' },
  column: { flex: 1 },
});
