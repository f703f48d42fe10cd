import { CardGridPage } from '#/components/card-lists';
import { useIntl } from '#/components/intl';
import { getLargeTileColumns, useSafeAreaWidth } from '#/components/layout';
import { useLinkTo, useRoute } from '#/components/navigation';
import { PageBodyNoData } from '#/components/page-bodies';
import { PageBodyQuery, type QueryState } from '#/components/page-query';
import { trackMixpanelEvent } from '#/device/analytics';
import { getBookingPeriod, getSeatsWanted, isResourceBookingDateLimitExceed } from '#/rules/availability';
import { getDateQuerystring } from '#/rules/dates';
import { fillPath } from '#/rules/paths';
import type { Floor, Resource } from '#/rules/records/resources';
import { hasResourceAccess } from '#/rules/resources';
import { useNow } from '#/shell/clock';
import { useOrganization, useRoleType } from '#/shell/location-loader';
import { useSWRMembershipTypeMemberInOrganization } from '#/shell/queries';

import { BookingsFailed, DayNotices } from './day-notices';
import { FloorPlan } from './floor-plan';
import { getOffers, type ResourceOffer } from './offers';
import { useFloors, useResources, type useBookings } from './queries';
import { getCardHeight, OfferCard } from './resource-cards';
import type { ResourceKind } from './resource-kinds';
import { useRouteDay } from './route-day';

type OffersInputs = { bookings: ReturnType<typeof useBookings>; kind: ResourceKind };

export function ResourceOffers({ bookings, kind }: OffersInputs) {
  const { day } = useRouteDay();
  const now = useNow();
  const organization = useOrganization();
  const roleType = useRoleType();
  const { membership } = useSWRMembershipTypeMemberInOrganization({ organizationId: organization.id });
  const { date, floorId, [kind.countParam]: count } = useRoute<Record<string, string>>().params;
  const seats = getSeatsWanted(count);
  const resources = useResources({ organizationId: organization.id, types: kind.types });
  const floors = useFloors(kind.hasFloors ? organization.id : undefined);

  const member = { dateObject: day, membership, roleType };
  const visible = resources.resources.filter((resource) =>
    hasResourceAccess({ ...member, resource, timezoneId: organization.timezoneId }),
  );
  const offers = getOffers({
    ...member,
    bookings: bookings.data && bookings.bookingsByResource,
    now,
    organization,
    // Parking lots are booked singly, so none is too small.
    resources: kind.name === 'parking' ? visible : visible.filter(({ capacity }) => (capacity ?? 1) >= seats),
    seats,
  });
  const getHref = ({ id }: Resource) =>
    fillPath(
      `/suite/organizations/:organizationId/${kind.name}/:id`,
      { organizationId: organization.id, id },
      { date, [kind.countParam]: count },
    );
  const shown = { bookings, getHref, kind, offers };
  return floorId && kind.hasFloors ? (
    <>
      <BookingsFailed query={bookings} />
      <OffersPlan
        {...shown}
        floor={floors.floors.find(({ id }) => id === floorId)}
        floorsIsLoading={floors.isLoading}
      />
    </>
  ) : (
    <OffersGrid {...shown} isEmpty={visible.length === 0} resources={resources} />
  );
}

type ShownOffers = OffersInputs & { getHref: (resource: Resource) => string; offers: ResourceOffer[] };

function OffersGrid({
  bookings,
  getHref,
  isEmpty,
  kind,
  offers,
  resources,
}: ShownOffers & {
  /** No resource is visible, however many seats are wanted. */
  isEmpty: boolean;
  resources: QueryState;
}) {
  const intl = useIntl();
  const now = useNow();
  const width = useSafeAreaWidth();
  const organization = useOrganization();
  const { day, isPast } = useRouteDay();

  if (isEmpty && (resources.isLoading || resources.error)) {
    const retry = () => {
      resources.retry();
      bookings.retry();
    };
    const { error, isLoading } = resources;
    return <PageBodyQuery query={{ error, isLoading, retry }} errorText={kind.failedList} />;
  }
  const isBeyondPeriod = isResourceBookingDateLimitExceed({
    dateQuerystring: getDateQuerystring(day),
    nowTimestamp: now,
    period: getBookingPeriod({ organization, type: kind.types[0]! }),
    timezoneId: organization.timezoneId,
  });
  const reason =
    (isEmpty && kind.emptyList) ||
    (isBeyondPeriod && kind.beyondPeriod) ||
    (isPast && pastDay) ||
    (offers.length === 0 && kind.emptyList);
  if (reason) return <PageBodyNoData text={intl.formatMessage(reason)} />;

  const columns = getLargeTileColumns(width);
  return (
    <CardGridPage
      columns={columns}
      inset={INSET}
      rowHeight={getCardHeight(kind, (width - 2 * INSET) / columns)}
      header={<DayNotices bookings={bookings} />}
      items={offers}
      renderCard={(offer) => <OfferCard href={getHref(offer.resource)} kind={kind} offer={offer} />}
    />
  );
}

const INSET = 8;

const pastDay = {
  id: 'suite-page-organization-desks-main-section-bookings-error-day-past',
  defaultMessage: "Can't book in the past.",
};

function OffersPlan({
  floor,
  floorsIsLoading,
  getHref,
  kind,
  offers,
}: ShownOffers & { floor: Floor | undefined; floorsIsLoading: boolean }) {
  const linkTo = useLinkTo();
  const isDrawn = ({ isClosed, resource }: ResourceOffer) =>
    !(kind.name === 'offices' && isClosed && resource.assignments?.some(({ entire }) => entire));
  // Not `isFree`: the plan shows any free seat, however many are wanted.
  const isAvailable = ({ isClosed, seatsAvailable }: ResourceOffer) =>
    seatsAvailable === undefined ? undefined : seatsAvailable > 0 && (kind.name === 'offices' || !isClosed);
  const availability = new Map(offers.map((offer) => [offer.id, isAvailable(offer)]));
  return (
    <FloorPlan
      floor={floor}
      floorsIsLoading={floorsIsLoading}
      resources={offers.filter(isDrawn).map(({ resource }) => resource)}
      getResourceIsAvailable={({ id }) => availability.get(id)}
      onResourcePress={(resource) => {
        trackMixpanelEvent('Floor Plan Resource Pressed');
        linkTo(getHref(resource));
      }}
    />
  );
}
