import type { BookingPrice, CheckoutQuote } from '../../src/rules/records/checkout.ts';
import type { PriceTier, Resource, ResourceSummary } from '../../src/rules/records/resources.ts';
import { findTier, getBookingSale } from '../checkout/bookings.ts';
import { roundCredits, roundMoney } from '../checkout/prices.ts';
import { PURPOSES_OF_RESOURCES } from '../checkout/purposes.ts';
import { getPercentOff, getQuote } from '../checkout/quote.ts';
import { listAssignments } from '../checkout/rentals.ts';
import { type Call, createFamily, queryOf } from '../family.ts';
import { isVisible, permissionError, getCaller } from '../permissions.ts';
import { requireFound } from '../refusals.ts';
import type { StoredResource } from '../world/resources.ts';
import { readReservation } from './booking-rules.ts';
import { findLocation } from './organizations.ts';
import { translate } from './translations.ts';

export const resources = createFamily();

resources.get('/v1.0', (c) => {
  const { id } = findLocation(c, queryOf(c, 'organizationRef'));
  const types = queryOf(c, 'types').split(',');
  const here = c.env.world.resources.filter(
    (resource) => resource.organizationRef === id && types.includes(resource.type) && canSee(c, resource),
  );
  return c.json({ resources: here.map((resource) => showResource(c, resource)) });
});

resources.get('/v1.0/:id', (c) => c.json({ resource: showResource(c, findResource(c, c.req.param('id'))) }));

resources.get('/v1.0/:id/translation', (c) =>
  c.json({ text: translate(findResource(c, c.req.param('id')).description, queryOf(c, 'locale')) }),
);

resources.get('/v1.1/:id/payment_methods', (c) => {
  const { promocode, userRef, ...query } = c.req.query();
  const resource = findResource(c, c.req.param('id'));
  const reservation = readReservation(c, query, userRef);
  const sale = getBookingSale(c.env.world, resource, reservation);
  const { answer, tax, total } = getQuote(c.env.world, sale, { promocode });
  const tiers = discountPrices(c, resource, reservation.userRefOwner);
  const minutes = (Date.parse(reservation.endDate) - Date.parse(reservation.startDate)) / 60_000;
  const { money, credits, dayPasses } = total;
  return c.json({
    ...answer,
    price: {
      money: money && { ...findTier(tiers.money.tiersDiscounted, minutes), ...tax, ...money },
      credits: credits && { ...findTier(tiers.credits.tiersDiscounted, minutes), ...credits },
      dayPasses,
    },
  } satisfies CheckoutQuote<BookingPrice>);
});

export function findResource(c: Call, id: string): StoredResource {
  const resource = requireFound(
    c.env.world.resources.find((other) => other.id === id),
    'The resource',
  );
  if (!canSee(c, resource)) throw permissionError();
  return resource;
}

export function showBookedResource(c: Call, id: string): ResourceSummary | undefined {
  const resource = c.env.world.resources.find((other) => other.id === id);
  if (resource === undefined) return undefined;
  const { type, title, coverUrl, organizationRef } = resource;
  const location = findLocation(c, organizationRef);
  return {
    id,
    type,
    title,
    coverUrl,
    organization: { id: location.id, title: location.title, timezoneId: location.timezoneId },
  };
}

function canSee(c: Call, { organizationRef, visibilityType }: StoredResource): boolean {
  return isVisible(c.env.world, getCaller(c), organizationRef, visibilityType);
}

function showResource(c: Call, { popularity: _, ...resource }: StoredResource): Resource {
  return {
    ...resource,
    ...discountPrices(c, resource, getCaller(c)?.user.id),
    assignments: listAssignments(c.env.world, resource.id),
  };
}

function discountPrices(
  c: Call,
  { money, credits, organizationRef, type }: Omit<StoredResource, 'popularity'>,
  userId: string | undefined,
): Pick<StoredResource, 'money' | 'credits'> {
  const location = findLocation(c, organizationRef);
  const percentOff = getPercentOff(c.env.world, { location, purpose: PURPOSES_OF_RESOURCES[type], userId });
  const reduce = (tiers: PriceTier[], roundAmount: (amount: number) => number) =>
    tiers.map(({ from, flatAmount, unitAmount }) => ({
      from,
      flatAmount: roundAmount(flatAmount * (1 - percentOff / 100)),
      unitAmount: roundAmount(unitAmount * (1 - percentOff / 100)),
    }));
  return {
    money: {
      ...money,
      tiersDiscounted: reduce(money.tiersDiscounted, (amount) => roundMoney(amount, location.currencyCode)),
    },
    credits: { ...credits, tiersDiscounted: reduce(credits.tiersDiscounted, roundCredits) },
  };
}
