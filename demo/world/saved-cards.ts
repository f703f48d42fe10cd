import type { PaymentMethodSetup, SavedPaymentMethod } from '../../src/rules/records/payment-methods.ts';
import { MAIN_COMPANY_ID } from './companies.ts';
import { MAIN_MEMBER_ID } from './people.ts';

export type SavedCard = SavedPaymentMethod & { ownerRef: string; organizationRef: string };

export function makeSavedCard(fields: Partial<SavedCard> = {}): SavedCard {
  return {
    id: 'card-new',
    ownerRef: MAIN_MEMBER_ID,
    organizationRef: 'london',
    label: 'Visa ending in 4242',
    type: 'card',
    card: { type: 'visa' },
    isDefault: false,
    pgType: 'stripe',
    permissions: { booking: 'everyone', event: 'everyone', service: 'everyone', credits: 'everyone' },
    ...fields,
  };
}

/** Always declined, with the bank's message. */
export const DECLINED_CARD_ID = 'card-declined';

export function createSavedCards(): SavedCard[] {
  return [
    makeSavedCard({ id: 'card-nora', isDefault: true }),
    makeSavedCard({
      id: DECLINED_CARD_ID,
      label: 'Mastercard ending in 0002',
      card: { type: 'mastercard' },
    }),
    makeSavedCard({
      id: 'card-otter-compass',
      ownerRef: MAIN_COMPANY_ID,
      label: 'American Express ending in 1005',
      card: { type: 'americanExpress' },
      permissions: {
        booking: 'everyone',
        event: 'companyManagers',
        service: 'companyManagers',
        credits: 'companyManagers',
      },
    }),
  ];
}

/** A card or account that its owner must still confirm, or that the gateway still checks. */
export type CardSetup = PaymentMethodSetup & { ownerRef: string; organizationRef: string };

export function createCardSetups(): CardSetup[] {
  const atWharfRoad = { organizationRef: 'london', pgType: 'stripe' } as const;
  return [
    {
      ...atWharfRoad,
      id: 'setup-nora',
      ownerRef: MAIN_MEMBER_ID,
      label: 'Bacs account ending in 3000',
      type: 'bankAccount',
      bankAccount: { type: 'bacs' },
      isActionRequired: true,
    },
    {
      ...atWharfRoad,
      id: 'setup-otter-compass',
      ownerRef: MAIN_COMPANY_ID,
      label: 'SEPA account ending in 8841',
      type: 'bankAccount',
      bankAccount: { type: 'sepa' },
      isActionRequired: false,
    },
  ];
}
