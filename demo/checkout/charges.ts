import type { BookingRefund } from '../../src/rules/records/bookings.ts';
import type { PaymentMethod } from '../../src/rules/records/checkout.ts';
import { Refusal } from '../refusals.ts';
import { type Charge, makeCharge } from '../world/charges.ts';
import type { StoredCompany } from '../world/companies.ts';
import type { StoredMembership } from '../world/memberships.ts';
import { createChargePayment, getPaymentId, type Payment } from '../world/payments.ts';
import { DECLINED_CARD_ID, makeSavedCard } from '../world/saved-cards.ts';
import type { StoredTransaction } from '../world/transactions.ts';
import type { World } from '../world/world.ts';
import { findAccount } from './payers.ts';
import { roundCredits, type Total } from './prices.ts';
import type { Quote } from './quote.ts';

/** `settle` is only called for a new card, with the result of its payment page. */
export function charge(
  world: World,
  { sale, total, tax, answer }: Quote,
  {
    isChosen,
    title,
    settle = () => {},
    ...fields
  }: Pick<Charge, 'id' | 'payerRef' | 'userRef'> & {
    isChosen: (method: PaymentMethod) => boolean;
    title: string;
    settle?: Payment['settle'];
  },
): Charge {
  const method = answer.paymentMethods?.find(isChosen);
  if (method?.category === undefined) throw new Refusal(400, 'EXCEPTION_PAYMENT_METHOD_NOT_VALID');
  const made = makeCharge({
    ...fields,
    payerRef: method.customerId ?? fields.payerRef,
    paymentType: method.type,
    paymentCategory: method.category,
    amount: getAmount(total, method.category),
    currencyCode: tax.currencyCode,
    promocode: answer.promocode?.code,
    label: method.label ?? undefined,
  });
  if (isFromBalance(made)) {
    if (method.scheduleDate == null) {
      spend(world, made, made.amount, method.balanceInBranch ?? method.balance ?? 0);
    } else {
      Object.assign(made, {
        status: 'pending',
        scheduleDate: method.scheduleDate,
        timezoneId: method.timezoneId,
      });
    }
  } else if (method.id === DECLINED_CARD_ID) {
    throw new Refusal(402, 'EXCEPTION_PAYMENT_FAILED', 'Your card has insufficient funds.');
  } else if (method.category === 'paymentGateway' && !method.isSaved && made.amount > 0) {
    made.status = 'pending';
    world.payments.push(
      createChargePayment(made, title, (status) => {
        if (status === 'success' && method.isSavable) {
          const id = made.id.replace('charge-', 'card-');
          const isOfCompany = world.companies.some((company) => company.id === made.payerRef);
          const ownerRef = isOfCompany ? made.payerRef : made.userRef;
          world.savedCards.push(makeSavedCard({ id, ownerRef, organizationRef: sale.location.id }));
        }
        settle(status);
      }),
    );
  }
  return made;
}

export function getAmount({ money, credits, dayPasses }: Total, category: Charge['paymentCategory']): number {
  if (category === 'free') return 0;
  if (category === 'credits') return credits?.amount ?? 0;
  return (category === 'dayPasses' ? dayPasses?.amount : money?.grossAmount) ?? 0;
}

export function changeAmount(world: World, made: Charge, amount: number): void {
  const difference = amount - made.amount;
  if (difference === 0) return;
  if (isFromBalance(made)) {
    if (made.scheduleDate === undefined) spend(world, made, difference);
  } else if (made.paymentCategory !== 'invoice') {
    throw new Refusal(400, 'EXCEPTION_BOOKING_DURATION_CHANGE_NOT_ALLOWED');
  } else if (made.invoiceRef !== undefined) {
    throw new Refusal(400, 'EXCEPTION_BOOKING_BILL_PRICE_CHANGE_NOT_ALLOWED');
  }
  made.amount = amount;
}

export function refund(world: World, made: Charge, isTooLate: boolean): BookingRefund | undefined {
  const { paymentCategory, amount, currencyCode } = made;
  if (made.status !== 'succeeded') {
    // A scheduled charge is only dropped if canceled in time.
    if (made.scheduleDate !== undefined && isTooLate) return undefined;
    made.status = 'canceled';
    world.payments = world.payments.filter(({ id }) => id !== getPaymentId(made));
    return undefined;
  }
  const left = made.refunds.reduce((rest, given) => rest - given.amount, amount);
  if (isTooLate || left === 0) return undefined;
  made.refunds.push({ amount: left, createDate: new Date().toISOString() });
  if (!isFromBalance(made)) return { money: left, currencyCode };
  spend(world, made, -left);
  return { [paymentCategory]: left };
}

/** Credits and day passes of a plan expire with its period. */
export function grant(
  world: World,
  account: StoredMembership | StoredCompany,
  granted: Pick<StoredTransaction, 'amount' | 'id' | 'type' | 'userCreatedBy'>,
): void {
  const { amount, type } = granted;
  if (amount === 0) return;
  const balance = type.startsWith('TRANSACTION_CREDITS_') ? 'creditsBalance' : 'dayPassesBalance';
  account[balance] = (account[balance] ?? 0) + amount;
  if (type.endsWith('_SUBSCRIPTION_RENEWAL')) {
    account[`${balance}Expiring`] = (account[`${balance}Expiring`] ?? 0) + amount;
  }
  const date = new Date().toISOString();
  world.transactions.push({ ...granted, ownerRef: account.id, date, status: 'succeeded' });
}

function isFromBalance({ paymentCategory }: Charge): boolean {
  return paymentCategory === 'credits' || paymentCategory === 'dayPasses';
}

function spend(
  world: World,
  { payerRef, paymentCategory }: Charge,
  amount: number,
  available?: number,
): void {
  const account = findAccount(world, payerRef)!;
  const isCredits = paymentCategory === 'credits';
  const balance = isCredits ? 'creditsBalance' : 'dayPassesBalance';
  const before = account[balance] ?? 0;
  if (amount > (available ?? before)) {
    throw new Refusal(
      400,
      isCredits ? 'EXCEPTION_BOOKING_CREDITS_BALANCE_INVALID' : 'EXCEPTION_DAY_PASSES_BALANCE_INVALID',
    );
  }
  account[balance] = roundCredits(before - amount);
}
