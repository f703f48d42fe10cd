/*
 * Checks against a running demo server that four record lists can be read page by page by their
 * owner and are refused to someone else.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';

import { createCaller } from '../caller.ts';
import { type Demo, startDemo } from '../server.ts';
import { MAIN_MEMBER_EMAIL } from '../world/people.ts';

let demo: Demo;
beforeAll(async () => {
  demo = await startDemo();
});
afterAll(() => demo.close());

// Each row holds a path, its query up to userRef, the name of the list in the answer, and the
// field that identifies a record.
test.each([
  ['/room_bookings/v1.3', 'limit=25&order=startDate%3Adesc&', 'bookings', 'id'],
  ['/events/tickets/v1', 'includeDeleted=true&', 'tickets', 'id'],
  ['/shop/orders/v1', 'status=new%2CinProgress%2Ccompleted%2Ccanceled&', 'orders', 'id'],
  ['/benefits/applications/v1/', '', 'applications', 'number'],
])('%s lists all own records over several pages, and refuses others', async (path, query, name, key) => {
  const call = createCaller(demo, MAIN_MEMBER_EMAIL);
  const { id } = (await call('GET', '/auth/v1.0/account')).body.user;
  const keys: string[] = [];
  let pages = 0;
  // searchQueryNext is a whole query string, so it replaces the previous one; its absence ends the
  // loop.
  for (let next: string | undefined = `${query}userRef=${id}`; next !== undefined; pages += 1) {
    const { body } = await call('GET', `${path}?${next}`);
    keys.push(...body[name].map((item: Record<string, string>) => item[key]));
    next = body.searchQueryNext;
  }
  expect(pages).toBeGreaterThan(1);
  expect(new Set(keys).size).toBe(keys.length);
  expect(
    (await createCaller(demo, 'ingrid@lantern.example')('GET', `${path}?${query}userRef=${id}`)).status,
  ).toBe(403);
});
