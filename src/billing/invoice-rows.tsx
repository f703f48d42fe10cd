import type { ComponentProps } from 'react';
import { StyleSheet, Text, View, type ViewProps } from 'react-native';

import { fontMaterialStyles } from '#/components/fonts';
import { MaterialIcon } from '#/components/icons';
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

/** An invoice: how it stands, and when it was issued. */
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
      renderIconCustom={({ size }) => <IssueDate bill={bill} iconSize={size} />}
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

/** With a warning before it where the saved card could not be charged. */
function IssueDate({ bill, iconSize }: { bill: Bill; iconSize: number }) {
  const intl = useIntl();
  const { error, onSurfaceVariant } = useThemeNative();
  const { autoChargeFailed, finalizeDate, timezoneId: timeZone, transaction, voidDate } = bill;
  const options = { year: 'numeric', month: 'numeric', day: 'numeric', timeZone } as const;
  return (
    <View style={styles.end}>
      {!voidDate && !transaction && autoChargeFailed ? (
        <MaterialIcon name="warning" size={iconSize} color={error} />
      ) : null}
      <Text
        numberOfLines={1}
        maxFontSizeMultiplier={1.5}
        style={[fontMaterialStyles.textAppearanceBodySmall, styles.date, { color: onSurfaceVariant }]}
      >
        {/* Without a date the line keeps its height. */}
        {finalizeDate && !voidDate ? formatDate(intl, finalizeDate, options) : '\u200B'}
      </Text>
    </View>
  );
}

/** An item of an invoice, with its amount. */
export function ListItemButtonInvoiceItem({ value, ...props }: ButtonFullProps & { value: string }) {
  const { onBackground } = useThemeNative();
  return (
    <ButtonFull
      {...props}
      // Two currencies are long: below them the date keeps the whole width.
      renderLabel={(label) => (
        <>
          {label}
          <Text
            numberOfLines={1}
            maxFontSizeMultiplier={1.5}
            style={[fontMaterialStyles.textAppearanceBodyLarge, styles.amount, { color: onBackground }]}
          >
            {value}
          </Text>
        </>
      )}
    />
  );
}

/** Leads to invoices, or tells of one. */
export function ButtonFullReceipt(props: ButtonFullProps) {
  return <ButtonFull {...props} iconLeftNameAndroid="receipt" />;
}

/** A few small buttons in the middle, on more lines where they need them. */
export function ButtonsRowCenteredWrap(props: ViewProps) {
  return <View {...props} style={styles.buttons} />;
}

const styles = StyleSheet.create({
  end: { height: '100%', flexDirection: 'row', alignItems: 'center', gap: 8 },
  // Beside the label, not between the two lines.
  date: { alignSelf: 'flex-start', marginTop: 8 },
  amount: { flexShrink: 0, marginStart: 'auto', paddingStart: 16 },
  buttons: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
    paddingVertical: 4,
  },
});
