import type { ReactNode } from 'react';

import { useIntl } from '#/components/intl';
import { SectionGroupFlatList } from '#/components/lists';
import { PageBodyNoData, PagedListEnd } from '#/components/page-bodies';
import { PageBodyQuery } from '#/components/page-query';
import type { Message } from '#/rules/intl';

import { usePagedItems } from './pages';

export function PagedList<Item extends object>({
  firstPath,
  name,
  rowHeight,
  renderRow,
  arrange = (items) => items,
  canRefresh = false,
  canRetry,
  emptyText,
  errorText,
}: {
  firstPath: string;
  /** Name of the items in a response. */
  name: string;
  rowHeight: number;
  renderRow: (row: { item: Item }) => ReactNode;
  arrange?: (items: Item[]) => Item[];
  canRefresh?: boolean;
  canRetry?: boolean;
  emptyText: Message;
  errorText: Message;
}) {
  const intl = useIntl();
  const { items, ...list } = usePagedItems<Item>(firstPath, name);
  return (
    <SectionGroupFlatList
      items={arrange(items)}
      rowHeight={rowHeight}
      renderRow={renderRow}
      refreshing={list.refreshing}
      onRefresh={canRefresh ? list.onRefresh : undefined}
      ListEmptyComponent={
        <PageBodyQuery query={list} canRetry={canRetry} errorText={errorText}>
          <PageBodyNoData text={intl.formatMessage(emptyText)} />
        </PageBodyQuery>
      }
      ListFooterComponent={<PagedListEnd {...list} />}
      onEndReached={list.loadMore}
    />
  );
}
