import type { ComponentProps, ReactNode } from 'react';

import { useIntl } from '#/components/intl';
import { ModalBodyWithButton } from '#/components/modal-bodies';
import type { Message } from '#/rules/intl';
import { getSectionPaymentMethodTextError } from '#/rules/purchase-limits';
import type { Organization } from '#/rules/records/locations';

import { BillingIdentity } from './billing-identity';
import type { Checkout } from './checkout';
import { canPayItem, getItemPriceDescription, type ItemQuote } from './item-purchase';
import { getSubscriptionDiscountDescription, isPaymentGatewayAvailable } from './payment-methods';
import { SectionCheckoutPayment } from './payment-section';
import { SectionGroupPromoCode } from './promo-code';

type Enabled = { enabled?: boolean | null } | null;

export function ItemPurchaseForm({
  children,
  form: { checkout, identity, quote },
  hasGateway,
  kind: purchase,
  label,
  notes = [],
  offered,
  organization,
  priceTexts: texts,
}: {
  children: ReactNode;
  form: {
    checkout: Checkout<unknown>;
    identity?: ComponentProps<typeof BillingIdentity>;
    quote: ItemQuote;
  };
  hasGateway?: boolean;
  kind: 'ticket' | 'order';
  label: string;
  notes?: (string | undefined)[];
  /** Not the quote's price, which is unknown while it loads: the promo code field would vanish meanwhile. */
  offered: { credits?: Enabled; money?: Enabled } | null | undefined;
  organization: Organization;
  priceTexts: Record<'both' | 'credits' | 'money', Message>;
}) {
  const intl = useIntl();
  const { answer, isLoading, method } = quote;
  const { price, subscriptionDiscount } = answer ?? {};
  const hasPromocode = (offered?.credits?.enabled && organization.creditsEnabled) || offered?.money?.enabled;
  return (
    <ModalBodyWithButton
      label={label}
      isDisabled={isLoading || !canPayItem({ intl, purchase, quote })}
      isLoading={checkout.isBuying}
      onPress={checkout.buy}
    >
      {children}
      {identity ? <BillingIdentity {...identity} /> : null}
      {hasPromocode ? <SectionGroupPromoCode quote={quote} /> : null}
      <SectionCheckoutPayment
        quote={quote}
        organizationId={organization.id}
        hasGateway={hasGateway ?? (!price?.money || isPaymentGatewayAvailable(organization))}
        notes={[
          getItemPriceDescription({ intl, price, texts }),
          getSubscriptionDiscountDescription({ intl, paymentMethod: method, subscriptionDiscount }),
          ...notes,
        ]}
        footerError={getSectionPaymentMethodTextError({
          intl,
          paymentMethodSelected: method,
          price,
          purchase,
        })}
      />
    </ModalBodyWithButton>
  );
}
