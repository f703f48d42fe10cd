import { useState } from 'react';

import {
  CheckoutPages,
  getAmountDue,
  ItemPurchaseForm,
  PageBodyPurchased,
  useItemPurchase,
  type ItemQuote,
} from '#/checkout/public';
import { Textarea } from '#/components/fields';
import { HeaderForClosableModals } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ListItemStepper } from '#/components/list-items';
import { useRoute } from '#/components/navigation';
import { Description } from '#/components/rich-text/description';
import type { AppIntl } from '#/rules/intl';
import { fillPath } from '#/rules/paths';
import type { Organization } from '#/rules/records/locations';
import type { Product, ProductOption } from '#/rules/records/shop';
import { withMiddlewareLoginRequired } from '#/shell/login-required';
import { MiddlewareMemberRecords } from '#/shell/member-records';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';

import { useOrderPurchase } from './queries';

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

function PageBodyOrder({
  proposal: { organization, product, productOptionId },
}: {
  proposal: OrderProposal;
}) {
  const intl = useIntl();
  const purchase = useOrderPurchase({ product, productOptionId });
  const [quantity, setQuantity] = useState(1);
  const [comment, setComment] = useState('');
  const option = product.options?.find(({ id }) => id === productOptionId);
  const form = useItemPurchase({
    organization,
    getPath: (promocode) =>
      fillPath(
        '/shop/v1.2/options/:productOptionId/payment_methods',
        { productOptionId },
        { promocode, quantity, role: 'member' },
      ),
    post: ({ membership, payment }) =>
      purchase.order({
        membership,
        order: { comment, product: { id: product.id }, quantity, option: { id: productOptionId }, payment },
      }),
    what: { productOptionId },
    moves: ['shop'],
    onAnswer: () => purchase.lowerStock(quantity),
  });
  const texts = [
    intl.formatMessage({ id: 'tSZKEq', defaultMessage: 'The order is successful.' }),
    product.order?.confirmationEmail?.enabled &&
      intl.formatMessage({ id: 'VttPkv', defaultMessage: 'The confirmation email is on its way.' }),
  ];
  const commentLabel = intl.formatMessage({ id: 'LgbKvU', defaultMessage: 'Comment' });
  return (
    <CheckoutPages
      checkout={form.checkout}
      success={<PageBodyPurchased text={texts.filter(Boolean).join(' ')} />}
    >
      <ItemPurchaseForm
        form={form}
        kind="order"
        label={getProductOrderButtonLabel(intl, form.quote)}
        offered={option?.price}
        organization={organization}
        priceTexts={priceTexts}
      >
        <SectionProduct option={option} product={product} />
        <SectionGroup>
          <ListItemStepper
            isPaddingLeftAndroid
            label={intl.formatMessage({ id: 'qVGRIE', defaultMessage: 'Quantity' })}
            value={quantity}
            valueMin={1}
            valueMax={option?.stock?.enabled ? (option.stock.quantity ?? undefined) : undefined}
            onValueChange={setQuantity}
          />
        </SectionGroup>
        <SectionGroup>
          <Textarea
            isPaddingLeftAndroid
            label={commentLabel}
            placeholder={commentLabel}
            value={comment}
            textHelperAndroid={intl.formatMessage({
              id: 'D7R+PA',
              defaultMessage: 'Provide additional information for the order, or ask any questions.',
            })}
            onChange={setComment}
          />
        </SectionGroup>
      </ItemPurchaseForm>
    </CheckoutPages>
  );
}

const priceTexts = {
  both: { id: 'HvYF7H', defaultMessage: 'The price is {priceCredits} or {priceMoney} per item.' },
  credits: { id: 'Ye1Muc', defaultMessage: 'The price is {priceCredits} per item.' },
  money: { id: 'VnepBW', defaultMessage: 'The price is {priceMoney} per item.' },
};

function SectionProduct({ option, product }: { option: ProductOption | undefined; product: Product }) {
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

function getProductOrderButtonLabel(intl: AppIntl, { answer, method }: ItemQuote): string {
  const due = getAmountDue({ intl, method, price: answer?.price });
  if (!due) return intl.formatMessage({ id: 'iKR8ny', defaultMessage: 'Get' });
  return due.isFree
    ? intl.formatMessage({
        id: 'suite-modal-organization-service-apply-button-confirm-for-free',
        defaultMessage: 'Get for free',
      })
    : intl.formatMessage({ id: '6ZxfZ+', defaultMessage: 'Get for {price}' }, { price: due.label });
}
