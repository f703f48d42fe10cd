import { useIntl } from '#/components/intl';
import { PageBodySections } from '#/components/layout';
import { FlatListWindowScroller } from '#/components/lists';
import { useRoute } from '#/components/navigation';
import { TitleLabelDescription } from '#/components/page-heads';
import { PageBodyQuery } from '#/components/page-query';
import { BUTTON_FULL_WITH_PHOTO_HEIGHT } from '#/components/row-heights';
import { TextUniversalCenterH1, TextUniversalCenterSmallSecondary } from '#/components/texts';
import type { AppIntl } from '#/rules/intl';
import { pluralText } from '#/rules/plurals';
import type { Company } from '#/rules/records/memberships';
import { LocationPage } from '#/shell/location-page';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';
import { sortMembershipsByName, useSWRCompanyById, useSWRMembershipsByOrganizationId } from '#/shell/queries';
import { PageBodyNoCompany } from '#/shell/record-page';

import { MemberRow } from './member-row';

export function PageOrganizationCommunityCompanyMain() {
  useTrackMixpanelPageViewedEvent({ page: 'Community Company' });
  return (
    <LocationPage titleText="">
      <PageBody />
    </LocationPage>
  );
}

function PageBody() {
  const { companyId, organizationId } = useRoute<{ companyId: string; organizationId: string }>().params;
  const query = useSWRCompanyById({ companyId, organizationId });
  return query.company ? (
    <SectionCompanyMembers company={query.company} organizationId={organizationId} />
  ) : (
    <PageBodyNoCompany query={query} />
  );
}

function SectionCompanyMembers({
  company: { id, title },
  organizationId,
}: {
  company: Company;
  organizationId: string;
}) {
  const intl = useIntl();
  const query = useSWRMembershipsByOrganizationId({ organizationId });
  const members = sortMembershipsByName(
    (query.data?.memberships ?? []).filter(({ companyRef }) => companyRef === id),
  );
  if (members.length === 0) {
    return (
      <PageBodySections>
        <TextUniversalCenterH1 label={title} />
        <PageBodyQuery query={query}>
          <TextUniversalCenterSmallSecondary>
            {intl.formatMessage({ id: '47bWHJ', defaultMessage: "This company doesn't have members." })}
          </TextUniversalCenterSmallSecondary>
        </PageBodyQuery>
      </PageBodySections>
    );
  }
  const manager = intl.formatMessage({ id: 'KQzcqr', defaultMessage: 'Manager' });
  return (
    <FlatListWindowScroller
      items={members}
      rowHeight={BUTTON_FULL_WITH_PHOTO_HEIGHT}
      renderRow={({ item }) => (
        <MemberRow
          membership={item}
          organizationId={organizationId}
          description={item.companyPermission === 'USER_TEAM_ADMIN' ? manager : undefined}
        />
      )}
      ListHeaderComponent={
        <TitleLabelDescription
          label={title}
          description={getNumberOfMembersFormatMessage({ intl, number: members.length })}
        />
      }
    />
  );
}

function getNumberOfMembersFormatMessage({ intl, number }: { intl: AppIntl; number: number }): string {
  return pluralText(
    intl,
    number,
    {
      one: { id: 'member-one', defaultMessage: '{number} member' },
      few: { id: 'members-few', defaultMessage: '{number} members' },
      other: { id: 'members-other', defaultMessage: '{number} members' },
    },
    { number },
  );
}
