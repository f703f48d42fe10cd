import type {
  Purchased,
  TransactionCredits,
  TransactionCreditsType,
  TransactionDayPasses,
  TransactionDayPassesType,
  TransactionMoney,
} from '../../src/rules/records/transactions.ts';
import { listPayers } from '../checkout/payers.ts';
import { showTransaction } from '../checkout/records.ts';
import { type Call, createFamily, queryOf } from '../family.ts';
import { page } from '../paging.ts';
import { permissionError, requireCaller } from '../permissions.ts';
import { requireFound } from '../refusals.ts';
import type { Charge } from '../world/charges.ts';
import { getOwnerId } from '../world/invoices.ts';
import { type BoughtItem, listBoughtItems, showPurchased } from './purchases.ts';
import { showUser } from './users.ts';

export const transactions = createFamily();

transactions.get('/v1.3/money', (c) => {
  const owners = findOwners(c, { isOnlyForManagers: true });
  return c.json(
    page(
      c,
      'transactionsMoney',
      listMoney(c).filter(({ ownerId }) => owners.includes(ownerId)),
      // Not by date, so that the app must sort them itself.
      { by: ({ record }) => record.id, show: ({ record }) => record },
    ),
  );
});

transactions.get('/v1.0/money/:id', (c) => {
  const { ownerId, record } = requireFound(
    listMoney(c).find(({ record: { id } }) => id === c.req.param('id')),
    'The transaction',
  );
  requirePayer(c, ownerId);
  return c.json({ transaction: record });
});

for (const { names, path, prefix } of [
  {
    path: '/v1.3/credits',
    names: ['transactionsCredits', 'transactionCredits'],
    prefix: 'TRANSACTION_CREDITS_TYPE_',
  },
  {
    path: '/v1.1/day_passes',
    names: ['transactionsDayPasses', 'transactionDayPasses'],
    prefix: 'TRANSACTION_DAY_PASSES_TYPE_',
  },
] as const) {
  const list = (c: Call) => listBalances(c).filter(({ record: { type } }) => type.startsWith(prefix));

  transactions.get(path, (c) => {
    const owners = findOwners(c);
    return c.json(
      page(
        c,
        names[0],
        list(c).filter(({ ownerId }) => owners.includes(ownerId)),
        {
          by: ({ record: { date, id } }) => `${date} ${id}`,
          newestFirst: true,
          show: ({ record }) => record,
        },
      ),
    );
  });

  transactions.get(`${path}/scheduled`, (c) => {
    const subscriptionRef = queryOf(c, 'subscriptionRef');
    const payer = requireFound(
      listPayers(c.env.world, requireCaller(c).user.id).find(
        ({ account }) => account.subscription?.id === subscriptionRef,
      ),
      'The subscription',
    );
    const scheduled = list(c).filter(
      ({ ownerId, record }) =>
        ownerId === payer.account.id && record.scheduleDate != null && record.status === 'pending',
    );
    return c.json({ scheduledTransactions: scheduled.map(({ record }) => record) });
  });

  transactions.get(`${path}/:id`, (c) => {
    const { ownerId, record } = requireFound(
      list(c).find(({ record: { id } }) => id === c.req.param('id')),
      'The transaction',
    );
    requirePayer(c, ownerId);
    return c.json({ [names[1]]: record });
  });
}

type Owned<Item> = { ownerId: string | undefined; record: Item };

function findOwners(c: Call, { isOnlyForManagers = false } = {}): (string | undefined)[] {
  const { user } = requireCaller(c);
  const { companyRef, organizationRef, userRef } = c.req.query();
  const payers = listPayers(c.env.world, user.id);
  if (companyRef !== undefined) {
    const payer = payers.find(({ company }) => company?.id === companyRef);
    const isManager = payer?.seat.companyPermission === 'USER_TEAM_ADMIN';
    if (payer === undefined || (isOnlyForManagers && !isManager)) throw permissionError();
    return [companyRef];
  }
  if (userRef !== user.id) throw permissionError();
  return payers
    .filter(({ company, seat }) => company === undefined && seat.organizationRef === organizationRef)
    .map(({ seat }) => seat.id);
}

function requirePayer(c: Call, ownerId: string | undefined): void {
  if (!listPayerIds(c).includes(ownerId)) throw permissionError();
}

function listMoney(c: Call): Owned<TransactionMoney>[] {
  const { invoices, memberships } = c.env.world;
  const payerIds = listPayerIds(c);
  const ofPurchases = listBoughtItems(c).map((item) => ({
    ownerId:
      'purchase' in item
        ? item.purchase.ownerRef
        : memberships.find(
            ({ organizationRef, userRef }) =>
              organizationRef === item.organizationRef && userRef === item.charge.userRef,
          )?.id,
    charge: item.charge,
    getContents: () => ({ type: getMoneyType(item), ...showPurchased(c, item) }),
  }));
  const ofInvoices = invoices.flatMap((invoice) =>
    invoice.charge === undefined
      ? []
      : [
          {
            ownerId: getOwnerId(invoice) ?? undefined,
            charge: invoice.charge,
            getContents: () => ({
              type:
                invoice.charge?.paymentCategory === 'external'
                  ? ('INVOICE_PAYMENT_BANK_TRANSFER' as const)
                  : ('INVOICE_PAYMENT_CARD' as const),
              invoice: { title: invoice.title },
            }),
          },
        ],
  );
  return [...ofPurchases, ...ofInvoices]
    .filter(({ charge: { paymentCategory } }) => ['paymentGateway', 'external'].includes(paymentCategory))
    .filter(({ ownerId }) => payerIds.includes(ownerId))
    .map(({ charge, getContents, ownerId }) => ({
      ownerId,
      record: { ...showMoney(c, charge), ...getContents() },
    }));
}

