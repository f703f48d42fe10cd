import { useState } from 'react';

import {
  BillingIdentity,
  canPayItem,
  CheckoutPages,
  fillBillingIdentity,
  getItemAmountDue,
  getItemPriceDescription,
  getSubscriptionDiscountDescription,
  isPaymentGatewayAvailable,
  PageBodyPurchased,
  SectionCheckoutPayment,
  SectionGroupPromoCode,
  useItemCheckout,
  useQuote,
} from '#/checkout/public';
import { Textarea } from '#/components/fields';
import { HeaderForClosableModals } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ListItemStepper } from '#/components/list-items';
import { ModalBodyWithButton } from '#/components/modal-bodies';
import { useRoute } from '#/components/navigation';
import { Description } from '#/components/rich-text/description';
import type { AppIntl } from '#/rules/intl';
import { fillPath } from '#/rules/paths';
import { getSectionPaymentMethodTextError } from '#/rules/purchase-limits';
import type { CheckoutQuote, ItemPrice } from '#/rules/records/checkout';
import type { Organization } from '#/rules/records/locations';
import type { Product } from '#/rules/records/shop';
import { withMiddlewareLoginRequired } from '#/shell/login-required';
import { MiddlewareMemberRecords } from '#/shell/member-records';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';
import { useSWRMembershipInOrganization } from '#/shell/queries';

import { useOrderPurchase } from './queries';

/** What the product's page proposes to order. */
type OrderProposal = { organization: Organization; product: Product; productOptionId: string };

declare module '#/components/navigation' {
  interface ModalParams {
    ModalOrganizationShopOrderNew: OrderProposal;
  }
}

export const ModalOrganizationShopOrderNew = withMiddlewareLoginRequired(OrderCreate);

function OrderCreate() {
  const intl = useIntl();
  const proposal = useRoute<OrderProposal>().params;
  useTrackMixpanelPageViewedEvent({ page: 'Order Create' });
  return (
    <>
      <HeaderForClosableModals
        titleText={intl.formatMessage({ id: '0OqCZG', defaultMessage: 'New order' })}
      />
      <MiddlewareMemberRecords organizationId={proposal.organization.id}>
        <PageBodyOrder proposal={proposal} />
      </MiddlewareMemberRecords>
    </>
  );
}

function PageBodyOrder({ proposal }: { proposal: OrderProposal }) {
  const intl = useIntl();
  const form = useOrderForm(proposal);
  const texts = [
    intl.formatMessage({ id: 'tSZKEq', defaultMessage: 'The order is successful.' }),
    proposal.product.order?.confirmationEmail?.enabled &&
      intl.formatMessage({ id: 'VttPkv', defaultMessage: 'The confirmation email is on its way.' }),
  ];
  return (
    <CheckoutPages
      checkout={form.checkout}
      success={<PageBodyPurchased text={texts.filter(Boolean).join(' ')} />}
    >
      <BodyPurchase form={form} />
    </CheckoutPages>
  );
}

type OrderForm = ReturnType<typeof useOrderForm>;

/** An order as the member puts it together, what it costs, and its purchase. */
function useOrderForm({ organization, product, productOptionId }: OrderProposal) {
  const { membership } = useSWRMembershipInOrganization({ organizationId: organization.id });
  const purchase = useOrderPurchase({ product, productOptionId });
  const [values, setValues] = useState({ quantity: 1, comment: '', identity: fillBillingIdentity() });
  const { comment, identity, quantity } = values;
  const quote = useQuote<CheckoutQuote<ItemPrice>>({
    getPath: (promocode) =>
      fillPath(
        '/shop/v1.2/options/:productOptionId/payment_methods',
        { productOptionId },
        { promocode, quantity, role: 'member' },
      ),
  });
  const checkout = useItemCheckout({
    quote,
    post: (payment) =>
      purchase.order({
        membership: membership ? undefined : identity,
        order: {
          comment,
          product: { id: product.id },
          quantity,
          option: { id: productOptionId },
          payment,
        },
      }),
    list: () => purchase.listOrdered(quantity),
    refresh: purchase.refresh,
    onAnswer: () => purchase.lowerStock(quantity),
    onResult: purchase.refetch,
    onFailure: purchase.refetch,
  });
  return {
    organization,
    product,
    option: product.options?.find(({ id }) => id === productOptionId),
    membership,
    values,
    change: (changes: Partial<typeof values>) => setValues((before) => ({ ...before, ...changes })),
    quote,
    checkout,
  };
}

