import { afterAll, beforeAll, beforeEach, describe, expect, test } from 'vitest';

import { createCaller } from './caller.ts';
import { type Demo, startDemo } from './server.ts';
import { MAIN_MEMBER_EMAIL } from './world/people.ts';

let demo: Demo;
beforeAll(async () => {
  demo = await startDemo();
});
beforeEach(() => demo.reset());
afterAll(() => demo.close());

describe('access to the API', () => {
  test('requires both headers, and a cookie for a member’s data', async () => {
    const call = createCaller(demo);
    expect((await call('GET', '/networks/v1.0/demo')).body.network.title).toBe('Lantern Yard');
    expect((await call('GET', '/networks/v1.0/demo', undefined, { 'lunvara-client': 'admin' })).status).toBe(
      400,
    );
    expect((await call('GET', '/organizations/v1.0', undefined, { 'lunvara-network-id': '' })).status).toBe(
      400,
    );
    expect((await call('GET', '/auth/v1.0/account')).status).toBe(401);
    expect((await call('GET', '/memberships/v1.4/my')).status).toBe(401);
  });

  test('refuses outsiders what is only for members', async () => {
    const outsider = createCaller(demo, 'new@somewhere.example');
    const member = createCaller(demo, MAIN_MEMBER_EMAIL);
    const refusal = { status: 403, body: { details: { exception: 'EXCEPTION_USER_HAS_NO_PERMISSION' } } };
    expect(await outsider('GET', '/memberships/v1.5?organizationRef=london')).toMatchObject(refusal);
    expect(
      (await outsider('GET', '/organizations/v1.0/london')).body.organization.wifiPassword,
    ).toBeUndefined();
    expect((await member('GET', '/organizations/v1.0/london')).body.organization.wifiPassword).toBeTruthy();
    // Nora isn't a member in Seoul.
    expect(await member('GET', '/memberships/v1.5?organizationRef=seoul')).toMatchObject(refusal);
    const { body } = await member('GET', '/memberships/v1.5?organizationRef=london');
    expect(body.memberships.length).toBeGreaterThan(60);
    expect(body.memberships[0]).not.toHaveProperty('creditsBalance');
  });
});

describe('signing in', () => {
  test('accepts only the newest code, once, and its cookie until signing out', async () => {
    const call = createCaller(demo);
    await call('POST', '/auth/v1.0/code', { email: MAIN_MEMBER_EMAIL });
    await call('POST', '/auth/v1.0/code', { email: ` ${MAIN_MEMBER_EMAIL.toUpperCase()}` });
    const [newest, older] = demo.mails();
    const signIn = (code?: string) => call('POST', '/auth/v1.0/signin', { email: MAIN_MEMBER_EMAIL, code });
    expect((await signIn(older!.code === newest!.code ? 'wrong' : older!.code)).status).toBe(400);
    const { headers } = await signIn(newest!.code);
    expect(headers.get('Set-Cookie')).toMatch(/HttpOnly/);
    const Cookie = headers.get('Set-Cookie')!.split(';')[0]!;
    expect((await call('GET', '/auth/v1.0/account', undefined, { Cookie })).body.user.name).toBe('Nora');
    expect((await signIn(newest!.code)).status).toBe(400);
    await call('GET', '/auth/v1.0/signout', undefined, { Cookie });
    expect((await call('GET', '/auth/v1.0/account', undefined, { Cookie })).status).toBe(401);
  });

  test('signs in a new address with the link in its mail', async () => {
    const call = createCaller(demo);
    await call('POST', '/auth/v1.0/code', { email: 'new@somewhere.example' });
    const link = new URL(demo.mails()[0]!.link!);
    expect(link.pathname).toBe('/suite/login');
    const { headers } = await call('POST', '/auth/v1.0/signin', Object.fromEntries(link.searchParams));
    const account = await call('GET', '/auth/v1.0/account', undefined, {
      Cookie: headers.get('Set-Cookie')!,
    });
    expect(account.body).toMatchObject({
      privacyConsentDate: null,
      user: { email: 'new@somewhere.example' },
    });
  });
});

test('stores an uploaded photo, and refuses a too large one with the limit', async () => {
  const call = createCaller(demo, MAIN_MEMBER_EMAIL);
  const { user } = (await call('GET', '/auth/v1.0/account')).body;
  const announce = { image: { type: 'image/png', width: 1, height: 1 } };
  const { image } = (await call('POST', `/users/v1.0/${user.id}/picture/upload_url`, announce)).body;
  const upload = (size: number) => {
    const form = new FormData();
    for (const [name, value] of Object.entries<string>(image.uploadUrlFields)) form.append(name, value);
    form.append('file', new Blob([new Uint8Array(size).fill(7)], { type: 'image/png' }), 'me.png');
    return fetch(image.uploadUrl, { method: 'POST', body: form });
  };
  const save = () => call('PUT', '/users/v1.0/my', { user: { ...user, photoKey: image.key } });

  const refused = await upload(10 * 1024 * 1024 + 1);
  expect(refused.status).toBe(400);
  expect(await refused.text()).toMatch(/<Code>EntityTooLarge<\/Code>.*<MaxSizeAllowed>10485760</s);
  expect((await save()).status).toBe(400);
  expect((await upload(3)).status).toBe(204);
  const { photoUrl } = (await save()).body.user;
  expect([...new Uint8Array(await (await fetch(photoUrl)).arrayBuffer())]).toEqual([7, 7, 7]);
});

test('each network has its own data, with the same people', async () => {
  const other = await startDemo();
  try {
    await createCaller(other, MAIN_MEMBER_EMAIL)('PUT', '/users/v1.0/my', { user: { name: 'Eleonora' } });
    const name = async (network: Demo, email: string) =>
      (await createCaller(network, email)('GET', '/auth/v1.0/account')).body.user.name;
    expect(await name(other, MAIN_MEMBER_EMAIL)).toBe('Eleonora');
    expect(await name(demo, MAIN_MEMBER_EMAIL)).toBe('Nora');
    const names = async (network: Demo) =>
      (
        await createCaller(network, MAIN_MEMBER_EMAIL)('GET', '/memberships/v1.5?organizationRef=berlin')
      ).body.memberships
        .slice(1)
        .map(({ user }: { user: { name: string } }) => user.name);
    expect(await names(other)).toEqual(await names(demo));
  } finally {
    await other.close();
  }
});
