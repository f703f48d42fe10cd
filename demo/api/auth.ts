import { randomInt } from 'node:crypto';

import { deleteCookie, getCookie, setCookie } from 'hono/cookie';

import { createFamily, type Fields, readBody, textOf } from '../family.ts';
import { sendMail } from '../mails.ts';
import { createSecret, type DemoNetwork, type SignIn } from '../network.ts';
import { SESSION_COOKIE, requireCaller } from '../permissions.ts';
import { Refusal } from '../refusals.ts';
import { makePerson, makeUser, type Person } from '../world/people.ts';

const YEAR = 365 * 24 * 60 * 60;
const CODE_MINUTES = 30;
const DISPOSABLE = ['mailinator.example', 'throwaway.example', 'trash.example'];

export const auth = createFamily();

auth.get('/v1.0/account', (c) => {
  const { user, privacyConsentDate, termsConsentDate } = requireCaller(c);
  return c.json({ user, privacyConsentDate, termsConsentDate });
});

/** The app reports its version and language. */
auth.put('/v1.0', (c) => {
  requireCaller(c);
  return c.body(null, 204);
});

auth.post('/v1.0/code', async (c) => {
  const { network } = c.env;
  const email = readEmail(await readBody(c));
  const { code, token } = createSignIn(network, { email, purpose: 'signin' });
  const link = `${network.url}/suite/login?${new URLSearchParams({ email, token })}`;
  sendMail(network, {
    to: email,
    subject: `${code} is your code for ${network.world.network.title}`,
    text: `Type ${code} in the app, or open the link on your phone. Both work for ${CODE_MINUTES} minutes.`,
    code,
    link,
  });
  return c.body(null, 204);
});

auth.post('/v1.0/signin', async (c) => {
  const { network } = c.env;
  const { code, token, email } = await readBody(c);
  const address = typeof email === 'string' ? cleanEmail(email) : undefined;
  const used = takeSignIn(
    network,
    (signIn) =>
      signIn.purpose === 'signin' &&
      (address === undefined || signIn.email === address) &&
      (token === undefined ? address !== undefined && signIn.code === code : signIn.token === token),
  );
  if (used === undefined) throw new Refusal(400, undefined, 'The code is not valid.');
  const person = findPerson(network, used.email) ?? addPerson(network, used.email);
  setCookie(c, SESSION_COOKIE, openSession(network, person), {
    httpOnly: true,
    sameSite: 'Lax',
    path: '/',
    maxAge: YEAR,
  });
  return c.body(null, 204);
});

auth.get('/v1.0/signout', (c) => {
  const { network } = c.env;
  network.sessions.delete(getCookie(c, SESSION_COOKIE) ?? '');
  deleteCookie(c, SESSION_COOKIE);
  return c.body(null, 204);
});

auth.post('/v1.0/signout/other', (c) => {
  const { network } = c.env;
  const { user } = requireCaller(c);
  const own = getCookie(c, SESSION_COOKIE);
  for (const [id, userId] of network.sessions) {
    if (userId === user.id && id !== own) network.sessions.delete(id);
  }
  return c.body(null, 204);
});

auth.post('/v1.0/ws/token', (c) => {
  const token = createSecret();
  c.env.network.socketTokens.set(token, requireCaller(c).user.id);
  return c.json({ token });
});

auth.post('/v1.0/email/code', async (c) => {
  const { network } = c.env;
  const { user } = requireCaller(c);
  const email = readEmail(await readBody(c));
  if (findPerson(network, email) !== undefined) throw new Refusal(409, undefined, 'The address is taken.');
  const { code } = createSignIn(network, { email, purpose: 'email', userId: user.id });
  sendMail(network, {
    to: email,
    subject: `${code} confirms your new address`,
    text: `Type ${code} in the app.`,
    code,
  });
  return c.body(null, 204);
});

auth.post('/v1.0/email/verify', async (c) => {
  const { network } = c.env;
  const { user } = requireCaller(c);
  const body = await readBody(c);
  const email = readEmail(body);
  const used = takeSignIn(
    network,
    (signIn) =>
      signIn.purpose === 'email' &&
      signIn.userId === user.id &&
      signIn.email === email &&
      signIn.code === textOf(body, 'code'),
  );
  if (used === undefined || findPerson(network, email) !== undefined) {
    throw new Refusal(400, undefined, 'The code is not valid.');
  }
  user.email = email;
  return c.json({ email });
});

export function openSession(network: DemoNetwork, { user }: Person): string {
  const id = createSecret();
  network.sessions.set(id, user.id);
  return id;
}

export function findPerson(network: DemoNetwork, email: string): Person | undefined {
  return network.world.people.find(({ user }) => user.email === email && user.deleteDate == null);
}

export function addPerson(network: DemoNetwork, email: string): Person {
  const id = network.createId('user');
  const person = makePerson({ user: makeUser({ id, email, name: '', surname: '' }) });
  network.world.people.push(person);
  return person;
}

export function readEmail(fields: Fields): string {
  const email = cleanEmail(textOf(fields, 'email'));
  const [, domain = ''] = email.split('@');
  if (!/^[^\s@]+@[^\s@]+\.[^\s@.]+$/.test(email)) throw new Refusal(400, 'EXCEPTION_EMAIL_NOT_VALID');
  if (DISPOSABLE.includes(domain)) throw new Refusal(400, 'EXCEPTION_EMAIL_IS_DISPOSABLE');
  return email;
}

function cleanEmail(email: string): string {
  return email.trim().toLowerCase();
}

function createSignIn(network: DemoNetwork, given: Pick<SignIn, 'email' | 'purpose' | 'userId'>) {
  network.signIns = network.signIns.filter(
    ({ email, purpose }) => email !== given.email || purpose !== given.purpose,
  );
  const signIn = {
    ...given,
    code: String(randomInt(1_000_000)).padStart(6, '0'),
    token: createSecret(),
    expires: Date.now() + CODE_MINUTES * 60_000,
  };
  network.signIns.push(signIn);
  return signIn;
}

function takeSignIn(network: DemoNetwork, isIt: (signIn: SignIn) => boolean): SignIn | undefined {
  const signIn = network.signIns.find((candidate) => candidate.expires > Date.now() && isIt(candidate));
  network.signIns = network.signIns.filter((candidate) => candidate !== signIn);
  return signIn;
}
