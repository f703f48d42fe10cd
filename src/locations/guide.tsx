import { ButtonRound } from '#/components/buttons';
import { HeaderForPages } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { PageBodySections, SectionGroupTransparent, TextWrapper } from '#/components/layout';
import { useNavigation, useRoute } from '#/components/navigation';
import {
  PageBodyError,
  PageBodyErrorNoPermission,
  PageBodyLoadError,
  PageBodyLoading,
  PageBodyLoginRequired,
} from '#/components/page-bodies';
import { isTranslation, TextRichTranslation } from '#/components/rich-text/translation';
import { shareLink } from '#/device/share';
import { isStringTrimmedEmpty } from '#/rules/names';
import { fillPath } from '#/rules/paths';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';
import { useAccountUserId, useNetworkDomain } from '#/shell/queries';
import { getStatus } from '#/shell/requests';

import { GuideDescriptionRich } from './guide-description';
import { useGuide, type Guide } from './guides';

export function PageOrganizationInformationGuideMain() {
  const intl = useIntl();
  const domain = useNetworkDomain();
  const ids = useRoute<{ guideId: string; organizationId: string }>().params;
  const { guide, error, isLoading, retry } = useGuide(ids);
  const isSignedIn = !!useAccountUserId();
  useTrackMixpanelPageViewedEvent({ page: 'Information Guide' });

  const share = () =>
    shareLink({
      properties: ids,
      url: domain + fillPath('/suite/organizations/:organizationId/information/guide/:guideId', ids),
    });

  const getBody = () => {
    if (guide && !error) return <GuideText guide={guide} />;
    if (!error) return isLoading ? <PageBodyLoading /> : <PageBodyNoGuide />;
    if (getStatus(error) === 403)
      return isSignedIn ? <PageBodyErrorNoPermission /> : <PageBodyLoginRequired />;
    if (getStatus(error) === 404) return <PageBodyNoGuide />;
    return (
      <PageBodyLoadError
        error={error}
        text={{ id: 'QUkiPR', defaultMessage: "Couldn't show guide." }}
        onRetry={retry}
      />
    );
  };
  return (
    <>
      <HeaderForPages
        titleText={intl.formatMessage({ id: 'vEF59U', defaultMessage: 'Guide' })}
        rightButtons={guide && [{ icon: 'share', onPress: share }]}
      />
      {getBody()}
    </>
  );
}

function GuideText({ guide: { id, description, locale, media, title } }: { guide: Guide }) {
  const intl = useIntl();
  return (
    <PageBodySections>
      <SectionGroupTransparent headerIsLargeAndroid header={title}>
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

function PageBodyNoGuide() {
  const intl = useIntl();
  const navigation = useNavigation();
  return (
    <PageBodyError
      text={intl.formatMessage({ id: 'p9ONwR', defaultMessage: 'The guide does not exist or was deleted.' })}
      button={
        <ButtonRound
          label={intl.formatMessage({
            id: 'components-page-body-error-not-found-action',
            defaultMessage: 'Return',
          })}
          onPress={() => navigation.goBack()}
        />
      }
    />
  );
}
