import { CardGridPage } from '#/components/card-lists';
import { useIntl } from '#/components/intl';
import { getLargeTileColumns, SectionGroup, useSafeAreaWidth } from '#/components/layout';
import { useLinkTo, useRoute } from '#/components/navigation';
import { PageBodyError, PageBodyLoading, PageBodyNoData } from '#/components/page-bodies';
import { trackMixpanelEvent } from '#/device/analytics';
import { getBookingPeriod, isResourceBookingDateLimitExceed } from '#/rules/availability';
import { getDateQuerystring, type DateObject } from '#/rules/dates';
import { isOffline } from '#/rules/exceptions';
import type { Message } from '#/rules/intl';
import { fillPath } from '#/rules/paths';
import type { Floor, Resource } from '#/rules/records/resources';
import { hasResourceAccess } from '#/rules/resources';
import { isLocationAlreadyClosed } from '#/rules/schedules';
import { useNow } from '#/shell/clock';
import { useIsRoleKnown, useOrganization, useRoleType } from '#/shell/location-loader';
import { useSWRMembershipTypeMemberInOrganization } from '#/shell/queries';

import { FloorPlan } from './floor-plan';
import { getOffers, type Offer } from './offers';
import type { useBookings, useFloors, useResources } from './queries';
import { getCardHeight, OfferCard } from './resource-cards';
import type { ResourceKind } from './resource-kinds';

type OffersInputs = {
  bookings: ReturnType<typeof useBookings>;
  day: DateObject;
  isPast: boolean;
  kind: ResourceKind;
  resources: ReturnType<typeof useResources>;
  /** How many places are wanted. */
  seats: number;
};

/** What can be booked on a day, as cards or on the plan of a floor. */
export function ResourceOffers({
  floors,
  ...inputs
}: OffersInputs & { floors: ReturnType<typeof useFloors> }) {
  const { bookings, day, kind, resources, seats } = inputs;
  const now = useNow();
  const organization = useOrganization();
  const roleType = useRoleType();
  const { membership } = useSWRMembershipTypeMemberInOrganization({ organizationId: organization.id });
  const { date, floorId, [kind.countParam]: count } = useRoute<Record<string, string>>().params;

  const member = { dateObject: day, membership, roleType };
  const visible = resources.resources.filter((resource) =>
    hasResourceAccess({ ...member, resource, timezoneId: organization.timezoneId }),
  );
  const offers = getOffers({
    ...member,
    bookings: bookings.bookingsByResource,
    now,
    organization,
    // A parking lot is never too small: it is booked one by one.
    resources: kind.name === 'parking' ? visible : visible.filter(({ capacity }) => (capacity ?? 1) >= seats),
    seats,
  });
  const getHref = ({ id, organizationRef = organization.id }: Resource) =>
    fillPath(
      `/suite/organizations/:organizationId/${kind.name}/:id`,
      { organizationId: organizationRef, id },
      { date, [kind.countParam]: count },
    );
  return floorId && kind.hasFloors ? (
    <OffersPlan
      floor={floors.floors.find(({ id }) => id === floorId)}
      floorsIsLoading={floors.isLoading}
      getHref={getHref}
      kind={kind}
      offers={offers}
    />
  ) : (
    <OffersGrid {...inputs} getHref={getHref} isEmpty={visible.length === 0} offers={offers} />
  );
}

type ShownOffers = {
  getHref: (resource: Resource) => string;
  kind: ResourceKind;
  offers: Offer[];
};

function OffersGrid({
  bookings,
  day,
  getHref,
  isEmpty,
  isPast,
  kind,
  offers,
  resources,
  seats,
}: OffersInputs &
  ShownOffers & { /** Of all that the member may use, and not for want of seats. */ isEmpty: boolean }) {
  const intl = useIntl();
  const now = useNow();
  const width = useSafeAreaWidth();
  const organization = useOrganization();
  const roleType = useRoleType();
  // Until then, a member is offered what a visitor is.
  const isRoleKnown = useIsRoleKnown();

  if (isEmpty && (resources.isLoading || !isRoleKnown)) return <PageBodyLoading />;
  if (isEmpty && resources.error) {
    const retry = () => {
      resources.retry();
      bookings.retry();
    };
    return <PageBodyNotListed error={resources.error} text={kind.failedList} onRetry={retry} />;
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

  const isClosed = isLocationAlreadyClosed({ dateObject: day, organization, roleType }, now);
  const columns = getLargeTileColumns(width);
  return (
    <CardGridPage
      columns={columns}
      inset={INSET}
      rowHeight={getCardHeight(kind, (width - 2 * INSET) / columns)}
      header={isClosed ? <SectionLocationClosed /> : undefined}
      items={offers}
      renderCard={(offer) => (
        <OfferCard href={getHref(offer.resource)} kind={kind} offer={offer} seats={seats} />
      )}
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
  const isOffices = kind.name === 'offices';
  // While it is closed, a rented office is nobody else's business.
  const isDrawn = ({ isClosed, resource }: Offer) =>
    !(isOffices && isClosed && resource.assignments?.some(({ entire }) => entire));
  const isFree = ({ isClosed, seatsAvailable }: Offer) => seatsAvailable > 0 && (isOffices || !isClosed);
  const freeIds = new Set(offers.filter(isFree).map(({ id }) => id));
  return (
    <FloorPlan
      floor={floor}
      floorsIsLoading={floorsIsLoading}
      resources={offers.filter(isDrawn).map(({ resource }) => resource)}
      getResourceIsAvailable={({ id }) => freeIds.has(id)}
      onResourcePress={(resource) => {
        trackMixpanelEvent('Floor Plan Resource Pressed');
        linkTo(getHref(resource));
      }}
    />
  );
}

function PageBodyNotListed({ error, text, onRetry }: { error: unknown; text: Message; onRetry: () => void }) {
  const intl = useIntl();
  const advice = intl.formatMessage({ id: 'OBhbPc', defaultMessage: 'Check the internet and try again.' });
  return (
    <PageBodyError
      title=""
      text={isOffline(error) ? `${intl.formatMessage(text)} ${advice}` : intl.formatMessage(text)}
      onRetry={onRetry}
    />
  );
}

function SectionLocationClosed() {
  const intl = useIntl();
  return (
    <SectionGroup
      hideMarginBottom
      isPaddingLeftAndroid={false}
      footerWarning={intl.formatMessage({
        id: 'J8UtFV',
        defaultMessage: 'The location is already closed. Please try another day.',
      })}
    />
  );
}
