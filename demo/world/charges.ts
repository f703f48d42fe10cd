import type { PaymentCategory, PaymentStatus, PaymentType } from '../../src/rules/records/payments.ts';
import { MAIN_COMPANY_ID } from './companies.ts';
import { MAIN_MEMBER_ID } from './people.ts';

/**
 * How a booking, ticket or order is paid. It is stored once; the older and the newer records of the API are both
 * written from it.
 */
export type Charge = {
  id: string;
  /** Who bought. */
  userRef: string;
  /** The membership or company whose credits, day passes, invoice or card it is. */
  payerRef?: string;
  paymentType: PaymentType;
  paymentCategory: PaymentCategory;
  /** What the category takes: money with taxes, credits or day passes. */
  amount: number;
  currencyCode: string;
  /** With which it was made cheaper. */
  promocode?: string;
  createDate: string;
  status: PaymentStatus;
  /** The gateway's name for the card. */
  label?: string;
  /** When credits or day passes of a later period pay. */
  scheduleDate?: string;
  timezoneId?: string;
  disputeDate?: string;
  /** The issued invoice that holds it: from then on its amount stays. */
  invoiceRef?: string;
  /** What was given back, the oldest first. */
  refunds: { amount: number; createDate: string }[];
};

export function makeCharge(fields: Partial<Charge> = {}): Charge {
  return {
    id: 'charge-new',
    userRef: MAIN_MEMBER_ID,
    ...MEANS.free,
    amount: 0,
    currencyCode: 'GBP',
    createDate: fields.createDate ?? new Date().toISOString(),
    status: 'succeeded',
    refunds: [],
    ...fields,
  };
}

export type Means = keyof typeof MEANS;

/** The ways in which the main member has paid. */
export const MEANS = {
  free: { paymentType: 'PAYMENT_TYPE_FREE', paymentCategory: 'free' },
  companyCredits: {
    paymentType: 'PAYMENT_TYPE_CREDITS_COMPANY',
    paymentCategory: 'credits',
    payerRef: MAIN_COMPANY_ID,
  },
  ownCredits: {
    paymentType: 'PAYMENT_TYPE_CREDITS_PERSONAL',
    paymentCategory: 'credits',
    payerRef: 'membership-nora-london',
  },
  dayPasses: {
    paymentType: 'PAYMENT_TYPE_DAY_PASSES_PERSONAL',
    paymentCategory: 'dayPasses',
    payerRef: 'membership-nora-london',
  },
  companyBill: {
    paymentType: 'PAYMENT_TYPE_CHARGE_CARD',
    paymentCategory: 'invoice',
    payerRef: MAIN_COMPANY_ID,
  },
  ownBill: {
    paymentType: 'PAYMENT_TYPE_USER_BILL',
    paymentCategory: 'invoice',
    payerRef: 'membership-nora-london',
  },
  card: {
    paymentType: 'PAYMENT_TYPE_STRIPE',
    paymentCategory: 'paymentGateway',
    label: 'Card ending in 0042',
  },
  atTheDesk: { paymentType: 'PAYMENT_TYPE_EXTERNAL', paymentCategory: 'external' },
} satisfies Record<string, Partial<Charge>>;
