import { PAGED_KEY } from './cache';
import { useEditPages, type ListAnswer, type ListPage } from './pages';
import { useRequestCache } from './request-cache';

type Identified = { id: string };

export function useEditRecords() {
  const { cache, mutate } = useRequestCache();
  const editPages = useEditPages();

  /** While the first response loads, refetches instead: the response may be from before the change. */
  const editAnswer = <Answer extends object>(path: string, edit: (answer: Answer) => Answer) => {
    const entry = cache.get(path);
    if (entry?.data !== undefined) void mutate(path, edit(entry.data as Answer), { revalidate: false });
    else if (entry?.isValidating) void mutate(path);
  };

  /** Edits every cached list of a family, such as "/events/tickets/v1?", paged or not. */
  const editLists = <Item>(family: string, name: string, edit: (items: Item[]) => Item[]) => {
    const editItems = <Page extends ListAnswer<string, Item>>(page: Page): Page => {
      const items = page[name] ?? [];
      const edited = edit(items);
      return edited === items ? page : { ...page, [name]: edited };
    };
    for (const key of Array.from(cache.keys())) {
      if (key.startsWith(family)) editAnswer<ListAnswer<string, Item>>(key, editItems);
      if (!key.startsWith(`${PAGED_KEY}${family}`)) continue;
      editPages<ListPage<string, Item>>(key.slice(PAGED_KEY.length), (pages) => pages.map(editItems));
    }
  };

  const changeRecord = <Item extends Identified>(
    family: string,
    name: string,
    id: string,
    change: (record: Item) => Item,
  ) =>
    editLists<Item>(family, name, (items) =>
      items.some((item) => item.id === id)
        ? items.map((item) => (item.id === id ? change(item) : item))
        : items,
    );

  return {
    editAnswer,
    /** `change` must be idempotent, see `useEditPages`. */
    changeRecord,
    replaceRecord<Item extends Identified>(family: string, name: string, record: Item) {
      changeRecord<Item>(family, name, record.id, () => record);
    },
    changeInOwnAnswer<Item extends object>(path: string, name: string, change: (record: Item) => Item) {
      editAnswer<Partial<Record<string, Item | null>>>(path, (answer) => {
        const record = answer[name];
        return record ? { ...answer, [name]: change(record) } : answer;
      });
    },
    removeRecord(family: string, name: string, id: string) {
      editLists<Identified>(family, name, (items) =>
        items.some((item) => item.id === id) ? items.filter((item) => item.id !== id) : items,
      );
    },
    addRecord<Item extends Identified>(
      listPath: string,
      name: string,
      record: Item,
      { at = 'end' }: { at?: 'start' | 'end' } = {},
    ) {
      const add = (items: Item[]) => (at === 'start' ? [record, ...items] : [...items, record]);
      const { id } = record;
      const isIn = (page: ListAnswer<string, Item>) => page[name]?.some((item) => item.id === id) ?? false;
      editPages<ListPage<string, Item>>(listPath, (pages) =>
        pages.some(isIn)
          ? pages
          : pages.map((page, index) => (index === 0 ? { ...page, [name]: add(page[name] ?? []) } : page)),
      );
      editAnswer<ListAnswer<string, Item>>(listPath, (answer) =>
        isIn(answer) ? answer : { ...answer, [name]: add(answer[name] ?? []) },
      );
    },
  };
}
