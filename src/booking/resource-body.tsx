import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { ButtonBigPrimary, ButtonBigWrapperWithPadding8 } from '#/components/buttons';
import { withImageViewer, type ImageViewerInputs } from '#/components/image-viewer';
import { useIntl } from '#/components/intl';
import {
  getMediaMobileMaxWidth,
  PageBodySections,
  useSafeAreaWidth,
  ViewStickyBottom,
} from '#/components/layout';
import { useNavigation } from '#/components/navigation';
import { getSeatsAvailable, getSeatsBooked, getSlotsAvailable } from '#/rules/availability';
import { getDateEndInTimezone, getDateStartInTimezone } from '#/rules/dates';
import type { Resource } from '#/rules/records/resources';
import { getResourceAssignedCapacityInDate } from '#/rules/resources';
import { getResourceScheduleDateFrom, getResourceScheduleDateTo } from '#/rules/schedules';
import { TICKET_TYPE_BOOKINGS } from '#/rules/tickets';
import { useOrganization, useRoleType } from '#/shell/location-loader';
import { useMemberAction } from '#/shell/member-action';

import { AfterBookings, SectionDay, SectionSeats, useBookingDay } from './booking-day';
import { SectionPricing } from './pricing';
import { ResourceDescription, ResourcePicture, SectionCapacity } from './resource-head';
import type { ResourceKind } from './resource-kinds';
import { SectionTimeSlots } from './time-slots';

type BodyInputs = { kind: ResourceKind; resource: Resource };

export function PageBodyResource({ kind, resource }: BodyInputs) {
  const organization = useOrganization();
  const membershipRoleType = useRoleType();
  const day = useBookingDay({ kind, resource });
  const book = useMemberAction(day.openBookingCreate);
  const { isAssignedToOthers, isOpen, seats } = day;
  const capacity = resource.capacity ?? 1;

  const slots = getSlotsAvailable({
    ...day.openingDay,
    bookings: day.bookings,
    membershipRoleType,
    nowTimestamp: day.now,
  });
  const available = getSeatsAvailable(slots);
  return (
    <ResourceColumns resource={resource}>
      <SectionDay day={day} isFull={capacity === 1 && available === 0} kind={kind} />
      {isOpen && !isAssignedToOthers ? (
        <AfterBookings day={day}>
          {capacity > 1 ? (
            <SectionSeats available={available} kind={kind} resource={resource} seats={seats} />
          ) : null}
          {seats <= available ? (
            <SectionTimeSlots
              membershipRoleType={membershipRoleType}
              organization={organization}
              resource={resource}
              slots={slots.filter(({ seatsAvailable }) => seatsAvailable >= seats)}
              timezoneId={organization.timezoneId}
              onPageBookingsCreateOpen={book}
            />
          ) : null}
        </AfterBookings>
      ) : null}
    </ResourceColumns>
  );
}

/** Tenants book their office by the day. Everybody else can only rent it. */
export function PageBodyOffice({ kind, resource }: BodyInputs) {
  const { timezoneId } = useOrganization();
  const day = useBookingDay({ kind, resource });
  const { bookings, openingDay, isAssignedToMe, isAssignedToOthers, isOpen, seats } = day;
  const { dateObject } = openingDay;
  const capacity = resource.capacity ?? 1;
  const taken =
    getResourceAssignedCapacityInDate(resource, dateObject, timezoneId) +
    getSeatsBooked({
      bookings,
      startDate: getDateStartInTimezone({ dateObject, timezoneId }),
      endDate: getDateEndInTimezone({ dateObject, timezoneId }),
    });
  const available = Math.max(0, capacity - taken);
  const hasStepper = isAssignedToMe && capacity > 1;
  return (
    <>
      <ResourceColumns
        resource={resource}
        details={isAssignedToMe ? null : <SectionCapacity resource={resource} />}
      >
        {/* The section with the stepper says "Fully occupied." itself. */}
        <SectionDay day={day} isFull={available === 0 && !hasStepper} kind={kind} />
        {isOpen ? (
          <AfterBookings day={day}>
            {hasStepper ? (
              <SectionSeats available={available} kind={kind} resource={resource} seats={seats} />
            ) : null}
          </AfterBookings>
        ) : null}
      </ResourceColumns>
      {isAssignedToOthers ? null : <OfficeBar available={available} day={day} resource={resource} />}
    </>
  );
}

function OfficeBar({
  available,
  day: { openingDay, isAssignedToMe, isKnown, isOpen, openBookingCreate, seats },
  resource,
}: {
  available: number;
  day: ReturnType<typeof useBookingDay>;
  resource: Resource;
}) {
  const intl = useIntl();
  const navigation = useNavigation();
  const { id: organizationId, supportEnabled } = useOrganization();
  const book = useMemberAction(() =>
    openBookingCreate({
      initialTimeFromMsec: getResourceScheduleDateFrom(openingDay).getTime(),
      initialTimeToMsec: getResourceScheduleDateTo(openingDay).getTime(),
      officeAssignedToMe: isAssignedToMe,
    }),
  );
  const contact = useMemberAction(() =>
    navigation.navigate('ModalOrganizationSupportTicketCreate', {
      organizationId,
      ticketDescription: intl.formatMessage(
        { id: 'D1hSn7', defaultMessage: "I'm interested in {title} office." },
        { title: resource.title },
      ),
      ticketType: TICKET_TYPE_BOOKINGS,
    }),
  );

  const getButton = () => {
    if (isAssignedToMe) {
      return {
        label: intl.formatMessage({ id: 'bv2X6I', defaultMessage: 'Book' }),
        isDisabled: !isKnown || !isOpen || seats > available,
        onPress: book,
      };
    }
    if (resource.plans?.enabled) {
      return {
        label: intl.formatMessage({ id: 'gczcC5', defaultMessage: 'Subscribe' }),
        isDisabled: !isKnown || !isOpen || available === 0,
        onPress: book,
      };
    }
    // Staff can be contacted on closed days, too.
    return (
      supportEnabled && {
        label: intl.formatMessage({
          id: 'utils-benefits-apply-button-type-contact',
          defaultMessage: 'Contact',
        }),
        isDisabled: available === 0,
        onPress: contact,
      }
    );
  };
  const button = getButton();
  return button ? (
    <ViewStickyBottom>
      <ButtonBigWrapperWithPadding8>
        <ButtonBigPrimary {...button} isLoading={book.isWaiting || contact.isWaiting} />
      </ButtonBigWrapperWithPadding8>
    </ViewStickyBottom>
  ) : null;
}

const ResourceColumns = withImageViewer(function ResourceColumns({
  children,
  details,
  resource,
  onImageOpenPress,
}: ImageViewerInputs & { children: ReactNode; details?: ReactNode; resource: Resource }) {
  const organization = useOrganization();
  const membershipRoleType = useRoleType();
  const isWide = useSafeAreaWidth() >= WIDE;
  const column = isWide && styles.column;
  return (
    <PageBodySections>
      <View style={isWide && styles.columns}>
        <View style={column}>
          <ResourcePicture resource={resource} onImageOpenPress={onImageOpenPress} />
          <ResourceDescription resource={resource} />
          {details}
          <SectionPricing
            membershipRoleType={membershipRoleType}
            organization={organization}
            resource={resource}
          />
        </View>
        <View style={column}>{children}</View>
      </View>
    </PageBodySections>
  );
});

const WIDE = 1024;

const styles = StyleSheet.create({
  columns: { flexDirection: 'row', justifyContent: 'center' },
  column: { flex: 1, maxWidth: getMediaMobileMaxWidth() },
});
