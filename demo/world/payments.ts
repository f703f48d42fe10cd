import type { Charge } from './charges.ts';

/** Something to be paid on a page of its own. */
export type Payment = {
  id: string;
  title: string;
  /** Without an amount the page only asks for a card to be saved. */
  amount?: number;
  currencyCode?: string;
  status: PaymentResult | 'open' | 'expired';
  /** Does what the payment was for. */
  settle(status: PaymentResult): void;
};

export type PaymentResult = 'success' | 'failure' | 'pending' | 'processing';

/** The page on which a charge waits to be paid by a new card. */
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
      // A card that was declined can be followed by another one.
      charge.status = status === 'success' ? 'succeeded' : status === 'processing' ? 'processing' : 'pending';
      if (status === 'success') charge.label = 'Card ending in 4242';
      settle(status);
    },
  };
}

/** The app puts it behind the network's payment address, and opens the page. */
export function getPaymentUrl(id: string): string {
  return `/checkout?payment=${id}`;
}

export function getPaymentId({ id }: Charge): string {
  return id.replace('charge-', 'payment-');
}

/** What the main member has begun to pay and not finished. */
export function createPayments(bought: { charge?: Charge }[]): Payment[] {
  return bought
    .flatMap(({ charge }) => charge ?? [])
    .filter(({ paymentCategory, status }) => paymentCategory === 'paymentGateway' && status === 'pending')
    .map((charge) => createChargePayment(charge, 'Wharf Road'));
}
