/*
 * Handles requests for membership at a location, which come about in two ways: someone invites a
 * guest into a company, or a person asks to join for themselves. Posting picks invite or askToJoin
 * by whether a companyRef was sent, and stores the request in world.membershipRequests. An
 * approved request waits there until acceptInvitations runs for its user, and accept then turns it
 * into a membership. Requests that are not approved stay until they are deleted.
 */
import {
  type Call,
  createFamily,
  type Fields,
  fieldsOf,
  pick,
  queryOf,
  readBody,
  textOf,
} from '../family.ts';
import { sendMail } from '../mails.ts';
import type { DemoNetwork } from '../network.ts';
import { permissionError, requireCaller, getCaller } from '../permissions.ts';
import { requireFound, Refusal } from '../refusals.ts';
import { makeMembership, type StoredMembershipRequest } from '../world/memberships.ts';
import type { Person } from '../world/people.ts';
import { addPerson, findPerson, readEmail } from './auth.ts';
import { findCompany, manages, worksFor } from './companies.ts';
import { findLocation } from './organizations.ts';
import { findUser, showUser } from './users.ts';

export const membershipRequests = createFamily();

membershipRequests.get('/v1.0', (c) => {
  const company = findCompany(c, queryOf(c, 'companyRef'));
  const person = requireCaller(c);
  if (!worksFor(c, person, company) && !manages(c, person, company)) throw permissionError();
  const pending = c.env.world.membershipRequests.filter(({ companyRef }) => companyRef === company.id);
  return c.json({ membershipRequests: pending.map((request) => showRequest(c, request)) });
});

membershipRequests.post('/v1.1', async (c) => {
  const person = requireCaller(c);
  const body = await readBody(c);
  const sent = fieldsOf(body.membershipRequest, 'membershipRequest');
  const profile = fieldsOf(body.user, 'user');
  const location = findLocation(c, textOf(sent, 'organizationRef'));
  // Both invite and askToJoin throw when they refuse, and the push comes after them, so a refused
  // request is never stored.
  const request: StoredMembershipRequest = {
    id: c.env.network.createId('request'),
    organizationRef: location.id,
    userRefCreator: person.user.id,
    comment: typeof sent.comment === 'string' ? sent.comment : '',
    ...(typeof sent.companyRef === 'string'
      ? invite(c, person, { companyId: sent.companyRef, organizationId: location.id, profile })
      : askToJoin(c, person, { userId: sent.userRef, organizationId: location.id, profile })),
  };
  c.env.world.membershipRequests.push(request);
  return c.json({ membershipRequest: showRequest(c, request) });
});

membershipRequests.put('/v1.0/:id', async (c) => {
  const request = findOwnRequest(c, requireCaller(c));
  const body = await readBody(c);
  request.comment = textOf(fieldsOf(body.membershipRequest, 'membershipRequest'), 'comment');
  const { user } = findUser(c.env.world, request.userRef);
  // The name belongs to the person, not to the request, so a change here shows wherever that user
  // is shown. Only name and surname are taken from the body.
  Object.assign(user, pick(fieldsOf(body.user, 'user'), ['name', 'surname']));
  return c.json({ membershipRequest: showRequest(c, request) });
});

membershipRequests.delete('/v1.0/:id', (c) => {
  const request = findOwnRequest(c, requireCaller(c));
  c.env.world.membershipRequests = c.env.world.membershipRequests.filter((other) => other !== request);
  return c.body(null, 204);
});

/**
 * Accepts all approved requests of one user. Each accept replaces world.membershipRequests with a
 * new array instead of cutting from the old one, so this loop keeps walking the original list and
 * skips nothing.
 */
export function acceptInvitations(network: DemoNetwork, userId: string): void {
  for (const request of network.world.membershipRequests) {
    if (request.userRef === userId && request.isApproved) accept(network, request);
  }
}

/**
 * Keeps isApproved out of the answer and adds the company and both people. A request without a
 * company shows null for it.
 */
export function showRequest(
  c: Call,
  { userRef, userRefCreator, isApproved: _, ...request }: StoredMembershipRequest,
) {
  const { world } = c.env;
  const company = request.companyRef === null ? undefined : findCompany(c, request.companyRef);
  return {
    ...request,
    userRef,
    company: company === undefined ? null : { id: company.id, title: company.title },
    user: showUser(world, getCaller(c), userRef),
    userCreator: showUser(world, getCaller(c), userRefCreator),
  };
}

