import {
  getSubscriptionDiscountDescription,
  isPaymentGatewayAvailable,
  SectionCheckoutPayment,
  type Quote,
} from '#/checkout/public';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import type { AppIntl, Message } from '#/rules/intl';
import {
  displayResourceCreditsPrice,
  displayResourceMoneyPrice,
  formatCredits,
  getPriceWithTaxes,
  paymentTypeIsCredits,
} from '#/rules/prices';
import { getSectionPaymentMethodTextError } from '#/rules/purchase-limits';
import type { BookingPrice, CheckoutQuote, PaymentMethod } from '#/rules/records/checkout';
import type { Organization } from '#/rules/records/locations';
import type { Resource, ResourceType } from '#/rules/records/resources';
import { getPaymentMethodRefundDescription } from '#/rules/refund-notes';
import { useNow } from '#/shell/clock';

export function SectionPayment({
  organization,
  quote,
  resource,
  startDate,
}: {
  organization: Organization;
  quote: Quote<CheckoutQuote<BookingPrice>>;
  resource: Pick<Resource, 'refundThreshold' | 'type'>;
  startDate: number;
}) {
  const intl = useIntl();
  const { answer, method } = quote;
  const { price, subscriptionDiscount } = answer ?? {};
  const shortage = getSectionPaymentMethodTextError({
    intl,
    paymentMethodSelected: method,
    price,
    purchase: 'booking',
  });
  const refundNote = getPaymentMethodRefundDescription(
    {
      intl,
      organizationId: organization.id,
      paymentMethodSelected: method,
      purchase: 'booking',
      refundThreshold: resource.refundThreshold,
      startDate,
    },
    useNow(),
  );
  return (
    <SectionCheckoutPayment
      quote={quote}
      organizationId={organization.id}
      hasGateway={!price?.money || isPaymentGatewayAvailable(organization)}
      notes={[
        getPriceDescription({ intl, price, resourceType: resource.type }),
        getSubscriptionDiscountDescription({ intl, paymentMethod: method, subscriptionDiscount }),
        getForeignCreditsNote({ intl, method, organization }),
      ]}
      footerError={quote.isLoading ? undefined : shortage}
    >
      {refundNote && <SectionGroup footer={refundNote} />}
    </SectionCheckoutPayment>
  );
}

function getPriceDescription({
  intl,
  price,
  resourceType,
}: {
  intl: AppIntl;
  price: BookingPrice | null | undefined;
  resourceType: ResourceType;
}): string | undefined {
  const { credits, money } = price ?? {};
  const priceCredits = credits ? displayResourceCreditsPrice({ intl, tier: credits }) : undefined;
  const priceMoney =
    money &&
    getPriceWithTaxes({
      ...money,
      intl,
      priceLabel: displayResourceMoneyPrice({ currencyCode: money.currencyCode, intl, tier: money }),
      taxEnabled: Boolean(money.taxRate),
    });
  const texts = priceTexts[resourceType] ?? pricePerSeat;
  const one = priceCredits ?? priceMoney;
  const text =
    priceCredits && priceMoney
      ? intl.formatMessage(texts.both, { priceCredits, priceMoney })
      : one && intl.formatMessage(texts.one, { price: one });
  // "Std.", the German hour, ends with a full stop.
  return text?.replace(/\.\.$/, '.');
}

function getForeignCreditsNote({
  intl,
  method,
  organization,
}: {
  intl: AppIntl;
  method: PaymentMethod | undefined;
  organization: Organization;
}): string | undefined {
  if (!method || !paymentTypeIsCredits(method.type)) return undefined;
  if (method.balance === 0 || method.organizationRef === organization.id) return undefined;
  return [
    intl.formatMessage(
      {
        id: 'mn0gq9',
        defaultMessage: '{percentage} of your credits are available from {locationName} for booking.',
      },
      { percentage: `${method.quotePercent ?? 0}%`, locationName: method.organizationTitle },
    ),
    intl.formatMessage(
      { id: 'bSfg+M', defaultMessage: '{balance} left.' },
      { balance: formatCredits(method.balanceInBranch ?? 0) },
    ),
  ].join(' ');
}

type PriceTexts = Record<'both' | 'one', Message>;

const pricePerSeat: PriceTexts = {
  both: { id: 'b8sK3Q', defaultMessage: 'The price is {priceCredits} or {priceMoney} per seat.' },
  one: { id: 'p8xV/c', defaultMessage: 'The price is {price} per seat.' },
};

const priceTexts: Partial<Record<ResourceType, PriceTexts>> = {
  parkingLot: {
    both: {
      id: 'Oo7Fjn',
      defaultMessage: 'The price is {priceCredits} or {priceMoney} per parking space.',
    },
    one: { id: 'STwUEV', defaultMessage: 'The price is {price} per parking space.' },
  },
  equipment: {
    both: { id: 'HvYF7H', defaultMessage: 'The price is {priceCredits} or {priceMoney} per item.' },
    one: { id: 'ZspLy8', defaultMessage: 'The price is {price} per item.' },
  },
  room: {
    both: { id: 'x09rNB', defaultMessage: 'The price is {priceCredits} or {priceMoney}.' },
    one: { id: '83PxjK', defaultMessage: 'The price is {price}.' },
  },
};
