import { html, raw } from 'hono/html';

import { getRequest } from './checkout/records.ts';
import { type Call, createFamily } from './family.ts';
import type { DemoNetwork } from './network.ts';
import { showPage } from './pages.ts';
import { requireFound } from './refusals.ts';
import type { Charge } from './world/charges.ts';
import { getPaymentUrl, type Payment, type PaymentResult } from './world/payments.ts';

/** Requests a payment, or a card to save. The API returns the `url` as `paymentUrl`. */
export function requestPayment(
  network: DemoNetwork,
  payment: Omit<Payment, 'id' | 'status'>,
): { id: string; url: string } {
  const id = network.createId('payment');
  network.world.payments.push({ ...payment, id, status: 'open' });
  return { id, url: getPaymentUrl(id) };
}

/** One outcome of the payment page: the bank's `result`, and the way `back` to the app. */
type Ending = {
  label: string;
  result?: PaymentResult;
  /** Appended to the app's link. Without it nothing leads back, as if the member closed the window. */
  back?: string;
};

const ENDINGS: Record<string, Ending> = {
  success: { label: 'Pay', result: 'success', back: '?status=success' },
  failure: {
    label: 'Let the bank decline',
    result: 'failure',
    back: '?status=failure&errorMessage=Your+bank+declined+the+card.',
  },
  pending: { label: 'Pay by bank transfer', result: 'pending', back: '?status=pending' },
  processing: { label: 'Keep the bank busy', result: 'processing', back: '?status=processing' },
  silentFailure: { label: 'Fail without a word', result: 'failure', back: '?status=failure' },
  paidAndLeft: { label: 'Pay and leave', result: 'success' },
  left: { label: 'Leave without paying' },
  oddStatus: { label: 'Go back with an odd status', back: '?status=started' },
  noStatus: { label: 'Go back without a status', back: '' },
  deepLink: { label: 'Follow another link of the app', back: 'suite/chats?from=payment' },
};

/** Outcomes of the payment page once the payment is closed. */
const CLOSED: Partial<Record<Payment['status'], Ending>> = {
  success: { label: 'This is already paid. Go back', back: '?status=success' },
  expired: {
    label: 'This has expired. Go back',
    back: '?status=failure&errorMessage=The+time+to+pay+has+run+out.',
  },
};

export const paymentPages = createFamily();

paymentPages.get('/checkout', (c) => {
  const { title, amount, currencyCode, status } = findPayment(c);
  const locale = c.req.query('locale') ?? 'en';
  const price =
    amount === undefined || currencyCode === undefined
      ? 'Save card'
      : `Pay ${new Intl.NumberFormat(locale, { style: 'currency', currency: currencyCode }).format(amount)}`;
  const closed = CLOSED[status];
  const buttons =
    closed !== undefined
      ? { success: closed.label }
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
  // A paid or expired payment stays so, whatever is pressed on a stale page.
  const { result, back } = CLOSED[payment.status] ?? ending;
  if (result !== undefined) settlePayment(payment, result);
  const redirectUrl = c.req.query('redirectUrl') ?? '/';
  const link =
    back === undefined
      ? undefined
      : redirectUrl + (redirectUrl.includes('?') ? back.replace('?', '&') : back);
  if (link !== undefined && c.req.query('isWindow') === undefined) return c.redirect(link, 303);
  return c.html(showPage('Close this window', closeWindow(link)));
});

/** Passes a link to the app that opened this window, as a phone would, and closes it. */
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
    /** Requests a payment without a purchase. */
    requestPayment(payment: { title: string; amount?: number; currencyCode?: string }) {
      return requestPayment(network, { ...payment, settle: () => {} });
    },
    /** All requested payments, oldest first. */
    payments(): Payment[] {
      return network.world.payments;
    },
    /** Removes unpaid purchases, as the platform does after a quarter of an hour. */
    expirePayments(): void {
      const { world } = network;
      const bought = [world.bookings, world.tickets, world.orders, world.accountPurchases].flat();
      const unpaid = bought.map(({ charge }) => getRequest(charge)?.id);
      for (const payment of world.payments) if (unpaid.includes(payment.id)) payment.status = 'expired';
      const isPaid = ({ charge }: { charge: Charge }) => getRequest(charge) === undefined;
      world.bookings = world.bookings.filter(isPaid);
      world.tickets = world.tickets.filter(isPaid);
      world.orders = world.orders.filter(isPaid);
      world.accountPurchases = world.accountPurchases.filter(isPaid);
      for (const account of [...world.memberships, ...world.companies]) delete account.subscriptionPending;
    },
    /** Sets the bank's result without the payment page, such as for a transfer. */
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
  if (CLOSED[payment.status] !== undefined) return;
  payment.status = status;
  payment.settle(status);
}

function findPayment(c: Call): Payment {
  return requireFound(
    c.env.world.payments.find(({ id }) => id === c.req.query('payment')),
    'The payment',
  );
}