type Invited = Pick<StoredMembershipRequest, 'userRef' | 'companyRef' | 'isApproved'>;

/**
 * Invites someone by email address into a company, which has to be at the given location. Managers
 * and people who work for the company may do so. An address not yet known gets a new person, so
 * the request has a user to refer to.
 */
function invite(
  c: Call,
  person: Person,
  { companyId, organizationId, profile }: { companyId: string; organizationId: string; profile: Fields },
): Invited {
  const { network, world } = c.env;
  const company = findCompany(c, companyId);
  if (company.organizationRef !== organizationId) {
    throw new Refusal(400, undefined, 'The company is at another location.');
  }
  const isManager = manages(c, person, company);
  if (!isManager && !worksFor(c, person, company)) throw permissionError();
  const email = readEmail(profile);
  const known = findPerson(network, email);
  refuseDuplicate(c, known?.user.id, organizationId, company.id);
  const guest = known ?? addPerson(network, email);
  // Only a newly added person takes the sent name; inviting someone already known does not rename
  // them.
  if (known === undefined) Object.assign(guest.user, pick(profile, ['name', 'surname']));
  // Both conditions count: an invitation from someone who is not a manager stays unapproved even
  // if the company approves automatically, and then no mail goes out.
  const isApproved = isManager && company.membershipRequestsAutoApprove === true;
  if (isApproved) {
    sendMail(network, {
      to: email,
      subject: `${company.title} invites you to ${world.network.title}`,
      text: `Sign in with this address to join ${company.title}.`,
      link: `${network.url}/suite/organizations/${organizationId}/membership`,
    });
  }
  return { userRef: guest.user.id, companyRef: company.id, isApproved };
}

/**
 * People can ask only for themselves, and only where the location allows it. The request has no
 * company and is not approved, so acceptInvitations passes over it.
 */
function askToJoin(
  c: Call,
  person: Person,
  { userId, organizationId, profile }: { userId: unknown; organizationId: string; profile: Fields },
): Invited {
  if (userId !== person.user.id || !findLocation(c, organizationId).requestToJoinEnabled)
    throw permissionError();
  refuseDuplicate(c, person.user.id, organizationId);
  Object.assign(person.user, pick(profile, ['name', 'surname']));
  return { userRef: person.user.id, companyRef: null, isApproved: false };
}

/**
 * Without a company, any membership or request at the location counts as a duplicate; with one,
 * only those for that company do. Someone with a request for company A can thus be invited by
 * company B, but cannot ask to join on their own.
 */
function refuseDuplicate(
  c: Call,
  userId: string | undefined,
  organizationId: string,
  companyId?: string,
): void {
  const { memberships, membershipRequests: requests } = c.env.world;
  const isHere = (record: { userRef: string; organizationRef: string; companyRef?: string | null }) =>
    record.userRef === userId &&
    record.organizationRef === organizationId &&
    (companyId === undefined || record.companyRef === companyId);
  // Only seats of type member count, so a person with another type of seat can still be invited;
  // accept then changes that seat.
  if (memberships.some((seat) => seat.type === 'member' && isHere(seat)) || requests.some(isHere)) {
    throw new Refusal(409, 'EXCEPTION_MEMBERSHIP_ALREADY_EXISTS');
  }
}

/**
 * Takes the request off the list and gives its user a seat. An existing seat at the location is
 * changed rather than doubled: a member at company A who accepts company B moves to B, while a
 * request without a company keeps A.
 */
function accept(network: DemoNetwork, request: StoredMembershipRequest): void {
  const { world } = network;
  world.membershipRequests = world.membershipRequests.filter((other) => other !== request);
  const { userRef, organizationRef, companyRef } = request;
  const seat = world.memberships.find(
    (other) => other.userRef === userRef && other.organizationRef === organizationRef,
  );
  if (seat === undefined) {
    const createDate = new Date().toISOString();
    const id = network.createId('membership');
    world.memberships.push(makeMembership({ id, userRef, organizationRef, companyRef, createDate }));
  } else {
    Object.assign(seat, { type: 'member', companyRef: companyRef ?? seat.companyRef });
  }
}

/**
 * Both the person the request is for and the one who made it may change or delete it.
 */
function findOwnRequest(c: Call, person: Person): StoredMembershipRequest {
  const request = requireFound(
    c.env.world.membershipRequests.find(({ id }) => id === c.req.param('id')),
    'The request',
  );
  if (request.userRef !== person.user.id && request.userRefCreator !== person.user.id)
    throw permissionError();
  return request;
}
