import { createContext, useContext, type ComponentType, type ReactNode } from 'react';

import { PageBodyLoading, PageBodyLoginRequired } from '#/components/page-bodies';
import type { User } from '#/rules/records/users';

import { useSession } from './session';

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
      <MiddlewareLoginRequired>
        <Screen {...props} />
      </MiddlewareLoginRequired>
    );
  };
}

export function MiddlewareLoginRequired({ children }: { children: ReactNode }) {
  const user = useSession();
  if (user === undefined) return <PageBodyLoading />;
  return user ? <UserContext value={user}>{children}</UserContext> : <PageBodyLoginRequired />;
}
