import { useState } from 'react';
import { StyleSheet } from 'react-native';
import {
  ar,
  cs,
  de,
  en,
  enGB,
  es,
  fr,
  ko,
  pt,
  registerTranslation,
  ru,
  TimePicker,
  ukUA,
} from 'react-native-paper-dates';

import { LeftToRight } from '#/device/direction';

import { MaterialIconButton } from './buttons';
import type { TimeDialogInputs } from './date-dialog';
import { DialogTitle, DialogWindow } from './dialog-window';
import { useIntl } from './intl';
import { PaperThemeProvider } from './paper-theme';
import { PickerSegmented } from './segmented-buttons';

export default function TimeWindow({
  time,
  isHour12,
  minuteInterval = 1,
  onChange,
  onClose,
}: TimeDialogInputs & { onClose: () => void }) {
  const intl = useIntl();
  const [picked, setPicked] = useState(time);
  const [part, setPart] = useState<'hours' | 'minutes'>('hours');
  /** AM (0) or PM (12), as chosen for typed hours; undefined while the clock face shows. */
  const [typedHalf, setTypedHalf] = useState<number>();
  const isTyped = typedHalf !== undefined;
  // The library's own 12-hour fields can't be emptied, and misread a typed 12.
  const isTypedBy12 = isTyped && isHour12;
  const half = picked.hours < 12 ? 0 : 12;
  const step = part === 'minutes' && !isTyped ? minuteInterval : 1;

  return (
    <DialogWindow
      extraAction={
        <MaterialIconButton
          iconName={isTyped ? 'schedule' : 'keyboard'}
          aria-label={intl.formatMessage({ id: 'wEQDC6', defaultMessage: 'Edit' })}
          onPress={() => setTypedHalf(isTyped ? undefined : half)}
        />
      }
      onClose={onClose}
      // The fields accept 24 for midnight.
      onConfirm={() => onChange?.({ ...picked, hours: picked.hours % 24 })}
    >
      <DialogTitle>{intl.formatMessage({ id: 'ug01Mk', defaultMessage: 'Time' })}</DialogTitle>
      <PaperThemeProvider>
        <LeftToRight style={styles.clock}>
          <TimePicker
            // `TimePicker` reads AM or PM only on mount.
            key={String(isTyped)}
            locale={Object.hasOwn(translations, intl.locale) ? intl.locale : 'en'}
            use24HourClock={!isHour12 || isTyped}
            inputType={isTyped ? 'keyboard' : 'picker'}
            focused={part}
            onFocusInput={setPart}
            hours={isTypedBy12 && half === typedHalf ? picked.hours % 12 || 12 : picked.hours}
            minutes={picked.minutes}
            onChange={({ hours, minutes, focused }) => {
              // An emptied field reports 0. The hour stays, since another one would refill the field.
              const typed = hours === 0 ? picked.hours : (hours % 12) + (typedHalf ?? 0);
              // A typed 15 is 3 PM. It may be a slip, so the next number is AM again if that was chosen.
              const isBy12 = isTypedBy12 && hours % 24 <= 12;
              setPicked({
                hours: isBy12 ? typed : hours,
                minutes: (time.minutes + Math.round((minutes - time.minutes) / step) * step + 60) % 60,
              });
              if (focused) setPart(focused);
            }}
          />
          {isTypedBy12 ? (
            <PickerSegmented
              items={halves}
              selected={String(half)}
              style={styles.halves}
              onChange={(value) => {
                setTypedHalf(Number(value));
                setPicked({ ...picked, hours: (picked.hours % 12) + Number(value) });
              }}
            />
          ) : null}
        </LeftToRight>
      </PaperThemeProvider>
    </DialogWindow>
  );
}

const translations = { ar, cs, de, en, 'en-GB': enGB, es, fr, ko, pt, ru, uk: ukUA };
for (const [locale, texts] of Object.entries(translations)) registerTranslation(locale, texts);

const halves = [
  { value: '0', title: 'AM' },
  { value: '12', title: 'PM' },
];

const styles = StyleSheet.create({
  clock: { alignItems: 'center', paddingHorizontal: 24, paddingVertical: 20 },
  halves: { width: 216, marginTop: 16 },
});
