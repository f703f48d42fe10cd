import { ButtonFlat } from '#/components/buttons';
import { useIntl } from '#/components/intl';
import { useRoute } from '#/components/navigation';
import { PageBodyError } from '#/components/page-bodies';
import { SectionRowCenter } from '#/components/page-heads';
import { TextUniversalCenterSmallSecondary } from '#/components/texts';
import type { Membership } from '#/rules/records/memberships';
import type { User } from '#/rules/records/users';
import { LocationPage } from '#/shell/location-page';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';
import { PageBodyRecord } from '#/shell/record-page';

import { IconAdminWithMarginLeft } from './member-row';
import { getCompanyHref } from './paths';
import { PersonDetails, PersonPage } from './person';
import { useMember } from './queries';

export function PageOrganizationCommunityUserMain() {
  useTrackMixpanelPageViewedEvent({ page: 'Community Member' });
  return (
    <LocationPage titleText="">
      <PageBody />
    </LocationPage>
  );
}

function PageBody() {
  const intl = useIntl();
  const { membershipSelectedId: membershipId, organizationId } = useRoute<{
    membershipSelectedId: string;
    organizationId: string;
  }>().params;
  const query = useMember({ membershipId, organizationId });
  const notFound = (
    <PageBodyError
      text={intl.formatMessage({
        id: '70NscJ',
        defaultMessage: 'The member does not exist or was deleted.',
      })}
      onRetry={query.retry}
    />
  );
  return (
    <PageBodyRecord
      query={query}
      errorText={{ id: 'HWgwU3', defaultMessage: "Couldn't show user." }}
      notFound={notFound}
    >
      {(membership) =>
        membership.user ? <MemberProfile membership={membership} user={membership.user} /> : notFound
      }
    </PageBodyRecord>
  );
}

function MemberProfile({
  membership: { company, companyRef, organizationRef, roleType },
  user,
}: {
  membership: Membership;
  user: User;
}) {
  const intl = useIntl();
  return (
    <PersonPage user={user} nameMark={roleType === 'ADMIN_ROLE_TYPE' && <IconAdminWithMarginLeft />}>
      {companyRef ? (
        <SectionRowCenter>
          <ButtonFlat label={company?.title} href={getCompanyHref(organizationRef, companyRef)} />
        </SectionRowCenter>
      ) : null}
      {user.deleteDate ? (
        <TextUniversalCenterSmallSecondary>
          {intl.formatMessage({
            id: 'CfPNDD',
            defaultMessage: 'The user has deleted the account along with their personal data.',
          })}
        </TextUniversalCenterSmallSecondary>
      ) : (
        <PersonDetails user={user} />
      )}
    </PersonPage>
  );
}
