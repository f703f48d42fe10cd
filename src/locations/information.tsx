import { ButtonRoundUniversal, ButtonsRowColumn } from '#/components/buttons';
import {
  ButtonContact,
  ButtonEmail,
  ButtonPhoneNumber,
  SectionGroupContactInfo,
  useContactValue,
} from '#/components/contact-actions';
import { withImageViewer, type ImageViewerInputs } from '#/components/image-viewer';
import { useIntl } from '#/components/intl';
import { PageBodySections, SectionGroup } from '#/components/layout';
import { Button3Lines, ButtonFull, type Button3LinesProps } from '#/components/list-buttons';
import { useNavigation } from '#/components/navigation';
import { SectionRowCenter } from '#/components/page-heads';
import { Description } from '#/components/rich-text/description';
import { prependHttp } from '#/components/rich-text/text-tokens';
import { fixedColors, useThemeNative } from '#/components/theme';
import { build } from '#/device/build';
import { openURLEmbedded } from '#/device/open-address';
import { hasMembershipInNetwork } from '#/rules/access';
import { isStringTrimmedEmpty } from '#/rules/names';
import { fillPath } from '#/rules/paths';
import type { Organization } from '#/rules/records/locations';
import type { RoleType } from '#/rules/records/roles';
import { formatScheduleInterval } from '#/rules/schedules';
import { useNow } from '#/shell/clock';
import { useOrganization, useRoleType } from '#/shell/location-loader';
import { LocationPage } from '#/shell/location-page';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';

import { OrganizationMedia } from './location-media';
import { getOpening } from './opening-hours';
import { useGuides } from './queries';
import { SectionWiFi } from './wifi';

export function PageOrganizationInformationMain() {
  const intl = useIntl();
  const organization = useOrganization();
  const roleType = useRoleType();
  useTrackMixpanelPageViewedEvent({ page: 'Information' });
  return (
    <LocationPage titleText={intl.formatMessage({ id: 'E80WrK', defaultMessage: 'Information' })}>
      <Information organization={organization} roleType={roleType} />
    </LocationPage>
  );
}

type InformationInputs = { organization: Organization; roleType?: RoleType };

const Information = withImageViewer(function Information({
  organization,
  roleType,
  onImageOpenPress,
}: InformationInputs & ImageViewerInputs) {
  const navigation = useNavigation();
  const { address, email, id, link, phoneNumber, policyDetails } = organization;
  const media = organization.media ?? [];
  return (
    <PageBodySections>
      <SectionRowCenter hideMarginBottom={false}>
        <OrganizationMedia
          label={organization.title}
          media={media.map((item) => ({ ...item, id: item.key }))}
          onPress={({ selectedIndex }) => onImageOpenPress({ media, selectedIndex })}
        />
      </SectionRowCenter>
      <SectionDescription organization={organization} />
      <SectionSchedule
        membershipRoleType={roleType}
        organization={organization}
        onPress={() => navigation.navigate('ModalOrganizationSchedule', { organization })}
      />
      <SectionGroupContactInfo>
        <ButtonAddress value={address} />
        <ButtonPhoneNumber value={phoneNumber} />
        <ButtonEmail value={email} />
        <ButtonWeb value={link} />
      </SectionGroupContactInfo>
      {hasMembershipInNetwork(roleType) ? (
        <SectionWiFi
          organizationId={id}
          organizationIwConnectionStatus={organization.iwConnectionStatus}
          organizationWifiPassword={organization.wifiPassword}
          organizationWifiSSID={organization.wifiSSID}
        />
      ) : null}
      <SectionGuides organizationId={id} />
      {policyDetails && !isStringTrimmedEmpty(policyDetails) ? (
        <SectionPolicies policyDetails={policyDetails} />
      ) : null}
    </PageBodySections>
  );
});

function SectionDescription({
  organization: { id, description, descriptionLocale, title },
}: {
  organization: Organization;
}) {
  return (
    <SectionGroup headerIsLarge header={title}>
      <Description
        locale={descriptionLocale}
        markdown={description}
        translationPath={fillPath('/organizations/v1.3/:id/translation', { id })}
      />
    </SectionGroup>
  );
}

