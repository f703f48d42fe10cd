import { HeaderForPages } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { PageBodySections, SectionGroup } from '#/components/layout';
import { ListItemLabelValue } from '#/components/list-items';
import { PageBodyError, PageBodyErrorNoPermission } from '#/components/page-bodies';
import { PageBodyQuery } from '#/components/page-query';
import { isMembershipRoleTypeAdminOrMember } from '#/rules/access';
import { capitalizeFirstLetter } from '#/rules/date-texts';
import { formatCalendarDay, getDateObjectFromInTimezone } from '#/rules/dates';
import { getExceptionCode } from '#/rules/exceptions';
import type { Organization } from '#/rules/records/locations';
import type { PrintedPages } from '#/rules/records/memberships';
import { useNow } from '#/shell/clock';
import { useOrganization } from '#/shell/location-loader';
import { PageBodyNoAccess } from '#/shell/no-access';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';
import { useSWRMembershipInOrganization } from '#/shell/queries';
import { PageBodyNotFound } from '#/shell/record-page';

import { usePrintedPages } from './queries';

export function hasPrinters({ printersIntegrationType }: Organization): boolean {
  return printersIntegrationType === 'PRINTERS_INTEGRATION_SINDOH';
}

export function PageOrganizationMembershipPrintedPages() {
  const intl = useIntl();
  const organization = useOrganization();
  const { membership } = useSWRMembershipInOrganization({ organizationId: organization.id });
  useTrackMixpanelPageViewedEvent({ page: 'Membership Member Printing' });

  const getBody = () => {
    if (!membership || !isMembershipRoleTypeAdminOrMember(membership.roleType)) return <PageBodyNoAccess />;
    if (!hasPrinters(organization)) return <PageBodyErrorNoPermission />;
    return <PageBody membershipId={membership.id} />;
  };
  return (
    <>
      <HeaderForPages titleText={intl.formatMessage({ id: 'R9n6vH', defaultMessage: 'Printing' })} />
      {getBody()}
    </>
  );
}

function PageBody({ membershipId }: { membershipId: string }) {
  const intl = useIntl();
  const query = usePrintedPages(membershipId);
  const { data, error, retry } = query;
  // A 204 arrives as an empty object.
  if (data && Object.keys(data).length > 0) return <SectionsPrinted pages={data} />;
  const failure = { id: 'ciMX8z', defaultMessage: "Couldn't show printed pages." };
  if (getExceptionCode(error) === 'EXCEPTION_NO_PRINTERS_CONNECTION') {
    const reason = intl.formatMessage({
      id: 'suite-alerts-errors-no-printers-connections',
      defaultMessage: 'The location has no printer integration.',
    });
    return (
      <PageBodyError
        text={`${intl.formatMessage(failure)} ${reason}`}
        notice={error instanceof Error ? error.message : undefined}
        onRetry={retry}
      />
    );
  }
  return (
    <PageBodyQuery query={query} errorText={failure}>
      <PageBodyNotFound text={{ id: '6+bVPU', defaultMessage: "Couldn't show user's printed pages." }} />
    </PageBodyQuery>
  );
}

function SectionsPrinted({ pages }: { pages: PrintedPages }) {
  const intl = useIntl();
  const { timezoneId } = useOrganization();
  const { month, year } = getDateObjectFromInTimezone({ date: useNow(), timezoneId });
  const getMonthName = (monthsAgo: number) =>
    capitalizeFirstLetter(formatCalendarDay(intl, { year, month: month - monthsAgo }, { month: 'long' }));
  return (
    <PageBodySections>
      <SectionGroup>
        <ListItemLabelValue
          iconLeftNameAndroid="account-box"
          label={intl.formatMessage({ id: 'at3j0j', defaultMessage: 'Sindoh login' })}
          value={pages.printersUserId}
        />
      </SectionGroup>
      <SectionMonth
        name={getMonthName(0)}
        grayscale={pages.printedMonthCurrentBnw}
        color={pages.printedMonthCurrentColor}
      />
      <SectionMonth
        name={getMonthName(1)}
        grayscale={pages.printedMonthPreviousBnw}
        color={pages.printedMonthPreviousColor}
      />
    </PageBodySections>
  );
}

type PageCount = number | null | undefined;

function SectionMonth({ color, grayscale, name }: { color: PageCount; grayscale: PageCount; name: string }) {
  const intl = useIntl();
  return (
    <SectionGroup header={name}>
      <ListItemLabelValue
        iconLeftNameAndroid="description"
        label={intl.formatMessage({ id: 'CRui1d', defaultMessage: 'Grayscale' })}
        value={grayscale}
      />
      <ListItemLabelValue
        iconLeftNameAndroid="description"
        label={intl.formatMessage({ id: 'uMhpKe', defaultMessage: 'Color' })}
        value={color}
      />
    </SectionGroup>
  );
}
