import type { ReactNode } from 'react';

import { useIntl } from '#/components/intl';
import { ModalBodyWithButton } from '#/components/modal-bodies';
import type { Message } from '#/rules/intl';
import { getSectionPaymentMethodTextError } from '#/rules/purchase-limits';
import type { Organization } from '#/rules/records/locations';

import { BillingIdentity } from './billing-identity';
import type { Checkout } from './checkout';
import { canPayItem, getItemPriceDescription, type useItemPurchase } from './item-purchase';
import { getSubscriptionDiscountDescription, isPaymentGatewayAvailable } from './payment-methods';
import { SectionCheckoutPayment } from './payment-section';
import { SectionGroupPromoCode } from './promo-code';

type Enabled = { enabled?: boolean | null } | null;

/** The form of what is bought at a click, such as a ticket: its own fields, whom the invoice names, the promo code, and how it is paid. */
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
  form: Pick<ReturnType<typeof useItemPurchase>, 'quote'> & {
    checkout: Checkout<unknown>;
    identity?: ReturnType<typeof useItemPurchase>['identity'];
  };
  /** Where it has, a missing way to pay has other reasons. Without it the price and the location decide. */
  hasGateway?: boolean;
  kind: 'ticket' | 'order';
  /** Of the button. */
  label: string;
  /** On the price, below those that every purchase has. */
  notes?: (string | undefined)[];
  /** The price as it stands at the offer itself. What is free takes no promo code. */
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
      areFieldsLocked={checkout.isLocked}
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
