import type { ComponentProps, ReactNode } from 'react';

import { useIntl } from '#/components/intl';
import { SectionGroup, SteadyHeight } from '#/components/layout';
import { ListItemDatePicker, ListItemStepper } from '#/components/list-items';
import { useNavigation, useRoute, type ModalParams } from '#/components/navigation';
import { getBookingPeriod, getBookingPeriodAvailabilityLimit, getSeatsWanted } from '#/rules/availability';
import { getDateObjectFromInTimezone } from '#/rules/dates';
import type { AppIntl } from '#/rules/intl';
import type { Organization } from '#/rules/records/locations';
import type { Resource, ResourceType } from '#/rules/records/resources';
import { getResourceIsAssignedNotToMe, getResourceIsAssignedToMe } from '#/rules/resources';
import { isResourceAlreadyClosed } from '#/rules/schedules';
import { useNow } from '#/shell/clock';
import { useOrganization, useRoleType } from '#/shell/location-loader';
import { useSWRMembershipTypeMemberInOrganization } from '#/shell/queries';

import { BookingsFailed } from './day-notices';
import { isClosed } from './offers';
import { getDayQuery, useBookings } from './queries';
import type { ResourceKind } from './resource-kinds';
import { useRouteDay } from './route-day';

type Place = { kind: ResourceKind; resource: Resource };

export function useBookingDay({ kind, resource }: Place) {
  const navigation = useNavigation();
  const now = useNow();
  const organization = useOrganization();
  const membershipRoleType = useRoleType();
  const { membership } = useSWRMembershipTypeMemberInOrganization({ organizationId: organization.id });
  const { day, isPast } = useRouteDay();
  const { [kind.countParam]: count } = useRoute<{ quantity?: string; seats?: string }>().params;
  const query = useBookings(getDayQuery({ dateObject: day, organization, types: kind.types }));
  const seats = kind.name === 'parking' ? 1 : getSeatsWanted(count);

  const openingDay = { dateObject: day, organization, resource, roleType: membershipRoleType };
  const isOver = isResourceAlreadyClosed(openingDay, now);
  const holder = { dateObject: day, membership, resource, timezoneId: organization.timezoneId };
  return {
    bookings: query.bookingsByResource.get(resource.id) ?? [],
    isKnown: query.data !== undefined,
    isAssignedToMe: getResourceIsAssignedToMe(holder),
    isAssignedToOthers: getResourceIsAssignedNotToMe(holder),
    isOpen: !isPast && !isClosed(openingDay, now),
    isOver,
    now,
    openingDay,
    query,
    seats,
    openBookingCreate: (
      proposal: Pick<
        ModalParams['ModalOrganizationBookingCreate'],
        'initialTimeFromMsec' | 'initialTimeToMsec' | 'officeAssignedToMe'
      >,
    ) =>
      navigation.navigate('ModalOrganizationBookingCreate', {
        ...proposal,
        membershipRoleType,
        organization,
        resource,
        seats,
      }),
  };
}

type BookingDay = ReturnType<typeof useBookingDay>;

export function SectionDay({
  day: { isKnown, isOpen, isOver },
  isFull,
  kind,
}: {
  day: BookingDay;
  isFull: boolean;
  kind: ResourceKind;
}) {
  const intl = useIntl();
  const organization = useOrganization();
  const { day, setDay } = useRouteDay();
  const closed = isOver ? kind.closed : dayDisabled;
  const fault = isOpen ? isKnown && isFull && fullyOccupied : closed;
  return (
    <SectionGroup hideMarginBottom footerError={fault ? intl.formatMessage(fault) : undefined}>
      <BookingDayPicker date={day} organization={organization} type={kind.types[0]!} onChange={setDay} />
    </SectionGroup>
  );
}

export function BookingDayPicker({
  organization,
  type,
  ...picker
}: Pick<ComponentProps<typeof ListItemDatePicker>, 'date' | 'isDisabled' | 'onChange'> & {
  organization: Organization;
  type: ResourceType;
}) {
  const intl = useIntl();
  const today = getDateObjectFromInTimezone({ date: useNow(), timezoneId: organization.timezoneId });
  const period = getBookingPeriod({ organization, type });
  return (
    <ListItemDatePicker
      {...picker}
      iconLeftNameAndroid="event"
      label={intl.formatMessage({ id: 'P7PLVj', defaultMessage: 'Date' })}
      minimumDate={today}
      maximumDate={getBookingPeriodAvailabilityLimit({ dateObject: today, period })}
    />
  );
}

export function AfterBookings({
  children,
  day: { isKnown, query },
}: {
  children: ReactNode;
  day: BookingDay;
}) {
  const isLoading = !isKnown && !query.error;
  return (
    <>
      <BookingsFailed query={query} />
      <SteadyHeight isLoading={isLoading}>
        {isLoading ? <SectionGroup isLoading /> : isKnown ? children : null}
      </SteadyHeight>
    </>
  );
}

export function SectionSeats({
  available,
  kind,
  resource,
  seats,
}: Place & { available: number; seats: number }) {
  const intl = useIntl();
  const navigation = useNavigation();
  const text = getResourceSeatsFooter({ available, intl, kind, max: resource.capacity ?? 1 });
  return (
    <SectionGroup {...(seats > available ? { footerError: text } : { footer: text })}>
      {kind.name === 'parking' ? null : (
        <ListItemStepper
          isPaddingLeftAndroid
          label={intl.formatMessage(kind.countLabel)}
          value={seats}
          valueMin={1}
          // 0 would mean no maximum.
          valueMax={Math.max(1, available)}
          onValueChange={(value) => navigation.setParams({ [kind.countParam]: String(value) })}
        />
      )}
    </SectionGroup>
  );
}

export function getResourceSeatsFooter({
  available,
  intl,
  kind,
  max,
}: {
  available: number;
  intl: AppIntl;
  kind: ResourceKind;
  max: number;
}): string {
  if (available === 0) return intl.formatMessage(fullyOccupied);
  return kind.freePlaces.map((message) => intl.formatMessage(message, { available, max })).join(' ');
}

const fullyOccupied = { id: 'OD/yxX', defaultMessage: 'Fully occupied.' };

export const dayDisabled = {
  id: 'suite-modal-organization-bookings-booking-edit-error-date-day-disabled',
  defaultMessage: 'Select a correct date. This day is not available.',
};
