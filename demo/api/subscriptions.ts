import type { PlanQuote } from '../../src/rules/records/checkout.ts';
import { charge, grant, refund } from '../checkout/charges.ts';
import { matchesMethod } from '../checkout/methods.ts';
import { listPayers } from '../checkout/payers.ts';
import { roundMoney } from '../checkout/prices.ts';
import { getQuote, type Quote } from '../checkout/quote.ts';
import { getRequest, showTransaction } from '../checkout/records.ts';
import { listAssignments } from '../checkout/rentals.ts';
import {
  type Call,
  createFamily,
  type Fields,
  fieldsOf,
  pick,
  queryOf,
  readBody,
  textOf,
} from '../family.ts';
import { permissionError, requireCaller } from '../permissions.ts';
import { requireFound, Refusal } from '../refusals.ts';
import { type StoredCompany, makeCompany } from '../world/companies.ts';
import { makeMembership, type StoredMembership } from '../world/memberships.ts';
import { type StoredPlan, type StoredSubscription, SUBSCRIPTION_PERIODS } from '../world/plans.ts';
import type { StoredResource } from '../world/resources.ts';
import { makeAssignment, makeSubscription } from '../world/subscriptions.ts';
import { findLocation } from './organizations.ts';
import { findPlan } from './plans.ts';
import { findResource } from './resources.ts';

export const subscriptions = createFamily();

subscriptions.get('/v1.0/payment_methods', (c) => {
  const { isCompanyPurchase, promocode, quantity = '1', startDate } = c.req.query();
  const plan = findPlan(c, queryOf(c, 'planRef'));
  const { company, seat } = findAccounts(c, plan.locationRef);
  const { quote, ...intervals } = quotePlan(c, plan, {
    account: isCompanyPurchase === 'true' ? company : seat,
    promocode,
    quantity: Number(quantity),
    startDate: startDate ?? new Date().toISOString(),
  });
  const { amount, grossAmount } = quote.total.money!;
  return c.json({
    ...quote.answer,
    price: { ...quote.tax, moneyAmount: amount, moneyGrossAmount: grossAmount },
    ...intervals,
  } satisfies PlanQuote);
});

subscriptions.post('/v1.0/purchase', async (c) => {
  const { network, world } = c.env;
  const { user } = requireCaller(c);
  const plan = findPlan(c, queryOf(c, 'planRef'));
  const body = await readBody(c);
  const startDate = textOf(body, 'startDate');
  const quantity = Number(body.quantity ?? 1);
  const resource = body.resourceRef === undefined ? undefined : findResource(c, textOf(body, 'resourceRef'));
  const taken = body.quantity === undefined ? 'entire' : quantity;
  if (resource !== undefined && !isFree(c, resource, taken, startDate)) {
    throw new Refusal(409, 'EXCEPTION_ASSIGNMENTS_CONFLICT');
  }
  const account = openAccount(c, plan.locationRef, body);
  const { quote, proratedInterval } = quotePlan(c, plan, {
    account,
    promocode: body.promocodeRef,
    quantity,
    startDate,
  });

  const id = network.createId('subscription');
  const { amount, grossAmount } = quote.total.money!;
  const subscription = extend(account.subscription, {
    id,
    timezoneId: findLocation(c, plan.locationRef).timezoneId,
    plan,
    quantity,
    startDate,
    isRepeated: body.planRepeat === true,
    assignments: resource === undefined ? [] : [makeAssignment(resource, taken)],
  });
  const begin = () => {
    Object.assign(account, { subscription, subscriptionPending: undefined });
    grant(world, account, {
      id: `transaction-${id}-credits`,
      type: 'TRANSACTION_CREDITS_TYPE_MONTHLY_SUBSCRIPTION_RENEWAL',
      amount: plan.credits * quantity,
    });
    grant(world, account, {
      id: `transaction-${id}-day-passes`,
      type: 'TRANSACTION_DAY_PASSES_TYPE_MONTHLY_SUBSCRIPTION_RENEWAL',
      amount: plan.dayPasses * quantity,
    });
  };
  const made = charge(
    world,
    {
      ...quote,
      total: { money: { amount, grossAmount: proratedInterval?.moneyGrossAmount ?? grossAmount } },
    },
    {
      id: `charge-${id}`,
      payerRef: account.id,
      userRef: user.id,
      title: plan.title,
      isChosen: matchesMethod(body),
      settle: (status) => status === 'success' && begin(),
    },
  );
  world.accountPurchases.push({
    id,
    ownerRef: account.id,
    organizationRef: plan.locationRef,
    plan: { title: plan.title, ...subscription.currentInterval },
    charge: made,
  });
  const request = getRequest(made);
  if (request === undefined) begin();
  else account.subscriptionPending = { id, paymentRequest: { url: request.url } };
  const { transaction } = showTransaction(world, made, false);
  return c.json({ subscription: { ...subscription, transaction }, paymentUrl: request?.url });
});

subscriptions.post('/v1.0/:id/cancel', (c) => {
  const { world } = c.env;
  const { user } = requireCaller(c);
  const account = requireFound(
    [...world.memberships, ...world.companies].find(
      ({ subscriptionPending }) => subscriptionPending?.id === c.req.param('id'),
    ),
    'The subscription',
  );
  const isOwn = listPayers(world, user.id).some((payer) => payer.account === account);
  if (!isOwn) throw permissionError();
  account.subscriptionPending = undefined;
  const purchase = world.accountPurchases.find(({ id }) => id === c.req.param('id'));
  if (purchase !== undefined) refund(world, purchase.charge, false);
  return c.body(null, 204);
});

