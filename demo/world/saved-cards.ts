import type { PaymentMethodSetup, SavedPaymentMethod } from '../../src/rules/records/payment-methods.ts';
import { MAIN_COMPANY_ID } from './companies.ts';
import { MAIN_MEMBER_ID } from './people.ts';

/** A card that a gateway keeps for a member or a company at a location. */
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
    // Of a company's: all its members may use it until its managers decide.
    permissions: { booking: 'everyone', event: 'everyone', service: 'everyone', credits: 'everyone' },
    ...fields,
  };
}

/** Always declined: the bank says so in the refusal. */
export const EMPTY_CARD_ID = 'card-empty';

export function createSavedCards(): SavedCard[] {
  return [
    makeSavedCard({ id: 'card-nora', isDefault: true }),
    makeSavedCard({
      id: EMPTY_CARD_ID,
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

/** One that its owner has to confirm, or that the gateway still looks at. Its page is made once it is asked for. */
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
