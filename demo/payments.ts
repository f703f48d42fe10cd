import { html } from 'hono/html';

import { type Call, createFamily } from './family.ts';
import type { DemoNetwork, Payment, PaymentResult } from './network.ts';
import { showPage } from './pages.ts';
import { found } from './refusals.ts';

/**
 * Asks for a payment, or for a card to be saved. The API hands out the `url` as `paymentUrl`: the app puts it
 * behind the network's payment address and opens the page.
 */
export function requestPayment(
  network: DemoNetwork,
  payment: Omit<Payment, 'id' | 'status'>,
): { id: string; url: string } {
  const id = network.createId('payment');
  network.payments.set(id, { ...payment, id, status: 'open' });
  return { id, url: `/checkout?payment=${id}` };
}

export const paymentPages = createFamily();

paymentPages.get('/checkout', (c) => {
  const { title, amount, currencyCode, status } = findPayment(c);
  const locale = c.req.query('locale') ?? 'en';
  const price =
    amount === undefined || currencyCode === undefined
      ? 'Save card'
      : `Pay ${new Intl.NumberFormat(locale, { style: 'currency', currency: currencyCode }).format(amount)}`;
  const answers: [PaymentResult, string][] = [
    ['success', price],
    ['failure', 'Let the bank decline'],
    ['pending', 'Pay by bank transfer'],
    ['processing', 'Keep the bank busy'],
  ];
  return c.html(
    showPage(
      title,
      status === 'success'
        ? html`<p>This is already paid.</p>`
        : html`<form method="post">
            ${answers.map(([value, label]) => html`<button name="status" value="${value}">${label}</button>`)}
          </form>`,
    ),
  );
});

/** Back to the app, with the result in the address. */
paymentPages.post('/checkout', async (c) => {
  const payment = findPayment(c);
  const form = await c.req.formData();
  const pressed = found(
    RESULTS.find((result) => result === form.get('status')),
    'The result',
  );
  settlePayment(payment, pressed);
  // What is paid stays paid, whatever is pressed on an old page.
  const { status } = payment;
  const result = new URLSearchParams({
    status,
    ...(status === 'failure' ? { errorMessage: 'Your bank declined the card.' } : {}),
  });
  const redirectUrl = c.req.query('redirectUrl') ?? '/';
  return c.redirect(`${redirectUrl}${redirectUrl.includes('?') ? '&' : '?'}${result}`, 303);
});

export function createPaymentControls(network: DemoNetwork) {
  return {
    /** Asks for a payment that is for nothing in particular. */
    requestPayment(payment: { title: string; amount?: number; currencyCode?: string }) {
      return requestPayment(network, { ...payment, settle: () => {} });
    },
    /** What was asked to be paid, oldest first. */
    payments(): Payment[] {
      return [...network.payments.values()];
    },
    /** The bank's answer when it comes without the page, such as for a transfer. */
    settlePayment({ id, status }: { id: string; status: PaymentResult }): void {
      settlePayment(found(network.payments.get(id), 'The payment'), status);
    },
  };
}

const RESULTS: PaymentResult[] = ['success', 'failure', 'pending', 'processing'];

function settlePayment(payment: Payment, status: PaymentResult): void {
  if (payment.status === 'success') return;
  payment.status = status;
  payment.settle(status);
}

function findPayment(c: Call): Payment {
  return found(c.env.network.payments.get(c.req.query('payment') ?? ''), 'The payment');
}
