import { useState } from 'react';
import { Modal, Pressable, ScrollView, StyleSheet, Text, useColorScheme, View } from 'react-native';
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
  TimePickerModal,
  ukUA,
} from 'react-native-paper-dates';

import { ButtonFlat } from '#/components/buttons';
import type { DateDialogInputs, TimeDialogInputs } from '#/components/date-dialog';
import { fontMaterialStyles } from '#/components/fonts';
import { useIntl } from '#/components/intl';
import { PaperThemeProvider } from '#/components/paper-theme';
import { fixedColors, useThemeNative } from '#/components/theme';
import type { DateObject } from '#/rules/dates';

export default function DateWindow({
  date,
  minimumDate,
  maximumDate,
  onChange,
  onClose,
}: DateDialogInputs & { onClose: () => void }) {
  const intl = useIntl();
  const theme = useThemeNative();
  const isDark = useColorScheme() === 'dark';
  const locale = getDialogLocale(intl.locale);
  const [picked, setPicked] = useState(() => getDeviceDate(date));

  return (
    <Modal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      animationType="fade"
      visible
      onRequestClose={onClose}
    >
      <View style={styles.window}>
        <Pressable aria-hidden style={[StyleSheet.absoluteFill, styles.scrim]} onPress={onClose} />
        <View style={[styles.card, { backgroundColor: theme.surfaceContainerHigh }]}>
          <ScrollView>
            <View style={[styles.title, { borderBottomColor: theme.surfaceVariant }]}>
              <Text style={[fontMaterialStyles.textAppearanceLabelMedium, { color: theme.onSurfaceVariant }]}>
                {getTranslation(locale, 'selectSingle')}
              </Text>
              <Text style={[fontMaterialStyles.textAppearanceHeadlineLarge, { color: theme.onSurface }]}>
                {intl.formatDate(picked, { weekday: 'short', month: 'short', day: 'numeric' })}
              </Text>
            </View>
            <View style={styles.calendar}>
              <PaperThemeProvider theme={theme} isDark={isDark}>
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
              </PaperThemeProvider>
            </View>
          </ScrollView>
          <View style={styles.actions}>
            <ButtonFlat
              label={intl.formatMessage({ id: '47FYwb', defaultMessage: 'Cancel' })}
              onPress={onClose}
            />
            <ButtonFlat
              label={intl.formatMessage({ id: 'kAEQyV', defaultMessage: 'OK' })}
              onPress={() => {
                onClose();
                onChange?.({ year: picked.getFullYear(), month: picked.getMonth(), day: picked.getDate() });
              }}
            />
          </View>
        </View>
      </View>
    </Modal>
  );
}

export function TimeWindow({
  time,
  isHour12,
  onChange,
  onClose,
}: TimeDialogInputs & { onClose: () => void }) {
  const intl = useIntl();
  return (
    <PaperThemeProvider theme={useThemeNative()} isDark={useColorScheme() === 'dark'}>
      <TimePickerModal
        visible
        animationType="fade"
        locale={getDialogLocale(intl.locale)}
        use24HourClock={!isHour12}
        label={intl.formatMessage({ id: 'ug01Mk', defaultMessage: 'Time' })}
        cancelLabel={intl.formatMessage({ id: '47FYwb', defaultMessage: 'Cancel' })}
        confirmLabel={intl.formatMessage({ id: 'kAEQyV', defaultMessage: 'OK' })}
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
  card: { width: '100%', maxWidth: 360, maxHeight: '100%', borderRadius: 28, overflow: 'hidden' },
  title: { gap: 16, paddingHorizontal: 24, paddingVertical: 16, borderBottomWidth: 1 },
  // A month of six weeks.
  calendar: { height: 424, paddingHorizontal: 8 },
  actions: {
    flexDirection: 'row',
    justifyContent: 'flex-end',
    gap: 8,
    paddingHorizontal: 12,
    paddingVertical: 8,
  },
});
