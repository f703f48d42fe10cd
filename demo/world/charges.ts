import type { PaymentCategory, PaymentStatus, PaymentType } from '../../src/rules/records/payments.ts';
import { MAIN_COMPANY_ID } from './companies.ts';
import { MAIN_MEMBER_ID } from './people.ts';

export type Charge = {
  id: string;
  /** The buyer. */
  userRef: string;
  /** The paying membership or company. */
  payerRef?: string;
  paymentType: PaymentType;
  paymentCategory: PaymentCategory;
  /** In the category's unit: money with taxes, credits or day passes. */
  amount: number;
  currencyCode: string;
  promocode?: string;
  createDate: string;
  status: PaymentStatus;
  label?: string;
  /** Set if the charge is due in a later subscription period. */
  scheduleDate?: string;
  timezoneId?: string;
  disputeDate?: string;
  /** The issued invoice with this charge, whose amount is then fixed. */
  invoiceRef?: string;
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

/** The main member's ways to pay. */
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