function SectionSchedule({
  membershipRoleType,
  organization,
  onPress,
}: {
  membershipRoleType?: RoleType;
  organization: Organization;
  onPress: () => void;
}) {
  const intl = useIntl();
  const { hours, isOpened } = getOpening({ organization, roleType: membershipRoleType }, useNow());
  return (
    <Button3LinesWithScheduleColor
      isPaddingLeftAndroid
      isOpened={isOpened}
      isUnavailable={!hours}
      line1Text={intl.formatMessage({ id: 'hGQqkW', defaultMessage: 'Schedule' })}
      line2Text={hours && formatScheduleInterval({ hours, intl })}
      line3Text={
        isOpened
          ? intl.formatMessage({ id: 'JfG49w', defaultMessage: 'Open' })
          : intl.formatMessage({ id: 'Fv1ZSz', defaultMessage: 'Closed' })
      }
      onPress={onPress}
    />
  );
}

function Button3LinesWithScheduleColor({
  isOpened,
  isUnavailable,
  ...props
}: Button3LinesProps & { isOpened: boolean; isUnavailable: boolean }) {
  const { error } = useThemeNative();
  return (
    <Button3Lines
      {...props}
      line3StyleColor={isUnavailable ? undefined : isOpened ? fixedColors.success : error}
    />
  );
}

function ButtonAddress({ value }: { value?: string | null }) {
  const intl = useIntl();
  return (
    <ButtonContact
      iconNameAndroid="map"
      label={intl.formatMessage({
        id: 'suite-modal-organization-information-update-address',
        defaultMessage: 'Address',
      })}
      {...useContactValue(value, (address) => fillPath(build.urlMaps, {}, { q: address, z: 13 }))}
    />
  );
}

function ButtonWeb({ value }: { value?: string | null }) {
  const intl = useIntl();
  const address = (value ?? '').trim();
  return (
    <ButtonContact
      iconNameAndroid="web"
      label={intl.formatMessage({ id: 'web-action', defaultMessage: 'Web' })}
      isDisabled={address === ''}
      onPress={() => void openURLEmbedded(prependHttp(address))}
    />
  );
}

function SectionGuides({ organizationId }: { organizationId: string }) {
  const intl = useIntl();
  const navigation = useNavigation();
  const { guides } = useGuides(organizationId);
  if (guides.length === 0) return null;
  return (
    <SectionGroup header={intl.formatMessage({ id: '0OwrsE', defaultMessage: 'Guides' })}>
      {guides.map(({ id, title }) => (
        <ButtonFull
          key={id}
          isPaddingLeftAndroid
          label={title ?? ''}
          href={fillPath('/suite/organizations/:organizationId/information/guide/:id', {
            organizationId,
            id,
          })}
        />
      ))}
      <ButtonsRowColumn isPaddingLeftAndroid>
        <ButtonRoundUniversal
          typeAndroid="outlined"
          label={intl.formatMessage({ id: 'xmcVZ0', defaultMessage: 'Search' })}
          onPress={() => navigation.navigate('ModalOrganizationGuidesSearch', { guides })}
        />
      </ButtonsRowColumn>
    </SectionGroup>
  );
}

function SectionPolicies({ policyDetails }: { policyDetails: string }) {
  const intl = useIntl();
  const navigation = useNavigation();
  return (
    <SectionGroup
      header={intl.formatMessage({
        id: 'suite-modal-organization-information-update-policies-section-title',
        defaultMessage: 'Policies',
      })}
    >
      <ButtonFull
        isPaddingLeftAndroid
        isSmallAndroid
        label={intl.formatMessage({ id: 'lB/z5d', defaultMessage: 'Refund policy' })}
        onPress={() => navigation.navigate('ModalOrganizationInformationPolicyDetails', { policyDetails })}
      />
    </SectionGroup>
  );
}
