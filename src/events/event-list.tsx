import { StyleSheet } from 'react-native';

import { useIntl } from '#/components/intl';
import { InfiniteList } from '#/components/lists';
import { PageBodyNoData, PagedListEnd } from '#/components/page-bodies';
import { PageBodyQuery } from '#/components/page-query';
import { isStringTrimmedEmpty } from '#/rules/names';
import type { Event } from '#/rules/records/events';
import type { Organization } from '#/rules/records/locations';
import { listSearch } from '#/rules/search';
import { useFillScreen } from '#/shell/pages';

import { ButtonEventForList } from './event-card';
import { useSearchedEvents, type useEvents } from './queries';

export const getFilteredEvents = listSearch<Event>({
  title: ({ title }) => title,
  description: ({ description }) => description,
  venue: ({ venue }) => venue,
});

export function EventsList({
  events,
  searchValue = '',
  timezoneId,
}: {
  events: ReturnType<typeof useEvents>;
  searchValue?: string;
  timezoneId?: string;
}) {
  const intl = useIntl();
  const found = getFilteredEvents(events.items, searchValue);
  const isSearch = !isStringTrimmedEmpty(searchValue);
  const { isSearching } = useFillScreen(events, isSearch ? found.length : Infinity);
  return (
    <InfiniteList
      data={found}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => <ButtonEventForList event={item} timezoneId={timezoneId} />}
      initialNumToRender={4}
      contentContainerStyle={styles.content}
      keyboardShouldPersistTaps="handled"
      refreshing={events.refreshing}
      onRefresh={isSearch ? undefined : events.onRefresh}
      onEndReached={events.loadMore}
      ListFooterComponent={<PagedListEnd {...events} isLoadingMore={events.isLoadingMore || isSearching} />}
      ListEmptyComponent={
        <PageBodyQuery
          query={{ ...events, isLoading: events.isLoading || events.refreshing || isSearching }}
          errorText={{ id: 'YJX+r0', defaultMessage: "Couldn't load" }}
        >
          {isSearch ? (
            <PageBodyNoData text={intl.formatMessage({ id: 'bz4Mm+', defaultMessage: 'Nothing found' })} />
          ) : (
            <PageBodyNoData
              title={intl.formatMessage({ id: 'xPFOlw', defaultMessage: 'No events' })}
              text={intl.formatMessage({ id: 'p/4VQk', defaultMessage: 'Easily find and join events here.' })}
            />
          )}
        </PageBodyQuery>
      }
    />
  );
}

export function EventsSearch({
  organization: { id, timezoneId },
  searchValue,
}: {
  organization: Organization;
  searchValue: string;
}) {
  return <EventsList events={useSearchedEvents(id)} searchValue={searchValue} timezoneId={timezoneId} />;
}

const styles = StyleSheet.create({ content: { paddingVertical: 8 } });
