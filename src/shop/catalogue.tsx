import type { ComponentProps } from 'react';

import { ButtonFlat } from '#/components/buttons';
import { CardGridPage, CardRow } from '#/components/card-lists';
import { HeaderForPages } from '#/components/headers';
import { useIntl } from '#/components/intl';
import {
  PageBodySections,
  SectionGroupTransparent,
  SectionSeparator,
  useSafeAreaWidth,
} from '#/components/layout';
import { PageBodyNoData, SectionItemNotFound, PagedListEnd } from '#/components/page-bodies';
import { PageBodyQuery } from '#/components/page-query';
import { getCardGridLayout, getCardRowLayout, PictureCard } from '#/components/picture-cards';
import { useOpenSearch } from '#/components/search-modal';
import type { Message } from '#/rules/intl';
import { isStringTrimmedEmpty } from '#/rules/names';
import { fillPath } from '#/rules/paths';
import type { Organization } from '#/rules/records/locations';
import type { NotificationBadgeType } from '#/rules/records/notifications';
import type { Offer, OfferCategory } from '#/rules/records/offers';
import type { RoleType } from '#/rules/records/roles';
import { compareByUpdate } from '#/rules/shop';
import { compareByName } from '#/rules/text-order';
import { useMarkSeen } from '#/shell/badges';
import { useOrganization, useRoleType } from '#/shell/location-loader';
import { LocationPage } from '#/shell/location-page';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';
import { PageBodyRecord } from '#/shell/record-page';

import { useCategories, useCategory, useOffers, type CatalogueSource } from './queries';

type CardKind = ComponentProps<typeof PictureCard>['kind'];

export type Place = { organization: Organization; roleType?: RoleType };

/** The differences between the shop and the benefits. */
export type Catalogue<Item extends Offer> = {
  source: CatalogueSource;
  folder: string;
  offerFolder: string;
  pages: { home: string; category: string; offer: string };
  title: Message;
  badge: { type: NotificationBadgeType; path: string };
  cards: { featured: CardKind; row: CardKind; grid: CardKind };
  isSeparated: boolean;
  useSubtitle: (place: Place) => (item: Item) => string | undefined;
  search: (items: readonly Item[], query: string) => readonly Item[];
  emptyTitle: Message;
  emptyText: Message;
  categoriesError: Message;
  offersError: Message;
  canRetryCategory: boolean;
  noCategory: Message;
};

export function CatalogueHome<Item extends Offer>({
  catalogue,
  searchValue = '',
}: {
  catalogue: Catalogue<Item>;
  searchValue?: string;
}) {
  const intl = useIntl();
  const openSearch = useOpenSearch();
  const place = { organization: useOrganization(), roleType: useRoleType() };
  useTrackMixpanelPageViewedEvent({ page: catalogue.pages.home });
  const search = () =>
    openSearch(({ searchValue: typed }) => (
      <CatalogueSearch catalogue={catalogue} place={place} searchValue={typed} />
    ));
  return (
    <LocationPage
      titleText={intl.formatMessage(catalogue.title)}
      rightButtons={[{ icon: 'search', onPress: search }]}
    >
      <HomeBody catalogue={catalogue} place={place} searchValue={searchValue} />
    </LocationPage>
  );
}

type Shown<Item extends Offer> = { catalogue: Catalogue<Item>; place: Place };

function HomeBody<Item extends Offer>({
  catalogue,
  place,
  searchValue,
}: Shown<Item> & { searchValue: string }) {
  const intl = useIntl();
  const { source, badge } = catalogue;
  const { id: locationId } = place.organization;
  const categories = useCategories(source, locationId);
  const { items, ...offers } = useOffers<Item>(source, locationId);
  useMarkSeen(
    offers.answerCount > 0 ? fillPath(badge.path, {}, { organizationRef: locationId }) : null,
    ({ organizationRef, type }) => organizationRef === locationId && type === badge.type,
    offers.answerCount,
  );

  const shown = (categories.data?.categories ?? []).filter(({ id }) =>
    items.some(({ categoryRef }) => categoryRef === id),
  );
  if (shown.length > 0 && isStringTrimmedEmpty(searchValue)) {
    return (
      <CatalogueRows catalogue={catalogue} categories={shown} items={items} list={offers} place={place} />
    );
  }
  const retryAll = () => {
    categories.retry();
    offers.retry();
  };
  const failure = categories.error ?? (items.length === 0 ? offers.error : undefined);
  if (shown.length === 0 && (categories.isLoading || offers.isLoading || failure)) {
    return (
      <PageBodyQuery
        query={{ error: failure, isLoading: categories.isLoading || offers.isLoading, retry: retryAll }}
        errorText={categories.error ? catalogue.categoriesError : catalogue.offersError}
      />
    );
  }
  if (!isStringTrimmedEmpty(searchValue)) {
    return <CatalogueSearch catalogue={catalogue} place={place} searchValue={searchValue} />;
  }
  return (
    <PageBodyNoData
      title={intl.formatMessage(catalogue.emptyTitle)}
      text={intl.formatMessage(catalogue.emptyText)}
    />
  );
}

