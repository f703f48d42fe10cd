import { useState, type ReactNode } from 'react';
import useSWRInfinite from 'swr/infinite';

import { useIntl } from '#/components/intl';
import { SectionGroupFlatList } from '#/components/layout';
import { PageBodyError, PageBodyLoading, PageBodyNoData, SpinnerWithMargin8 } from '#/components/page-bodies';
import type { Message } from '#/rules/intl';
import { getLoadErrorTexts } from '#/rules/load-errors';

import { getPageKey, type ListPage } from './request-cache';

/** A long history that loads page by page as the member scrolls. Its rows all have one height. */
export function PagedList<Name extends string, Item>({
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
  name: Name;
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
  } = useSWRInfinite<ListPage<Name, Item>>(getPageKey(firstPath), {
    revalidateFirstPage: false,
    revalidateOnFocus: false,
    revalidateOnMount: true,
  });
  const isLoadingMore = pages.length > 0 && pages.length < size;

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
      <PageBodyError
        {...getLoadErrorTexts(error, errorText, intl)}
        onRetry={canRetry ? () => void retry() : undefined}
      />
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
        if (!isLoadingMore && pages.at(-1)?.searchQueryNext) void setSize(size + 1);
      }}
    />
  );
}
