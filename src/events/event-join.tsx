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
import { ButtonFlat } from '#/components/buttons';
import { HeaderForClosableModals } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { ModalBodyWithButton } from '#/components/modal-bodies';
import { useRoute } from '#/components/navigation';
import type { AppIntl } from '#/rules/intl';
import { fillPath } from '#/rules/paths';
import { paymentTypeIsCredits } from '#/rules/prices';
import { getSectionPaymentMethodTextError } from '#/rules/purchase-limits';
import type { CheckoutQuote, ItemPrice } from '#/rules/records/checkout';
import type { Event } from '#/rules/records/events';
import type { Organization } from '#/rules/records/locations';
import { getPaymentMethodRefundDescription } from '#/rules/refund-notes';
import { withMiddlewareLoginRequired } from '#/shell/login-required';
import { MiddlewareMemberRecords } from '#/shell/member-records';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';
import { useSWRMembershipInOrganization } from '#/shell/queries';

import { useCalendarButton } from './calendar-button';
import { EventSummary } from './event-summary';
import { useTicketPurchase } from './queries';

type Joining = { event: Event; organization: Organization };

declare module '#/components/navigation' {
  interface ModalParams {
    ModalOrganizationEventJoin: Joining;
  }
}

export const ModalOrganizationEventJoin = withMiddlewareLoginRequired(EventJoin);

/** A ticket for an event, free or for a price. */
function EventJoin() {
  const intl = useIntl();
  const joining = useRoute<Joining>().params;
  useTrackMixpanelPageViewedEvent({ page: 'Event Join' });
  return (
    <>
      <HeaderForClosableModals
        titleText={intl.formatMessage({ id: 'YUi6DH', defaultMessage: 'Join event' })}
      />
      <MiddlewareMemberRecords organizationId={joining.organization.id}>
        <PageBodyJoin joining={joining} />
      </MiddlewareMemberRecords>
    </>
  );
}

function PageBodyJoin({ joining }: { joining: Joining }) {
  const form = useJoinForm(joining);
  return (
    <CheckoutPages checkout={form.checkout} success={<PageBodyJoined {...joining} />}>
      <BodyPurchase form={form} />
    </CheckoutPages>
  );
}

type JoinForm = ReturnType<typeof useJoinForm>;

/** What the ticket costs, how it is paid, and its purchase. */
function useJoinForm({ event, organization }: Joining) {
  const { membership } = useSWRMembershipInOrganization({ organizationId: organization.id });
  const purchase = useTicketPurchase(event.id);
  const [identity, setIdentity] = useState(() => fillBillingIdentity());
  const quote = useQuote<CheckoutQuote<ItemPrice>>({
    getPath: (promocode) =>
      fillPath('/events/v1.2/:eventId/payment_methods', { eventId: event.id }, { promocode, role: 'member' }),
  });
  const checkout = useItemCheckout({
    quote,
    post: (payment) => purchase.join({ membership: membership ? undefined : identity, payment }),
    list: async () => {
      const ticket = await purchase.findJoined();
      return ticket ? [{ id: ticket.id, made: ticket }] : [];
    },
    refresh: purchase.findJoined,
    onAnswer: purchase.addTicket,
    onResult(status) {
      if (status === 'success') purchase.countAttendee();
      purchase.refetch();
    },
    onFailure: purchase.refetch,
    refusals: {
      EXCEPTION_EVENT_ALREADY_JOINED: {
        id: 'DZ6jeD',
        defaultMessage: "You've already joined the event.",
      },
    },
  });
  return { event, organization, membership, identity, setIdentity, quote, checkout };
}

function BodyPurchase({ form }: { form: JoinForm }) {
  const intl = useIntl();
  const { checkout, event, identity, membership, organization, quote, setIdentity } = form;
  const { credits, money } = event.price ?? {};
  const hasPromocode = (credits?.enabled && organization.creditsEnabled) || money?.enabled;
  return (
    <ModalBodyWithButton
      label={getEventBuyButtonLabel(intl, form)}
      isDisabled={checkout.isBuying || quote.isLoading || !canPayItem({ intl, purchase: 'ticket', quote })}
      isLoading={checkout.isBuying}
      onPress={checkout.buy}
    >
      <EventSummary event={event} timezoneId={organization.timezoneId} />
      {membership ? null : (
        <BillingIdentity
          value={identity}
          onChange={(changes) => setIdentity((before) => ({ ...before, ...changes }))}
        />
      )}
      {hasPromocode ? <SectionGroupPromoCode quote={quote} isDisabled={checkout.isLocked} /> : null}
      <SectionPayment form={form} />
    </ModalBodyWithButton>
  );
}

function SectionPayment({ form: { event, organization, quote } }: { form: JoinForm }) {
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
            both: { id: 'x09rNB', defaultMessage: 'The price is {priceCredits} or {priceMoney}.' },
            credits: { id: 'mYtA/Y', defaultMessage: 'The price is {priceCredits}.' },
            money: { id: '27DEAN', defaultMessage: 'The price is {priceMoney}.' },
          },
        }),
        getSubscriptionDiscountDescription({ intl, paymentMethod: method, subscriptionDiscount }),
        getPaymentMethodRefundDescription({
          intl,
          paymentMethodSelected: method,
          purchase: 'ticket',
          refundThreshold: event.refundThreshold,
          startDate: event.startDate,
        }),
      ]}
      footerError={getSectionPaymentMethodTextError({
        intl,
        paymentMethodSelected: method,
        price,
        purchase: 'ticket',
      })}
    />
  );
}

function PageBodyJoined({ event, organization }: Joining) {
  const intl = useIntl();
  return (
    <PageBodyPurchased
      text={intl.formatMessage({
        id: '5wENEP',
        defaultMessage: "You've successfully joined the event.",
      })}
    >
      <ButtonFlat {...useCalendarButton(event, organization.id)} />
    </PageBodyPurchased>
  );
}

function getEventBuyButtonLabel(intl: AppIntl, { quote }: JoinForm): string {
  const due = getItemAmountDue(intl, quote);
  if (!due) return intl.formatMessage({ id: 'P6PLpi', defaultMessage: 'Join' });
  if (due.isFree) return intl.formatMessage({ id: '6/bdAx', defaultMessage: 'Join for free' });
  return paymentTypeIsCredits(quote.method?.type)
    ? intl.formatMessage({ id: '8hHppq', defaultMessage: 'Join for {balance}' }, { balance: due.label })
    : intl.formatMessage({ id: 'AXxXSu', defaultMessage: 'Join for {price}' }, { price: due.label });
}
