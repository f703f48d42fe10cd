import type { ComponentProps } from 'react';
import { StyleSheet, Text, View, type ViewProps } from 'react-native';

import { ACTION_ICON_SIZE, TouchableNativeFeedbackMaterial } from '#/components/buttons';
import { fontMaterialStyles } from '#/components/fonts';
import { IconWarningUniversal, MaterialIcon } from '#/components/icons';
import { useIntl } from '#/components/intl';
import { ButtonFull } from '#/components/list-buttons';
import { BUTTON_FULL_HEIGHT } from '#/components/row-heights';
import { fixedColors, useThemeNative, type ThemeNative } from '#/components/theme';
import { formatDate } from '#/rules/date-texts';
import {
  getInvoiceStatusDetailedTranslated,
  INVOICES_STATUS_DRAFT,
  INVOICES_STATUS_ISSUED,
  INVOICES_STATUS_PAID,
  INVOICES_STATUS_VOIDED,
  isInvoiceUnpaid,
} from '#/rules/invoices';
import type { Bill } from '#/rules/records/invoices';
import { transactionMoneyStatusIsDisputed, transactionMoneyStatusIsPending } from '#/rules/transactions';

type ButtonFullProps = ComponentProps<typeof ButtonFull>;

export const BUTTON_FULL_BILL_HEIGHT = BUTTON_FULL_HEIGHT;

export function ButtonFullInvoice({ bill, ...props }: ButtonFullProps & { bill: Bill }) {
  const intl = useIntl();
  const theme = useThemeNative();
  const icon = getStatusIcon(bill, theme);
  return (
    <ButtonFull
      {...props}
      description={getInvoiceStatusDetailedTranslated(intl, bill)}
      descriptionStyleColor={isInvoiceUnpaid(bill) ? theme.error : undefined}
      renderIconLeft={({ size }) => icon && <MaterialIcon {...icon} size={size} />}
      renderLabel={(label) => (
        <>
          {label}
          <IssueDate bill={bill} />
        </>
      )}
    />
  );
}

function getStatusIcon(
  { status, transaction }: Bill,
  { error, onSurface38 }: ThemeNative,
): { name: string; color: string } | undefined {
  switch (status) {
    case INVOICES_STATUS_DRAFT:
      return { name: 'radio-button-unchecked', color: onSurface38 };
    case INVOICES_STATUS_VOIDED:
      return { name: 'cancel', color: onSurface38 };
    case INVOICES_STATUS_PAID:
      if (transactionMoneyStatusIsDisputed(transaction)) return { name: 'error', color: error };
      return transaction?.refunds?.length
        ? { name: 'restart-alt', color: onSurface38 }
        : { name: 'check-circle', color: fixedColors.success };
    case INVOICES_STATUS_ISSUED:
      return transactionMoneyStatusIsPending(transaction)
        ? { name: 'pending', color: fixedColors.warning }
        : { name: 'error', color: error };
    default:
      return undefined;
  }
}

function IssueDate({ bill }: { bill: Bill }) {
  const intl = useIntl();
  const { onSurface38 } = useThemeNative();
  const { autoChargeFailed, finalizeDate, timezoneId: timeZone, transaction, voidDate } = bill;
  const options = { year: 'numeric', month: 'numeric', day: 'numeric', timeZone } as const;
  return (
    <View style={styles.end}>
      {!voidDate && !transaction && autoChargeFailed ? (
        <IconWarningUniversal size={ACTION_ICON_SIZE} />
      ) : null}
      <Text
        numberOfLines={1}
        maxFontSizeMultiplier={1.5}
        style={[fontMaterialStyles.textAppearanceBodySmall, { color: onSurface38 }]}
      >
        {finalizeDate && !voidDate ? formatDate(intl, finalizeDate, options) : ''}
      </Text>
    </View>
  );
}

export function ListItemButtonInvoiceItem({
  description,
  label,
  onPress,
  value,
}: {
  description: string | undefined;
  label: string;
  onPress: () => void;
  value: string;
}) {
  const { onBackground: color, onSurfaceVariant } = useThemeNative();
  const { textAppearanceBodyLarge: large, textAppearanceBodySmall: small } = fontMaterialStyles;
  return (
    <TouchableNativeFeedbackMaterial onPress={onPress} style={styles.item}>
      <View style={styles.itemLine}>
        <Text style={[large, styles.itemLabel, { color }]}>{label}</Text>
        {/* Two currencies take two lines. */}
        <Text numberOfLines={2} style={[large, styles.amount, { color }]}>
          {value}
        </Text>
      </View>
      <Text style={[small, { color: onSurfaceVariant }]}>{description}</Text>
    </TouchableNativeFeedbackMaterial>
  );
}

export function ButtonFullReceipt(props: ButtonFullProps) {
  return <ButtonFull {...props} iconLeftNameAndroid="receipt" />;
}

export function ButtonsRowCenteredWrap(props: ViewProps) {
  return <View {...props} style={styles.buttons} />;
}

const styles = StyleSheet.create({
  end: { flexDirection: 'row', alignItems: 'center', gap: 8, marginStart: 'auto', paddingStart: 16 },
  item: { justifyContent: 'center', minHeight: 64, paddingHorizontal: 16, paddingVertical: 8 },
  itemLine: { flexDirection: 'row', gap: 16 },
  itemLabel: { flex: 1, minWidth: 0 },
  amount: { maxWidth: '45%' },
  buttons: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
    paddingVertical: 4,
  },
});
