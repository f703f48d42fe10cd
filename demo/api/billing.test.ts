import { afterAll, beforeAll, expect, test } from 'vitest';

import { createCaller } from '../caller.ts';
import { type Demo, startDemo } from '../server.ts';
import { MAIN_COMPANY_ID } from '../world/companies.ts';
import { MAIN_MEMBER_EMAIL, MAIN_MEMBER_ID } from '../world/people.ts';

let demo: Demo;
beforeAll(async () => {
  demo = await startDemo();
});
afterAll(() => demo.close());

test('an invoice can be paid once, and only by its owner', async () => {
  const nora = createCaller(demo, MAIN_MEMBER_EMAIL);
  const path = '/billing/invoices/v0.1/invoice-wr-0311';
  const { bill, billItems } = (await nora('GET', `${path}/items`)).body;
  // Two items of its own, and the room booking charged to it.
  expect(billItems).toHaveLength(3);
  const { paymentMethods, price } = (await nora('GET', `${path}/payment_methods`)).body;
  expect(price).toEqual({ moneyGrossAmount: bill.amount, currencyCode: 'GBP' });
  const readDebt = async () =>
    (await nora('GET', '/memberships/v1.4/my')).body.memberships.find(
      ({ organizationRef }: { organizationRef: string }) => organizationRef === 'london',
    ).billBalanceToPay;
  const debt = await readDebt();
  const payment = { paymentMethodId: paymentMethods[0].id, paymentType: paymentMethods[0].type };
  expect((await createCaller(demo, 'ingrid@lantern.example')('POST', `${path}/pay`, payment)).status).toBe(
    403,
  );
  const paid = (await nora('POST', `${path}/pay`, payment)).body.bill;
  expect(paid).toMatchObject({ status: 'paid', transaction: { money: { amount: bill.amount } } });
  expect((await nora('POST', `${path}/pay`, payment)).status).toBe(409);
  expect(await readDebt()).toBeCloseTo(debt - bill.amount);
});

test('a new card that pays for a company is saved for the company', async () => {
  const nora = createCaller(demo, MAIN_MEMBER_EMAIL);
  const listCards = async (owner: string) =>
    (await nora('GET', `/${owner}/payment_methods?organizationRef=london`)).body.paymentMethods;
  const own = await listCards(`users/v1.1/${MAIN_MEMBER_ID}`);
  const { paymentUrl } = (
    await nora('POST', '/credit_options/v1.2/credits-london-10/purchase', {
      paymentType: 'PAYMENT_TYPE_STRIPE',
      transactionCredits: { companyRef: MAIN_COMPANY_ID },
    })
  ).body;
  const id = new URLSearchParams(paymentUrl.split('?')[1]).get('payment')!;
  demo.settlePayment({ id, status: 'success' });
  expect(await listCards(`users/v1.1/${MAIN_MEMBER_ID}`)).toEqual(own);
  expect(await listCards(`companies/v1.1/${MAIN_COMPANY_ID}`)).toHaveLength(2);
});

test.each([
  [MAIN_MEMBER_EMAIL, 1],
  ['freya.adeleke@mail.example', 0],
])('the home of %s, in the same company, shows %i invoice', async (email, count) => {
  const { items } = (await createCaller(demo, email)('GET', '/widgets/v1.0')).body;
  const isInvoice = ({ type }: { type: string }) => type === 'WIDGET_ITEM_TYPE_INVOICE';
  expect(items.filter(isInvoice)).toHaveLength(count);
});

test.each([
  ['credits', 'Credits', `companyRef=${MAIN_COMPANY_ID}`],
  ['credits', 'Credits', `organizationRef=london&userRef=${MAIN_MEMBER_ID}`],
  ['day_passes', 'DayPasses', `organizationRef=london&userRef=${MAIN_MEMBER_ID}`],
  ['money', 'Money', `companyRef=${MAIN_COMPANY_ID}`],
  ['money', 'Money', `organizationRef=london&userRef=${MAIN_MEMBER_ID}`],
])('a single transaction of %s equals the one in the list', async (folder, name, query) => {
  const nora = createCaller(demo, MAIN_MEMBER_EMAIL);
  const [list, single] = { credits: ['1.3', '1.3'], day_passes: ['1.1', '1.1'], money: ['1.3', '1.0'] }[
    folder
  ]!;
  const answer = await nora('GET', `/transactions/v${list}/${folder}?${query}`);
  const [first] = answer.body[`transactions${name}`];
  const { body } = await nora('GET', `/transactions/v${single}/${folder}/${first.id}`);
  expect(Object.values(body)).toEqual([first]);
});
