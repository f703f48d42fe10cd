import { createFamily, queryOf } from '../family.ts';
import { Refusal } from '../refusals.ts';

export const mobile = createFamily();

// Refusing an old version is left to a made-up answer: any build may meet this network.
mobile.get('/v1.0/version', (c) => {
  queryOf(c, 'type');
  if (!/^\d+$/.test(queryOf(c, 'versionCode')))
    throw new Refusal(400, undefined, 'versionCode must be a number.');
  return c.body(null, 204);
});
