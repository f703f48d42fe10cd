import { describe, expect, test, vi } from 'vitest';

import { getLinkPath, getSignInParams, resolvePath } from './links';
import { getPayloadAction, getPushNotificationUrl } from './push-actions';

vi.mock('#/device/build', () => ({
  build: { linkScheme: 'lunvara-demo', associatedDomains: ['members.example.com'] },
}));

const location = '/suite/organizations/:organizationId';
const routes = [
  { tab: 'TabAccount', name: '/suite/account' },
  { tab: 'TabChats', name: '/suite/chats/:userId' },
  { tab: 'TabLocations', name: '/suite/organizations' },
  { tab: 'TabLocations', name: `${location}/benefits/:benefitCategoryId` },
  { tab: 'TabLocations', name: `${location}/benefits/benefit/:benefitId` },
  { tab: 'TabLocations', name: `${location}/desks` },
  { tab: 'TabLocations', name: `${location}/feed/posts/:postId` },
  { tab: 'TabLocations', name: `${location}/membership/member/credits` },
  { tab: 'TabLocations', name: `${location}/support/:ticketId` },
];

test.each([
  ['lunvara-demo://suite/account', '/suite/account'],
  ['lunvara-demo:///suite/account', '/suite/account'],
  ['https://members.example.com/suite/account?a=1', '/suite/account?a=1'],
  ['HTTPS://Members.example.com/suite/account', '/suite/account'],
  ['https://members.example.com.evil.example/suite/account', undefined],
  ['https://other.example.com/suite/account', undefined],
  ['javascript:alert(1)', undefined],
])('the path of the link %s', (link, path) => expect(getLinkPath(link)).toBe(path));

describe('resolving a path', () => {
  test.each([
    [
      '/suite/organizations/7/benefits/benefit/3',
      `${location}/benefits/benefit/:benefitId`,
      { benefitId: '3' },
    ],
    [
      '/suite/organizations/7/benefits/3',
      `${location}/benefits/:benefitCategoryId`,
      { benefitCategoryId: '3' },
    ],
    [
      '/suite/organizations/7/desks?date=2025-03-01&seats=2',
      `${location}/desks`,
      { date: '2025-03-01', seats: '2' },
    ],
    ['/suite/organizations/a%2Fb/desks?organizationId=8', `${location}/desks`, { organizationId: 'a/b' }],
  ])('%s', (path, name, params) => {
    const target = resolvePath(path, routes);
    expect(target).toMatchObject({ name, params });
  });

  test.each([
    '/suite',
    '/suite/organizations/%/desks',
    '/suite/organizations/7/nothing/here/at/all',
    '',
    '?',
    '#',
  ])('nothing for %j', (path) => expect(resolvePath(path, routes)).toBeUndefined());
});

test('a sign-in link gives only `email` and `token`', () => {
  const link = '/suite/login?email=a%40b.example&token=t&callbackOnAuthSuccess=x&__proto__=y';
  expect(getSignInParams(link)).toEqual({ email: 'a@b.example', token: 't' });
  expect(getSignInParams('/suite/account?email=a&token=b')).toBeUndefined();
});

describe('push messages', () => {
  const pathOf = (action: unknown) => {
    const parsed = getPayloadAction({ action: JSON.stringify(action) });
    return parsed && getPushNotificationUrl(parsed);
  };

  test.each([
    [
      { type: 'STREAM_POST_PUSH', organizationId: '7', activityId: '5' },
      '/suite/organizations/7/feed/posts/5',
    ],
    [
      { type: 'CREDITS_MEMBERSHIP_PUSH', organizationId: '7', transactionId: '55' },
      '/suite/organizations/7/membership/member/credits?transactionId=55',
    ],
    [
      { type: 'DESK_BOOKING_PUSH', organizationId: '7', deskBookingId: '1' },
      '/suite/organizations/7/bookings/1',
    ],
    [{ type: 'TICKET_PUSH', organizationId: '7' }, '/suite'],
    [{ type: 'CHAT_MESSAGE_PUSH', userId: '../../auth' }, '/suite/chats/..%2F..%2Fauth'],
    [{ type: 'constructor' }, '/suite'],
    [null, undefined],
    [5, undefined],
  ])('%j', (action, path) => expect(pathOf(action)).toBe(path));

  test('an action that is no JSON opens nothing', () =>
    expect(getPayloadAction({ action: '{' })).toBeUndefined());
});

test('whatever stands in a link or a message, it opens a screen of the app or nothing', () => {
  const pieces = [
    'suite',
    'organizations',
    'chats',
    'feed',
    'posts',
    '..',
    '.',
    '%',
    '%2F',
    '%00',
    '\uD800',
    '💥',
    ' ',
    '',
    '//',
  ].concat([
    '<script>',
    '$&',
    ':organizationId',
    '__proto__',
    'constructor',
    '?',
    '#',
    '&',
    '=',
    'a'.repeat(5000),
    '%2e%2e%2f',
  ]);
  const ends = ['', '?', '?=', '?%', '?a=%zz', '?organizationId=..', '#x', '?__proto__=1'];
  const values: unknown[] = [...pieces, 0, -1, 1e21, true, null, undefined, {}, [], [[]], { toString: 1 }];
  const types = ['STREAM_POST_PUSH', 'CHAT_MESSAGE_PUSH', 'TICKET_PUSH', 'toString', '', ...values];
  const names = new Set(routes.map(({ name }) => name));
  let tried = 0;

  const open = (path: string | undefined) => {
    const target = path === undefined ? undefined : resolvePath(path, routes);
    if (target) {
      expect(names).toContain(target.name);
      for (const value of Object.values(target.params)) expect(typeof value).toBe('string');
    }
    tried += 1;
  };
  for (const first of pieces) {
    for (const second of pieces) {
      for (const end of ends) open(getLinkPath(`lunvara-demo://suite/${first}/${second}${end}`));
    }
  }
  for (const type of types) {
    for (const value of values) {
      const record = { type, organizationId: value, activityId: value, userId: value, ticketId: value };
      const action = getPayloadAction({ action: JSON.stringify(record) });
      open(action && getPushNotificationUrl(action));
    }
  }
  expect(tried).toBeGreaterThan(3000);
});
