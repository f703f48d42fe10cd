import { useState } from 'react';

import { CardGrid } from '#/components/card-lists';
import { useIntl } from '#/components/intl';
import {
  SectionGroup,
  SectionGroupTransparent,
  SectionSeparator,
  useSafeAreaWidth,
} from '#/components/layout';
import { ProductOptionSelect } from '#/components/list-items';
import { useNavigation, useRoute } from '#/components/navigation';
import { PageBodyError } from '#/components/page-bodies';
import { getCardGridLayout } from '#/components/picture-cards';
import { hasMembershipInNetwork } from '#/rules/access';
import { fillPath } from '#/rules/paths';
import type { Product } from '#/rules/records/shop';
import { listSearch } from '#/rules/search';
import {
  displayProductOptionPriceLabel,
  getDefaultOption,
  getProductPricesValue,
  isOrderable,
} from '#/rules/shop';
import { compareByName } from '#/rules/text-order';
import { useOrganization, useRoleType } from '#/shell/location-loader';
import { useMemberAction } from '#/shell/member-action';
import { PageBodyNoAccess } from '#/shell/no-access';

import { CatalogueCategory, CatalogueHome, useCards, type Catalogue, type Place } from './catalogue';
import { OfferBody, OfferPage } from './offer-page';
import { useOffersBeside } from './queries';

const products: Catalogue<Product> = {
  source: {
    categoriesPath: '/shop/categories/v1',
    offersPath: '/shop/products/v1',
    name: 'product',
    listName: 'products',
  },
  folder: 'shop',
  offerFolder: 'product',
  pages: { home: 'Shop', category: 'Shop Category', offer: 'Shop Product' },
  title: { id: 'Dxd1uB', defaultMessage: 'Shop' },
  badge: { type: 'product', path: '/notifications/badges/v1.0/products' },
  cards: { featured: 'productFeatured', row: 'product', grid: 'product' },
  isSeparated: false,
  useSubtitle(place) {
    const prices = usePrices(place);
    return ({ options }) => getProductPricesValue({ ...prices, productOptions: options });
  },
  search: listSearch<Product>({
    title: ({ title }) => title,
    description: ({ description }) => description,
  }),
  emptyTitle: { id: 'Qw5Uha', defaultMessage: 'No products' },
  emptyText: { id: 'WRm4DD', defaultMessage: 'Easily find and buy products.' },
  categoriesError: { id: 'EIJzRp', defaultMessage: "Couldn't show product categories." },
  offersError: { id: 'OGMxwW', defaultMessage: "Couldn't show products." },
  canRetryCategory: false,
  noCategory: { id: 'fLiSWU', defaultMessage: 'Product category does not exist or was deleted.' },
};

export function PageOrganizationProductsMain() {
  const { q } = useRoute<{ q?: string }>().params;
  return <CatalogueHome catalogue={products} searchValue={q} />;
}

export function PageOrganizationProductCategoryMain() {
  const { productCategoryId } = useRoute<{ productCategoryId: string }>().params;
  return <CatalogueCategory catalogue={products} categoryId={productCategoryId} />;
}

export function PageOrganizationProductDetails() {
  const { productId } = useRoute<{ productId: string }>().params;
  return (
    <OfferPage
      catalogue={products}
      id={productId}
      idName="productId"
      errorText={{ id: 'i3uQVq', defaultMessage: "Couldn't show product." }}
      notFoundText={{ id: 'm9iFsH', defaultMessage: 'The product does not exist or was deleted.' }}
      noAccess={<NoProduct />}
    >
      {({ isOwnAnswer, item }) => <PageBodyProductDetails isOwnAnswer={isOwnAnswer} product={item} />}
    </OfferPage>
  );
}

function NoProduct() {
  const intl = useIntl();
  return (
    <PageBodyNoAccess>
      <PageBodyError
        text={intl.formatMessage({ id: 'C1G23S', defaultMessage: 'There is no product to display.' })}
      />
    </PageBodyNoAccess>
  );
}

function PageBodyProductDetails({ isOwnAnswer, product }: { isOwnAnswer: boolean; product: Product }) {
  const intl = useIntl();
  const navigation = useNavigation();
  const organization = useOrganization();
  const prices = usePrices({ organization, roleType: useRoleType() });
  const [pick, setPick] = useState<{ id: string; offer: string }>();

  const options = [...(product.options ?? [])].sort(compareByName);
  // A change of stock resets the selected option.
  const offer = options.map(({ id, stock }) => `${id}-${stock?.quantity}`).join();
  const chosen = pick?.offer === offer ? options.find(({ id }) => id === pick.id) : getDefaultOption(options);
  const order = useMemberAction((productOptionId: string) =>
    navigation.navigate('ModalOrganizationShopOrderNew', { organization, product, productOptionId }),
  );
  return (
    <OfferBody
      offer={product}
      translationPath={fillPath('/shop/v1.0/products/:id/translation', { id: product.id })}
      button={
        product.order?.enabled && options.length > 0
          ? {
              label: intl.formatMessage({ id: 'order-button', defaultMessage: 'Order' }),
              isDisabled: !chosen || !isOwnAnswer || order.isWaiting,
              isLoading: order.isWaiting,
              onPress: () => chosen && order(chosen.id),
            }
          : undefined
      }
    >
      {options.length > 0 && (
        <SectionGroup
          header={intl.formatMessage({
            id: 'suite-page-organization-service-details-options',
            defaultMessage: 'Options',
          })}
        >
          {options.map((option) => (
            <ProductOptionSelect
              key={option.id}
              title={option.title ?? ''}
              description={option.description ?? undefined}
              price={displayProductOptionPriceLabel({ ...prices, option })}
              stock={option.stock}
              isChecked={option.id === chosen?.id}
              isDisabled={!isOrderable(option)}
              onPress={() => setPick({ id: option.id, offer })}
            />
          ))}
        </SectionGroup>
      )}
      <MoreFromCategory product={product} />
    </OfferBody>
  );
}

function MoreFromCategory({ product }: { product: Product }) {
  const intl = useIntl();
  const place = { organization: useOrganization(), roleType: useRoleType() };
  const renderCard = useCards(products, place);
  const others = useOffersBeside(products.source, product);
  const grid = getCardGridLayout('product', useSafeAreaWidth());
  if (others.length === 0) return null;
  return (
    <>
      <SectionSeparator />
      <SectionGroupTransparent
        header={intl.formatMessage({ id: 'buHnez', defaultMessage: 'More from this category' })}
      >
        <CardGrid
          {...grid}
          items={[...others].sort(compareByName)}
          renderCard={(item) => renderCard(item, 'product')}
        />
      </SectionGroupTransparent>
    </>
  );
}

function usePrices({ organization: { creditsEnabled, currencyCode }, roleType }: Place) {
  return {
    creditsEnabled,
    currencyCode,
    intl: useIntl(),
    userHasMembershipInNetwork: hasMembershipInNetwork(roleType),
  };
}
