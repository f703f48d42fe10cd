import { useState, type ReactNode } from 'react';

import { useIntl } from '#/components/intl';
import { SectionGroupFlatList } from '#/components/lists';
import {
  PageBodyLoadError,
  PageBodyLoading,
  PageBodyNoData,
  SpinnerWithMargin8,
} from '#/components/page-bodies';
import type { Message } from '#/rules/intl';

import { getPageKey, useEditPages, usePages, type ListPage } from './request-cache';

/** A long history that loads page by page as the member scrolls. Its rows all have one height. */
export function PagedList<Item>({
  firstPath,
  name,
  rowHeight,
  renderRow,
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
  emptyText: Message;
  errorText: Message;
  canRetry?: boolean;
}) {
  const intl = useIntl();
  const [isRetrying, setIsRetrying] = useState(false);
  const {
    data: pages = [],
    error,
    isLoading,
    setSize,
    size,
  } = usePages<ListPage<string, Item>>(getPageKey(firstPath));
  // The list may have become shorter than the pages that were once asked for.
  const hasMore = Boolean(pages.at(-1)?.searchQueryNext);
  const isLoadingMore = hasMore && pages.length < size;

  const retry = async () => {
    setIsRetrying(true);
    await setSize(1);
    setIsRetrying(false);
  };
  const getEmptyBody = () => {
    // The cache tries again by itself too; the error stays in view meanwhile.
    if (isRetrying || (isLoading && !error)) return <PageBodyLoading />;
    if (!error) return <PageBodyNoData text={intl.formatMessage(emptyText)} />;
    return (
      <PageBodyLoadError error={error} text={errorText} onRetry={canRetry ? () => void retry() : undefined} />
    );
  };

  return (
    <SectionGroupFlatList
      items={pages.flatMap((page): Item[] => page[name] ?? [])}
      rowHeight={rowHeight}
      renderRow={renderRow}
      ListEmptyComponent={getEmptyBody()}
      ListFooterComponent={isLoadingMore ? <SpinnerWithMargin8 /> : undefined}
      onEndReached={() => {
        if (hasMore && !isLoadingMore) void setSize(size + 1);
      }}
    />
  );
}

/** Puts the changed copy of an item in its place in a paged list that may be cached; nothing is fetched. */
export function useReplaceItem() {
  const editPages = useEditPages();
  return <Item extends { id: string }>(firstPath: string, name: string, item: Item) => {
    const replace = (items?: Item[] | null) => items?.map((other) => (other.id === item.id ? item : other));
    editPages<ListPage<string, Item>>(firstPath, (pages) =>
      pages.map((page) => Object.assign({}, page, { [name]: replace(page[name]) })),
    );
  };
}
