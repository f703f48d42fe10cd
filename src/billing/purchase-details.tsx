import { getCouponDiscount, getCouponLabel } from '#/checkout/public';
import { SectionFooterDeleteNotice } from '#/components/delete-notice';
import { Message, useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ListItemLabelValue } from '#/components/list-items';
import { UserLink } from '#/components/profile-links';
import { formatDate, getDateTimeConfig } from '#/rules/date-texts';
import type { Message as MessageText } from '#/rules/intl';
import type { Discount } from '#/rules/records/checkout';
import type { BillItem } from '#/rules/records/invoices';
import type {
  Purchased,
  TransactionCredits,
  TransactionDayPasses,
  TransactionMoney,
} from '#/rules/records/transactions';

export function TransactionDetails({ purchased: { booking, eventUser, order } }: { purchased: Purchased }) {
  if (booking) return <SectionDetailsBooking booking={booking} />;
  if (eventUser) return <SectionDetailsTicket eventUser={eventUser} />;
  return order ? <SectionDetailsOrder order={order} /> : null;
}

function SectionDetailsBooking({ booking }: { booking: NonNullable<Purchased['booking']> }) {
  const intl = useIntl();
  const { endDate, resource, startDate } = booking;
  const timezoneId = resource?.organization?.timezoneId;
  return (
    <SectionGroup
      header={intl.formatMessage({ id: 'N1KsBC', defaultMessage: 'Booking details' })}
      footer={booking.deleteDate ? <SectionFooterDeleteNotice kind="booking" record={booking} /> : undefined}
    >
      <ListItemLabelValue
        iconLeftNameAndroid="location-on"
        label={intl.formatMessage({ id: 'wmyg6t', defaultMessage: 'Resource' })}
        value={resource?.title ?? ''}
      />
      <ListItemsSpan startDate={startDate} endDate={endDate} timezoneId={timezoneId} />
    </SectionGroup>
  );
}

function SectionDetailsTicket({ eventUser }: { eventUser: NonNullable<Purchased['eventUser']> }) {
  const intl = useIntl();
  const { endDate, organization, startDate, title } = eventUser.event ?? {};
  return (
    <SectionGroup
      header={intl.formatMessage({ id: 'WGISyE', defaultMessage: 'Ticket details' })}
      footer={
        eventUser.deleteDate ? <SectionFooterDeleteNotice kind="ticket" record={eventUser} /> : undefined
      }
    >
      <ListItemLabelValue
        iconLeftNameAndroid="location-on"
        label={intl.formatMessage({ id: 'm1czzY', defaultMessage: 'Event' })}
        value={title ?? ''}
      />
      <ListItemsSpan startDate={startDate} endDate={endDate} timezoneId={organization?.timezoneId} />
    </SectionGroup>
  );
}

function SectionDetailsOrder({ order }: { order: NonNullable<Purchased['order']> }) {
  const intl = useIntl();
  const { deleteDate, product, productOption, quantity } = order;
  return (
    <SectionGroup
      header={intl.formatMessage({ id: 'VYK2nN', defaultMessage: 'Product details' })}
      footer={deleteDate ? <SectionFooterDeleteNotice kind="order" record={order} /> : undefined}
    >
      <ListItemLabelValue
        isPaddingLeftAndroid
        label={intl.formatMessage({ id: '9a9+ww', defaultMessage: 'Title' })}
        value={product?.title ?? ''}
      />
      {productOption ? (
        <ListItemLabelValue
          isPaddingLeftAndroid
          label={intl.formatMessage({
            id: 'suite-modal-organization-transaction-service-option-title',
            defaultMessage: 'Option',
          })}
          value={productOption.title ?? ''}
        />
      ) : null}
      <ListItemLabelValue
        isPaddingLeftAndroid
        label={intl.formatMessage({ id: 'qVGRIE', defaultMessage: 'Quantity' })}
        value={quantity ?? ''}
      />
    </SectionGroup>
  );
}

export function ListItemsSpan({
  endDate,
  startDate,
  timezoneId,
}: {
  endDate: string | null | undefined;
  startDate: string | null | undefined;
  timezoneId: string | null | undefined;
}) {
  const intl = useIntl();
  const options = getDateTimeConfig(timezoneId ?? undefined);
  return (
    <>
      <ListItemLabelValue
        iconLeftNameAndroid="access-time"
        label={intl.formatMessage({ id: 'mOFG3K', defaultMessage: 'Start' })}
        value={startDate ? formatDate(intl, startDate, options) : ''}
      />
      <ListItemLabelValue
        iconLeftNameAndroid="access-time"
        label={intl.formatMessage({ id: '3JVa6k', defaultMessage: 'End' })}
        value={endDate ? formatDate(intl, endDate, options) : ''}
      />
    </>
  );
}

