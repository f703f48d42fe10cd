import { createContext, useContext, type ComponentType, type ReactNode } from 'react';

import { HeaderForClosableModals } from '#/components/headers';
import { PageBodyLoading, PageBodyLoginRequired } from '#/components/page-bodies';
import type { User } from '#/rules/records/users';

import { useSession } from './session';

const UserContext = createContext<User | undefined>(undefined);

export function useUserLoggedIn(): User {
  const user = useContext(UserContext);
  if (!user) throw new Error('The member is read outside MiddlewareLoginRequired.');
  return user;
}

export function withMiddlewareLoginRequired<Props extends object>(Screen: ComponentType<Props>) {
  return function LoginRequiredScreen(props: Props) {
    return (
      <MiddlewareLoginRequired header={<HeaderForClosableModals />}>
        <Screen {...props} />
      </MiddlewareLoginRequired>
    );
  };
}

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
