/*
 * Serves a location's guides, singly, as a list or translated. Both single routes go through
 * findGuide, which holds the checks, while the list filters by the same visibility rule.
 */
import { type Call, createFamily, queryOf } from '../family.ts';
import { isVisible, requireFeature, requireVisible, getCaller } from '../permissions.ts';
import { requireFound } from '../refusals.ts';
import type { StoredGuide } from '../world/guides.ts';
import { translate } from './translations.ts';

export const guides = createFamily();

guides.get('/v1.0', (c) => {
  const { world } = c.env;
  const { id } = requireFeature(c, queryOf(c, 'organizationRef'), 'information');
  // Guides the caller may not see are left out silently here, whereas findGuide refuses them.
  const shown = world.guides.filter(
    ({ organizationRef, visibilityType }) =>
      organizationRef === id && isVisible(world, getCaller(c), id, visibilityType),
  );
  return c.json({ guides: shown });
});

guides.get('/v1.0/:id', (c) => c.json({ guide: findGuide(c, c.req.param('id')) }));

guides.get('/v1.0/:id/translation', (c) =>
  c.json({ text: translate(findGuide(c, c.req.param('id')).description, queryOf(c, 'locale')) }),
);

/**
 * The guide has to be found first, since its own record names the location and visibility to
 * check.
 */
function findGuide(c: Call, id: string): StoredGuide {
  const guide = requireFound(
    c.env.world.guides.find((other) => other.id === id),
    'The guide',
  );
  requireFeature(c, guide.organizationRef, 'information');
  requireVisible(c, guide.organizationRef, guide.visibilityType);
  return guide;
}