export function ListItemLabelValueDiscount({ discounts }: { discounts: Discount[] | null | undefined }) {
  const intl = useIntl();
  const { coupon, promocode } = discounts?.[0] ?? {};
  if (!coupon) return null;
  const discount = getCouponDiscount({ coupon, intl });
  if (promocode) {
    return (
      <ListItemLabelValue
        isPaddingLeftAndroid
        label={intl.formatMessage({ id: '/J2mVO', defaultMessage: 'Promo code' })}
        value={`${promocode.code} (${discount})`}
      />
    );
  }
  return (
    <ListItemLabelValue
      isPaddingLeftAndroid
      label={
        coupon.type
          ? intl.formatMessage({ id: 'qA2eJk', defaultMessage: 'Coupon' })
          : intl.formatMessage({ id: '28C0Aj', defaultMessage: 'Discount' })
      }
      value={coupon.type ? getCouponLabel({ coupon, intl }) : discount}
    />
  );
}

type Created = BillItem | TransactionCredits | TransactionDayPasses | TransactionMoney;

export function describeCreator({ type, userCreatedBy }: Pick<Created, 'type' | 'userCreatedBy'>) {
  const text = Object.hasOwn(creatorTexts, type) ? creatorTexts[type] : undefined;
  return text && userCreatedBy ? (
    <Message {...text} values={{ userName: <UserLink user={userCreatedBy} /> }} />
  ) : undefined;
}

const started = { id: 'dQA8Vb', defaultMessage: 'This payment was started by {userName}.' };
const booked = { id: '7KXxNj', defaultMessage: 'This booking was created by {userName}.' };
const bookedAndPaid = {
  id: 'Ga5CL/',
  defaultMessage: 'This booking was created and marked as paid externally by {userName}.',
};
const bookedOnInvoice = {
  id: 'RxAz63',
  defaultMessage: 'This booking was created and added to the invoice by {userName}.',
};
const creditsCharged = { id: '3iOJ9P', defaultMessage: 'Credits were charged by {userName}.' };
const creditsGiven = { id: 'UgJ2ti', defaultMessage: 'Credits were given by {userName}.' };

const creatorTexts: Partial<Record<Created['type'], MessageText>> = {
  BILL_ITEM_TYPE_CREDITS: {
    id: '8rr19c',
    defaultMessage: 'Credits were purchased and added to the invoice by {userName}.',
  },
  BILL_ITEM_TYPE_CUSTOM: { id: 'Q0Khgk', defaultMessage: 'This invoice item was created by {userName}.' },
  BILL_ITEM_TYPE_DESK_BOOKING: bookedOnInvoice,
  BOOKING_PAYMENT_INVOICE: bookedOnInvoice,
  BILL_ITEM_TYPE_EVENT_USER: {
    id: 'CMpPJG',
    defaultMessage: 'This ticket was purchased and added to the invoice by {userName}.',
  },
  BILL_ITEM_TYPE_SERVICE_APPLICATION: {
    id: '0eXXSc',
    defaultMessage: 'This product was purchased and added to the invoice by {userName}.',
  },

  custom: { id: 'bRDQL2', defaultMessage: 'This payment was created by {userName}.' },
  BOOKING_PAYMENT_CARD: started,
  BOOKING_PAYMENT_CASH: bookedAndPaid,
  INVOICE_PAYMENT_BANK_TRANSFER: {
    id: 'uOdpj7',
    defaultMessage: 'This invoice was marked as paid externally by {userName}.',
  },
  INVOICE_PAYMENT_CARD: started,
  TRANSACTION_MONEY_TYPE_CREDITS_PURCHASE_CARD: started,
  TRANSACTION_MONEY_TYPE_DESK_BOOKING_CARD: started,
  TRANSACTION_MONEY_TYPE_DESK_BOOKING_EXTERNAL: bookedAndPaid,
  TRANSACTION_MONEY_TYPE_EVENT_USER_CARD: started,
  TRANSACTION_MONEY_TYPE_PLAN_PURCHASE_CARD: started,
  TRANSACTION_MONEY_TYPE_SERVICE_APPLICATION_CARD: started,

  TRANSACTION_CREDITS_TYPE_BOOKING: booked,
  TRANSACTION_CREDITS_TYPE_DESK_BOOKING: booked,
  TRANSACTION_CREDITS_TYPE_EVENT_USER: {
    id: 'M9O82p',
    defaultMessage: 'This ticket was purchased by {userName}.',
  },
  TRANSACTION_CREDITS_TYPE_SERVICE_APPLICATION: {
    id: 's2sK59',
    defaultMessage: 'This product was purchased by {userName}.',
  },
  TRANSACTION_CREDITS_TYPE_CHARGE_ADMIN_EXPIRING: creditsCharged,
  TRANSACTION_CREDITS_TYPE_CHARGE_ADMIN_PERMANENT: creditsCharged,
  TRANSACTION_CREDITS_TYPE_TRANSFER_ADMIN_EXPIRING: creditsGiven,
  TRANSACTION_CREDITS_TYPE_TRANSFER_ADMIN_PERMANENT: creditsGiven,

  TRANSACTION_DAY_PASSES_TYPE_DESK_BOOKING: booked,
  TRANSACTION_DAY_PASSES_TYPE_CHARGE_ADMIN_EXPIRING: {
    id: 'ldVWAC',
    defaultMessage: 'Day passes were charged by {userName}.',
  },
  TRANSACTION_DAY_PASSES_TYPE_TRANSFER_ADMIN_EXPIRING: {
    id: 'uPvHzq',
    defaultMessage: 'Day passes were given by {userName}.',
  },
};
