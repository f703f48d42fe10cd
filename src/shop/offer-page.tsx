import type { ReactNode } from 'react';

import { ButtonBigPrimary, ButtonBigWrapperWithPadding8 } from '#/components/buttons';
import { HeaderForPages } from '#/components/headers';
import { withImageViewer, type ImageViewerInputs } from '#/components/image-viewer';
import { PageBodySections, ViewStickyBottom } from '#/components/layout';
import { SectionCover } from '#/components/page-heads';
import { SectionDescription } from '#/components/rich-text/description';
import { shareLink } from '#/device/share';
import type { Message } from '#/rules/intl';
import { fillPath } from '#/rules/paths';
import type { Offer } from '#/rules/records/offers';
import { useOrganization } from '#/shell/location-loader';
import { LocationPage } from '#/shell/location-page';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';
import { useNetworkDomain } from '#/shell/queries';
import { PageBodyRecord } from '#/shell/record-page';

import type { Catalogue } from './catalogue';
import { useOffer } from './queries';

type OfferPageProps<Item extends Offer> = {
  catalogue: Catalogue<Item>;
  id: string;
  idName: string;
  children: (offer: { item: Item; isOwnAnswer: boolean }) => ReactNode;
  errorText: Message;
  notFoundText: Message;
  noAccess?: ReactNode;
};

export function OfferPage<Item extends Offer>({ noAccess, ...props }: OfferPageProps<Item>) {
  useTrackMixpanelPageViewedEvent({ page: props.catalogue.pages.offer });
  return (
    <LocationPage noAccess={noAccess}>
      <OfferPageContent {...props} />
    </LocationPage>
  );
}

function OfferPageContent<Item extends Offer>({
  catalogue,
  children,
  id,
  idName,
  ...texts
}: OfferPageProps<Item>) {
  const domain = useNetworkDomain();
  const { id: organizationId } = useOrganization();
  const query = useOffer<Item>(catalogue.source, { id, locationId: organizationId });
  const path = `/suite/organizations/:organizationId/${catalogue.folder}/${catalogue.offerFolder}/:id`;
  const share = () =>
    shareLink({
      properties: { [idName]: id, organizationId },
      url: domain + fillPath(path, { organizationId, id }),
    });
  return (
    <>
      <HeaderForPages
        titleText={query.record?.title}
        rightButtons={query.record && [{ icon: 'share', onPress: share }]}
      />
      <PageBodyRecord query={query} canRetry={false} {...texts}>
        {(item) => children({ item, isOwnAnswer: query.isOwnAnswer })}
      </PageBodyRecord>
    </>
  );
}

type OfferBodyProps = {
  offer: Offer;
  translationPath: string;
  children?: ReactNode;
  button?: { label?: string; isDisabled: boolean; isLoading?: boolean; onPress: () => void };
};

export const OfferBody = withImageViewer(function OfferBody({
  offer: { description, locale, media, title },
  translationPath,
  children,
  button,
  onImageOpenPress,
}: OfferBodyProps & ImageViewerInputs) {
  return (
    <>
      <PageBodySections>
        <SectionCover title={title} url={media?.[0]?.url} onImageOpenPress={onImageOpenPress} />
        <SectionDescription locale={locale} markdown={description} translationPath={translationPath} />
        {children}
      </PageBodySections>
      {button && (
        <ViewStickyBottom>
          <ButtonBigWrapperWithPadding8>
            <ButtonBigPrimary {...button} />
          </ButtonBigWrapperWithPadding8>
        </ViewStickyBottom>
      )}
    </>
  );
});
