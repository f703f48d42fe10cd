import { describe, expect, test, vi } from 'vitest';

import { getLinkPath, getSignInParams } from './links';
import { getPayloadAction, getPushNotificationUrl } from './push-actions';

vi.mock('#/device/build', () => ({
  build: { linkScheme: 'lunvara-demo', associatedDomains: ['members.example.com'] },
}));

test.each([
  ['lunvara-demo://suite/account', '/suite/account'],
  ['lunvara-demo:///suite/account', '/suite/account'],
  ['https://members.example.com/suite/account?a=1', '/suite/account?a=1'],
  ['HTTPS://Members.example.com/suite/account', '/suite/account'],
  ['https://members.example.com.evil.example/suite/account', undefined],
  ['https://other.example.com/suite/account', undefined],
  ['javascript:alert(1)', undefined],
])('the path of the link %s', (link, path) => expect(getLinkPath(link)).toBe(path));

test('a sign-in link gives only `email` and `token`', () => {
  const link = 'lunvara-demo://suite/login?email=a%40b.example&token=t&callbackOnAuthSuccess=x&__proto__=y';
  expect(getSignInParams(link)).toEqual({ email: 'a@b.example', token: 't' });
  expect(getSignInParams('lunvara-demo://suite/account?email=a&token=b')).toBeUndefined();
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
  ])('%j', (action, path) => expect(pathOf(action)).toBe(path));

  test('an action that is no JSON opens nothing', () =>
    expect(getPayloadAction({ action: '{' })).toBeUndefined());
});