function listPayerIds(c: Call): (string | undefined)[] {
  return listPayers(c.env.world, requireCaller(c).user.id).map(({ account }) => account.id);
}

function getMoneyType(item: BoughtItem): TransactionMoney['type'] {
  if ('ticket' in item) return 'TRANSACTION_MONEY_TYPE_EVENT_USER_CARD';
  if ('order' in item) return 'TRANSACTION_MONEY_TYPE_SERVICE_APPLICATION_CARD';
  if ('purchase' in item) {
    return 'plan' in item.purchase
      ? 'TRANSACTION_MONEY_TYPE_PLAN_PURCHASE_CARD'
      : 'TRANSACTION_MONEY_TYPE_CREDITS_PURCHASE_CARD';
  }
  return item.charge.paymentCategory === 'external' ? 'BOOKING_PAYMENT_CASH' : 'BOOKING_PAYMENT_CARD';
}

function showMoney(c: Call, charge: Charge): Omit<TransactionMoney, 'type'> {
  const { world } = c.env;
  const { amount, createDate, currencyCode, id, label, paymentCategory, refunds, userRef } = charge;
  const { dispute, receiptPdfUrl, status } = showTransaction(world, charge, false).transaction?.money ?? {};
  return {
    id,
    amount,
    currency: currencyCode,
    date: createDate,
    status,
    dispute,
    receiptPdfUrl,
    paymentCategory,
    paymentMethodLabel: label,
    refunds: refunds.map((refund, index) => ({
      ...refund,
      currencyCode,
      ...(index === 0
        ? { userCreator: showUser(world, requireCaller(c), 'user-tomasz') }
        : { initiator: 'stripe' }),
    })),
    discounts: world.promocodes
      .filter(({ code }) => code === charge.promocode)
      .map(({ code, coupon }) => ({ promocode: { code }, coupon })),
    userCreatedBy: showUser(world, requireCaller(c), userRef),
  };
}

type Balance = TransactionCredits | TransactionDayPasses;

function listBalances(c: Call): Owned<Balance>[] {
  const { companies, transactions: others } = c.env.world;
  const payerIds = listPayerIds(c);
  const getCompany = (ownerId: string | undefined) => {
    const company = companies.find(({ id }) => id === ownerId);
    return company && { companyRef: company.id, company: { title: company.title } };
  };
  const ofPurchases = listBoughtItems(c).flatMap((item): Owned<Balance>[] => {
    const { amount, createDate, id, payerRef, paymentCategory, refunds, userRef, ...charge } = item.charge;
    if (paymentCategory !== 'credits' && paymentCategory !== 'dayPasses') return [];
    if (!payerIds.includes(payerRef)) return [];
    const make = (more: { id: string; amount: number; date: string; type: Balance['type'] } & Purchased) => ({
      ownerId: payerRef,
      record: {
        status: charge.status,
        scheduleDate: charge.scheduleDate,
        timezoneId: charge.timezoneId,
        userCreatedBy: showUser(c.env.world, requireCaller(c), userRef),
        ...getCompany(payerRef),
        ...more,
      } as Balance,
    });
    const [type, refundType] = getBalanceTypes(item);
    return [
      make({ id, amount: -amount, date: createDate, type, ...showPurchased(c, item) }),
      ...refunds.map((refund, index) =>
        make({
          id: `${id}-refund-${index + 1}`,
          amount: refund.amount,
          date: refund.createDate,
          type: refundType,
          ...showPurchased(c, item),
        }),
      ),
    ];
  });
  const ofOthers = others.map(({ ownerRef, ...record }) => ({
    ownerId: ownerRef,
    record: { ...record, ...getCompany(ownerRef) } as Balance,
  }));
  return [...ofPurchases, ...ofOthers];
}

function getBalanceTypes(
  item: BoughtItem,
): [TransactionCreditsType | TransactionDayPassesType, TransactionCreditsType | TransactionDayPassesType] {
  if (item.charge.paymentCategory === 'dayPasses') {
    return ['TRANSACTION_DAY_PASSES_TYPE_DESK_BOOKING', 'TRANSACTION_DAY_PASSES_TYPE_DESK_BOOKING_REFUND'];
  }
  if ('ticket' in item) {
    return ['TRANSACTION_CREDITS_TYPE_EVENT_USER', 'TRANSACTION_CREDITS_TYPE_EVENT_USER_REFUND'];
  }
  return 'order' in item
    ? ['TRANSACTION_CREDITS_TYPE_SERVICE_APPLICATION', 'TRANSACTION_CREDITS_TYPE_ORDER_REFUND']
    : ['TRANSACTION_CREDITS_TYPE_BOOKING', 'TRANSACTION_CREDITS_TYPE_BOOKING_REFUND'];
}
