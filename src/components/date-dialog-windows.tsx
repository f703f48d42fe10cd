import { useColorScheme } from 'react-native';
import {
  ar,
  cs,
  DatePickerModal,
  de,
  en,
  enGB,
  es,
  fr,
  ko,
  pt,
  registerTranslation,
  ru,
  TimePickerModal,
  ukUA,
} from 'react-native-paper-dates';

import type { DateDialogInputs, TimeDialogInputs } from '#/components/date-dialog';
import { useIntl } from '#/components/intl';
import { PaperThemeProvider } from '#/components/paper-theme';
import { useThemeNative } from '#/components/theme';
import type { DateObject } from '#/rules/dates';

export default function DateWindow({
  date,
  minimumDate,
  maximumDate,
  onChange,
  onClose,
}: DateDialogInputs & { onClose: () => void }) {
  const { locale } = useIntl();
  return (
    <PaperThemeProvider theme={useThemeNative()} isDark={useColorScheme() === 'dark'}>
      <DatePickerModal
        visible
        mode="single"
        locale={getDialogLocale(locale)}
        date={getDeviceDate(date)}
        validRange={{
          startDate: minimumDate && getDeviceDate(minimumDate),
          endDate: maximumDate && getDeviceDate(maximumDate),
        }}
        onDismiss={onClose}
        onConfirm={({ date: picked }) => {
          onClose();
          if (picked) onChange?.({ year: picked.getFullYear(), month: picked.getMonth(), day: picked.getDate() });
        }}
      />
    </PaperThemeProvider>
  );
}

export function TimeWindow({ time, isHour12, onChange, onClose }: TimeDialogInputs & { onClose: () => void }) {
  const { locale } = useIntl();
  return (
    <PaperThemeProvider theme={useThemeNative()} isDark={useColorScheme() === 'dark'}>
      <TimePickerModal
        visible
        locale={getDialogLocale(locale)}
        use24HourClock={!isHour12}
        {...time}
        onDismiss={onClose}
        onConfirm={(picked) => {
          onClose();
          onChange?.(picked);
        }}
      />
    </PaperThemeProvider>
  );
}

const translations = { ar, cs, de, en, 'en-GB': enGB, es, fr, ko, pt, ru, uk: ukUA };
for (const [locale, texts] of Object.entries(translations)) registerTranslation(locale, texts);

function getDialogLocale(locale: string): string {
  return Object.hasOwn(translations, locale) ? locale : (locale.split('-')[0] ?? 'en');
}

/** The calendar knows only the device's own days. */
function getDeviceDate({ year, month, day }: DateObject): Date {
  return new Date(year, month, day);
}
