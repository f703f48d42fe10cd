import { html, raw } from 'hono/html';

import { type Call, createFamily } from './family.ts';
import type { DemoNetwork } from './network.ts';
import { showPage } from './pages.ts';
import { requireFound } from './refusals.ts';
import { getPaymentUrl, type Payment, type PaymentResult } from './world/payments.ts';

export function requestPayment(
  network: DemoNetwork,
  payment: Omit<Payment, 'id' | 'status'>,
): { id: string; url: string } {
  const id = network.createId('payment');
  network.world.payments.push({ ...payment, id, status: 'open' });
  return { id, url: getPaymentUrl(id) };
}

type Ending = {
  label: string;
  result?: PaymentResult;
  /**
   * Appended to the app's link, which has a query: gateways may add a second "?". If undefined, nothing leads
   * back: the member closed the window.
   */
  back?: string;
};

const ENDINGS: Record<string, Ending> = {
  success: { label: 'Pay', result: 'success', back: '?status=success' },
  failure: {
    label: 'Let the bank decline',
    result: 'failure',
    back: '?status=failure&errorMessage=Your+bank+declined+the+card.',
  },
  pending: { label: 'Pay by bank transfer', result: 'processing', back: '?status=pending' },
  processing: { label: 'Keep the bank busy', result: 'processing', back: '&status=processing' },
  silentFailure: { label: 'Fail without a word', result: 'failure', back: '?status=failure' },
  paidAndLeft: { label: 'Pay and leave', result: 'success' },
  left: { label: 'Leave without paying' },
  oddStatus: { label: 'Go back with an odd status', back: '?status=started' },
  noStatus: { label: 'Go back without a status', back: '' },
};

const PAID: Ending = { label: 'This is already paid. Go back', back: '?status=success' };

export const paymentPages = createFamily();

paymentPages.get('/checkout', (c) => {
  const { title, amount, currencyCode, status } = findPayment(c);
  const locale = c.req.query('locale') ?? 'en';
  const price =
    amount === undefined || currencyCode === undefined
      ? 'Save card'
      : `Pay ${new Intl.NumberFormat(locale, { style: 'currency', currency: currencyCode }).format(amount)}`;
  const buttons =
    status === 'success'
      ? { success: PAID.label }
      : Object.fromEntries(
          Object.entries(ENDINGS).map(([name, { label }]) => [name, name === 'success' ? price : label]),
        );
  return c.html(
    showPage(
      title,
      html`<form method="post">
          ${Object.entries(buttons).map(
            ([name, label]) => html`<button name="status" value="${name}">${label}</button>`,
          )}
        </form>
        <script>
          // The browser build opens this page in a window, which can't follow the app's own link.
          if (opener) document.forms[0].action += '&isWindow=true';
        </script>`,
    ),
  );
});

paymentPages.post('/checkout', async (c) => {
  const payment = findPayment(c);
  const pressed = String((await c.req.formData()).get('status'));
  const ending = requireFound(Object.hasOwn(ENDINGS, pressed) ? ENDINGS[pressed] : undefined, 'The result');
  // A payment stays paid, whatever is pressed on a stale page.
  const { result, back } = payment.status === 'success' ? PAID : ending;
  if (result !== undefined) settlePayment(payment, result);
  const redirectUrl = c.req.query('redirectUrl') ?? '/';
  const link = back === undefined ? undefined : redirectUrl + back;
  if (link !== undefined && c.req.query('isWindow') === undefined) return c.redirect(link, 303);
  return c.html(showPage('Close this window', closeWindow(link)));
});

function closeWindow(link: string | undefined) {
  const detail = JSON.stringify(link ?? null).replaceAll('<', '\\u003c');
  return raw(`<script>
    const link = ${detail};
    if (opener && link !== null) opener.dispatchEvent(new opener.CustomEvent('app-link', { detail: link }));
    close();
  </script>`);
}

export function createPaymentControls(network: DemoNetwork) {
  return {
    payments(): Payment[] {
      return network.world.payments;
    },
    settlePayment({ id, status }: { id: string; status: PaymentResult }): void {
      settlePayment(
        requireFound(
          network.world.payments.find((payment) => payment.id === id),
          'The payment',
        ),
        status,
      );
    },
  };
}

function settlePayment(payment: Payment, status: PaymentResult): void {
  if (payment.status === 'success') return;
  payment.status = status;
  payment.settle(status);
}

function findPayment(c: Call): Payment {
  return requireFound(
    c.env.world.payments.find(({ id }) => id === c.req.query('payment')),
    'The payment',
  );
}
