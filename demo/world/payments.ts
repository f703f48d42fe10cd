import type { Charge } from './charges.ts';

export type Payment = {
  id: string;
  title: string;
  /** Without an amount the page only asks for a card to be saved. */
  amount?: number;
  currencyCode?: string;
  status: PaymentResult | 'open';
  settle(status: PaymentResult): void;
};

export type PaymentResult = 'success' | 'failure' | 'processing';

export function createChargePayment(
  charge: Charge,
  title: string,
  settle: Payment['settle'] = () => {},
): Payment {
  return {
    id: getPaymentId(charge),
    title,
    amount: charge.amount,
    currencyCode: charge.currencyCode,
    status: 'open',
    settle(status) {
      // After a declined card, another one can be tried.
      charge.status = status === 'success' ? 'succeeded' : status === 'processing' ? 'processing' : 'pending';
      if (status === 'success') charge.label = 'Card ending in 4242';
      settle(status);
    },
  };
}

/** The app appends this to the network's payment URL. */
export function getPaymentUrl(id: string): string {
  return `/checkout?payment=${id}`;
}

export function getPaymentId({ id }: Charge): string {
  return id.replace('charge-', 'payment-');
}

export function createPayments(bought: { charge?: Charge }[]): Payment[] {
  return bought
    .flatMap(({ charge }) => charge ?? [])
    .filter(({ paymentCategory, status }) => paymentCategory === 'paymentGateway' && status === 'pending')
    .map((charge) => createChargePayment(charge, 'Wharf Road'));
}
