import { useState } from 'react';

import { getDateTimeConfig } from '#/rules/date-texts';
import { getDateFromDateObject, getDateTimeObjectInTimezone, type DateObject } from '#/rules/dates';
import { uses24HourClock } from '#/rules/device-clock';

import { DateDialogAnchor, TimeDialogAnchor } from './date-dialog';
import { useIntl } from './intl';
import { ButtonFull, type ButtonFullProps } from './list-buttons';

export function ListItemDateTimePicker({
  date,
  timezoneId,
  onChange,
  ...row
}: Omit<ButtonFullProps, 'value' | 'onPress' | 'href'> & {
  /** Milliseconds. */
  date: number;
  timezoneId: string | undefined;
  onChange: (date: number) => void;
}) {
  const intl = useIntl();
  const { hour, minute, ...day } = getDateTimeObjectInTimezone({ date, timezoneId });
  const [pickedDay, setPickedDay] = useState<DateObject>(day);
  return (
    <TimeDialogAnchor
      time={{ hours: hour, minutes: minute }}
      isHour12={!uses24HourClock()}
      onChange={({ hours, minutes }) =>
        onChange(
          getDateFromDateObject({
            date: { ...pickedDay, hour: hours, minute: minutes },
            timezoneId,
          }).getTime(),
        )
      }
    >
      {(openTime) => (
        <DateDialogAnchor
          date={day}
          onChange={(newDay) => {
            setPickedDay(newDay);
            openTime();
          }}
        >
          {(openDate) => (
            <ButtonFull
              {...row}
              value={intl.formatDate(date, getDateTimeConfig(timezoneId))}
              onPress={openDate}
            />
          )}
        </DateDialogAnchor>
      )}
    </TimeDialogAnchor>
  );
}
