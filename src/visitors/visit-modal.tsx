import { HeaderForClosableModals } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { SectionGroup, TextWrapper } from '#/components/layout';
import { ButtonFullWithPhoto } from '#/components/list-buttons';
import { ListItemLabelValue } from '#/components/list-items';
import { ModalBodySections } from '#/components/modal-bodies';
import { useRoute, type ModalParams } from '#/components/navigation';
import { PageBodyLoading, PageBodyNotLoaded } from '#/components/page-bodies';
import { ActionLinkPrimary } from '#/components/rich-text/text-rich';
import { TextUniversalSubhead } from '#/components/texts';
import { build } from '#/device/build';
import { getUserLabel } from '#/rules/names';
import { fillPath } from '#/rules/paths';
import type { Visit } from '#/rules/records/visitors';
import { useUserLoggedIn, withMiddlewareLoginRequired } from '#/shell/login-required';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';

import { useVisit } from './queries';
import { RowCheckIn, SectionRegistration } from './visit-rows';

declare module '#/components/navigation' {
  interface ModalParams {
    ModalOrganizationVisit: { visitId: string };
  }
}

/** For the guest; the host has `visit-page`. */
export const ModalOrganizationVisit = withMiddlewareLoginRequired(VisitOfGuest);

function VisitOfGuest() {
  const intl = useIntl();
  const { visitId } = useRoute<ModalParams['ModalOrganizationVisit']>().params;
  const { isLoading, record } = useVisit({ visitId });
  useTrackMixpanelPageViewedEvent({ page: 'Visit Details' });
  return (
    <>
      <HeaderForClosableModals titleText={intl.formatMessage({ id: 'wOG0Sd', defaultMessage: 'Visit' })} />
      {record ? <BodyVisit visit={record} /> : isLoading ? <PageBodyLoading /> : <PageBodyNotLoaded />}
    </>
  );
}

function BodyVisit({ visit }: { visit: Visit }) {
  const intl = useIntl();
  const userLoggedIn = useUserLoggedIn();
  const { code, location, userHost } = visit;
  const timezoneId = location?.timezoneId;
  return (
    <ModalBodySections>
      <SectionGroup headerIsLarge header={location?.title}>
        {location?.address ? <ActionLinkPrimaryAddress address={location.address} /> : null}
      </SectionGroup>
      <SectionRegistration visit={visit} timezoneId={timezoneId} />
      <SectionGroup header={intl.formatMessage({ id: 'wOG0Sd', defaultMessage: 'Visit' })}>
        <ListItemLabelValue
          iconLeftNameAndroid="vpn-key"
          label={intl.formatMessage({ id: 'h2vipu', defaultMessage: 'Code' })}
          value={code}
        />
      </SectionGroup>
      <SectionGroup>
        <RowCheckIn visit={visit} timezoneId={timezoneId} />
      </SectionGroup>
      {userHost && userHost.id !== userLoggedIn.id ? (
        <SectionGroup header={intl.formatMessage({ id: 'QtFGiO', defaultMessage: 'Host' })}>
          <ButtonFullWithPhoto {...getUserLabel({ intl, user: userHost })} />
        </SectionGroup>
      ) : null}
    </ModalBodySections>
  );
}

function ActionLinkPrimaryAddress({ address }: { address: string }) {
  return (
    <TextWrapper isPaddingLeftAndroid>
      <TextUniversalSubhead>
        <ActionLinkPrimary href={fillPath(`${build.urlMaps}/search/`, {}, { api: 1, query: address })}>
          {address}
        </ActionLinkPrimary>
      </TextUniversalSubhead>
    </TextWrapper>
  );
}
