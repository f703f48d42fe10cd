import type { Payment } from '../../src/rules/transactions.ts';

/** What a ticket or an order costs, and how its payment stands. */
export type Bought = Payment & {
  method: { type: string } & Record<string, unknown>;
  createDate: string;
  refundable: boolean;
};

export type Purchase = 'free' | 'card' | 'credits' | 'dayPass' | 'invoice' | 'pending' | 'disputed';

/** Nothing for what is free. */
export function createPayment(
  purchase: Purchase,
  { amount, currencyCode, createDate }: { amount: number; currencyCode: string; createDate: string },
): Bought | undefined {
  const card = { type: 'paymentGateway', paymentGateway: { label: 'Card ending in 0042' } };
  const money = { type: 'money', money: { grossAmount: amount, currencyCode } } as const;
  const customer = { type: 'membership' };
  const paid = { createDate, refundable: true, status: 'succeeded' } as const;
  switch (purchase) {
    case 'free':
      return undefined;
    case 'card':
      return { ...paid, method: card, price: money };
    case 'pending':
      return { ...paid, method: card, price: money, status: 'pending' };
    case 'disputed':
      return { ...paid, method: card, price: money, dispute: { createDate } };
    case 'invoice':
      return { ...paid, method: { type: 'invoice', invoice: { customer } }, price: money };
    case 'credits':
      return {
        ...paid,
        method: { type: 'credits', credits: { customer } },
        price: { type: 'credits', credits: { expiringAmount: -1, permanentAmount: -0.5 } },
      };
    case 'dayPass':
      return {
        ...paid,
        method: { type: 'dayPasses', dayPasses: { customer } },
        price: { type: 'dayPasses', dayPasses: { totalAmount: -1 } },
      };
  }
}
