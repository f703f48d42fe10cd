import type { InvoiceQuote } from '../../src/rules/records/checkout.ts';
import type { Bill, BillItem } from '../../src/rules/records/invoices.ts';
import { charge } from '../checkout/charges.ts';
import { getInvoiceAmount } from '../checkout/debts.ts';
import { matchesMethod } from '../checkout/methods.ts';
import { isAllowed, listPayers } from '../checkout/payers.ts';
import { roundMoney } from '../checkout/prices.ts';
import { getQuote, type Quote } from '../checkout/quote.ts';
import { getRequest, showTransaction } from '../checkout/records.ts';
import { type Call, createFamily, queryOf, readBody } from '../family.ts';
import { page } from '../paging.ts';
import { permissionError, requireCaller } from '../permissions.ts';
import { requireFound, Refusal } from '../refusals.ts';
import type { StoredCompany } from '../world/companies.ts';
import { getOwnerId, type StoredInvoice } from '../world/invoices.ts';
import type { StoredMembership } from '../world/memberships.ts';
import { getPaymentId } from '../world/payments.ts';
import { findLocation } from './organizations.ts';
import { type BoughtItem, listBoughtItems, showBillItem } from './purchases.ts';

export const billing = createFamily();

billing.get('/invoices/v0.2', (c) => {
  const { companyRef, membershipRef } = c.req.query();
  const ownerId = companyRef ?? membershipRef;
  requireOwner(c, ownerId);
  const own = c.env.world.invoices.filter((invoice) => getOwnerId(invoice) === ownerId);
  return c.json(
    page(c, 'bills', own, {
      by: ({ createDate, id }) => `${createDate} ${id}`,
      newestFirst: true,
      show: (invoice) => showInvoice(c, invoice),
    }),
  );
});

billing.get('/invoices/v0.1/upcoming', (c) => {
  const { world } = c.env;
  const subscriptionRef = queryOf(c, 'subscriptionRef');
  const account = findSubscriber(c);
  const { currentInterval, nextInterval, items = [], timezoneId } = account?.subscription ?? {};
  if (account === undefined || nextInterval === undefined) return c.json({});
  requireOwner(c, account.id);
  const { currencyCode } = findLocation(c, account.organizationRef);
  const isCompany = 'title' in account;
  const ofOwner = {
    organizationRef: account.organizationRef,
    ...(isCompany ? { companyRef: account.id } : { membershipRef: account.id }),
  };
  const billItems = items.map(({ createDate, id, plan, price, quantity }): BillItem => ({
    ...ofOwner,
    id,
    type: 'BILL_ITEM_TYPE_PLAN',
    title: plan?.title,
    quantity,
    grossAmount: (price ?? 0) * (quantity ?? 1),
    currencyCode,
    createDate,
    plan: { title: plan?.title, ...nextInterval },
    subscriptionRef,
  }));
  // Older ones were on earlier invoices.
  const upcomingItems = listUnbilled(c, account)
    .filter((item) => item.charge.createDate >= currentInterval!.startDate)
    .filter((item) => !isBookedFor(item, nextInterval.startDate))
    .map((item) => showBillItem(c, item));
  const card = world.savedCards.find(
    ({ isDefault, organizationRef, ownerRef }) =>
      isDefault &&
      organizationRef === account.organizationRef &&
      ownerRef === (isCompany ? account.id : account.userRef),
  );
  const bill: Bill = {
    ...ofOwner,
    id: `upcoming-${subscriptionRef}`,
    title: 'Next invoice',
    status: 'draft',
    amount: sum([...billItems, ...upcomingItems], currencyCode),
    currencyCode,
    autoCreateDate: nextInterval.startDate,
    timezoneId,
    paymentMethod: card && { label: card.label },
  };
  return c.json({ bill, billItems, upcomingItems });
});

billing.get('/invoices/v0.1/items/scheduled', (c) => {
  const account = findSubscriber(c);
  const next = account?.subscription?.nextInterval;
  if (account === undefined || next === undefined) return c.json({ billItems: [] });
  requireOwner(c, account.id);
  const later = listUnbilled(c, account).filter((item) => isBookedFor(item, next.startDate));
  return c.json({ billItems: later.map((item) => showBillItem(c, item)) });
});

billing.get('/invoices/v0.1/items/pending', (c) => {
  const { companyRef, membershipRef } = c.req.query();
  const ownerId = companyRef ?? membershipRef;
  requireOwner(c, ownerId);
  const own = c.env.world.pendingItems.filter((item) => (item.companyRef ?? item.membershipRef) === ownerId);
  return c.json({ billItems: own });
});

billing.get('/invoices/v0.1/items/:id', (c) => {
  const id = c.req.param('id');
  const bought = listBoughtItems(c).find((item) => item.charge.id === id);
  const items = [...c.env.world.invoices.flatMap((invoice) => invoice.items), ...c.env.world.pendingItems];
  const billItem = requireFound(
    bought ? showBillItem(c, bought) : items.find((item) => item.id === id),
    'The item',
  );
  requireOwner(c, billItem.companyRef ?? billItem.membershipRef);
  return c.json({ billItem });
});

billing.get('/invoices/v0.1/:id/items', (c) => {
  const invoice = findInvoice(c);
  return c.json({ bill: showInvoice(c, invoice), billItems: listItems(c, invoice) });
});

