import {
  CheckoutPages,
  getAmountDue,
  ItemPurchaseForm,
  PageBodyPurchased,
  useItemPurchase,
  type ItemQuote,
} from '#/checkout/public';
import { ButtonFlat } from '#/components/buttons';
import { HeaderForClosableModals } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { useRoute } from '#/components/navigation';
import type { AppIntl } from '#/rules/intl';
import { fillPath } from '#/rules/paths';
import { paymentTypeIsCredits } from '#/rules/prices';
import type { Event } from '#/rules/records/events';
import type { Organization } from '#/rules/records/locations';
import { getPaymentMethodRefundDescription } from '#/rules/refund-notes';
import { useNow } from '#/shell/clock';
import { withMiddlewareLoginRequired } from '#/shell/login-required';
import { MiddlewareMemberRecords } from '#/shell/member-records';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';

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
  const intl = useIntl();
  const { event, organization } = joining;
  const purchase = useTicketPurchase(event.id);
  const form = useItemPurchase({
    organization,
    getPath: (promocode) =>
      fillPath('/events/v1.2/:eventId/payment_methods', { eventId: event.id }, { promocode, role: 'member' }),
    post: purchase.join,
    what: { eventRef: event.id },
    moves: ['events'],
    findPaid: purchase.isPaid,
    onAnswer: purchase.addTicket,
    onResult: (status) => status === 'success' && purchase.countAttendee(),
    refusals: {
      EXCEPTION_EVENT_ALREADY_JOINED: {
        id: 'DZ6jeD',
        defaultMessage: "You've already joined the event.",
      },
    },
  });
  const refundNote = getPaymentMethodRefundDescription(
    {
      intl,
      paymentMethodSelected: form.quote.method,
      purchase: 'ticket',
      refundThreshold: event.refundThreshold,
      startDate: event.startDate,
    },
    useNow(),
  );
  return (
    <CheckoutPages checkout={form.checkout} success={<PageBodyJoined {...joining} />}>
      <ItemPurchaseForm
        form={form}
        kind="ticket"
        label={getEventBuyButtonLabel(intl, form.quote)}
        notes={[refundNote]}
        offered={event.price}
        organization={organization}
        priceTexts={priceTexts}
      >
        <EventSummary event={event} timezoneId={organization.timezoneId} />
      </ItemPurchaseForm>
    </CheckoutPages>
  );
}

const priceTexts = {
  both: { id: 'x09rNB', defaultMessage: 'The price is {priceCredits} or {priceMoney}.' },
  credits: { id: 'mYtA/Y', defaultMessage: 'The price is {priceCredits}.' },
  money: { id: '27DEAN', defaultMessage: 'The price is {priceMoney}.' },
};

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

function getEventBuyButtonLabel(intl: AppIntl, { answer, method }: ItemQuote): string {
  const due = getAmountDue({ intl, method, price: answer?.price });
  if (!due) return intl.formatMessage({ id: 'P6PLpi', defaultMessage: 'Join' });
  if (due.isFree) return intl.formatMessage({ id: '6/bdAx', defaultMessage: 'Join for free' });
  return paymentTypeIsCredits(method?.type)
    ? intl.formatMessage({ id: '8hHppq', defaultMessage: 'Join for {balance}' }, { balance: due.label })
    : intl.formatMessage({ id: 'AXxXSu', defaultMessage: 'Join for {price}' }, { price: due.label });
}
