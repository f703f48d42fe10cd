import { useIntl } from '#/components/intl';
import { PageBodySections, SectionLoadingWithHeight } from '#/components/layout';
import { FlatListWindowScroller } from '#/components/lists';
import { useRoute } from '#/components/navigation';
import { PageBodyError } from '#/components/page-bodies';
import { TitleLabelDescription } from '#/components/page-heads';
import { BUTTON_FULL_WITH_PHOTO_HEIGHT } from '#/components/row-heights';
import { TextUniversalCenterH1, TextUniversalCenterSmallSecondary } from '#/components/texts';
import type { AppIntl } from '#/rules/intl';
import { pluralText } from '#/rules/plurals';
import type { Company } from '#/rules/records/memberships';
import { LocationPage } from '#/shell/location-page';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';
import { sortMembershipsByName, useSWRMembershipsByOrganizationId } from '#/shell/queries';
import { PageBodyRecord } from '#/shell/record-page';

import { MemberRow } from './member-row';
import { useCompany } from './queries';

/** A member company of a location, and who works there. */
export function PageOrganizationCommunityCompanyMain() {
  useTrackMixpanelPageViewedEvent({ page: 'Community Company' });
  return (
    <LocationPage titleText="">
      <PageBody />
    </LocationPage>
  );
}

function PageBody() {
  const intl = useIntl();
  const { companyId, organizationId } = useRoute<{ companyId: string; organizationId: string }>().params;
  const query = useCompany({ companyId, organizationId });
  return (
    <PageBodyRecord
      query={query}
      errorText={{ id: 'YJX+r0', defaultMessage: "Couldn't load" }}
      notFound={
        <PageBodyError
          text={intl.formatMessage({
            id: '3YqFsl',
            defaultMessage: 'The company does not exist or was deleted.',
          })}
          onRetry={query.retry}
        />
      }
    >
      {(company) => <SectionCompanyMembers company={company} organizationId={organizationId} />}
    </PageBodyRecord>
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
  const { data, isLoading } = useSWRMembershipsByOrganizationId({ organizationId });
  const members = sortMembershipsByName(
    (data?.memberships ?? []).filter(({ companyRef }) => companyRef === id),
  );
  if (members.length === 0) {
    return (
      <PageBodySections>
        <TextUniversalCenterH1 label={title} />
        {isLoading ? (
          <SectionLoadingWithHeight />
        ) : (
          <TextUniversalCenterSmallSecondary>
            {intl.formatMessage({ id: '47bWHJ', defaultMessage: "This company doesn't have members." })}
          </TextUniversalCenterSmallSecondary>
        )}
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
  ).toLowerCase();
}
