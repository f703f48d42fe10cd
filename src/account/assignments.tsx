import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { Button3Lines } from '#/components/list-buttons';
import { PageBodyNoData } from '#/components/page-bodies';
import { PageBodyQuery } from '#/components/page-query';
import { getDateConfig } from '#/rules/date-texts';
import { fillPath } from '#/rules/paths';
import { joinTexts } from '#/rules/punctuation';
import type { Company, Membership } from '#/rules/records/memberships';
import type { ResourceType } from '#/rules/records/resources';
import { displaySeatsLabel, getResourceTypeLabel } from '#/rules/resources';
import { useSWRCompaniesMy, useSWRMembershipsMy, useSWROrganizations } from '#/shell/queries';

import { AccountPage, AccountPageSections } from './account-page';
import { RowPicture } from './history-rows';
import type { AssigningSubscription, Assignment } from './queries';

/** Resources that plans assign to the member and their companies. */
export function PageAccountAssignments() {
  const intl = useIntl();
  return (
    <AccountPage
      page="Account Assignments"
      titleText={intl.formatMessage({ id: 'oBtgwy', defaultMessage: 'Assignments' })}
    >
      {() => <PageBody />}
    </AccountPage>
  );
}

function PageBody() {
  const intl = useIntl();
  const locations = useSWROrganizations();
  const companies = useSWRCompaniesMy();
  const memberships = useSWRMembershipsMy();

  const groups = groupByLocation([
    ...(companies.data?.companies ?? []),
    ...(memberships.data?.memberships ?? []),
  ]);
  const needed = groups.size === 0 ? [locations, companies, memberships] : [locations];
  const missing = needed.find(({ data }) => !data);
  if (missing) {
    return <PageBodyQuery query={missing} errorText={{ id: 'YJX+r0', defaultMessage: "Couldn't load" }} />;
  }
  if (groups.size === 0) {
    return <PageBodyNoData text={intl.formatMessage({ id: '3QoE3c', defaultMessage: 'No assignments' })} />;
  }
  return (
    <AccountPageSections>
      {[...groups].map(([organizationId, subscriptions]) => {
        const location = locations.data?.organizations?.find(({ id }) => id === organizationId);
        return (
          location && (
            <SectionGroup key={organizationId} header={location.title}>
              {subscriptions.flatMap((subscription) =>
                subscription.assignments.map((assignment) => (
                  <AssignmentRow
                    key={assignment.id}
                    assignment={assignment}
                    organizationId={organizationId}
                    subscription={subscription}
                  />
                )),
              )}
            </SectionGroup>
          )
        );
      })}
    </AccountPageSections>
  );
}

function AssignmentRow({
  assignment: { entire, quantity, resource },
  organizationId,
  subscription: { endDate, timezoneId },
}: {
  assignment: Assignment;
  organizationId: string;
  subscription: AssigningSubscription;
}) {
  const intl = useIntl();
  const { coverUrl, id, title, type } = resource;
  const pattern = resourcePages[type];
  return (
    <Button3Lines
      isLabelWhole
      line1Text={joinTexts(intl, [getResourceTypeLabel(intl, type), title])}
      line2Text={
        entire
          ? intl.formatMessage({ id: 'vLsfB+', defaultMessage: 'Entire resource' })
          : displaySeatsLabel({ intl, seats: quantity ?? 1, type })
      }
      line3Text={
        endDate &&
        intl.formatMessage(
          { id: 'oPz0RK', defaultMessage: 'until {date}' },
          { date: intl.formatDate(endDate, getDateConfig(timezoneId)) },
        )
      }
      renderIconLeft={() => <RowPicture url={coverUrl} />}
      href={pattern && fillPath(pattern, { organizationId, resourceId: id })}
    />
  );
}

const resourcePages: Partial<Record<ResourceType, string>> = {
  dedicatedDesk: '/suite/organizations/:organizationId/desks/:resourceId',
  hotDesk: '/suite/organizations/:organizationId/desks/:resourceId',
  office: '/suite/organizations/:organizationId/offices/:resourceId',
  parkingLot: '/suite/organizations/:organizationId/parking/:resourceId',
  room: '/suite/organizations/:organizationId/rooms/:resourceId',
};

type Holder = Pick<Company | Membership, 'organizationRef' | 'subscription'>;

function groupByLocation(holders: Holder[]) {
  const groups = new Map<string, (AssigningSubscription & { assignments: Assignment[] })[]>();
  for (const { organizationRef = '', subscription } of holders) {
    const { assignments: all, ...rest } = (subscription ?? {}) as AssigningSubscription;
    // An assigned resource may be deleted.
    const assignments = (all ?? []).filter(({ resource }) => resource);
    if (assignments.length === 0) continue;
    groups.set(organizationRef, [...(groups.get(organizationRef) ?? []), { ...rest, assignments }]);
  }
  return groups;
}
