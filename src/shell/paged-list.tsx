import type { ReactNode } from 'react';

import { useIntl } from '#/components/intl';
import { SectionGroupFlatList } from '#/components/lists';
import { PageBodyNoData, SpinnerOfPages } from '#/components/page-bodies';
import { PageBodyQuery } from '#/components/page-query';
import type { Message } from '#/rules/intl';

import { usePagedItems } from './pages';

/** A long history that loads page by page as the member scrolls. Its rows all have one height. */
export function PagedList<Item extends object>({
  firstPath,
  name,
  rowHeight,
  renderRow,
  arrange = (items) => items,
  canRefresh = false,
  emptyText,
  errorText,
  canRetry = false,
}: {
  /** Path of the first page, by which the cache knows the list. */
  firstPath: string;
  /** Under which name each page holds its items. */
  name: string;
  rowHeight: number;
  renderRow: (row: { item: Item }) => ReactNode;
  /** Sorts the items of all loaded pages. */
  arrange?: (items: Item[]) => Item[];
  /** The member can pull the list down to have it anew. */
  canRefresh?: boolean;
  emptyText: Message;
  errorText: Message;
  canRetry?: boolean;
}) {
  const intl = useIntl();
  const { items, ...list } = usePagedItems<Item>(firstPath, name);
  return (
    <SectionGroupFlatList
      items={arrange(items)}
      rowHeight={rowHeight}
      renderRow={renderRow}
      refreshing={list.isRefreshing}
      onRefresh={canRefresh ? list.refresh : undefined}
      ListEmptyComponent={
        <PageBodyQuery query={list} errorText={errorText} canRetry={canRetry}>
          <PageBodyNoData text={intl.formatMessage(emptyText)} />
        </PageBodyQuery>
      }
      ListFooterComponent={<SpinnerOfPages {...list} />}
      onEndReached={list.loadMore}
    />
  );
}
