import type { BillItem } from '../../src/rules/records/invoices.ts';
import type { Purchased, TransactionMoney } from '../../src/rules/records/transactions.ts';
import { findAccount } from '../checkout/payers.ts';
import type { Call } from '../family.ts';
import { getCaller } from '../permissions.ts';
import type { StoredBooking } from '../world/bookings.ts';
import type { Charge } from '../world/charges.ts';
import type { AccountPurchase } from '../world/credit-options.ts';
import type { StoredTicket } from '../world/events.ts';
import type { StoredOrder } from '../world/shop.ts';
import { findLocation } from './organizations.ts';
import { findResource, showBookedResource } from './resources.ts';
import { showUser } from './users.ts';

export type BoughtItem = { charge: Charge; organizationRef: string } & (
  | { booking: StoredBooking }
  | { ticket: StoredTicket }
  | { order: StoredOrder }
  | { purchase: AccountPurchase }
);

export function listBoughtItems(c: Call): BoughtItem[] {
  const { accountPurchases, bookings, events, orders, products, tickets } = c.env.world;
  return [
    ...bookings.map((booking) => ({
      booking,
      charge: booking.charge,
      organizationRef: booking.organizationRef,
    })),
    ...tickets.map((ticket) => ({
      ticket,
      charge: ticket.charge,
      organizationRef: events.find(({ id }) => id === ticket.eventRef)!.locationRef,
    })),
    ...orders.map((order) => ({
      order,
      charge: order.charge,
      organizationRef: products.find(({ id }) => id === order.productRef)!.locationRef,
    })),
    ...accountPurchases.map((purchase) => ({
      purchase,
      charge: purchase.charge,
      organizationRef: purchase.organizationRef,
    })),
  ];
}

export function showPurchased(
  c: Call,
  item: BoughtItem,
): Purchased & Pick<TransactionMoney, 'creditOption'> & Pick<BillItem, 'plan'> {
  const { world } = c.env;
  const { events, products } = world;
  const show = (id: string | undefined) => (id === undefined ? undefined : showUser(world, getCaller(c), id));
  if ('booking' in item) {
    const { deleteDate, endDate, id, resourceRef, startDate, userRefDeletedBy, userRefOwner } = item.booking;
    return {
      booking: {
        id,
        startDate,
        endDate,
        deleteDate,
        userDeletedBy: show(userRefDeletedBy),
        userOwner: show(userRefOwner),
        resource: showBookedResource(c, resourceRef),
      },
    };
  }
  if ('ticket' in item) {
    const { deleteDate, eventRef, id, userRef, userRefDeletedBy } = item.ticket;
    const { endDate, startDate, title } = events.find((event) => event.id === eventRef)!;
    const { timezoneId } = findLocation(c, item.organizationRef);
    return {
      eventUser: {
        id,
        deleteDate,
        userDeletedBy: show(userRefDeletedBy),
        userOwner: show(userRef),
        event: { title, startDate, endDate, organization: { timezoneId } },
      },
    };
  }
  if ('purchase' in item) {
    const { purchase } = item;
    return 'plan' in purchase ? { plan: purchase.plan } : { creditOption: purchase.creditOption };
  }
  const { deleteDate, id, optionRef, productRef, quantity } = item.order;
  const { options, title } = products.find((product) => product.id === productRef)!;
  return {
    order: {
      id,
      deleteDate,
      quantity,
      product: { title },
      productOption: { title: options.find((option) => option.id === optionRef)?.title },
    },
  };
}

export function showBillItem(c: Call, item: BoughtItem): BillItem {
  const { amount, createDate, currencyCode, id, invoiceRef, payerRef, userRef } = item.charge;
  const account = findAccount(c.env.world, payerRef);
  const isOfCompany = account !== undefined && 'title' in account;
  return {
    id,
    type: getType(c, item),
    title: '',
    grossAmount: amount,
    currencyCode,
    createDate,
    userCreatedBy: showUser(c.env.world, getCaller(c), userRef),
    organizationRef: item.organizationRef,
    ...(isOfCompany ? { companyRef: payerRef } : { membershipRef: payerRef }),
    ...(invoiceRef === undefined ? { subscriptionRef: account?.subscription?.id } : { billRef: invoiceRef }),
    ...showPurchased(c, item),
  };
}

function getType(c: Call, item: BoughtItem): BillItem['type'] {
  if ('ticket' in item) return 'BILL_ITEM_TYPE_EVENT_USER';
  if ('order' in item) return 'BILL_ITEM_TYPE_SERVICE_APPLICATION';
  if ('purchase' in item) return 'plan' in item.purchase ? 'BILL_ITEM_TYPE_PLAN' : 'BILL_ITEM_TYPE_CREDITS';
  return findResource(c, item.booking.resourceRef).type === 'room'
    ? 'BOOKING_PAYMENT_INVOICE'
    : 'BILL_ITEM_TYPE_DESK_BOOKING';
}
