/*
 * Answers with the floors whose organizationRef is the id of the location named in the query.
 */
import { createFamily, queryOf } from '../family.ts';
import { findLocation } from './organizations.ts';

export const floors = createFamily();

floors.get('/v1.0', (c) => {
  const { id } = findLocation(c, queryOf(c, 'organizationRef'));
  return c.json({ floors: c.env.world.floors.filter(({ organizationRef }) => organizationRef === id) });
});
