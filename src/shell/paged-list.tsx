import type { ReactNode } from 'react';

import { useIntl } from '#/components/intl';
import { SectionGroupFlatList } from '#/components/lists';
import { PageBodyNoData, PagedListEnd } from '#/components/page-bodies';
import { PageBodyQuery } from '#/components/page-query';
import type { Message } from '#/rules/intl';

import { usePagedItems } from './pages';

/** A list that loads more pages while scrolling. All rows have the same height. */
export function PagedList<Item extends object>({
  firstPath,
  name,
  rowHeight,
  renderRow,
  arrange = (items) => items,
  kept = [],
  canRefresh = false,
  canRetry,
  emptyText,
  errorText,
}: {
  /** Path of the first page. */
  firstPath: string;
  /** Name of the items in a response. */
  name: string;
  rowHeight: number;
  renderRow: (row: { item: Item }) => ReactNode;
  /** Sorts the items of all loaded pages. */
  arrange?: (items: Item[]) => Item[];
  /** Stored items to show without a connection. */
  kept?: Item[];
  /** Enables pull to refresh. */
  canRefresh?: boolean;
  canRetry?: boolean;
  emptyText: Message;
  errorText: Message;
}) {
  const intl = useIntl();
  const { items, ...list } = usePagedItems<Item>(firstPath, name);
  const isKept = items.length === 0 && Boolean(list.error) && kept.length > 0;
  return (
    <SectionGroupFlatList
      items={isKept ? kept : arrange(items)}
      rowHeight={rowHeight}
      renderRow={renderRow}
      refreshing={list.refreshing}
      onRefresh={canRefresh ? list.onRefresh : undefined}
      ListEmptyComponent={
        <PageBodyQuery query={list} canRetry={canRetry} errorText={errorText}>
          <PageBodyNoData text={intl.formatMessage(emptyText)} />
        </PageBodyQuery>
      }
      ListFooterComponent={
        <PagedListEnd {...list} {...(isKept && { hasMore: true, loadMore: list.retry })} />
      }
      onEndReached={list.loadMore}
    />
  );
}