function BodyPurchase({ form }: { form: OrderForm }) {
  const intl = useIntl();
  const { change, checkout, membership, option, organization, quote, values } = form;
  const { isBuying, isLocked } = checkout;
  const comment = intl.formatMessage({ id: 'LgbKvU', defaultMessage: 'Comment' });
  const { credits, money } = option?.price ?? {};
  const hasPromocode = (credits?.enabled && organization.creditsEnabled) || money?.enabled;
  return (
    <ModalBodyWithButton
      label={getProductOrderButtonLabel(intl, form)}
      isDisabled={isBuying || quote.isLoading || !canPayItem({ intl, purchase: 'order', quote })}
      isLoading={isBuying}
      onPress={checkout.buy}
    >
      <SectionProduct form={form} />
      <SectionGroup>
        <ListItemStepper
          isPaddingLeftAndroid
          label={intl.formatMessage({ id: 'qVGRIE', defaultMessage: 'Quantity' })}
          value={values.quantity}
          valueMin={1}
          valueMax={option?.stock?.enabled ? (option.stock.quantity ?? undefined) : undefined}
          isDisabled={isLocked}
          onValueChange={(quantity) => change({ quantity })}
        />
      </SectionGroup>
      <SectionGroup>
        <Textarea
          isPaddingLeftAndroid
          label={comment}
          placeholder={comment}
          value={values.comment}
          textHelperAndroid={intl.formatMessage({
            id: 'D7R+PA',
            defaultMessage: 'Provide additional information for the order, or ask any questions.',
          })}
          onChange={(text) => change({ comment: text })}
        />
      </SectionGroup>
      {membership ? null : (
        <BillingIdentity
          value={values.identity}
          onChange={(changes) => change({ identity: { ...values.identity, ...changes } })}
        />
      )}
      {hasPromocode ? <SectionGroupPromoCode quote={quote} isDisabled={isLocked} /> : null}
      <SectionPayment form={form} />
    </ModalBodyWithButton>
  );
}

/** What is ordered, in its own words. */
function SectionProduct({ form: { option, product } }: { form: OrderForm }) {
  const optionTitle = option?.title ? `(${option.title})` : '';
  return (
    <SectionGroup headerIsLarge header={[product.title, optionTitle].filter(Boolean).join(' ')}>
      <Description
        locale={product.locale}
        markdown={product.description}
        translationPath={fillPath('/shop/v1.0/products/:id/translation', { id: product.id })}
      />
      <Description markdown={option?.description} />
    </SectionGroup>
  );
}

function SectionPayment({ form: { organization, quote } }: { form: OrderForm }) {
  const intl = useIntl();
  const { answer, method } = quote;
  const { price, subscriptionDiscount } = answer ?? {};
  return (
    <SectionCheckoutPayment
      quote={quote}
      organizationId={organization.id}
      hasGateway={!price?.money || isPaymentGatewayAvailable(organization)}
      notes={[
        getItemPriceDescription({
          intl,
          price,
          texts: {
            both: {
              id: 'HvYF7H',
              defaultMessage: 'The price is {priceCredits} or {priceMoney} per item.',
            },
            credits: { id: 'Ye1Muc', defaultMessage: 'The price is {priceCredits} per item.' },
            money: { id: 'VnepBW', defaultMessage: 'The price is {priceMoney} per item.' },
          },
        }),
        getSubscriptionDiscountDescription({ intl, paymentMethod: method, subscriptionDiscount }),
      ]}
      footerError={getSectionPaymentMethodTextError({
        intl,
        paymentMethodSelected: method,
        price,
        purchase: 'order',
      })}
    />
  );
}

function getProductOrderButtonLabel(intl: AppIntl, { quote }: OrderForm): string {
  const due = getItemAmountDue(intl, quote);
  if (!due) return intl.formatMessage({ id: 'iKR8ny', defaultMessage: 'Get' });
  return due.isFree
    ? intl.formatMessage({
        id: 'suite-modal-organization-service-apply-button-confirm-for-free',
        defaultMessage: 'Get for free',
      })
    : intl.formatMessage({ id: '6ZxfZ+', defaultMessage: 'Get for {price}' }, { price: due.label });
}
