import type { Company } from '../../src/rules/records/memberships.ts';
import { getOwnerId, type StoredInvoice } from '../world/invoices.ts';
import type { World } from '../world/world.ts';
import { roundMoney } from './prices.ts';

export function getInvoiceAmount(
  { bookings, orders, tickets }: World,
  { currencyCode, id, items }: StoredInvoice,
): number {
  const bought = [...bookings, ...orders, ...tickets].filter(({ charge }) => charge.invoiceRef === id);
  const amounts = [...items.map((item) => item.grossAmount), ...bought.map(({ charge }) => charge.amount)];
  return roundMoney(
    amounts.reduce((sum, amount) => sum + amount, 0),
    currencyCode,
  );
}

export function getDebt(
  world: World,
  accountId: string,
): Pick<Company, 'billAutoChargeFailed' | 'billBalanceToPay'> {
  const due = world.invoices.filter(
    (invoice) =>
      getOwnerId(invoice) === accountId && invoice.voidDate == null && invoice.charge?.status !== 'succeeded',
  );
  return {
    billAutoChargeFailed: due.some(
      ({ autoChargeFailed, charge }) => autoChargeFailed && charge === undefined,
    ),
    billBalanceToPay: due.reduce((sum, invoice) => sum + getInvoiceAmount(world, invoice), 0),
  };
}
