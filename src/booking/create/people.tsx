import { ListItemSelect } from '#/components/fields';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ListItemMultiselect, type MultiselectItem } from '#/components/multiselect';
import { hasMembershipRoleCommunityAccess } from '#/rules/access';
import type { AppIntl } from '#/rules/intl';
import { getUserFullNameWithCompanyName, getUserLabel } from '#/rules/names';
import type { Organization } from '#/rules/records/locations';
import type { Membership } from '#/rules/records/memberships';
import type { ResourceType } from '#/rules/records/resources';
import type { RoleType } from '#/rules/records/roles';
import { useSWRMembershipsWithUserByOrganizationId } from '#/shell/queries';

export function SectionPeople({
  attendees,
  membership,
  membershipRoleType,
  organization,
  resourceType,
  userBookedById,
  onAttendeesChange,
  onBookerChange,
}: {
  attendees: string[];
  membership: Membership | undefined;
  membershipRoleType: RoleType | undefined;
  organization: Organization;
  resourceType: ResourceType;
  userBookedById: string;
  onAttendeesChange: (choice: { itemsIdsSelected: string[] }) => void;
  onBookerChange: (userId: string) => void;
}) {
  const intl = useIntl();
  const { memberships } = useSWRMembershipsWithUserByOrganizationId({ organizationId: organization.id });
  const booker = memberships.find(({ user }) => user?.id === userBookedById);
  if (!booker) return null;
  const companyId = booker.company?.id;
  const invitees = listInvitees({
    intl,
    people: memberships,
    ownerId: userBookedById,
    companyId,
    hasCommunityAccess: hasMembershipRoleCommunityAccess(membershipRoleType, organization),
  });
  if (invitees.length === 0) return null;

  const canChooseBooker = companyId !== undefined && membership?.companyPermission === 'USER_TEAM_ADMIN';
  const header = intl.formatMessage({
    id: 'suite-modal-organization-bookings-booking-create-section-people',
    defaultMessage: 'People',
  });
  return (
    <>
      {canChooseBooker ? (
        <SectionGroup header={header}>
          <ListItemSelect
            iconLeftNameAndroid="people-outline"
            label={intl.formatMessage({
              id: 'suite-modal-organization-bookings-booking-create-book-by',
              defaultMessage: 'Booker',
            })}
            items={memberships
              .filter(({ company }) => company?.id === companyId)
              .map(({ user }) => toItem(intl, user))}
            selected={userBookedById}
            onChange={onBookerChange}
          />
        </SectionGroup>
      ) : null}
      {resourceType === 'room' ? (
        <SectionInvitees
          header={canChooseBooker ? undefined : header}
          invitees={invitees}
          attendees={attendees}
          onAttendeesChange={onAttendeesChange}
        />
      ) : null}
    </>
  );
}

export function SectionInvitees({
  header,
  invitees,
  attendees,
  onAttendeesChange,
}: {
  header?: string;
  invitees: MultiselectItem[];
  attendees: string[];
  onAttendeesChange: (choice: { itemsIdsSelected: string[] }) => void;
}) {
  const intl = useIntl();
  return (
    <SectionGroup
      header={header}
      footer={
        attendees.length === 0
          ? intl.formatMessage({ id: 'Z8tjsi', defaultMessage: 'Invitees not selected.' })
          : undefined
      }
    >
      <ListItemMultiselect
        withPhoto
        items={invitees}
        itemsIdsSelected={attendees}
        labelSelectNative={intl.formatMessage({ id: 'kQAf2d', defaultMessage: 'Select' })}
        onItemsSelect={onAttendeesChange}
      />
    </SectionGroup>
  );
}

export function listInvitees({
  intl,
  people,
  ownerId,
  companyId,
  hasCommunityAccess,
}: {
  intl: AppIntl;
  people: Pick<Membership, 'company' | 'user'>[];
  ownerId: string;
  companyId: string | undefined;
  hasCommunityAccess: boolean;
}): MultiselectItem[] {
  const isColleague = ({ company }: Pick<Membership, 'company'>) =>
    companyId !== undefined && company?.id === companyId;
  const colleagues = people.filter((person) => isColleague(person) && person.user?.id !== ownerId);
  const others = hasCommunityAccess ? people.filter((person) => !isColleague(person)) : [];
  return [
    ...colleagues.map(({ user }) => toItem(intl, user)),
    ...others.map(({ company, user }) => ({
      ...toItem(intl, user),
      label: getUserFullNameWithCompanyName({ intl, user, company }),
    })),
  ];
}

function toItem(intl: AppIntl, user: Membership['user']) {
  const { label, photoUrl } = getUserLabel({ intl, user });
  return { id: user?.id ?? '', label, photoUrl: photoUrl ?? undefined };
}
