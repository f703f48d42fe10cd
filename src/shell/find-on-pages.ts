import { PAGED_KEY } from './cache';
import { useNetworkFetchers } from './fetchers';
import { getPagePath, type ListPage } from './pages';

/** New or changed items are never further back. */
const MOST_PAGES = 5;

/** Finds an item on the first pages of a list, fetched anew. */
export function useFindOnPages() {
  const { fetchNetworkGet } = useNetworkFetchers();
  return async <Item>(
    firstPath: string,
    name: string,
    isIt: (item: Item) => boolean,
  ): Promise<Item | undefined> => {
    const pages: ListPage<string, Item>[] = [];
    let path: string | null = firstPath;
    while (path && pages.length < MOST_PAGES) {
      const page: ListPage<string, Item> = await fetchNetworkGet(path);
      const found = page[name]?.find(isIt);
      if (found) return found;
      pages.push(page);
      path = getPagePath(`${PAGED_KEY}${firstPath}`, pages);
    }
    return undefined;
  };
}
