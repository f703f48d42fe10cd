import type { ReactNode } from 'react';

import { UserPhotoWithShadow } from '#/components/avatars';
import { useIntl } from '#/components/intl';
import { PageBodySections } from '#/components/layout';
import { SectionRowCenter } from '#/components/page-heads';
import { TextRich } from '#/components/rich-text/text-rich';
import { TextUniversalCenterH1, TextUniversalCenterSmall } from '#/components/texts';
import { getUserLabel, isStringTrimmedEmpty } from '#/rules/names';
import type { User } from '#/rules/records/users';
import { SectionGroupContactInfoUser } from '#/shell/contact-info';

export function PersonPage({
  children,
  nameMark,
  user,
}: {
  children: ReactNode;
  nameMark?: ReactNode;
  user: User | null | undefined;
}) {
  const intl = useIntl();
  const { label, photoUrl } = getUserLabel({ intl, user });
  return (
    <PageBodySections>
      <SectionRowCenter>
        <UserPhotoWithShadow label={label} url={user?.restricted ? undefined : photoUrl} />
      </SectionRowCenter>
      <TextUniversalCenterH1 label={label}>{nameMark}</TextUniversalCenterH1>
      {user?.restricted ? (
        <TextUniversalCenterSmall>
          {intl.formatMessage({ id: '3iVs1z', defaultMessage: 'The user is not available.' })}
        </TextUniversalCenterSmall>
      ) : user?.blocked ? (
        <TextUniversalCenterSmall>
          {intl.formatMessage({ id: 'kzaQZ+', defaultMessage: 'The user is blocked.' })}
        </TextUniversalCenterSmall>
      ) : (
        children
      )}
    </PageBodySections>
  );
}

export function PersonDetails({ user }: { user: User | null | undefined }) {
  const about = user?.about;
  return (
    <>
      {about && !isStringTrimmedEmpty(about) ? (
        <TextUniversalCenterSmall selectable>
          <TextRich>{about}</TextRich>
        </TextUniversalCenterSmall>
      ) : null}
      <SectionGroupContactInfoUser
        chat={{ userId: user?.id }}
        email={user?.email}
        phoneNumber={user?.phoneNumber}
      />
    </>
  );
}
