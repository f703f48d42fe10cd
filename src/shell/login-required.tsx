import { createContext, Suspense, use, useContext, type ComponentType, type ReactNode } from 'react';

import { HeaderForClosableModals } from '#/components/headers';
import { PageBodyLoading, PageBodyLoginRequired } from '#/components/page-bodies';
import type { User } from '#/rules/records/users';

import { useOwnerId, useSession } from './session';

const UserContext = createContext<User | undefined>(undefined);

/** The signed-in member, on screens that are only there for one. */
export function useUserLoggedIn(): User {
  const user = useContext(UserContext);
  if (!user) throw new Error('The member is read outside MiddlewareLoginRequired.');
  return user;
}

/** For modals that act for a member: until somebody is signed in, the screen is not created at all. */
export function withMiddlewareLoginRequired<Props extends object>(Screen: ComponentType<Props>) {
  return function LoginRequiredScreen(props: Props) {
    return (
      <MiddlewareLoginRequired header={<HeaderForClosableModals />}>
        <Screen {...props} />
      </MiddlewareLoginRequired>
    );
  };
}

/**
 * Shows its children to a signed-in member. When the session ends they stay as they are, unseen, with all that was
 * typed in them, for the same member to go on; for another one they are created anew.
 */
export function MiddlewareLoginRequired({ children, header }: { children: ReactNode; header?: ReactNode }) {
  const user = useSession();
  return (
    <Suspense
      fallback={
        <>
          {header}
          {user === null ? <PageBodyLoginRequired /> : <PageBodyLoading />}
        </>
      }
    >
      <ForMember key={useOwnerId()} user={user}>
        {children}
      </ForMember>
    </Suspense>
  );
}

const never = new Promise<never>(() => {});

function ForMember({ children, user }: { children: ReactNode; user: User | null | undefined }) {
  // What waits is not drawn either: without its member's answers it would forget what it holds.
  return <UserContext value={user ?? use(never)}>{children}</UserContext>;
}
