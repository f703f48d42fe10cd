import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';

import { createCaller } from '../caller.ts';
import { type Demo, startDemo } from '../server.ts';
import { MAIN_MEMBER_EMAIL } from '../world/people.ts';

const GUEST = 'new@somewhere.example';
const ALREADY = { status: 409, body: { details: { exception: 'EXCEPTION_MEMBERSHIP_ALREADY_EXISTS' } } };

let demo: Demo;
beforeAll(async () => {
  demo = await startDemo();
});
beforeEach(() => demo.reset());
afterAll(() => demo.close());

test('a person invited by a manager joins the company by signing in', async () => {
  const call = createCaller(demo, MAIN_MEMBER_EMAIL);
  const [company] = (await call('GET', '/companies/v1.0/my')).body.companies;
  const body = {
    membershipRequest: { companyRef: company.id, organizationRef: company.organizationRef },
    user: { email: GUEST, name: 'Ida', surname: '' },
  };
  expect((await call('POST', '/membership_requests/v1.1', body)).body.membershipRequest.user.name).toBe(
    'Ida',
  );
  expect(await call('POST', '/membership_requests/v1.1', body)).toMatchObject(ALREADY);
  expect(demo.mails()[0]!.to).toBe(GUEST);
  const { memberships } = (await createCaller(demo, GUEST)('GET', '/memberships/v1.4/my')).body;
  expect(memberships).toMatchObject([{ type: 'member', companyRef: company.id }]);
});

test('a request to join waits for the staff', async () => {
  const call = createCaller(demo, GUEST);
  const { user } = (await call('GET', '/auth/v1.0/account')).body;
  const ask = (organizationRef: string) =>
    call('POST', '/membership_requests/v1.1', {
      membershipRequest: { organizationRef, userRef: user.id, comment: 'I make kites.' },
      user: { name: 'Ida', surname: 'Kjær' },
    });
  expect((await ask('seoul')).status).toBe(403);
  const { id } = (await ask('london')).body.membershipRequest;
  expect(await ask('london')).toMatchObject(ALREADY);
  expect((await call('GET', '/memberships/v1.4/my')).body).toMatchObject({
    memberships: [],
    membershipRequests: [{ id, comment: 'I make kites.', user: { surname: 'Kjær' } }],
  });
});
