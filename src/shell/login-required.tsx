import { createContext, useContext, type ComponentType, type ReactNode } from 'react';

import { HeaderForClosableModals } from '#/components/headers';
import { PageBodyLoading, PageBodyLoginRequired } from '#/components/page-bodies';
import type { User } from '#/rules/records/users';

import { useSession } from './session';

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

/** Renders its children for a signed-in member. */
export function MiddlewareLoginRequired({ children, header }: { children: ReactNode; header?: ReactNode }) {
  const user = useSession();
  if (user) return <UserContext value={user}>{children}</UserContext>;
  return (
    <>
      {header}
      {user === null ? <PageBodyLoginRequired /> : <PageBodyLoading />}
    </>
  );
}
