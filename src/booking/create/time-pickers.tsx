import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { ACTION_ICON_SIZE } from '#/components/buttons';
import { TimeDialogAnchor } from '#/components/date-dialog';
import { SelectBox } from '#/components/fields';
import { MaterialIconOnSurfaceVariant } from '#/components/icons';
import { useIntl } from '#/components/intl';
import { MenuAnchor } from '#/components/menu';
import { getListOfTimePoints, getPickedTime } from '#/rules/booking-range';
import { getTimeConfig } from '#/rules/date-texts';
import { getDateTimeObjectInTimezone } from '#/rules/dates';
import { uses24HourClock } from '#/rules/device-clock';

/** Longer steps offer so few times that they fit into a menu. */
const LONGEST_DIALOG_STEP = 30;

/** One end of a booking, at the times that the steps of the resource allow. All times are milliseconds. */
export function ListItemTimePicker({
  date,
  minimumTime,
  maximumTime,
  minuteInterval = 15,
  timezoneId,
  label,
  isDisabled = false,
  onChange,
}: {
  date: number;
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
      time={{ hours: hour, minutes: minute }}
      isHour12={!uses24HourClock()}
      onChange={(time) =>
        onChange(getPickedTime({ time, minimumTime, maximumTime, minuteInterval, timezoneId }))
      }
    >
      {renderBox}
    </TimeDialogAnchor>
  );
}

/** Start and end side by side. */
export function TimeRangeWrapper({
  childStarts,
  childEnds,
  iconLeftNameAndroid,
}: {
  childStarts: ReactNode;
  childEnds: ReactNode;
  iconLeftNameAndroid?: string;
}) {
  return (
    <View style={styles.row}>
      {iconLeftNameAndroid ? (
        <View style={styles.icon}>
          <MaterialIconOnSurfaceVariant name={iconLeftNameAndroid} size={ACTION_ICON_SIZE} />
        </View>
      ) : null}
      <View style={styles.column}>{childStarts}</View>
      <View style={styles.column}>{childEnds}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', marginVertical: 8, paddingHorizontal: 8 },
  icon: { width: 56, alignItems: 'center', paddingTop: 20 },
  column: { flex: 1, marginHorizontal: 8 },
});
