import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';

import { createCaller } from '../caller.ts';
import { type Demo, startDemo } from '../server.ts';
import { MAIN_MEMBER_EMAIL } from '../world/people.ts';

let demo: Demo;
beforeAll(async () => {
  demo = await startDemo();
});
beforeEach(() => demo.reset());
afterAll(() => demo.close());

type Caller = ReturnType<typeof createCaller>;

const startDate = () => new Date().toISOString();

const quote = (call: Caller, planRef: string) =>
  call(
    'GET',
    `/subscriptions/v1.0/payment_methods?isCompanyPurchase=false&planRef=${planRef}&startDate=${startDate()}`,
  );

const rentDesk = (call: Caller) =>
  call('POST', '/subscriptions/v1.0/purchase?planRef=plan-own-desk', {
    paymentType: 'PAYMENT_TYPE_STRIPE',
    planRepeat: true,
    startDate: startDate(),
    resourceRef: 'desk-15',
  });

test('a desk is rented once its plan is paid, and then to nobody else', async () => {
  const tomasz = createCaller(demo, 'tomasz@lantern.example');
  const { price } = (await quote(tomasz, 'plan-own-desk')).body;
  const { subscription, paymentUrl } = (await rentDesk(tomasz)).body;
  expect(subscription.transaction.money.amount).toBe(price.moneyGrossAmount);
  const readHolders = async () => (await tomasz('GET', '/resources/v1.0/desk-15')).body.resource.assignments;
  expect(await readHolders()).toEqual([]);
  // No second purchase while the first one is unpaid.
  expect((await quote(tomasz, 'plan-own-desk')).body.details.exception).toBe('EXCEPTION_CONFLICT');

  demo.settlePayment({
    id: new URLSearchParams(paymentUrl.split('?')[1]).get('payment')!,
    status: 'success',
  });
  expect(await readHolders()).toMatchObject([
    { entire: true, membership: { id: 'membership-tomasz-london' } },
  ]);
  expect((await rentDesk(createCaller(demo, MAIN_MEMBER_EMAIL))).body.details.exception).toBe(
    'EXCEPTION_ASSIGNMENTS_CONFLICT',
  );
});

test('a canceled plan purchase can no longer be paid', async () => {
  const tomasz = createCaller(demo, 'tomasz@lantern.example');
  const { subscription } = (await rentDesk(tomasz)).body;
  await tomasz('POST', `/subscriptions/v1.0/${subscription.id}/cancel`);
  const { transaction } = (await tomasz('GET', `/transactions/v1.0/money/charge-${subscription.id}`)).body;
  expect(transaction.status).toBe('CANCELED');
  expect(demo.payments().some(({ title }) => title === transaction.plan.title)).toBe(false);
});

test('a running subscription can add plans with its own period, at a prorated price', async () => {
  const nora = createCaller(demo, MAIN_MEMBER_EMAIL);
  const { price, proratedInterval } = (await quote(nora, 'plan-table-seat')).body;
  expect(proratedInterval.moneyGrossAmount).toBeGreaterThan(price.moneyGrossAmount / 2);
  expect(proratedInterval.moneyGrossAmount).toBeLessThan(price.moneyGrossAmount);
  expect((await quote(nora, 'plan-desk-week')).body.details.exception).toBe('EXCEPTION_CONFLICT');
});

test('a paid plan adds its credits and day passes, and appears in the histories', async () => {
  const mika = createCaller(demo, 'mika@lantern.example');
  const body = { paymentType: 'PAYMENT_TYPE_STRIPE', planRepeat: true, quantity: 2, startDate: startDate() };
  const { paymentUrl } = (await mika('POST', '/subscriptions/v1.0/purchase?planRef=plan-canal-club', body))
    .body;
  const readMembership = async () => (await mika('GET', '/memberships/v1.4/my')).body.memberships[0];
  expect(await readMembership()).toMatchObject({ creditsBalance: 0, dayPassesBalance: 0 });

  const id = new URLSearchParams(paymentUrl.split('?')[1]).get('payment')!;
  demo.settlePayment({ id, status: 'success' });
  expect(await readMembership()).toMatchObject({
    creditsBalance: 20,
    creditsBalanceExpiring: 20,
    dayPassesBalance: 8,
    subscription: { credits: 20, dayPasses: 8, items: [{ plan: { title: 'Canal club' }, quantity: 2 }] },
  });
  const list = async (path: string) =>
    (await mika('GET', `/transactions/${path}?organizationRef=london&userRef=user-mika`)).body;
  expect((await list('v1.3/money')).transactionsMoney).toMatchObject([
    { amount: 360, plan: { title: 'Canal club' }, type: 'TRANSACTION_MONEY_TYPE_PLAN_PURCHASE_CARD' },
  ]);
  expect((await list('v1.3/credits')).transactionsCredits).toMatchObject([{ amount: 20 }]);
});