billing.get('/invoices/v0.1/:id/payment_methods', (c) => {
  const { answer, tax, total } = quoteInvoice(c, findInvoice(c));
  return c.json({
    ...answer,
    price: { moneyGrossAmount: total.money!.grossAmount, currencyCode: tax.currencyCode },
  } satisfies InvoiceQuote);
});

billing.post('/invoices/v0.1/:id/pay', async (c) => {
  const { network, world } = c.env;
  const invoice = findInvoice(c);
  if (invoice.charge !== undefined || invoice.voidDate != null || invoice.finalizeDate == null) {
    throw new Refusal(409, 'EXCEPTION_CONFLICT');
  }
  const made = charge(world, quoteInvoice(c, invoice), {
    id: network.createId('charge'),
    payerRef: getOwnerId(invoice) ?? undefined,
    userRef: requireCaller(c).user.id,
    title: invoice.title,
    isChosen: matchesMethod(await readBody(c)),
  });
  invoice.charge = made;
  return c.json({ bill: showInvoice(c, invoice), paymentUrl: getRequest(made)?.url });
});

billing.post('/invoices/v0.2/:id/cancel_payment', (c) => {
  const { world } = c.env;
  const invoice = findInvoice(c);
  const { charge: made } = invoice;
  if (made === undefined || getRequest(made) === undefined) {
    throw new Refusal(409, 'EXCEPTION_INVOICE_HAS_NO_TRANSACTION');
  }
  world.payments = world.payments.filter(({ id }) => id !== getPaymentId(made));
  delete invoice.charge;
  return c.body(null, 204);
});

function findSubscriber(c: Call): StoredCompany | StoredMembership | undefined {
  const subscriptionRef = queryOf(c, 'subscriptionRef');
  return [...c.env.world.companies, ...c.env.world.memberships].find(
    ({ subscription }) => subscription?.id === subscriptionRef,
  );
}

function listUnbilled(c: Call, { id, organizationRef }: StoredCompany | StoredMembership): BoughtItem[] {
  return listBoughtItems(c).filter(
    ({ charge: made, organizationRef: place }) =>
      made.payerRef === id &&
      made.paymentCategory === 'invoice' &&
      made.invoiceRef === undefined &&
      made.refunds.length === 0 &&
      place === organizationRef,
  );
}

function isBookedFor(item: BoughtItem, startDate: string): boolean {
  return 'booking' in item && item.booking.startDate >= startDate;
}

export function requireOwner(c: Call, ownerId: string | null | undefined): void {
  if (!listInvoiced(c).some(({ id }) => id === ownerId)) throw permissionError();
}

function listInvoiced(c: Call): (StoredCompany | StoredMembership)[] {
  return listPayers(c.env.world, requireCaller(c).user.id)
    .filter((payer) => isAllowed(payer, 'companyManagers'))
    .map(({ account }) => account);
}

function findInvoice(c: Call): StoredInvoice {
  const invoice = requireFound(
    c.env.world.invoices.find(({ id }) => id === c.req.param('id')),
    'The invoice',
  );
  requireOwner(c, getOwnerId(invoice));
  return invoice;
}

function listItems(c: Call, invoice: StoredInvoice): BillItem[] {
  const bought = listBoughtItems(c).filter((item) => item.charge.invoiceRef === invoice.id);
  return [...bought.map((item) => showBillItem(c, item)), ...invoice.items];
}

export function showInvoice(c: Call, invoice: StoredInvoice): Bill {
  const { world } = c.env;
  const { charge: made, items: _, ...bill } = invoice;
  const status = bill.voidDate
    ? 'voided'
    : !bill.finalizeDate
      ? 'draft'
      : made?.status === 'succeeded'
        ? 'paid'
        : 'issued';
  const { paymentType, transaction } = made ? showTransaction(world, made, false) : {};
  return {
    ...bill,
    status,
    amount: getInvoiceAmount(world, invoice),
    timezoneId: findLocation(c, bill.organizationRef).timezoneId,
    pdfUrl: `${world.network.domain}/receipts/${bill.id}.pdf`,
    paymentType,
    transaction,
  };
}

function sum(items: BillItem[], currencyCode: string): number {
  return roundMoney(
    items.reduce((total, { grossAmount }) => total + grossAmount, 0),
    currencyCode,
  );
}

/** Items include taxes, and invoices can only be paid by card. */
function quoteInvoice(c: Call, invoice: StoredInvoice): Quote {
  const { altAmount, altCurrencyCode, amount, currencyCode, organizationRef } = showInvoice(c, invoice);
  const quote = getQuote(c.env.world, {
    purpose: 'plans',
    location: findLocation(c, organizationRef),
    price: { money: amount },
    buyerId: requireCaller(c).user.id,
  });
  const due = altAmount ?? amount;
  return {
    ...quote,
    total: { money: { amount: due, grossAmount: due } },
    tax: { currencyCode: altCurrencyCode ?? currencyCode, taxIsInclusive: true },
    answer: {
      ...quote.answer,
      paymentMethods:
        quote.answer.paymentMethods?.filter(({ category }) => category === 'paymentGateway') ?? [],
    },
  };
}

export function listDueInvoices(c: Call): Bill[] {
  const { world } = c.env;
  const accounts = listInvoiced(c);
  return world.invoices
    .filter((invoice) => accounts.some(({ id }) => id === getOwnerId(invoice)))
    .map((invoice) => showInvoice(c, invoice))
    .filter(({ status, transaction }) => status === 'issued' && transaction === undefined)
    .sort((one, other) => (one.dueDate! < other.dueDate! ? -1 : 1));
}
