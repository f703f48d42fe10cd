import { getDebt } from '../checkout/debts.ts';
import { type Call, createFamily, fieldsOf, pick, queryOf, readBody } from '../family.ts';
import { requireFeature, permissionError, requireCaller, getCaller } from '../permissions.ts';
import { requireFound, Refusal } from '../refusals.ts';
import type { StoredMembership } from '../world/memberships.ts';
import { createRandom } from '../world/random.ts';
import { findCompany, manages } from './companies.ts';
import { showRequest, acceptInvitations } from './membership-requests.ts';
import { findLocation } from './organizations.ts';
import { showUser } from './users.ts';

export const memberships = createFamily();

memberships.get('/v1.4/my', (c) => {
  const { user } = requireCaller(c);
  const { network, world } = c.env;
  acceptInvitations(network, user.id);
  return c.json({
    memberships: world.memberships
      .filter(({ userRef }) => userRef === user.id)
      .map((seat) => showOwn(c, seat)),
    membershipRequests: world.membershipRequests
      .filter(({ userRef }) => userRef === user.id)
      .map((request) => showRequest(c, request)),
  });
});

memberships.get('/v1.5', (c) => {
  const { id } = requireFeature(c, queryOf(c, 'organizationRef'), 'community');
  const here = c.env.world.memberships.filter(({ organizationRef }) => organizationRef === id);
  return c.json({ memberships: here.map((seat) => showMembership(c, seat)) });
});

memberships.get('/v1.4/:id', (c) => {
  const seat = findMembership(c, c.req.param('id'));
  if (getCaller(c)?.user.id !== seat.userRef) requireFeature(c, seat.organizationRef, 'community');
  return c.json({ membership: showMembership(c, seat) });
});

memberships.patch('/v1.0/:id', async (c) => {
  const seat = findMembership(c, c.req.param('id'));
  if (requireCaller(c).user.id !== seat.userRef) throw permissionError();
  const sent = await readBody(c, 'membership');
  Object.assign(seat, pick(sent, ['legalName', 'taxId', 'billingAddress']));
  if (sent.businessAddress !== undefined) {
    seat.businessAddress = Object.assign(
      {},
      seat.businessAddress,
      fieldsOf(sent.businessAddress, 'businessAddress'),
    );
  }
  return c.json({ membership: showOwn(c, seat) });
});

memberships.delete('/v1.4/:id/company', (c) => {
  const seat = findMembership(c, c.req.param('id'));
  const person = requireCaller(c);
  if (seat.companyRef == null || !manages(c, person, findCompany(c, seat.companyRef)))
    throw permissionError();
  seat.companyRef = null;
  seat.companyPermission = 'USER_TEAM_MEMBER';
  return c.body(null, 204);
});

/** The demo network has no printers: the counts are made up, and stay the same for a member. */
memberships.get('/v1.3/:id/printers/pages', (c) => {
  const seat = findMembership(c, c.req.param('id'));
  if (requireCaller(c).user.id !== seat.userRef) throw permissionError();
  if (findLocation(c, seat.organizationRef).printersIntegrationType !== 'PRINTERS_INTEGRATION_SINDOH') {
    throw new Refusal(400, 'EXCEPTION_NO_PRINTERS_CONNECTION', 'No printers are connected.');
  }
  const random = createRandom(`printed ${seat.id}`);
  return c.json({
    printersUserId: random.between(10_000, 99_999),
    printedMonthCurrentBnw: random.between(0, 80),
    printedMonthCurrentColor: random.between(0, 20),
    printedMonthPreviousBnw: random.between(0, 200),
    printedMonthPreviousColor: random.between(0, 60),
  });
});

function findMembership(c: Call, id: string): StoredMembership {
  return requireFound(
    c.env.world.memberships.find((seat) => seat.id === id),
    'The membership',
  );
}

function showOwn(c: Call, seat: StoredMembership) {
  return { ...getDebt(c.env.world, seat.id), ...seat, ...showMembership(c, seat) };
}

function showMembership(c: Call, seat: StoredMembership) {
  const { world } = c.env;
  const { id, type, organizationRef, roleType, companyRef, companyPermission, createDate } = seat;
  const location = findLocation(c, organizationRef);
  const company = companyRef == null ? undefined : findCompany(c, companyRef);
  return {
    id,
    type,
    organizationRef,
    organization: { id: location.id, title: location.title, currencyCode: location.currencyCode },
    roleType,
    companyRef,
    company: company === undefined ? null : { id: company.id, title: company.title },
    companyPermission,
    createDate,
    user: showUser(world, getCaller(c), seat.userRef),
  };
}
