import type { User } from '../../src/rules/records/users.ts';
import { createFamily, pick, readBody } from '../family.ts';
import { closeSockets } from '../network.ts';
import { isVisible, permissionError, requireCaller, getCaller } from '../permissions.ts';
import { Refusal, requireFound } from '../refusals.ts';
import { announceUpload, uploadedUrl } from '../storage.ts';
import type { StoredCompany } from '../world/companies.ts';
import { findMemberships } from '../world/memberships.ts';
import { type Person, type Profile, withoutPersonalData } from '../world/people.ts';
import type { World } from '../world/world.ts';

const PICTURE_SIZE = 10 * 1024 * 1024;
const CHANGEABLE = [
  'name',
  'surname',
  'about',
  'phoneNumber',
  'emailVisibilityType',
  'phoneNumberVisibilityType',
  'bookingTitleVisibilityType',
  'profileInBookingsVisibility',
] as const;

export const users = createFamily();

users.put('/v1.0/my', async (c) => {
  const { user } = requireCaller(c);
  const sent = await readBody(c, 'user');
  if (sent.id !== undefined && sent.id !== user.id) throw permissionError();
  if (sent.photoKey !== undefined && sent.photoKey !== user.photoKey) {
    user.photoUrl = sent.photoKey === null ? null : uploadedUrl(c.env.network, String(sent.photoKey));
    user.photoKey = sent.photoKey === null ? null : String(sent.photoKey);
  }
  Object.assign(user, pick(sent, CHANGEABLE));
  return c.json({ user });
});

users.get('/v1.0/:id', (c) => c.json({ user: showUser(c.env.world, getCaller(c), c.req.param('id')) }));

users.post('/v1.0/:id/picture/upload_url', async (c) => {
  if (requireCaller(c).user.id !== c.req.param('id')) throw permissionError();
  const image = await readBody(c, 'image');
  return c.json({
    image: announceUpload(c.env.network, 'portraits', { type: image.type, maxSize: PICTURE_SIZE }),
  });
});

users.delete('/v1.1/:id', (c) => {
  const { network, world } = c.env;
  const person = requireCaller(c);
  const { id } = person.user;
  if (id !== c.req.param('id')) throw permissionError();
  person.user = withoutPersonalData(id, new Date().toISOString());
  world.membershipRequests = world.membershipRequests.filter(({ userRef }) => userRef !== id);
  for (const [session, userId] of network.sessions) if (userId === id) network.sessions.delete(session);
  for (const [token, { userId }] of network.devices) if (userId === id) network.devices.delete(token);
  closeSockets(network, id);
  return c.body(null, 204);
});

users.post('/v1.1/:id/block', (c) => {
  const person = requireCaller(c);
  const other = findUser(c.env.world, c.req.param('id'));
  if (other === person) throw new Refusal(400, undefined, 'Nobody can block themselves.');
  if (!person.blocks.includes(other.user.id)) person.blocks.push(other.user.id);
  return c.json({ user: showUser(c.env.world, person, other.user.id) });
});

users.post('/v1.1/:id/unblock', (c) => {
  const person = requireCaller(c);
  const other = findUser(c.env.world, c.req.param('id'));
  person.blocks = person.blocks.filter((id) => id !== other.user.id);
  return c.json({ user: showUser(c.env.world, person, other.user.id) });
});

users.post('/v1.1/:id/report', (c) => {
  requireCaller(c);
  findUser(c.env.world, c.req.param('id'));
  return c.body(null, 204);
});

export const registrations = createFamily();

registrations.put('/v1.0/privacy', (c) => {
  const person = requireCaller(c);
  person.privacyConsentDate = new Date().toISOString();
  return c.json({ privacyConsentDate: person.privacyConsentDate });
});

registrations.put('/v1.0/terms', (c) => {
  const person = requireCaller(c);
  person.termsConsentDate = new Date().toISOString();
  return c.json({ termsConsentDate: person.termsConsentDate });
});

export function findUser(world: World, id: string): Person {
  return requireFound(
    world.people.find(({ user }) => user.id === id),
    'The user',
  );
}

