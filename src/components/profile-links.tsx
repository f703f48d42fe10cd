import type { ComponentProps } from 'react';

import { getUserFullNameOrDeleted, getUserLabel } from '#/rules/names';
import { fillPath } from '#/rules/paths';
import type { User } from '#/rules/records/users';

import { useIntl } from './intl';
import { ButtonFullWithPhoto } from './list-buttons';
import { ActionLinkPrimary } from './rich-text/text-rich';

export function getProfileHref(userId: string): string {
  return fillPath('/suite/profile/:userId', { userId });
}

type Person = { user: User | null | undefined };

export function ButtonProfile({
  user,
  ...props
}: Person & Omit<ComponentProps<typeof ButtonFullWithPhoto>, 'href' | 'label' | 'photoUrl'>) {
  const intl = useIntl();
  return (
    <ButtonFullWithPhoto
      {...props}
      {...getUserLabel({ intl, user })}
      href={user ? getProfileHref(user.id) : undefined}
    />
  );
}

export function UserLink({ user }: Person) {
  const intl = useIntl();
  return (
    <ActionLinkPrimary href={user ? getProfileHref(user.id) : undefined}>
      {getUserFullNameOrDeleted({ intl, user })}
    </ActionLinkPrimary>
  );
}
