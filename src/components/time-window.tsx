import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  ar,
  cs,
  de,
  en,
  enGB,
  es,
  fr,
  getTranslation,
  ko,
  pt,
  registerTranslation,
  ru,
  TimePicker,
  ukUA,
} from 'react-native-paper-dates';

import { isRightToLeft, LeftToRight } from '#/device/direction';

import { MaterialIconButton } from './buttons';
import type { DayTime, TimeDialogInputs } from './date-dialog';
import { DialogTitle, DialogWindow } from './dialog-window';
import { ListItemInput, type FieldHandle } from './fields';
import { useIntl } from './intl';
import { PaperThemeProvider } from './paper-theme';
import { PickerSegmented } from './segmented-buttons';

/** What the fields hold, and AM ("0") or PM ("12") as chosen. */
type TypedTime = { hour: string; minute: string; half: string };

export default function TimeWindow({
  time,
  isHour12,
  minuteInterval = 1,
  firstMinute = 0,
  onChange,
  onClose,
}: TimeDialogInputs & { onClose: () => void }) {
  const intl = useIntl();
  const locale = Object.hasOwn(translations, intl.locale) ? intl.locale : 'en';
  const [picked, setPicked] = useState(time);
  const [part, setPart] = useState<'hours' | 'minutes'>('hours');
  /** Undefined while the clock face shows. */
  const [typed, setTyped] = useState<TypedTime>();
  const chosen = typed ? readTime(typed, isHour12) : picked;

  return (
    <DialogWindow
      extraAction={
        <MaterialIconButton
          iconName={typed ? 'schedule' : 'keyboard'}
          aria-label={intl.formatMessage({ id: 'wEQDC6', defaultMessage: 'Edit' })}
          onPress={() => {
            setTyped(typed ? undefined : writeTime(picked, isHour12));
            if (chosen) setPicked(chosen);
          }}
        />
      }
      isConfirmDisabled={!chosen}
      onClose={onClose}
      onConfirm={() => chosen && onChange?.(chosen)}
    >
      <DialogTitle>{intl.formatMessage({ id: 'ug01Mk', defaultMessage: 'Time' })}</DialogTitle>
      {typed ? (
        <TimeFields
          locale={locale}
          isHour12={isHour12}
          typed={typed}
          onChange={(change) => setTyped((before) => before && { ...before, ...change })}
        />
      ) : (
        <PaperThemeProvider>
          {/* Screen readers get the fields instead, by "Edit": the clock's numbers can't be pressed there. */}
          <View importantForAccessibility="no-hide-descendants">
            <LeftToRight style={styles.clock}>
              <TimePicker
                locale={locale}
                use24HourClock={!isHour12}
                inputType="picker"
                focused={part}
                onFocusInput={setPart}
                hours={picked.hours}
                minutes={picked.minutes}
                onChange={({ hours, minutes, focused }) => {
                  const steps = Math.round((minutes - firstMinute) / minuteInterval);
                  const stop = (firstMinute + steps * minuteInterval + 60) % 60;
                  // Another hour, AM or PM leaves the minutes as they are, even between two stops.
                  setPicked({ hours, minutes: minutes === picked.minutes ? minutes : stop });
                  // AM and PM send "hours": the next tap, meant for the minutes, would change the hour.
                  if (focused === 'minutes') setPart(focused);
                }}
              />
            </LeftToRight>
          </View>
        </PaperThemeProvider>
      )}
    </DialogWindow>
  );
}

/** The library's own fields rewrite what is being typed: an emptied one becomes 0. */
function TimeFields({
  locale,
  isHour12,
  typed,
  onChange,
}: {
  locale: string;
  isHour12: boolean;
  typed: TypedTime;
  onChange: (change: Partial<TypedTime>) => void;
}) {
  const minuteField = useRef<FieldHandle>(null);
  const getInputs = (name: 'hour' | 'minute') => ({
    label: getTranslation(locale, name),
    keyboardType: 'number-pad' as const,
    maxLength: 2,
    selectTextOnFocus: true,
    value: typed[name],
    onChange: (text: string) => onChange({ [name]: text.replace(/\D/g, '') }),
  });
  return (
    <View style={styles.typed}>
      {/* The hours are on the left in Arabic, too. */}
      <View style={{ flexDirection: isRightToLeft() ? 'row-reverse' : 'row' }}>
        <View style={styles.field}>
          <ListItemInput
            {...getInputs('hour')}
            returnKeyType="next"
            submitBehavior="submit"
            onSubmitEditing={() => minuteField.current?.focus()}
          />
        </View>
        <View style={styles.field}>
          <ListItemInput ref={minuteField} {...getInputs('minute')} />
        </View>
      </View>
      {isHour12 ? (
        <PickerSegmented
          items={halves}
          selected={Number(typed.hour) % 24 > 12 ? '12' : typed.half}
          style={styles.halves}
          onChange={(half) => onChange({ half })}
        />
      ) : null}
    </View>
  );
}

function writeTime({ hours, minutes }: DayTime, isHour12: boolean): TypedTime {
  return {
    hour: String(isHour12 ? hours % 12 || 12 : hours),
    minute: String(minutes).padStart(2, '0'),
    half: hours < 12 ? '0' : '12',
  };
}

/** Undefined for an empty field, or a number that no clock shows. 24 is midnight. */
function readTime({ hour, minute, half }: TypedTime, isHour12: boolean): DayTime | undefined {
  const [hours, minutes] = [Number.parseInt(hour, 10), Number.parseInt(minute, 10)];
  if (!(hours <= 24 && minutes < 60)) return undefined;
  // A typed 15 is 3 PM, whatever is chosen.
  return { hours: isHour12 && hours % 24 <= 12 ? (hours % 12) + Number(half) : hours % 24, minutes };
}

const translations = { ar, cs, de, en, 'en-GB': enGB, es, fr, ko, pt, ru, uk: ukUA };
for (const [locale, texts] of Object.entries(translations)) registerTranslation(locale, texts);

const halves = [
  { value: '0', title: 'AM' },
  { value: '12', title: 'PM' },
];

const styles = StyleSheet.create({
  clock: { alignItems: 'center', paddingHorizontal: 24, paddingVertical: 20 },
  typed: { alignItems: 'center', paddingHorizontal: 8, paddingVertical: 20 },
  field: { width: 136 },
  halves: { width: 240, marginTop: 16 },
});