export function findAnybody(world: World, emailOrId: string): Person {
  const person = world.people.find(({ user }) => user.id === emailOrId || user.email === emailOrId);
  if (person === undefined) throw new Error(`Nobody here is "${emailOrId}".`);
  return person;
}

/** Korean and Chinese names start with the surname. */
export function fullName({ user }: Person): string {
  const names = [user.name ?? '', user.surname ?? ''];
  if (/[\p{Script=Han}\p{Script=Hangul}]/u.test(names.join(''))) return names.reverse().join('');
  return names.filter((name) => name !== '').join(' ');
}

/** Undefined if the person's privacy settings hide them from the viewer. */
export function showParticipant(
  world: World,
  viewer: Person | undefined,
  { userRef, organizationRef }: { userRef: string; organizationRef: string },
): User | undefined {
  const { user, blocks } = findUser(world, userRef);
  if (!isKnownTo(world, viewer, { user, organizationRef })) return undefined;
  const { id, name, surname, photoUrl, deleteDate } = user;
  if (viewer !== undefined && blocks.includes(viewer.user.id)) return { id, name, surname, restricted: true };
  const { title } = findCompanyOf(world, userRef, organizationRef) ?? {};
  return { id, name, surname, photoUrl, deleteDate, company: title === undefined ? null : { title } };
}

function isKnownTo(
  world: World,
  viewer: Person | undefined,
  { user, organizationRef }: { user: Profile; organizationRef: string },
): boolean {
  if (user.id === viewer?.user.id) return true;
  switch (user.profileInBookingsVisibility) {
    case 'USER_PROFILE_IN_BOOKINGS_VISIBILITY_PUBLIC':
      return true;
    case 'USER_PROFILE_IN_BOOKINGS_VISIBILITY_NETWORK':
      return isVisible(world, viewer, organizationRef, 'networkMembers');
    // The default in the app's privacy form.
    case undefined:
    case 'USER_PROFILE_IN_BOOKINGS_VISIBILITY_BRANCH':
      return isVisible(world, viewer, organizationRef, 'members');
    default:
      return (
        isVisible(world, viewer, organizationRef, 'admins') ||
        (user.profileInBookingsVisibility === 'USER_PROFILE_IN_BOOKINGS_VISIBILITY_COMPANY' &&
          areColleagues(world, viewer, user.id, organizationRef))
      );
  }
}

export function areColleagues(
  world: World,
  viewer: Person | undefined,
  userId: string,
  organizationRef: string,
): boolean {
  const company = findCompanyOf(world, userId, organizationRef);
  return (
    viewer !== undefined &&
    company !== undefined &&
    company === findCompanyOf(world, viewer.user.id, organizationRef)
  );
}

function findCompanyOf(world: World, userId: string, organizationId: string): StoredCompany | undefined {
  const seat = world.memberships.find(
    ({ userRef, organizationRef }) => userRef === userId && organizationRef === organizationId,
  );
  return seat?.companyRef == null ? undefined : world.companies.find(({ id }) => id === seat.companyRef);
}

export function showUser(world: World, viewer: Person | undefined, id: string): User {
  const { user, blocks } = findUser(world, id);
  const { name, surname, photoUrl, about, deleteDate } = user;
  if (viewer?.user.id === id) return user;
  if (viewer !== undefined && blocks.includes(viewer.user.id)) return { id, name, surname, restricted: true };
  const mayRead = (visibility: Profile['emailVisibilityType']) =>
    findMemberships(world.memberships, id).some(({ organizationRef }) =>
      isVisible(world, viewer, organizationRef, visibility),
    );
  return {
    id,
    name,
    surname,
    photoUrl,
    about,
    ...(deleteDate == null ? {} : { deleteDate }),
    ...(viewer?.blocks.includes(id) ? { blocked: true } : {}),
    ...(mayRead(user.emailVisibilityType) ? { email: user.email } : {}),
    ...(mayRead(user.phoneNumberVisibilityType) ? { phoneNumber: user.phoneNumber } : {}),
  };
}
