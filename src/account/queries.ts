import { useRef } from 'react';

import { orderStatuses } from '#/rules/orders';
import { fillPath } from '#/rules/paths';
import type { Subscription, SubscriptionAssignment } from '#/rules/records/plans';
import type { ResourceSummary } from '#/rules/records/resources';
import type { Account, User } from '#/rules/records/users';
import { isSameText } from '#/rules/same-text';
import { useEditRecords } from '#/shell/cached-records';
import type { Moved } from '#/shell/families';
import { useNetworkFetchers } from '#/shell/fetchers';
import { ACCOUNT_PATH, fetchAccount, useAccount, useAccountUser } from '#/shell/queries';
import { useQuery } from '#/shell/request-cache';
import { useSendOnce, type IsNew } from '#/shell/sending';
import { markSignedOut, useIsStillSignedIn } from '#/shell/session';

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

/** Signs in and out. After a sign-in, the account is loaded anew. */
export function useSessionChanges() {
  const { mutate } = useAccount();
  const { doOnce } = useSendOnce();
  const { fetchNetworkDelete, fetchNetworkGet, fetchNetworkPost } = useNetworkFetchers();
  return {
    requestCode: (email: string) => fetchNetworkPost('/auth/v1.0/code', { email }),
    async signIn(credentials: Credentials & Record<string, unknown>) {
      await doOnce({
        what: { signedIn: credentials },
        send: () => fetchNetworkPost('/auth/v1.0/signin', credentials),
        isDone: async () => !(await isNobodyHere()),
        moves: [],
      });
      await mutate(undefined, { revalidate: false });
    },
    async signOut() {
      await doOnce({
        what: 'signOut',
        send: () => fetchNetworkGet('/auth/v1.0/signout'),
        isDone: isNobodyHere,
        moves: [],
      });
      markSignedOut();
      await mutate(null, { revalidate: false });
    },
    signOutOthers: () => fetchNetworkPost('/auth/v1.0/signout/other'),
    async deleteAccount(userRef: string) {
      await doOnce({
        what: { deletedUser: userRef },
        send: () => fetchNetworkDelete(fillPath('/users/v1.1/:userRef', { userRef }), {}),
        isDone: isNobodyHere,
        moves: [],
      });
      // Clearing the account signs out the whole app.
      markSignedOut();
      await mutate(null, { revalidate: false });
    },
  };
}

const isNobodyHere = async () => (await fetchAccount(ACCOUNT_PATH)) === null;

/** Changed fields of the member's record. */
export type UserChanges = Partial<Omit<User, 'blocked' | 'company' | 'restricted'>>;

/** Changes the member's account. */
export function useAccountChanges() {
  const user = useAccountUser();
  const { sendOnce } = useSendOnce();
  const { editAnswer } = useEditRecords();
  const isStillSignedIn = useIsStillSignedIn();
  const { fetchNetworkPost, fetchNetworkPut } = useNetworkFetchers();

  const change = async <Known = void>({
    isDone,
    moves = [],
    ...way
  }: {
    what: object;
    prepare?: () => Promise<Known>;
    /** Returns the changed fields. */
    send: (known: Known) => Promise<Partial<Account> | undefined>;
    isDone: (account: Account, isNew: IsNew) => boolean;
    moves?: Moved[];
  }) => {
    const changed = await sendOnce<Partial<Account>, Known>({
      ...way,
      async find(isNew) {
        const account = await fetchAccount(ACCOUNT_PATH);
        return account && isDone(account, isNew) ? account : undefined;
      },
      moves,
    });
    if (isStillSignedIn()) editAnswer<Account>(ACCOUNT_PATH, (account) => ({ ...account, ...changed }));
  };

  return {
    /** Merges the changes into the current record, since the platform takes the whole one. */
    saveUser: (changes: UserChanges) =>
      change({
        what: { user: changes },
        prepare: () => fetchAccount(ACCOUNT_PATH),
        async send(account) {
          const body = { user: { ...account?.user, ...changes } };
          const answer = await fetchNetworkPut<{ user?: User } | null>('/users/v1.0/my', body);
          return answer?.user && { user: answer.user };
        },
        isDone: (account) =>
          (Object.keys(changes) as (keyof UserChanges)[]).every((field) =>
            isSameText(account.user[field], changes[field]),
          ),
        // Records with the member's name.
        moves: ['bookings', 'events', 'feed', 'people'],
      }),
    giveConsent(consent: 'privacy' | 'terms') {
      const field = `${consent}ConsentDate` as const;
      return change({
        what: { consent },
        async send() {
          const answer = await fetchNetworkPut<Account | null>(`/registrations/v1.0/${consent}`);
          return answer?.[field] ? { [field]: answer[field] } : undefined;
        },
        isDone: (account, isNew) => isNew(account[field]),
      });
    },
    requestEmailCode: (email: string) => fetchNetworkPost('/auth/v1.0/email/code', { email }),
    changeEmail: (email: string, code: string) =>
      change({
        what: { email },
        async send() {
          const answer = await fetchNetworkPost<{ email?: string } | null>('/auth/v1.0/email/verify', {
            code,
            email,
          });
          return answer?.email && user ? { user: { ...user, email: answer.email } } : undefined;
        },
        // Addresses may be stored in lower case.
        isDone: (account) => isSameText(account.user.email?.toLowerCase(), email.toLowerCase()),
      }),
  };
}

export type NotificationPreferences<Kind extends string> = Partial<Record<Kind, boolean>>;

/** Email preferences. Changes are optimistic: undone if the request fails. */
export function useNotificationPreferences<Kind extends string>() {
  const { doOnce } = useSendOnce();
  const { fetchNetworkGet, fetchNetworkPatch } = useNetworkFetchers();
  const path = '/notifications/v1.0/preferences';
  const query = useQuery<NotificationPreferences<Kind>>(path);
  // By switch: the number of pending requests, and the last confirmed value.
  const changes = useRef<Partial<Record<Kind, { count: number; confirmed: boolean }>>>({});

  const show = (kind: Kind, isOn: boolean) =>
    query.mutate((current) => current && { ...current, [kind]: isOn }, { revalidate: false });

  return {
    query,
    async changePreference(kind: Kind, isOn: boolean) {
      const change = (changes.current[kind] ??= { count: 0, confirmed: !isOn });
      change.count += 1;
      void show(kind, isOn);
      try {
        await doOnce({
          // Requests of one switch run one after the other.
          what: { preference: kind },
          send: () => fetchNetworkPatch(path, { [kind]: isOn }),
          async isDone() {
            const preferences = await fetchNetworkGet<NotificationPreferences<Kind>>(path);
            return preferences[kind] === isOn;
          },
          moves: [],
        });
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
