import type { ComponentProps } from 'react';

import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { useNavigation } from '#/components/navigation';
import { getDateTimeLongConfig } from '#/rules/date-texts';
import { formatItemAmount, getInvoiceItemTypeDetailedTranslated } from '#/rules/invoices';
import { withQuantity } from '#/rules/punctuation';
import type { BillItem } from '#/rules/records/invoices';

import { ListItemButtonInvoiceItem } from './invoice-rows';

export function SectionBillItems({
  items,
  timezoneId,
  formatAmount = formatItemAmount,
  ...section
}: Pick<ComponentProps<typeof SectionGroup>, 'header' | 'footer'> & {
  items: BillItem[];
  timezoneId: string | undefined;
  formatAmount?: typeof formatItemAmount;
}) {
  const intl = useIntl();
  const navigation = useNavigation();
  if (items.length === 0) return null;
  return (
    <SectionGroup {...section} isCardView>
      {items.map((billItem) => {
        const { createDate, id, quantity } = billItem;
        const label = getInvoiceItemTypeDetailedTranslated({ billItem, intl, timezoneId });
        return (
          <ListItemButtonInvoiceItem
            key={id}
            label={withQuantity(label, quantity)}
            description={createDate && intl.formatDate(createDate, getDateTimeLongConfig(timezoneId))}
            value={formatAmount(intl, billItem)}
            onPress={() =>
              navigation.navigate('ModalOrganizationInvoiceItemDetails', { billItem, timezoneId })
            }
          />
        );
      })}
    </SectionGroup>
  );
}
