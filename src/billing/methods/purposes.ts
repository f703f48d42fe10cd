import { enumText } from '#/rules/enum-text';
import type { AppIntl, Message } from '#/rules/intl';
import type { Company } from '#/rules/records/memberships';
import type { PaymentPermissionType, SavedPaymentMethodPermissions } from '#/rules/records/payment-methods';
import type { InvoicePurpose } from '#/rules/records/plans';

export type Purpose = { name: string; label: Message };

const deskBookings = {
  name: 'deskBookings',
  switch: 'desks',
  label: { id: 'BTUGik', defaultMessage: 'Desk bookings' },
} as const;
const eventTickets = { id: '7LLdZ9', defaultMessage: 'Event tickets' };
const shopProducts = { id: 'rEcNgn', defaultMessage: 'Shop products' };
const creditPackages = { id: '3J61oz', defaultMessage: 'Credit packages' };

const purposes: (Purpose & { switch: InvoicePurpose })[] = [
  { name: 'roomBookings', switch: 'rooms', label: { id: 'XLuOY1', defaultMessage: 'Room bookings' } },
  deskBookings,
  {
    name: 'equipmentBookings',
    switch: 'equipment',
    label: { id: 'JFv61o', defaultMessage: 'Equipment bookings' },
  },
  { name: 'parkingBookings', switch: 'parking', label: { id: 'fb1ZBX', defaultMessage: 'Parking bookings' } },
  { name: 'eventTickets', switch: 'events', label: eventTickets },
  { name: 'shopOrders', switch: 'shop', label: shopProducts },
  { name: 'creditPackages', switch: 'creditPackages', label: creditPackages },
];

export const creditsPurposes: Purpose[] = purposes.filter(({ name }) => name !== 'creditPackages');

export const dayPassesPurposes: Purpose[] = [deskBookings];

export function listInvoicePurposes({ subscription }: Pick<Company, 'subscription'>): Purpose[] {
  return purposes.filter((purpose) => subscription?.payWithInvoice?.[purpose.switch]);
}

/** Saved cards have one permission for all bookings. */
export const cardPurposes: (Purpose & { name: keyof SavedPaymentMethodPermissions })[] = [
  { name: 'booking', label: { id: 'uxvKKF', defaultMessage: 'Bookings' } },
  { name: 'event', label: eventTickets },
  { name: 'service', label: shopProducts },
  { name: 'credits', label: creditPackages },
];

const companyMembers = { id: 'cH7tHX', defaultMessage: 'Company members' };

const permissionTypes: Record<PaymentPermissionType, Message> = {
  companyManagers: { id: 'vQkm3i', defaultMessage: 'Company managers' },
  companyMembers,
  everyone: companyMembers,
};

const findPermissionTypeLabel = enumText('getPermissionTypeLabel', permissionTypes);

export function getPermissionTypeLabel({
  intl,
  permissionType,
}: {
  intl: AppIntl;
  permissionType: PaymentPermissionType;
}): string {
  return findPermissionTypeLabel(intl, permissionType) ?? '';
}
