import { useIntl } from '#/components/intl';
import { useNavigation, useRoute } from '#/components/navigation';
import { enumText } from '#/rules/enum-text';
import { fillPath } from '#/rules/paths';
import type { Benefit } from '#/rules/records/benefits';
import { listSearch } from '#/rules/search';
import { useMemberAction } from '#/shell/member-action';
import { CatalogueCategory, CatalogueHome, type Catalogue } from '#/shop/catalogue';
import { OfferBody, OfferPage } from '#/shop/offer-page';

import { useApplications } from './queries';

const benefits: Catalogue<Benefit> = {
  source: {
    categoriesPath: '/benefits/categories/v1',
    offersPath: '/benefits/v1',
    name: 'benefit',
    listName: 'benefits',
  },
  folder: 'benefits',
  offerFolder: 'benefit',
  pages: { home: 'Benefits', category: 'Benefit Category', offer: 'Benefit' },
  title: { id: 'KI98Wh', defaultMessage: 'Benefits' },
  badge: { type: 'benefit', path: '/notifications/badges/v1.0/benefits' },
  cards: { featured: 'benefitFeatured', row: 'benefit', grid: 'benefitInGrid' },
  isSeparated: true,
  useSubtitle:
    () =>
    ({ subtitle }) =>
      subtitle ?? undefined,
  search: listSearch<Benefit>({
    title: ({ title }) => title,
    subtitle: ({ subtitle }) => subtitle,
    description: ({ description }) => description,
  }),
  emptyTitle: { id: 'QCHYIJ', defaultMessage: 'No benefits' },
  emptyText: { id: 'ySQfke', defaultMessage: 'Easily find and apply for benefits.' },
  categoriesError: { id: 'NGlsNd', defaultMessage: "Couldn't show benefit categories." },
  offersError: { id: 'XZ+k2i', defaultMessage: "Couldn't show benefits." },
  canRetryCategory: true,
  noCategory: { id: '356oUg', defaultMessage: 'Benefit category does not exist or was deleted.' },
};

export function PageOrganizationBenefitsMain() {
  const { q } = useRoute<{ q?: string }>().params;
  return <CatalogueHome catalogue={benefits} searchValue={q} />;
}

export function PageOrganizationBenefitCategoryMain() {
  const { benefitCategoryId } = useRoute<{ benefitCategoryId: string }>().params;
  return <CatalogueCategory catalogue={benefits} categoryId={benefitCategoryId} />;
}

export function PageOrganizationBenefitDetails() {
  const { benefitId } = useRoute<{ benefitId: string }>().params;
  return (
    <OfferPage
      catalogue={benefits}
      id={benefitId}
      idName="benefitId"
      errorText={{ id: 'JjBmEp', defaultMessage: "Couldn't show benefit." }}
      notFoundText={{ id: '2R52Cd', defaultMessage: 'The benefit does not exist or was deleted.' }}
    >
      {({ item }) => <PageBodyBenefit benefit={item} />}
    </OfferPage>
  );
}

function PageBodyBenefit({ benefit }: { benefit: Benefit }) {
  const intl = useIntl();
  const navigation = useNavigation();
  const { application, id, locationRef: organizationId } = benefit;
  const applications = useApplications(id);
  const hasAppliedOnce = application?.allowance === 'once' && applications.list.length > 0;
  const apply = useMemberAction(() =>
    navigation.navigate('ModalOrganizationBenefitApply', { benefit, organizationId }),
  );
  return (
    <OfferBody
      offer={benefit}
      translationPath={fillPath('/benefits/v1.0/:id/translation', { id })}
      button={
        application?.enabled
          ? {
              label: getBenefitApplyButtonTypeTranslated(intl, application.buttonLabel),
              isDisabled: applications.isLoading || hasAppliedOnce,
              isLoading: apply.isWaiting,
              onPress: () => apply(),
            }
          : undefined
      }
    />
  );
}

const getBenefitApplyButtonTypeTranslated = enumText('getBenefitApplyButtonTypeTranslated', {
  apply: { id: 'utils-benefits-apply-button-type-apply', defaultMessage: 'Apply' },
  buy: { id: 'utils-benefits-apply-button-type-buy', defaultMessage: 'Buy' },
  contact: { id: 'utils-benefits-apply-button-type-contact', defaultMessage: 'Contact' },
  get: { id: 'utils-benefits-apply-button-type-get', defaultMessage: 'Get' },
  learnMore: { id: 'TdTXXf', defaultMessage: 'Learn more' },
});
