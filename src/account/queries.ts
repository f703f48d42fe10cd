import { useRef } from 'react';

import { fillPath } from '#/rules/paths';
import type { Subscription, SubscriptionAssignment } from '#/rules/records/plans';
import type { ResourceSummary } from '#/rules/records/resources';
import type { Account, User } from '#/rules/records/users';
import { useNetworkFetchers } from '#/shell/fetchers';
import { ACCOUNT_PATH, useAccount } from '#/shell/queries';
import { useQuery, useRequestCache } from '#/shell/request-cache';

export type Assignment = SubscriptionAssignment & { resource: ResourceSummary & { id: string } };
export type AssigningSubscription = Pick<Subscription, 'endDate' | 'timezoneId'> & {
  assignments?: Assignment[] | null;
};

export function getBookingsPath(userRef: string): string {
  return fillPath('/room_bookings/v1.3', {}, { limit: 25, order: 'startDate:desc', userRef });
}

export function getTicketsPath(userRef: string): string {
  return fillPath('/events/tickets/v1', {}, { includeDeleted: true, userRef });
}

export function getOrdersPath(userRef: string): string {
  return fillPath('/shop/orders/v1', {}, { userRef, status: 'new,inProgress,completed,canceled' });
}

export function getApplicationsPath(userRef: string): string {
  // With the slash it is another list than a single benefit's, whose path has none.
  return fillPath('/benefits/applications/v1/', {}, { userRef });
}

export type Credentials = { code?: string; email?: string; token?: string };

/** Signing in and out. The account is unknown from then on until the platform tells who is here. */
export function useSessionChanges() {
  const { mutate } = useAccount();
  const { fetchNetworkDelete, fetchNetworkGet, fetchNetworkPost } = useNetworkFetchers();
  return {
    requestCode: (email: string) => fetchNetworkPost('/auth/v1.0/code', { email }),
    async signIn(credentials: Credentials & Record<string, unknown>) {
      await fetchNetworkPost('/auth/v1.0/signin', credentials);
      await mutate(undefined, { revalidate: false });
    },
    async signOut() {
      await fetchNetworkGet('/auth/v1.0/signout');
      await mutate(null, { revalidate: false });
    },
    signOutOthers: () => fetchNetworkPost('/auth/v1.0/signout/other'),
    async deleteAccount(userRef: string) {
      await fetchNetworkDelete(fillPath('/users/v1.1/:userRef', { userRef }), {});
      // Without an account the whole app is signed out.
      await mutate(null, { revalidate: false });
    },
  };
}

/** Changes of the member's account. Their answers go into the cached one, which is not asked for again. */
export function useAccountChanges() {
  const { mutate } = useRequestCache();
  const { fetchNetworkPost, fetchNetworkPut } = useNetworkFetchers();

  // An account that was asked for while the request ran is dropped: it may still be the old one.
  const change = <Answer>(
    request: Promise<Answer>,
    getChanges: (answer: Answer, account: Account) => Partial<Account>,
  ) =>
    mutate<Account | undefined, Answer>(ACCOUNT_PATH, request, {
      populateCache: (answer, account) => account && { ...account, ...getChanges(answer, account) },
      revalidate: false,
    });

  return {
    /** The member's own record goes to the platform whole. */
    saveUser: (user: User) =>
      change(fetchNetworkPut<{ user: User }>('/users/v1.0/my', { user }), (answer) => ({
        user: answer.user,
      })),
    /** The date of the consent comes back from the platform. */
    giveConsent: (consent: 'privacy' | 'terms') =>
      change(fetchNetworkPut<Account>(`/registrations/v1.0/${consent}`), (answer) =>
        consent === 'privacy'
          ? { privacyConsentDate: answer.privacyConsentDate }
          : { termsConsentDate: answer.termsConsentDate },
      ),
    requestEmailCode: (email: string) => fetchNetworkPost('/auth/v1.0/email/code', { email }),
    changeEmail: (email: string, code: string) =>
      change(
        fetchNetworkPost<{ email: string }>('/auth/v1.0/email/verify', { code, email }),
        (answer, { user }) => ({ user: { ...user, email: answer.email } }),
      ),
  };
}

export type NotificationPreferences<Kind extends string> = Partial<Record<Kind, boolean>>;

/** Which e-mails the member gets. A change shows at once, and goes back when the platform refuses it. */
export function useNotificationPreferences<Kind extends string>() {
  const { fetchNetworkPatch } = useNetworkFetchers();
  const path = '/notifications/v1.0/preferences';
  const { data: preferences, mutate } = useQuery<NotificationPreferences<Kind>>(path);
  // Of each switch with unanswered changes: their number, and what the platform last confirmed.
  const changes = useRef<Partial<Record<Kind, { count: number; confirmed: boolean }>>>({});

  const show = (kind: Kind, isOn: boolean) =>
    mutate((current) => current && { ...current, [kind]: isOn }, { revalidate: false });

  return {
    preferences,
    async changePreference(kind: Kind, isOn: boolean) {
      const change = (changes.current[kind] ??= { count: 0, confirmed: !isOn });
      change.count += 1;
      void show(kind, isOn);
      try {
        await fetchNetworkPatch(path, { [kind]: isOn });
        change.confirmed = isOn;
      } finally {
        change.count -= 1;
        if (change.count === 0) {
          delete changes.current[kind];
          void show(kind, change.confirmed);
        }
      }
    },
  };
}
