import type { CreditOption } from '../../src/rules/records/transactions.ts';
import type { Charge } from './charges.ts';

export type StoredCreditOption = CreditOption & { organizationRef: string };

export type AccountPurchase = {
  id: string;
  ownerRef: string;
  organizationRef: string;
  charge: Charge;
} & ({ creditOption: { amount: number } } | { plan: { title: string; startDate: string; endDate: string } });

function makeCreditOption(fields: Partial<StoredCreditOption> = {}): StoredCreditOption {
  return {
    id: 'credits-new',
    organizationRef: 'london',
    amount: 10,
    priceDiscounted: 95,
    description: '',
    createDate: new Date().toISOString(),
    ...fields,
  };
}

export function createCreditOptions(): StoredCreditOption[] {
  return [
    makeCreditOption({ id: 'credits-london-10' }),
    makeCreditOption({
      id: 'credits-london-25',
      amount: 25,
      priceDiscounted: 225,
      description: 'For a month of meetings. They never expire.',
    }),
    makeCreditOption({ id: 'credits-london-60', amount: 60, priceDiscounted: 500 }),
    makeCreditOption({
      id: 'credits-berlin-20',
      organizationRef: 'berlin',
      amount: 20,
      priceDiscounted: 180,
    }),
  ];
}
