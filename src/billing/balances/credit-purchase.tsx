import {
  CheckoutPages,
  ItemPurchaseForm,
  PageBodyPurchased,
  useCheckout,
  useQuote,
  type ItemQuote,
} from '#/checkout/public';
import { HeaderForClosableModals } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { SectionGroup, TextWrapper } from '#/components/layout';
import { useRoute } from '#/components/navigation';
import { TextUniversalSubhead } from '#/components/texts';
import type { AppIntl } from '#/rules/intl';
import { isStringTrimmedEmpty } from '#/rules/names';
import { fillPath } from '#/rules/paths';
import { formatCredits, formatMoney, PAYMENT_TYPE_FREE } from '#/rules/prices';
import type { CheckoutQuote, ItemPrice } from '#/rules/records/checkout';
import type { Organization } from '#/rules/records/locations';
import type { CreditOption } from '#/rules/records/transactions';
import { withMiddlewareLoginRequired } from '#/shell/login-required';

import { useBuyCredits, type CreditsBought, type CreditsOwner } from './queries';

type Purchase = CreditsOwner & { creditOption: CreditOption; organization: Organization };

declare module '#/components/navigation' {
  interface ModalParams {
    ModalOrganizationCreditOptionPurchase: Purchase;
  }
}

export const ModalOrganizationCreditOptionPurchase = withMiddlewareLoginRequired(CreditPurchase);

function CreditPurchase() {
  const intl = useIntl();
  const purchase = useRoute<Purchase>().params;
  const { creditOption, organization } = purchase;
  const form = usePurchaseForm(purchase);
  return (
    <>
      <HeaderForClosableModals
        titleText={intl.formatMessage({ id: 'vwfDPv', defaultMessage: 'New purchase' })}
      />
      <CheckoutPages
        checkout={form.checkout}
        success={
          <PageBodyPurchased
            text={intl.formatMessage({
              id: 'm17B8S',
              defaultMessage: "You've successfully purchased credits.",
            })}
          />
        }
      >
        <ItemPurchaseForm
          form={form}
          hasGateway={false}
          kind="order"
          label={getLabel(intl, form.quote)}
          offered={{ money: { enabled: true } }}
          organization={organization}
          priceTexts={priceTexts}
        >
          <SectionGroup headerIsLarge header={formatCredits(creditOption.amount)}>
            {isStringTrimmedEmpty(creditOption.description) ? null : (
              <TextWrapper isPaddingLeftAndroid>
                <TextUniversalSubhead>{creditOption.description}</TextUniversalSubhead>
              </TextWrapper>
            )}
          </SectionGroup>
        </ItemPurchaseForm>
      </CheckoutPages>
    </>
  );
}

function usePurchaseForm({ companyRef, creditOption, membershipRefOwner, organization }: Purchase) {
  const buy = useBuyCredits({
    companyRef,
    creditOption,
    membershipRefOwner,
    organizationRef: organization.id,
  });
  const quote = useQuote<CheckoutQuote<ItemPrice>>({
    getPath: (promocode) =>
      fillPath(
        '/credit_options/v1.2/:id/payment_methods',
        { id: creditOption.id },
        { companyRef, membershipRef: membershipRefOwner, promocode },
      ),
  });
  const { answer, method } = quote;
  const money = answer?.price?.money;
  const checkout = useCheckout<CreditsBought>({
    quote,
    amount: money?.grossAmount,
    begin: { currency: money?.currencyCode, items: [], value: money?.grossAmount },
    post: () =>
      buy({
        paymentMethodId: method?.isSaved ? method.id : undefined,
        paymentType: method?.type,
        promocodeRef: answer?.promocode?.code,
      }),
    what: { companyRef, creditOptionRef: creditOption.id, membershipRefOwner },
    moves: [],
    getPaymentPath: ({ paymentUrl }) => paymentUrl,
    getPaid: ({ credits }) => credits?.transaction?.money,
  });
  return { checkout, quote };
}

function getLabel(intl: AppIntl, { answer, method }: ItemQuote): string {
  if (method?.type === PAYMENT_TYPE_FREE) {
    return intl.formatMessage({
      id: 'suite-modal-organization-service-apply-button-confirm-for-free',
      defaultMessage: 'Get for free',
    });
  }
  const money = answer?.price?.money;
  const price = money && formatMoney(intl, money.grossAmount, money.currencyCode);
  return price
    ? intl.formatMessage({ id: '6ZxfZ+', defaultMessage: 'Get for {price}' }, { price })
    : intl.formatMessage({ id: 'lD3+8a', defaultMessage: 'Pay' });
}

// Only in money: credits can't buy credits.
const priceText = { id: '27DEAN', defaultMessage: 'The price is {priceMoney}.' };
const priceTexts = { both: priceText, credits: priceText, money: priceText };