function CatalogueRows<Item extends Offer>({
  catalogue,
  categories,
  items,
  list,
  place,
}: Shown<Item> & {
  categories: OfferCategory[];
  items: Item[];
  list: ComponentProps<typeof PagedListEnd>;
}) {
  const intl = useIntl();
  const { cards, folder, isSeparated } = catalogue;
  const { id: organizationId } = place.organization;
  const ordered = [...items].sort(compareByUpdate);
  const featured = ordered.filter((item) => item.featured && item.locationRef === organizationId);
  return (
    <PageBodySections>
      {featured.length > 0 && (
        <>
          <OfferRow catalogue={catalogue} items={featured} kind={cards.featured} place={place} />
          {isSeparated && <SectionSeparator styleInsetHorizontal={0} />}
        </>
      )}
      {categories.map(({ id, title }) => (
        <SectionGroupTransparent
          key={id}
          header={title}
          hideMarginBottom={isSeparated}
          buttonRight={
            <ButtonFlat
              label={intl.formatMessage({ id: '078WAr', defaultMessage: 'See all' })}
              href={fillPath('/suite/organizations/:organizationId/:folder/:id', {
                organizationId,
                folder,
                id,
              })}
            />
          }
        >
          <OfferRow
            catalogue={catalogue}
            items={ordered.filter(({ categoryRef }) => categoryRef === id)}
            kind={cards.row}
            place={place}
          />
          {isSeparated && <SectionSeparator />}
        </SectionGroupTransparent>
      ))}
      <PagedListEnd {...list} />
    </PageBodySections>
  );
}

function OfferRow<Item extends Offer>({
  catalogue,
  items,
  kind,
  place,
}: Shown<Item> & { items: Item[]; kind: CardKind }) {
  const renderCard = useCards(catalogue, place);
  return (
    <CardRow
      {...getCardRowLayout(kind, useSafeAreaWidth())}
      items={items}
      renderCard={(item) => renderCard(item, kind)}
    />
  );
}

export function CatalogueCategory<Item extends Offer>({
  catalogue,
  categoryId,
}: {
  catalogue: Catalogue<Item>;
  categoryId: string;
}) {
  const place = { organization: useOrganization(), roleType: useRoleType() };
  useTrackMixpanelPageViewedEvent({ page: catalogue.pages.category });
  return (
    <LocationPage>
      <CategoryBody catalogue={catalogue} categoryId={categoryId} place={place} />
    </LocationPage>
  );
}

function CategoryBody<Item extends Offer>({
  catalogue,
  categoryId,
  place,
}: Shown<Item> & { categoryId: string }) {
  const intl = useIntl();
  const { category, offers } = useCategory<Item>(catalogue.source, {
    categoryId,
    locationId: place.organization.id,
  });
  return (
    <>
      <HeaderForPages titleText={category.record?.title} />
      <PageBodyRecord
        query={{ ...category, retry: () => void [category, offers].forEach(({ retry }) => retry()) }}
        canRetry={catalogue.canRetryCategory}
        errorText={catalogue.offersError}
        notFoundText={catalogue.noCategory}
      >
        {() =>
          offers.items.length > 0 ? (
            <OfferGrid
              catalogue={catalogue}
              items={[...offers.items].sort(compareByName)}
              list={offers}
              place={place}
            />
          ) : (
            <PageBodyQuery query={offers} errorText={catalogue.offersError}>
              <PageBodyNoData
                title={intl.formatMessage(catalogue.emptyTitle)}
                text={intl.formatMessage(catalogue.emptyText)}
              />
            </PageBodyQuery>
          )
        }
      </PageBodyRecord>
    </>
  );
}

function CatalogueSearch<Item extends Offer>({
  catalogue,
  place,
  searchValue,
}: Shown<Item> & { searchValue: string }) {
  const { items, ...offers } = useOffers<Item>(catalogue.source, place.organization.id);
  const found = catalogue.search(items, searchValue);
  if (found.length > 0) return <OfferGrid catalogue={catalogue} items={found} list={offers} place={place} />;
  // Matches may be on pages that haven't loaded yet.
  const isSearching = offers.isLoading || (offers.hasMore && !offers.error);
  return (
    <PageBodyQuery
      query={{ ...offers, isLoading: isSearching }}
      errorText={items.length === 0 ? catalogue.offersError : undefined}
    >
      <SectionItemNotFound />
    </PageBodyQuery>
  );
}

function OfferGrid<Item extends Offer>({
  catalogue,
  items,
  list,
  place,
}: Shown<Item> & { items: readonly Item[]; list: ComponentProps<typeof PagedListEnd> }) {
  const { grid } = catalogue.cards;
  const renderCard = useCards(catalogue, place);
  return (
    <CardGridPage
      {...getCardGridLayout(grid, useSafeAreaWidth())}
      footer={<PagedListEnd {...list} />}
      items={items}
      renderCard={(item) => renderCard(item, grid)}
    />
  );
}

export function useCards<Item extends Offer>(catalogue: Catalogue<Item>, place: Place) {
  const getSubtitle = catalogue.useSubtitle(place);
  const pattern = `/suite/organizations/:organizationId/${catalogue.folder}/${catalogue.offerFolder}/:id`;
  return (item: Item, kind: CardKind) => (
    <PictureCard
      kind={kind}
      href={fillPath(pattern, { organizationId: item.locationRef, id: item.id })}
      imageUrl={item.media?.[0]?.url}
      title={item.title}
      subtitle={getSubtitle(item)}
    />
  );
}
