import { useState, type ReactNode } from 'react';
import {
  KeyboardAvoidingView,
  Modal,
  Pressable,
  ScrollView,
  StyleSheet,
  Text,
  useColorScheme,
  View,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import {
  ar,
  Calendar,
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

import { LeftToRight } from '#/device/direction';
import type { DateObject } from '#/rules/dates';

import { ButtonFlat, MaterialIconButton } from './buttons';
import type { DateDialogInputs, TimeDialogInputs } from './date-dialog';
import { fontMaterialStyles } from './fonts';
import { useIntl } from './intl';
import { PaperThemeProvider } from './paper-theme';
import { fixedColors, useThemeNative } from './theme';

export default function DateWindow({
  date,
  minimumDate,
  maximumDate,
  onChange,
  onClose,
}: DateDialogInputs & { onClose: () => void }) {
  const intl = useIntl();
  const theme = useThemeNative();
  const locale = getDialogLocale(intl.locale);
  const [picked, setPicked] = useState(() => getDeviceDate(date));

  return (
    <DialogWindow
      title={getTranslation(locale, 'selectSingle')}
      style={styles.calendarCard}
      onClose={onClose}
      onConfirm={() =>
        onChange?.({ year: picked.getFullYear(), month: picked.getMonth(), day: picked.getDate() })
      }
    >
      <Text style={[fontMaterialStyles.textAppearanceHeadlineLarge, styles.day, { color: theme.onSurface }]}>
        {intl.formatDate(picked, { weekday: 'short', month: 'short', day: 'numeric' })}
      </Text>
      <LeftToRight style={[styles.calendar, { borderTopColor: theme.surfaceVariant }]}>
        <Calendar
          mode="single"
          locale={locale}
          startWeekOnMonday={!sundayLocales.includes(locale)}
          date={picked}
          validRange={{
            startDate: minimumDate && getDeviceDate(minimumDate),
            endDate: maximumDate && getDeviceDate(maximumDate),
          }}
          onChange={(change) => change.date && setPicked(change.date)}
        />
      </LeftToRight>
    </DialogWindow>
  );
}

export function TimeWindow({
  time,
  isHour12,
  onChange,
  onClose,
}: TimeDialogInputs & { onClose: () => void }) {
  const intl = useIntl();
  const [picked, setPicked] = useState(time);
  const [part, setPart] = useState<'hours' | 'minutes'>('hours');
  const [isTyped, setIsTyped] = useState(false);

  return (
    <DialogWindow
      title={intl.formatMessage({ id: 'ug01Mk', defaultMessage: 'Time' })}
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
      <LeftToRight style={styles.clock}>
        <TimePicker
          locale={getDialogLocale(intl.locale)}
          use24HourClock={!isHour12}
          inputType={isTyped ? 'keyboard' : 'picker'}
          focused={part}
          onFocusInput={setPart}
          {...picked}
          onChange={({ hours, minutes, focused }) => {
            setPicked({ hours, minutes });
            if (focused) setPart(focused);
          }}
        />
      </LeftToRight>
    </DialogWindow>
  );
}

function DialogWindow({
  title,
  style,
  extraAction,
  children,
  onClose,
  onConfirm,
}: {
  title: string;
  style?: StyleProp<ViewStyle>;
  extraAction?: ReactNode;
  children: ReactNode;
  onClose: () => void;
  onConfirm: () => void;
}) {
  const intl = useIntl();
  const theme = useThemeNative();
  const isDark = useColorScheme() === 'dark';
  return (
    <Modal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      animationType="fade"
      visible
      onRequestClose={onClose}
    >
      <KeyboardAvoidingView behavior="padding" style={styles.window}>
        <Pressable aria-hidden style={[StyleSheet.absoluteFill, styles.scrim]} onPress={onClose} />
        <View style={[styles.card, style, { backgroundColor: theme.surfaceContainerHigh }]}>
          <ScrollView>
            <Text
              style={[
                fontMaterialStyles.textAppearanceLabelMedium,
                styles.title,
                { color: theme.onSurfaceVariant },
              ]}
            >
              {title}
            </Text>
            <PaperThemeProvider theme={theme} isDark={isDark}>
              {children}
            </PaperThemeProvider>
          </ScrollView>
          <View style={styles.actions}>
            {extraAction}
            <View style={styles.space} />
            <ButtonFlat
              label={intl.formatMessage({ id: '47FYwb', defaultMessage: 'Cancel' })}
              onPress={onClose}
            />
            <ButtonFlat
              label={intl.formatMessage({ id: 'kAEQyV', defaultMessage: 'OK' })}
              onPress={() => {
                onClose();
                onConfirm();
              }}
            />
          </View>
        </View>
      </KeyboardAvoidingView>
    </Modal>
  );
}

const translations = { ar, cs, de, en, 'en-GB': enGB, es, fr, ko, pt, ru, uk: ukUA };
for (const [locale, texts] of Object.entries(translations)) registerTranslation(locale, texts);

// The phone's engine doesn't tell where a week begins.
const sundayLocales = ['ar', 'en', 'ko', 'pt'];

function getDialogLocale(locale: string): string {
  return Object.hasOwn(translations, locale) ? locale : (locale.split('-')[0] ?? 'en');
}

/** The calendar knows only the device's own days. */
function getDeviceDate({ year, month, day }: DateObject): Date {
  return new Date(year, month, day);
}

const styles = StyleSheet.create({
  window: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 16 },
  scrim: { backgroundColor: fixedColors.scrim },
  card: { maxWidth: '100%', maxHeight: '100%', borderRadius: 28, overflow: 'hidden' },
  title: { paddingTop: 16, paddingHorizontal: 24 },
  calendarCard: { width: 360 },
  day: { paddingVertical: 16, paddingHorizontal: 24 },
  // A month of six weeks.
  calendar: { height: 424, paddingHorizontal: 8, borderTopWidth: 1 },
  clock: { paddingHorizontal: 24, paddingVertical: 20 },
  actions: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 12, paddingVertical: 8 },
  space: { flex: 1 },
});
