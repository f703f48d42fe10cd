import { ButtonRound, FAB } from '#/components/buttons';
import { MaterialIconPrimary } from '#/components/icons';
import { useIntl } from '#/components/intl';
import { ButtonFullWithPhoto } from '#/components/list-buttons';
import { FlatListWindowScroller } from '#/components/lists';
import { useNavigation, useRoute } from '#/components/navigation';
import { PageBodyNoData, PagedListEnd } from '#/components/page-bodies';
import { PageBodyQuery } from '#/components/page-query';
import { BUTTON_FULL_WITH_PHOTO_HEIGHT } from '#/components/row-heights';
import { TabsWithScene, type TabScene } from '#/components/tabs';
import { formatDate, formatTimeRelativeOrDate, getDateTimeConfig } from '#/rules/date-texts';
import { formatName } from '#/rules/names';
import { fillPath } from '#/rules/paths';
import type { Visit, VisitRequest } from '#/rules/records/visitors';
import { useBadges, useRefreshBadges } from '#/shell/badges';
import { useNow } from '#/shell/clock';
import { useOrganization } from '#/shell/location-loader';
import { LocationPage } from '#/shell/location-page';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';

import { getVisitHref } from './paths';
import { useVisitRequests, useVisits } from './queries';

export function PageOrganizationVisitorsMain() {
  const intl = useIntl();
  const register = useRegister();
  useTrackMixpanelPageViewedEvent({ page: 'Visitors' });
  return (
    <>
      <LocationPage titleText={intl.formatMessage({ id: 'hjKmuO', defaultMessage: 'Visitors' })}>
        <PageBody />
      </LocationPage>
      <FAB icon="add" aria-label={register.label} onPress={register.onPress} />
    </>
  );
}

function useRegister() {
  const intl = useIntl();
  const navigation = useNavigation();
  const { id: organizationId, timezoneId } = useOrganization();
  return {
    label: intl.formatMessage({ id: 'q9WXNW', defaultMessage: 'Register visit' }),
    onPress: () => navigation.navigate('ModalOrganizationVisitCreate', { organizationId, timezoneId }),
  };
}

function PageBody() {
  const intl = useIntl();
  const navigation = useNavigation();
  const { id: organizationId } = useOrganization();
  const { tab = 'visits' } = useRoute<{ tab?: string }>().params;
  useRefreshBadges({ organizationId, type: 'visitRequest' });
  const waiting = useBadges().filter(
    ({ organizationRef, type }) => type === 'visitRequest' && organizationRef === organizationId,
  );
  return (
    <TabsWithScene
      items={[
        { value: 'visits', title: intl.formatMessage({ id: 'AqRInY', defaultMessage: 'Visits' }) },
        {
          value: 'requests',
          title: intl.formatMessage({ id: 'MNFqIW', defaultMessage: 'Requests' }),
          badge: waiting.length,
        },
      ]}
      selected={tab}
      onChange={({ value }) => navigation.setParams({ tab: value })}
      renderScene={({ item, ...scene }) =>
        item.value === 'requests' ? <Requests {...scene} /> : <Visits {...scene} />
      }
    />
  );
}

type ListProps = Pick<TabScene, 'ListHeaderComponent'>;

const aboveButton = { paddingBottom: 80 };

function Visits(props: ListProps) {
  const intl = useIntl();
  const { id, timezoneId } = useOrganization();
  const { visits, ...list } = useVisits(id);
  return (
    <FlatListWindowScroller
      {...props}
      items={visits}
      rowHeight={BUTTON_FULL_WITH_PHOTO_HEIGHT}
      contentContainerStyle={aboveButton}
      renderRow={({ item }) => <RowItemVisit item={item} timezoneId={timezoneId} />}
      onEndReached={list.loadMore}
      ListFooterComponent={<PagedListEnd {...list} />}
      ListEmptyComponent={
        <PageBodyQuery query={list} canRetry={false}>
          <PageBodyNoData
            image={<MaterialIconPrimary name="directions-walk" size={60} />}
            title={intl.formatMessage({ id: 'QegE64', defaultMessage: 'No visits' })}
            text={intl.formatMessage({
              id: 'nBuwCM',
              defaultMessage:
                'Invite someone to visit you to speed up check-in and receive the arrival notification.',
            })}
            button={<ButtonRound {...useRegister()} />}
          />
        </PageBodyQuery>
      }
    />
  );
}

function Requests(props: ListProps) {
  const intl = useIntl();
  const { requests, ...query } = useVisitRequests(useOrganization().id);
  return (
    <FlatListWindowScroller
      {...props}
      items={requests}
      rowHeight={BUTTON_FULL_WITH_PHOTO_HEIGHT}
      contentContainerStyle={aboveButton}
      renderRow={({ item }) => <RowItemRequest item={item} />}
      ListEmptyComponent={
        <PageBodyQuery query={query} canRetry={false}>
          <PageBodyNoData
            image={<MaterialIconPrimary name="emoji-people" size={60} />}
            title={intl.formatMessage({ id: 'rdgExm', defaultMessage: 'No requests' })}
            text={intl.formatMessage({
              id: 'yOF7NA',
              defaultMessage: 'You will receive a notification when someone requests to visit you.',
            })}
          />
        </PageBodyQuery>
      }
    />
  );
}

function RowItemVisit({
  item: { date, id, locationRef, visitor },
  timezoneId,
}: {
  item: Visit;
  timezoneId?: string;
}) {
  const intl = useIntl();
  return (
    <ButtonFullWithPhoto
      label={formatName(visitor?.name, visitor?.surname)}
      description={formatDate(intl, date, getDateTimeConfig(timezoneId))}
      href={getVisitHref(locationRef ?? '', id)}
    />
  );
}

function RowItemRequest({
  item: { createDate, id, organizationRef, visitorName, visitorSurname },
}: {
  item: VisitRequest;
}) {
  const intl = useIntl();
  return (
    <ButtonFullWithPhoto
      label={formatName(visitorName, visitorSurname)}
      description={formatTimeRelativeOrDate(intl, createDate, useNow())}
      href={fillPath('/suite/organizations/:organizationId/visitors/requests/:visitRequestId', {
        organizationId: organizationRef,
        visitRequestId: id,
      })}
    />
  );
}
