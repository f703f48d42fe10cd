import { orderStatuses } from '#/rules/orders';
import { fillPath } from '#/rules/paths';
import type { Subscription, SubscriptionAssignment } from '#/rules/records/plans';
import type { ResourceSummary } from '#/rules/records/resources';
import type { Account, User } from '#/rules/records/users';
import { useEditRecords } from '#/shell/cached-records';
import { useNetworkFetchers } from '#/shell/fetchers';
import { ACCOUNT_PATH, useAccount, useAccountUser } from '#/shell/queries';
import { useQuery } from '#/shell/request-cache';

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
  return fillPath('/shop/orders/v1', {}, { userRef, status: orderStatuses.join() });
}

export function getApplicationsPath(userRef: string): string {
  // The slash matters: without it, the path lists the applications of one benefit.
  return fillPath('/benefits/applications/v1/', {}, { userRef });
}

export type Credentials = { code?: string; email?: string; token?: string };

export function useSessionChanges() {
  const { mutate } = useAccount();
  const { fetchNetworkDelete, fetchNetworkGet, fetchNetworkPost } = useNetworkFetchers();
  return {
    requestCode: (email: string) => fetchNetworkPost('/auth/v1.0/code', { email }),
    async signIn(credentials: Credentials & Record<string, unknown>) {
      await fetchNetworkPost('/auth/v1.0/signin', credentials);
      // `undefined` means loading. With `null`, pages would ask to log in until the account has loaded.
      await mutate(undefined, { revalidate: false });
    },
    async signOut() {
      try {
        await fetchNetworkGet('/auth/v1.0/signout');
      } catch (error) {
        // The member may be signed out all the same, if only the response was lost.
        void mutate();
        throw error;
      }
      await mutate(null, { revalidate: false });
    },
    signOutOthers: () => fetchNetworkPost('/auth/v1.0/signout/other'),
    async deleteAccount(userRef: string) {
      // The platform expects a body, although it is empty.
      await fetchNetworkDelete(fillPath('/users/v1.1/:userRef', { userRef }), {});
      await mutate(null, { revalidate: false });
    },
  };
}

export function useAccountChanges() {
  const user = useAccountUser();
  const { editAnswer } = useEditRecords();
  const { fetchNetworkPost, fetchNetworkPut } = useNetworkFetchers();

  const show = (changed: Partial<Account>) =>
    editAnswer<Account>(ACCOUNT_PATH, (account) => ({ ...account, ...changed }));

  return {
    async saveUser(changes: Partial<User>) {
      // The platform expects the whole record, although the demo network accepts less.
      const { user: saved } = await fetchNetworkPut<{ user: User }>('/users/v1.0/my', {
        user: { ...user, ...changes },
      });
      show({ user: saved ?? { ...user!, ...changes } });
    },
    async giveConsent(consent: 'privacy' | 'terms') {
      const field = `${consent}ConsentDate` as const;
      const answer = await fetchNetworkPut<Account>(`/registrations/v1.0/${consent}`);
      show({ [field]: answer[field] });
    },
    requestEmailCode: (email: string) => fetchNetworkPost('/auth/v1.0/email/code', { email }),
    async changeEmail(email: string, code: string) {
      const answer = await fetchNetworkPost<{ email: string }>('/auth/v1.0/email/verify', { code, email });
      if (user) show({ user: { ...user, email: answer.email } });
    },
  };
}

type NotificationPreferences = Partial<Record<string, boolean>>;

export function useNotificationPreferences() {
  const { fetchNetworkPatch } = useNetworkFetchers();
  const path = '/notifications/v1.0/preferences';
  const query = useQuery<NotificationPreferences>(path);
  const show = (kind: string, isOn: boolean) =>
    query.mutate((current) => current && { ...current, [kind]: isOn }, { revalidate: false });
  return {
    query,
    async changePreference(kind: string, isOn: boolean) {
      void show(kind, isOn);
      try {
        await fetchNetworkPatch(path, { [kind]: isOn });
      } catch (error) {
        void show(kind, !isOn);
        throw error;
      }
    },
  };
}
