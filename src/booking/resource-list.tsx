import { useIntl } from '#/components/intl';
import { PageViewColumn100vh } from '#/components/layout';
import { StepperWithValue } from '#/components/list-items';
import { useNavigation, useReFocusEffect, useRoute } from '#/components/navigation';
import { getSeatsWanted } from '#/rules/availability';
import { getItemsLabel, getSeatsLabel } from '#/rules/resources';
import { useOrganization } from '#/shell/location-loader';
import { LocationPage } from '#/shell/location-page';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';

import { DayBar, DayChip, FloorChip } from './day-bar';
import { DayBookings } from './day-bookings';
import { useDayBookings, useFloors } from './queries';
import { desks, equipment, offices, parking, type ResourceKind } from './resource-kinds';
import { ResourceOffers } from './resource-offers';
import { useRouteDay } from './route-day';

export const PageOrganizationDesksMain = () => <PageResources kind={desks} />;
export const PageOrganizationEquipmentMain = () => <PageResources kind={equipment} />;
export const PageOrganizationOfficesMain = () => <PageResources kind={offices} />;
export const PageOrganizationParkingMain = () => <PageResources kind={parking} />;

/** The route holds all choices, so that links include them. */
type ListParams = {
  date?: string;
  floorId?: string;
  quantity?: string;
  seats?: string;
  view?: string;
};

function PageResources({ kind }: { kind: ResourceKind }) {
  const intl = useIntl();
  const navigation = useNavigation();
  const { view } = useRoute<ListParams>().params;
  const titleText = intl.formatMessage(kind.title);
  useTrackMixpanelPageViewedEvent({ page: kind.title.defaultMessage });
  const otherView =
    view === 'bookings'
      ? { view: kind.name, icon: 'view-list', label: titleText }
      : {
          view: 'bookings',
          icon: 'list',
          label: intl.formatMessage({ id: 'uxvKKF', defaultMessage: 'Bookings' }),
        };
  return (
    <LocationPage
      titleText={titleText}
      rightButtons={[{ ...otherView, onPress: () => navigation.setParams({ view: otherView.view }) }]}
    >
      <PageBody kind={kind} />
    </LocationPage>
  );
}

function PageBody({ kind }: { kind: ResourceKind }) {
  const intl = useIntl();
  const navigation = useNavigation();
  const organization = useOrganization();
  const { floorId, view, [kind.countParam]: count } = useRoute<ListParams>().params;
  const { day } = useRouteDay({ isRepaired: true });
  const seats = getSeatsWanted(count);
  const { floors } = useFloors(kind.hasFloors ? organization.id : undefined);
  const bookings = useDayBookings({ dateObject: day, organization, types: kind.types });
  useReFocusEffect(() => void bookings.mutate());

  const isParking = kind.name === 'parking';
  return (
    <PageViewColumn100vh edges={['right', 'left']}>
      <DayBar>
        <DayChip />
        {view === 'bookings' || isParking ? null : (
          <>
            <StepperWithValue
              label={
                kind.countParam === 'seats'
                  ? getSeatsLabel({ intl, seats })
                  : getItemsLabel({ intl, items: seats })
              }
              value={seats}
              valueMin={1}
              onValueChange={(value) => navigation.setParams({ [kind.countParam]: String(value) })}
            />
            <FloorChip
              floors={floors}
              floorId={floorId}
              firstEntry={intl.formatMessage({ id: 'e8Te6V', defaultMessage: 'Floor' })}
              onChange={(id) => navigation.setParams({ floorId: id })}
            />
          </>
        )}
      </DayBar>
      {view === 'bookings' ? (
        <DayBookings query={bookings} types={kind.types} />
      ) : (
        <ResourceOffers bookings={bookings} kind={kind} />
      )}
    </PageViewColumn100vh>
  );
}
