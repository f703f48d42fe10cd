import { createContext, Suspense, use, useContext, type ComponentType, type ReactNode } from 'react';

import { HeaderForClosableModals } from '#/components/headers';
import { PageBodyLoading, PageBodyLoginRequired } from '#/components/page-bodies';
import type { User } from '#/rules/records/users';

import { useOwnerId, useSession } from './session';

const UserContext = createContext<User | undefined>(undefined);

/** The signed-in member, on screens that require one. */
export function useUserLoggedIn(): User {
  const user = useContext(UserContext);
  if (!user) throw new Error('The member is read outside MiddlewareLoginRequired.');
  return user;
}

/** Mounts a modal only once somebody is signed in. */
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
 * Renders its children for a signed-in member. While the session is expired they are hidden, but keep their
 * state. When another member signs in, they are remounted.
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
  // Suspends: a render without the member's cached responses would reset the children.
  return <UserContext value={user ?? use(never)}>{children}</UserContext>;
}
