import type { ComponentType, ReactNode } from 'react';

import { useNavigation } from '#/components/navigation';
import { PageBodyLoginRequired } from '#/components/page-bodies';
import { useAccountUserId } from '#/shell/queries';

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
  return useAccountUserId() ? children : <PageBodyLoginRequired />;
}

/** Runs an action that only a member can take: at once, or as soon as somebody has signed in for it. */
export function useMemberAction() {
  const navigation = useNavigation();
  const userId = useAccountUserId();
  return (action: () => void) => {
    if (userId) action();
    else navigation.navigate('ModalAuthPopup', { callbackOnAuthSuccess: action });
  };
}
