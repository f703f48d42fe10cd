import { useIntl } from '#/components/intl';
import { PageViewColumn100vh } from '#/components/layout';
import { useNavigation, useRoute } from '#/components/navigation';
import { useOpenSearch } from '#/components/search-modal';
import { fillPath } from '#/rules/paths';
import { useMarkSeen } from '#/shell/badges';
import { useHasAccess, useOrganization } from '#/shell/location-loader';
import { LocationPage } from '#/shell/location-page';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';

import { EventsCalendar, useShownMonth } from './calendar';
import { EventsList, EventsSearch } from './event-list';
import { useEvents } from './queries';

export function PageOrganizationEventsMain() {
  const intl = useIntl();
  const navigation = useNavigation();
  const openSearch = useOpenSearch();
  const organization = useOrganization();
  const { id: organizationId, timezoneId } = organization;
  const { q, view } = useRoute<{ q?: string; view?: string }>().params;
  const isCalendar = view === 'calendar';
  const hasAccess = useHasAccess();
  const events = useEvents(hasAccess ? organizationId : null);
  // Preloads the calendar while the list shows.
  const month = useShownMonth();
  useTrackMixpanelPageViewedEvent({ page: 'Events' });

  const title = intl.formatMessage({ id: 'ZvKSfJ', defaultMessage: 'Events' });
  useMarkSeen(
    events.answerCount > 0
      ? fillPath('/notifications/badges/v1.0/events', {}, { organizationRef: organizationId })
      : null,
    ({ organizationRef, type }) => type === 'event' && organizationRef === organizationId,
  );

  return (
    <LocationPage
      titleText={title}
      rightButtons={[
        {
          icon: isCalendar ? 'view-list' : 'calendar-view-month',
          label: isCalendar ? title : intl.formatMessage({ id: 'Coy6SH', defaultMessage: 'Calendar' }),
          onPress: () => navigation.setParams({ view: isCalendar ? 'events' : 'calendar' }),
        },
        {
          icon: 'search',
          onPress: () =>
            openSearch(({ searchValue }) => (
              <EventsSearch organization={organization} searchValue={searchValue} />
            )),
        },
      ]}
    >
      <PageViewColumn100vh>
        {isCalendar ? (
          <EventsCalendar month={month} searchValue={q} />
        ) : (
          <EventsList events={events} searchValue={q} timezoneId={timezoneId} />
        )}
      </PageViewColumn100vh>
    </LocationPage>
  );
}
