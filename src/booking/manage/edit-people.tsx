import { listInvitees, SectionInvitees } from '#/booking/create/people';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ListItemLabelValue } from '#/components/list-items';
import { hasMembershipRoleCommunityAccess, isMembershipRoleTypeAdminOrMember } from '#/rules/access';
import { getUserFullNameOrDeleted } from '#/rules/names';
import type { Booking } from '#/rules/records/bookings';
import type { Membership } from '#/rules/records/memberships';
import { useSWRMembershipsWithUserByOrganizationId } from '#/shell/queries';

import type { EditForm } from './edit-form';

export function SectionsEditPeople({ form }: { form: EditForm }) {
  const intl = useIntl();
  const { booking, resource } = form;
  return (
    <>
      <SectionGroup
        header={intl.formatMessage({
          id: 'suite-modal-organization-bookings-booking-create-section-people',
          defaultMessage: 'People',
        })}
      >
        <ListItemLabelValue
          iconLeftNameAndroid="people-outline"
          label={intl.formatMessage({
            id: 'suite-modal-organization-bookings-booking-create-book-by',
            defaultMessage: 'Booker',
          })}
          value={getUserFullNameOrDeleted({ intl, user: booking.userOwner })}
        />
      </SectionGroup>
      {resource.type === 'room' ? <SectionEditInvitees form={form} /> : null}
    </>
  );
}

function SectionEditInvitees({ form }: { form: EditForm }) {
  const intl = useIntl();
  const { booking, change, organization, roleType, values } = form;
  const { memberships } = useSWRMembershipsWithUserByOrganizationId({ organizationId: organization.id });
  const owner = memberships.find(({ user }) => user?.id === booking.userRefOwner);
  if (!owner) return null;
  const invitees = listInvitees({
    intl,
    people: mergePeople(isMembershipRoleTypeAdminOrMember(roleType) ? memberships : [], booking),
    ownerId: booking.userRefOwner,
    companyId: owner.company?.id,
    hasCommunityAccess: hasMembershipRoleCommunityAccess(roleType, organization),
  });
  if (invitees.length === 0) return null;
  return (
    <SectionInvitees
      invitees={invitees}
      attendees={values.attendees}
      onAttendeesChange={({ itemsIdsSelected }) => change({ attendees: itemsIdsSelected })}
    />
  );
}

type Person = Pick<Membership, 'company' | 'user'>;

function mergePeople(members: Person[], { attendees }: Booking): Person[] {
  const memberIds = new Set(members.map(({ user }) => user?.id));
  const guests = (attendees ?? []).filter(({ user }) => user && !memberIds.has(user.id));
  return [
    ...members,
    ...guests.map(({ user }) => ({
      user,
      // The user's company comes without its id. An empty one never counts as the owner's company.
      company: { id: '', title: user?.company?.title ?? '' },
    })),
  ];
}
