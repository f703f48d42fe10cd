import { fillPath } from '#/rules/paths';
import type { Offer, OfferCategory } from '#/rules/records/offers';
import { usePagedItems, type ListAnswer } from '#/shell/pages';
import { useFindCachedRecords, useRecord } from '#/shell/records';
import { useQuery } from '#/shell/request-cache';

export type CatalogueSource = {
  categoriesPath: string;
  offersPath: string;
  name: string;
  listName: string;
};

function getOffersPath({ offersPath }: CatalogueSource, locationRef: string): string {
  return fillPath(offersPath, {}, { locationRef, limit: 100 });
}

export function useCategories({ categoriesPath }: CatalogueSource, locationRef: string) {
  return useQuery<ListAnswer<'categories', OfferCategory>>(fillPath(categoriesPath, {}, { locationRef }));
}

export function useOffers<Item extends Offer>(source: CatalogueSource, locationId: string) {
  return usePagedItems<Item>(getOffersPath(source, locationId), source.listName, { loadsAll: true });
}

export function useCategory<Item extends Offer>(
  source: CatalogueSource,
  { categoryId, locationId }: { categoryId: string; locationId: string },
) {
  const findCachedRecords = useFindCachedRecords();
  const category = useRecord<OfferCategory>({
    path: `${source.categoriesPath}/${fillPath(':categoryId', { categoryId })}`,
    name: 'category',
    id: categoryId,
    list: { path: fillPath(source.categoriesPath, {}, { locationRef: locationId }), name: 'categories' },
    isHiddenByFailure: true,
  });
  const { items, ...offers } = usePagedItems<Item>(
    fillPath(source.offersPath, {}, { categoryRef: categoryId, limit: 100 }),
    source.listName,
    { loadsAll: true },
  );
  const isAnswered = items.length > 0 || !(offers.isLoading || offers.error);
  const list = { path: getOffersPath(source, locationId), name: source.listName };
  const listed = isAnswered
    ? items
    : findCachedRecords<Item>(list).filter(({ categoryRef }) => categoryRef === categoryId);
  return { category, offers: { ...offers, items: listed } };
}

export function useOffer<Item extends Offer>(
  source: CatalogueSource,
  { id, locationId }: { id: string; locationId: string },
) {
  return useRecord<Item>({
    path: `${source.offersPath}/${fillPath(':id', { id })}`,
    name: source.name,
    id,
    list: { path: getOffersPath(source, locationId), name: source.listName },
    isHiddenByFailure: true,
  });
}

export function useOffersBeside<Item extends Offer>(source: CatalogueSource, offer: Item): Item[] {
  const findCachedRecords = useFindCachedRecords();
  const { categoryRef, id, locationRef } = offer;
  const { data } = useQuery<ListAnswer<string, Item>>(
    categoryRef && fillPath(source.offersPath, {}, { categoryRef, limit: 10 }),
  );
  const list = { path: getOffersPath(source, locationRef), name: source.listName };
  const items = data ? (data[source.listName] ?? []) : findCachedRecords<Item>(list);
  return categoryRef ? items.filter((item) => item.categoryRef === categoryRef && item.id !== id) : [];
}
