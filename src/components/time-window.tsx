import { useState } from 'react';
import { StyleSheet, useColorScheme } from 'react-native';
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
import { useThemeNative } from './theme';

export default function TimeWindow({
  time,
  isHour12,
  onChange,
  onClose,
}: TimeDialogInputs & { onClose: () => void }) {
  const intl = useIntl();
  const theme = useThemeNative();
  const isDark = useColorScheme() === 'dark';
  const [picked, setPicked] = useState(time);
  const [part, setPart] = useState<'hours' | 'minutes'>('hours');
  const [isTyped, setIsTyped] = useState(false);

  return (
    <DialogWindow
      extraAction={
        <MaterialIconButton
          iconName={isTyped ? 'schedule' : 'keyboard'}
          aria-label={intl.formatMessage({ id: 'wEQDC6', defaultMessage: 'Edit' })}
          onPress={() => setIsTyped(!isTyped)}
        />
      }
      onClose={onClose}
      // The fields take "24" for midnight.
      onConfirm={() => onChange?.({ ...picked, hours: picked.hours % 24 })}
    >
      <DialogTitle>{intl.formatMessage({ id: 'ug01Mk', defaultMessage: 'Time' })}</DialogTitle>
      <PaperThemeProvider theme={theme} isDark={isDark}>
        <LeftToRight style={styles.clock}>
          <TimePicker
            locale={Object.hasOwn(translations, intl.locale) ? intl.locale : 'en'}
            use24HourClock={!isHour12}
            inputType={isTyped ? 'keyboard' : 'picker'}
            focused={part}
            onFocusInput={setPart}
            {...picked}
            onChange={({ hours, minutes, focused }) => {
              // Only the switch changes the half of the day: a typed "12" would always be noon, and with "PM" midnight.
              const isHalfKept = isHour12 && focused !== 'hours';
              const half = picked.hours < 12 ? 0 : 12;
              setPicked({ hours: isHalfKept ? (hours % 12) + half : hours, minutes });
              if (focused) setPart(focused);
            }}
          />
        </LeftToRight>
      </PaperThemeProvider>
    </DialogWindow>
  );
}

const translations = { ar, cs, de, en, 'en-GB': enGB, es, fr, ko, pt, ru, uk: ukUA };
for (const [locale, texts] of Object.entries(translations)) registerTranslation(locale, texts);

const styles = StyleSheet.create({ clock: { paddingHorizontal: 24, paddingVertical: 20 } });
