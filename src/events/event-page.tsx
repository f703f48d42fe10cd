import { StyleSheet } from 'react-native';

import { PaymentProcessing } from '#/checkout/public';
import { ButtonBigPrimary, ButtonBigWrapperWithPadding8 } from '#/components/buttons';
import { HeaderForPages } from '#/components/headers';
import { withImageViewer, type ImageViewerInputs } from '#/components/image-viewer';
import { useIntl } from '#/components/intl';
import { SectionGroup, ViewStickyBottom } from '#/components/layout';
import { ButtonFullWithPhoto } from '#/components/list-buttons';
import { InfiniteList } from '#/components/lists';
import { useRoute } from '#/components/navigation';
import { SectionCover } from '#/components/page-heads';
import { usePullToRefresh } from '#/components/pull';
import { SectionDescription } from '#/components/rich-text/description';
import { TextUniversalSubheadSecondary } from '#/components/texts';
import { shareLink } from '#/device/share';
import { getEventInterval } from '#/rules/events';
import { getUserLabel, isStringTrimmedEmpty } from '#/rules/names';
import { fillPath } from '#/rules/paths';
import type { Event, EventTicket } from '#/rules/records/events';
import { useNow } from '#/shell/clock';
import { useOrganization } from '#/shell/location-loader';
import { LocationPage } from '#/shell/location-page';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';
import { useNetworkDomain } from '#/shell/queries';
import { PageBodyRecord } from '#/shell/record-page';

import { TextEventCanceled } from './event-summary';
import { useJoinButton } from './join-button';
import { getEventHref } from './paths';
import { useEvent, useEventTickets } from './queries';

export function PageOrganizationEventDetails() {
  useTrackMixpanelPageViewedEvent({ page: 'Event' });
  return (
    <LocationPage>
      <PageBody />
    </LocationPage>
  );
}

function PageBody() {
  const domain = useNetworkDomain();
  const { id: organizationId } = useOrganization();
  const { eventId } = useRoute<{ eventId: string }>().params;
  const query = useEvent({ eventId, organizationId });
  const share = () =>
    shareLink({
      properties: { eventId, organizationId },
      url: domain + getEventHref({ id: eventId, locationRef: organizationId }),
    });
  return (
    <>
      <HeaderForPages
        titleText={query.record?.title}
        rightButtons={query.record && [{ icon: 'share', onPress: share }]}
      />
      <PageBodyRecord
        query={query}
        notFoundText={{ id: '34RMtb', defaultMessage: 'The event does not exist or was deleted.' }}
      >
        {(event) => <PageBodyEvent event={event} eventQuery={query} />}
      </PageBodyRecord>
    </>
  );
}

type EventProps = { event: Event };

const PageBodyEvent = withImageViewer(function PageBodyEvent({
  event,
  eventQuery,
  onImageOpenPress,
}: EventProps & ImageViewerInputs & { eventQuery: ReturnType<typeof useEvent> }) {
  const intl = useIntl();
  const tickets = useEventTickets(event.id);
  const hasAttendees = Number(event.attendees) > 0;
  const attendees = intl.formatMessage({ id: '2ow9Um', defaultMessage: 'Attendees' });
  const { isProcessing, ...joinButton } = useJoinButton({ event, eventQuery, tickets });
  const pull = usePullToRefresh(async () => {
    await tickets.mutate();
    await eventQuery.mutate();
  });
  return (
    <>
      <InfiniteList
        data={hasAttendees ? tickets.tickets.filter(({ role }) => role === 'attendee') : []}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => <ButtonPerson ticket={item} />}
        contentContainerStyle={styles.content}
        refreshing={pull.refreshing}
        onRefresh={tickets.ownTicket ? pull.onRefresh : null}
        ListHeaderComponent={
          <>
            <SectionCover
              title={event.title}
              url={event.media?.[0]?.url}
              onImageOpenPress={onImageOpenPress}
            />
            <SectionFacts event={event} />
            <SectionDescription
              locale={event.locale}
              markdown={event.description}
              translationPath={fillPath('/events/v1.0/:id/translation', { id: event.id })}
            />
            <SectionHosts hosts={tickets.tickets.filter(({ role }) => role === 'host')} />
            {hasAttendees && (
              <SectionGroup
                hideMarginBottom
                header={`${attendees} (${event.attendees})`}
                isLoading={tickets.isLoading}
              />
            )}
          </>
        }
      />
      {event.applicationType === 'purchase' && (
        <ViewStickyBottom>
          <ButtonBigWrapperWithPadding8>
            {isProcessing ? <PaymentProcessing /> : <ButtonBigPrimary {...joinButton} />}
          </ButtonBigWrapperWithPadding8>
        </ViewStickyBottom>
      )}
    </>
  );
});

function SectionFacts({ event: { cancelDate, endDate, startDate, venue } }: EventProps) {
  const intl = useIntl();
  const { timezoneId } = useOrganization();
  return (
    <SectionGroup>
      {isStringTrimmedEmpty(venue) ? null : (
        <TextUniversalSubheadSecondary isPaddingLeftAndroid>{venue}</TextUniversalSubheadSecondary>
      )}
      {cancelDate ? <TextEventCanceled /> : null}
      <TextUniversalSubheadSecondary isPaddingLeftAndroid>
        {getEventInterval({
          dateEnd: endDate,
          dateNow: useNow(),
          dateStart: startDate,
          intl,
          timezoneId,
        })}
      </TextUniversalSubheadSecondary>
    </SectionGroup>
  );
}

function SectionHosts({ hosts }: { hosts: EventTicket[] }) {
  const intl = useIntl();
  if (hosts.length === 0) return null;
  return (
    <SectionGroup header={intl.formatMessage({ id: 'swRudj', defaultMessage: 'Hosts' })}>
      {hosts.map((ticket) => (
        <ButtonPerson key={ticket.id} ticket={ticket} />
      ))}
    </SectionGroup>
  );
}

function ButtonPerson({ ticket: { id, user } }: { ticket: EventTicket }) {
  const intl = useIntl();
  const { id: organizationId } = useOrganization();
  return (
    <ButtonFullWithPhoto
      href={fillPath('/suite/organizations/:organizationId/events/ticket/:ticketId', {
        organizationId,
        ticketId: id,
      })}
      {...getUserLabel({ intl, user })}
    />
  );
}

const styles = StyleSheet.create({ content: { paddingBottom: 16 } });
