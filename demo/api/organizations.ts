import { type Call, createFamily, queryOf } from '../family.ts';
import { roleAt, getCaller } from '../permissions.ts';
import { requireFound } from '../refusals.ts';
import type { Location } from '../world/locations.ts';
import { translate } from './translations.ts';

export const organizations = createFamily();

organizations.get('/v1.0', (c) =>
  c.json({ organizations: c.env.world.organizations.map((location) => show(c, location)) }),
);

organizations.get('/v1.0/:id', (c) => c.json({ organization: show(c, findLocation(c, c.req.param('id'))) }));

organizations.get('/v1.3/:id/translation', (c) =>
  c.json({ text: translate(findLocation(c, c.req.param('id')).description, queryOf(c, 'locale')) }),
);

export function findLocation(c: Call, id: string): Location {
  return requireFound(
    c.env.world.organizations.find((location) => location.id === id),
    'The location',
  );
}

function show(c: Call, location: Location): Partial<Location> {
  const isMember = roleAt(c.env.world, getCaller(c), location.id) !== undefined;
  return isMember ? location : { ...location, wifiPassword: undefined };
}
