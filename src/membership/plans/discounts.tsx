import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ListItemLabelValue } from '#/components/list-items';
import { listPlanDiscounts } from '#/rules/plans';
import type { PlanDiscounts } from '#/rules/records/plans';

export function SectionDiscounts({
  discounts,
  footer,
}: {
  discounts: PlanDiscounts | null | undefined;
  footer?: string;
}) {
  const intl = useIntl();
  const rows = listPlanDiscounts(intl, discounts);
  if (rows.length === 0) return null;
  return (
    <SectionGroup header={intl.formatMessage({ id: 'n+Gwbu', defaultMessage: 'Discounts' })} footer={footer}>
      {rows.map(({ label, percent }) => (
        <ListItemLabelValue key={label} isPaddingLeftAndroid label={label} value={`${percent}%`} />
      ))}
    </SectionGroup>
  );
}
