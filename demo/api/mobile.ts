import { createFamily, queryOf } from '../family.ts';
import { Refusal } from '../refusals.ts';

export const mobile = createFamily();

// Accepts every version. Tests fake the refusal of an old one.
mobile.get('/v1.0/version', (c) => {
  queryOf(c, 'type');
  if (!/^\d+$/.test(queryOf(c, 'versionCode')))
    throw new Refusal(400, undefined, 'versionCode must be a number.');
  return c.body(null, 204);
});
