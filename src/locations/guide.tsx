import { HeaderForPages } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { PageBodySections, SectionGroupTransparent, TextWrapper } from '#/components/layout';
import { useRoute } from '#/components/navigation';
import { isTranslation, TextRichTranslation } from '#/components/rich-text/translation';
import { shareLink } from '#/device/share';
import { isStringTrimmedEmpty } from '#/rules/names';
import { fillPath } from '#/rules/paths';
import type { Guide } from '#/rules/records/guides';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';
import { useNetworkDomain } from '#/shell/queries';
import { PageBodyRecord } from '#/shell/record-page';

import { GuideDescriptionRich } from './guide-description';
import { useGuide } from './queries';

export function PageOrganizationInformationGuideMain() {
  const intl = useIntl();
  const domain = useNetworkDomain();
  const ids = useRoute<{ guideId: string; organizationId: string }>().params;
  const query = useGuide(ids);
  useTrackMixpanelPageViewedEvent({ page: 'Information Guide' });

  const share = () =>
    shareLink({
      properties: ids,
      url: domain + fillPath('/suite/organizations/:organizationId/information/guide/:guideId', ids),
    });

  return (
    <>
      <HeaderForPages
        titleText={intl.formatMessage({ id: 'vEF59U', defaultMessage: 'Guide' })}
        rightButtons={query.record && [{ icon: 'share', onPress: share }]}
      />
      <PageBodyRecord
        query={query}
        errorText={{ id: 'QUkiPR', defaultMessage: "Couldn't show guide." }}
        notFoundText={{ id: 'p9ONwR', defaultMessage: 'The guide does not exist or was deleted.' }}
      >
        {(guide) => <GuideText guide={guide} />}
      </PageBodyRecord>
    </>
  );
}

function GuideText({ guide: { id, description, locale, media, title } }: { guide: Guide }) {
  const intl = useIntl();
  return (
    <PageBodySections>
      <SectionGroupTransparent headerIsLargeAndroid header={title ?? ''}>
        {description && !isStringTrimmedEmpty(description) ? (
          <TextWrapper>
            <GuideDescriptionRich media={media}>{description}</GuideDescriptionRich>
          </TextWrapper>
        ) : null}
        {isTranslation(description, locale, intl.locale) ? (
          <TextRichTranslation
            key={description}
            url={fillPath('/guides/v1.0/:id/translation', { id }, { locale: intl.locale })}
          />
        ) : null}
      </SectionGroupTransparent>
    </PageBodySections>
  );
}
