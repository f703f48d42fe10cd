import { ButtonRoundUniversal, ButtonsRowColumn } from '#/components/buttons';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ButtonFull } from '#/components/list-buttons';
import { InfiniteList } from '#/components/lists';
import { useNavigation, useRoute } from '#/components/navigation';
import { PageBodyLoading, SectionLoadError, PagedListEnd } from '#/components/page-bodies';
import { useGuides } from '#/locations/public';
import { isUnexpectedError } from '#/rules/exceptions';
import { fillPath } from '#/rules/paths';
import type { Guide } from '#/rules/records/guides';
import { useBadges, useRefreshBadges } from '#/shell/badges';
import { useOrganization } from '#/shell/location-loader';
import { LocationPage } from '#/shell/location-page';
import { useMemberAction } from '#/shell/member-action';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';

import { useTickets } from './queries';
import { selectTickets, type TicketFilters } from './ticket-filters';
import { ButtonTicket } from './ticket-row';

export function PageOrganizationSupportMain() {
  const intl = useIntl();
  const organizationId = useOrganization().id;
  useTrackMixpanelPageViewedEvent({ page: 'Support' });
  useRefreshBadges({ organizationId, type: 'ticket' });
  return (
    <LocationPage titleText={intl.formatMessage({ id: 'HqRNN8', defaultMessage: 'Support' })}>
      <PageBodySupport organizationId={organizationId} />
    </LocationPage>
  );
}

function PageBodySupport({ organizationId }: { organizationId: string }) {
  const navigation = useNavigation();
  // Not in `SectionTicketCreate`, which unmounts during a sign-in and would forget the press.
  const createTicket = useMemberAction(() =>
    navigation.navigate('ModalOrganizationSupportTicketCreate', { organizationId }),
  );
  const { items, ...tickets } = useTickets(organizationId);
  const { guides } = useGuides(organizationId);
  const filters = useRoute<TicketFilters>().params;
  const badges = useBadges().filter(({ type }) => type === 'ticket');
  const unseen = new Set(badges.map(({ ticketRef }) => ticketRef));
  const isEmpty = items.length === 0;
  if (isEmpty && (tickets.isLoading || tickets.refreshing)) return <PageBodyLoading />;
  const hasFailed = isEmpty && isUnexpectedError(tickets.error);
  return (
    <InfiniteList
      data={selectTickets(items, filters)}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => <ButtonTicket isUnseen={unseen.has(item.id)} ticket={item} />}
      refreshing={tickets.refreshing}
      onRefresh={tickets.onRefresh}
      ListHeaderComponent={
        <>
          <SectionSupportGuides guides={guides} />
          <SectionTicketCreate isFirst={isEmpty && !hasFailed} onTicketCreateOpen={createTicket} />
        </>
      }
      ListFooterComponent={
        hasFailed ? (
          <SectionLoadError error={tickets.error} onRetry={tickets.retry} />
        ) : (
          <PagedListEnd {...tickets} />
        )
      }
    />
  );
}

const GUIDES_MAX = 4;

function SectionSupportGuides({ guides }: { guides: Guide[] }) {
  const intl = useIntl();
  const navigation = useNavigation();
  if (guides.length === 0) return null;
  return (
    <SectionGroup
      isPaddingLeftAndroid={false}
      header={intl.formatMessage({ id: '0OwrsE', defaultMessage: 'Guides' })}
    >
      <ButtonsRowColumn>
        <ButtonRoundUniversal
          typeAndroid="outlined"
          label={intl.formatMessage({ id: 'sQWbUI', defaultMessage: 'Search guides' })}
          onPress={() => navigation.navigate('ModalOrganizationGuidesSearch', { guides })}
        />
      </ButtonsRowColumn>
      {guides.slice(0, GUIDES_MAX).map(({ id, organizationRef, title }) => (
        <ButtonFull
          key={id}
          isSmallAndroid
          label={title ?? ''}
          href={fillPath('/suite/organizations/:organizationRef/information/guide/:id', {
            id,
            organizationRef,
          })}
        />
      ))}
    </SectionGroup>
  );
}

function SectionTicketCreate({
  isFirst,
  onTicketCreateOpen,
}: {
  isFirst: boolean;
  onTicketCreateOpen: () => void;
}) {
  const intl = useIntl();
  return (
    <SectionGroup
      hideMarginBottom
      isPaddingLeftAndroid={false}
      header={intl.formatMessage({ id: 'support-tickets', defaultMessage: 'Tickets' })}
      footer={
        isFirst &&
        intl.formatMessage({
          id: 'BjnzWS',
          defaultMessage: 'Create a ticket if you want to report an issue or share feedback.',
        })
      }
    >
      <ButtonsRowColumn>
        <ButtonRoundUniversal
          typeAndroid="outlined"
          label={intl.formatMessage({ id: 'ABDljA', defaultMessage: 'Create ticket' })}
          onPress={() => onTicketCreateOpen()}
        />
      </ButtonsRowColumn>
    </SectionGroup>
  );
}