function quotePlan(
  c: Call,
  plan: StoredPlan,
  {
    account,
    promocode,
    quantity,
    startDate,
  }: {
    account: StoredMembership | StoredCompany | undefined;
    promocode: unknown;
    quantity: number;
    startDate: string;
  },
): { quote: Quote } & Pick<PlanQuote, 'proratedInterval' | 'nextInterval'> {
  const running = account?.subscription;
  const isOther = running !== undefined && running.period !== SUBSCRIPTION_PERIODS[plan.period];
  if (isOther || account?.subscriptionPending != null) throw new Refusal(409, 'EXCEPTION_CONFLICT');
  const quote = getQuote(
    c.env.world,
    {
      purpose: 'plans',
      location: findLocation(c, plan.locationRef),
      price: plan.price === 0 ? 'free' : { money: plan.price * quantity },
      buyerId: requireCaller(c).user.id,
    },
    { promocode, customTax: plan.customTax },
  );
  const interval = running?.currentInterval;
  if (interval === undefined || startDate >= interval.endDate) return { quote };
  const [from, start, end] = [interval.startDate, startDate, interval.endDate].map(Date.parse);
  const share = (end! - Math.max(start!, from!)) / (end! - from!);
  return {
    quote,
    proratedInterval: {
      moneyGrossAmount: roundMoney(quote.total.money!.grossAmount * share, quote.tax.currencyCode),
    },
    nextInterval: { startDate: interval.endDate },
  };
}

function findAccounts(c: Call, organizationId: string): { seat?: StoredMembership; company?: StoredCompany } {
  const { user } = requireCaller(c);
  const here = listPayers(c.env.world, user.id).filter(({ seat }) => seat.organizationRef === organizationId);
  return { seat: here[0]?.seat, company: here[0]?.company };
}

function openAccount(c: Call, organizationRef: string, body: Fields): StoredMembership | StoredCompany {
  const { network, world } = c.env;
  const { user } = requireCaller(c);
  const known = findAccounts(c, organizationRef);
  const seat =
    known.seat ?? makeMembership({ id: network.createId('membership'), userRef: user.id, organizationRef });
  if (known.seat === undefined) world.memberships.push(seat);
  if (body.company === undefined) return Object.assign(seat, readIdentity(body.membership));

  const sent = fieldsOf(body.company, 'company');
  if (known.company !== undefined) {
    if (seat.companyPermission !== 'USER_TEAM_ADMIN') throw permissionError();
    return Object.assign(known.company, readIdentity(sent));
  }
  const company = makeCompany({
    id: network.createId('company'),
    title: textOf(sent, 'title'),
    organizationRef,
    ...readIdentity(sent),
  });
  world.companies.push(company);
  Object.assign(seat, { companyRef: company.id, companyPermission: 'USER_TEAM_ADMIN' });
  return company;
}

function readIdentity(sent: unknown): Fields {
  return sent === undefined
    ? {}
    : pick(fieldsOf(sent, 'billing'), ['legalName', 'taxId', 'billingAddress', 'businessAddress']);
}

function isFree(
  c: Call,
  { id, capacity }: StoredResource,
  taken: number | 'entire',
  startDate: string,
): boolean {
  const others = listAssignments(c.env.world, id).filter(
    ({ subscription }) => (subscription?.endDate ?? '9') > startDate,
  );
  if (taken === 'entire') return others.length === 0;
  const places = others.reduce((sum, { quantity = 0 }) => sum + quantity, 0);
  return places + taken <= capacity;
}

type Addition = {
  id: string;
  timezoneId: string;
  plan: StoredPlan;
  quantity: number;
  startDate: string;
  isRepeated: boolean;
  assignments: StoredSubscription['assignments'];
};

function extend(
  running: StoredSubscription | undefined,
  { id, timezoneId, plan, quantity, startDate, isRepeated, assignments }: Addition,
): StoredSubscription {
  const { title, price, credits, dayPasses, discounts, period, commitmentCycles, customTax } = plan;
  const after = (count: number) =>
    new Date(Date.parse(startDate) + count * DAYS[period] * 86_400_000).toISOString();
  const base =
    running ??
    makeSubscription({
      id,
      startDate,
      endDate: isRepeated ? null : after(1),
      timezoneId,
      period: SUBSCRIPTION_PERIODS[period],
      currentInterval: { startDate, endDate: after(1) },
      nextInterval: isRepeated ? { startDate: after(1), endDate: after(2) } : undefined,
      discounts: discounts ?? {},
    });
  const item = {
    id: `${id}-item`,
    plan: { title },
    quantity,
    price,
    customTax,
    commitmentEndDate: commitmentCycles > 1 ? after(commitmentCycles) : null,
    createDate: new Date().toISOString(),
  };
  return {
    ...base,
    price: (base.price ?? 0) + price * quantity,
    credits: (base.credits ?? 0) + credits * quantity,
    dayPasses: (base.dayPasses ?? 0) + dayPasses * quantity,
    items: [...base.items, item],
    assignments: [...base.assignments, ...assignments],
  };
}

const DAYS = { day: 1, week: 7, month: 30, threeMonths: 91, sixMonths: 182, year: 365 };
