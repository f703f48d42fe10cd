import type { ResourceAssignment } from '../../src/rules/records/resources.ts';
import { type Call, createFamily, queryOf } from '../family.ts';
import { isVisible, noPermission, visitor } from '../permissions.ts';
import { found } from '../refusals.ts';
import type { Resource } from '../world/resources.ts';
import type { Subscription } from '../world/subscriptions.ts';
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

resources.get('/v1.0/:id', (c) => {
  const resource = findResource(c, c.req.param('id'));
  if (!canSee(c, resource)) throw noPermission();
  return c.json({ resource: showResource(c, resource) });
});

resources.get('/v1.0/:id/translation', (c) =>
  c.json({ text: translate(findResource(c, c.req.param('id')).description, queryOf(c, 'locale')) }),
);

export function findResource(c: Call, id: string): Resource {
  return found(
    c.env.world.resources.find((resource) => resource.id === id),
    'The resource',
  );
}

/** As bookings carry it. */
export function showBookedResource(c: Call, id: string) {
  const { type, title, coverUrl, organizationRef } = findResource(c, id);
  const location = findLocation(c, organizationRef);
  return {
    id,
    type,
    title,
    coverUrl,
    organization: { id: location.id, title: location.title, timezoneId: location.timezoneId },
  };
}

function canSee(c: Call, { organizationRef, visibilityType }: Resource): boolean {
  return isVisible(c.env.world, visitor(c), organizationRef, visibilityType);
}

function showResource(c: Call, resource: Resource) {
  return { ...resource, assignments: findAssignments(c, resource.id) };
}

/** The plans that hold the resource, or some of its places. */
function findAssignments(c: Call, resourceId: string): ResourceAssignment[] {
  const { companies, memberships } = c.env.world;
  const holders = [
    ...companies.map(({ id, subscription }) => ({ subscription, company: { id } })),
    ...memberships.map(({ id, subscription }) => ({ subscription, membership: { id } })),
  ];
  return holders.flatMap(({ subscription, ...holder }) => {
    const { assignments, startDate, endDate } = (subscription as Subscription | undefined) ?? NOTHING_HELD;
    return assignments
      .filter(({ resource }) => resource.id === resourceId)
      .map(({ entire, quantity }) => ({ entire, quantity, subscription: { startDate, endDate }, ...holder }));
  });
}

const NOTHING_HELD: Pick<Subscription, 'assignments'> & Partial<Subscription> = { assignments: [] };
