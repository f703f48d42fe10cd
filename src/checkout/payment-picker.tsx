import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ListItemRadio } from '#/components/list-items';
import type { PaymentMethod } from '#/rules/records/checkout';

import { getMethodTexts } from './method-texts';

export function SectionPaymentMethods({
  paymentMethods,
  paymentMethodSelected,
  onPaymentMethodSelectedChange,
  organizationId,
  ...section
}: {
  paymentMethods: PaymentMethod[];
  paymentMethodSelected: PaymentMethod | undefined;
  onPaymentMethodSelectedChange: (method: PaymentMethod) => void;
  organizationId?: string;
  footer?: string;
  footerError?: string;
  isPaddingLeftAndroid?: boolean;
}) {
  const intl = useIntl();
  return (
    <SectionGroup {...section} header={intl.formatMessage({ id: 'NmK6zy', defaultMessage: 'Payment' })}>
      {paymentMethods.map((method) => (
        <ListItemRadio
          key={method.id}
          {...getMethodTexts({ intl, method, organizationId })}
          isChecked={method.id === paymentMethodSelected?.id}
          onPress={() => onPaymentMethodSelectedChange(method)}
        />
      ))}
    </SectionGroup>
  );
}
