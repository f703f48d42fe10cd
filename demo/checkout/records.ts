import type { Booking } from '../../src/rules/records/bookings.ts';
import type { Payment, Transaction, TransactionMoneyStatus } from '../../src/rules/records/payments.ts';
import type { Charge } from '../world/charges.ts';
import { getPaymentId, getPaymentUrl } from '../world/payments.ts';
import type { World } from '../world/world.ts';
import { findAccount } from './payers.ts';

/** A charge in the older format, used by all purchases but tickets and orders. */
export function showTransaction(
  world: World,
  charge: Charge,
  refundable: boolean,
): Pick<Booking, 'paymentType' | 'paymentCategory' | 'billItem' | 'transaction'> {
  const { id, amount, createDate, currencyCode, paymentType, paymentCategory } = charge;
  const { status, scheduleDate, timezoneId } = charge;
  const { companyTitle: title, organization } = describePayer(world, charge);
  const company = title === undefined ? undefined : { title, organization };
  const kind = { paymentType, paymentCategory };
  const fromBalance = { amount: -amount, status, scheduleDate, timezoneId, createDate, company };
  switch (paymentCategory) {
    case 'free':
      return kind;
    case 'invoice':
      return {
        ...kind,
        billItem: { id, grossAmount: amount, currencyCode, createDate, company, refundable },
      };
    case 'credits': {
      const membership = company === undefined ? { organization } : undefined;
      return { ...kind, transaction: { credits: { id, ...fromBalance, membership }, refundable } };
    }
    case 'dayPasses':
      return { ...kind, transaction: { dayPasses: fromBalance, refundable } };
    default: {
      const refunds = charge.refunds.map((refund) => ({ amount: refund.amount }));
      return { ...kind, transaction: { money: showMoney(world, charge), refunds, refundable } };
    }
  }
}

function showMoney(world: World, charge: Charge): Transaction['money'] {
  const { id, amount, currencyCode, createDate, disputeDate, label, paymentCategory } = charge;
  const request = getRequest(charge);
  return {
    id,
    amount,
    currencyCode,
    status: STATUSES[charge.status],
    createDate,
    paymentCategory,
    paymentMethodLabel: label,
    dispute: disputeDate === undefined ? undefined : { createDate: disputeDate },
    payment: request && { requestId: request.id, url: request.url },
    receiptPdfUrl: getReceiptUrl(world, charge),
  };
}

const STATUSES: Record<Charge['status'], TransactionMoneyStatus> = {
  succeeded: 'APPROVED',
  canceled: 'CANCELED',
  failed: 'FAILED',
  pending: 'PENDING',
  processing: 'PROCESSING',
};

/** A charge in the newer format, used by tickets and orders; none if free. */
export function showPayment(world: World, charge: Charge, refundable: boolean): Payment | undefined {
  const { id, amount, createDate, currencyCode, disputeDate, paymentCategory, refunds, status } = charge;
  if (paymentCategory === 'free') return undefined;
  const { companyTitle } = describePayer(world, charge);
  const customer =
    companyTitle === undefined ? { type: 'membership' } : { type: 'company', title: companyTitle };
  const isBalance = paymentCategory === 'credits' || paymentCategory === 'dayPasses';
  const givenBack = refunds.reduce((sum, refund) => sum + refund.amount, 0);
  return {
    method: {
      type: paymentCategory,
      [paymentCategory]: paymentCategory === 'paymentGateway' ? { label: charge.label } : { customer },
    },
    price: {
      type: isBalance ? paymentCategory : 'money',
      ...(paymentCategory === 'credits'
        ? { credits: { expiringAmount: 0, permanentAmount: -amount } }
        : paymentCategory === 'dayPasses'
          ? { dayPasses: { totalAmount: -amount } }
          : { money: { grossAmount: amount, currencyCode } }),
    },
    status,
    dispute: disputeDate === undefined ? undefined : { createDate: disputeDate },
    request: getRequest(charge),
    refundable,
    // Set after any refund, but empty for money: `refunds` has its amounts.
    refund:
      givenBack > 0
        ? {
            ...(paymentCategory === 'credits' && { credits: { amountTotal: givenBack } }),
            ...(paymentCategory === 'dayPasses' && { dayPasses: givenBack }),
          }
        : undefined,
    refunds: {
      money: isBalance ? [] : refunds.map((refund) => ({ grossAmount: refund.amount, currencyCode })),
    },
    createDate,
    ...(paymentCategory === 'invoice' ? { invoiceItemRef: id } : { transactionRef: id }),
    receiptPdfUrl: getReceiptUrl(world, charge),
  };
}

export function getRequest(charge: Charge): (Payment['request'] & { id: string; url: string }) | undefined {
  const { amount, currencyCode, paymentCategory, status } = charge;
  if (paymentCategory !== 'paymentGateway' || status !== 'pending') return undefined;
  const id = getPaymentId(charge);
  return { id, url: getPaymentUrl(id), amount, currencyCode };
}

function getReceiptUrl(world: World, { id, paymentCategory, status }: Charge): string | undefined {
  const isPaid = paymentCategory === 'paymentGateway' && status === 'succeeded';
  return isPaid ? `${world.network.domain}/receipts/${id}.pdf` : undefined;
}

function describePayer(world: World, { payerRef }: Charge) {
  const account = findAccount(world, payerRef);
  const location = world.organizations.find(({ id }) => id === account?.organizationRef);
  return {
    companyTitle: account !== undefined && 'title' in account ? account.title : undefined,
    organization: location && { title: location.title },
  };
}
