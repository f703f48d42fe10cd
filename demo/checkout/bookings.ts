import { getDateObjectFromInTimezone } from '../../src/rules/dates.ts';
import type { PriceTier } from '../../src/rules/records/resources.ts';
import { getResourceIsAssignedToMe } from '../../src/rules/resources.ts';
import type { StoredBooking } from '../world/bookings.ts';
import type { Location } from '../world/locations.ts';
import type { StoredResource } from '../world/resources.ts';
import type { Sale } from './methods.ts';
import type { Accounts } from './payers.ts';
import { PURPOSES_OF_RESOURCES } from './purposes.ts';
import { listAssignments } from './rentals.ts';

export type Reservation = Pick<StoredBooking, 'startDate' | 'endDate' | 'quantity' | 'userRefOwner'>;

export function getBookingSale(
  world: Accounts & { organizations: Location[] },
  resource: StoredResource,
  { startDate, endDate, quantity, userRefOwner }: Reservation,
): Sale {
  const location = world.organizations.find(({ id }) => id === resource.organizationRef)!;
  const { money, credits, dayPassesEnabled, plans } = resource;
  const hours = (Date.parse(endDate) - Date.parse(startDate)) / 3_600_000;
  const getPrice = (prices: StoredResource['money']) => {
    const { flatAmount, unitAmount } = findTier(prices.tiersDiscounted, hours * 60);
    return (flatAmount + unitAmount * hours) * quantity;
  };
  const price = {
    ...(money.enabled ? { money: getPrice(money) } : {}),
    ...(credits.enabled && location.creditsEnabled ? { credits: getPrice(credits) } : {}),
    ...(dayPassesEnabled && location.dayPassesEnabled ? { dayPasses: quantity } : {}),
  };
  const isFree =
    isRentedBy(world, resource, location, { startDate, userRefOwner }) ||
    (Object.keys(price).length === 0 && !plans.enabled);
  return {
    purpose: PURPOSES_OF_RESOURCES[resource.type],
    location,
    price: isFree ? 'free' : price,
    buyerId: userRefOwner,
    startDate,
  };
}

export function findTier(tiers: PriceTier[], minutes: number): PriceTier {
  return (
    tiers.findLast(({ from }) => from <= minutes) ?? tiers[0] ?? { from: 0, flatAmount: 0, unitAmount: 0 }
  );
}

/** Renters of a whole resource don't pay for its bookings. */
function isRentedBy(
  world: Accounts,
  resource: StoredResource,
  { id, timezoneId }: Location,
  { startDate, userRefOwner }: Pick<Reservation, 'startDate' | 'userRefOwner'>,
): boolean {
  return getResourceIsAssignedToMe({
    resource: { assignments: listAssignments(world, resource.id) },
    dateObject: getDateObjectFromInTimezone({ date: startDate, timezoneId }),
    timezoneId,
    membership: world.memberships.find(
      ({ organizationRef, userRef }) => organizationRef === id && userRef === userRefOwner,
    ),
  });
}
