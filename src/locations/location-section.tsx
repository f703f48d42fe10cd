import { memo, type ComponentProps, type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { ButtonRound, MaterialIconButton } from '#/components/buttons';
import { fontMaterialStyles, useNumberOfLines } from '#/components/fonts';
import { useIntl } from '#/components/intl';
import { SectionGroupTransparent } from '#/components/layout';
import { useLinkTo, useNavigation } from '#/components/navigation';
import { SectionNoData } from '#/components/page-bodies';
import { fixedColors, useThemeNative } from '#/components/theme';
import { getRoleAtLocation, hasMembershipRoleInformationAccess } from '#/rules/access';
import { fillPath } from '#/rules/paths';
import type { Organization } from '#/rules/records/locations';
import type { Company, Membership, MembershipRequest } from '#/rules/records/memberships';
import type { RoleType } from '#/rules/records/roles';

import { OrganizationActive } from './feature-boxes';
import { useHomeColors } from './home-background';
import { hasSelfSignup } from './home-locations';

type LocationProps = {
  organization: Organization;
  membership?: Membership;
  membershipRequest?: MembershipRequest;
  company?: Company;
  companySubscriptionPending?: unknown;
  membershipSubscriptionPending?: unknown;
  isMembershipInNetwork: boolean;
  /** The member or a company of theirs has one, at any location. Also true until that is known. */
  isSubscription: boolean;
  organizationIsActive: boolean;
};

export const OrganizationHomeSection = memo(function OrganizationHomeSection(props: LocationProps) {
  const intl = useIntl();
  const { onBackground } = useHomeColors();
  const { company, isMembershipInNetwork, membership, membershipRequest, organization } = props;
  const reviewText = intl.formatMessage({ id: '7UxOvc', defaultMessage: 'Your request is in review.' });
  const updateButton = membershipRequest && (
    <ButtonUpdateRequest membershipRequest={membershipRequest} organization={organization} />
  );

  if (!props.organizationIsActive) {
    return (
      <SectionGroupTransparentWithTheme header={organization.title}>
        <SectionNoData text={reviewText} textColor={onBackground} button={updateButton} />
      </SectionGroupTransparentWithTheme>
    );
  }
  return (
    <SectionGroupTransparentWithTheme
      header={organization.title}
      headerButtons={
        <OrganizationLabelButtons
          membershipRoleType={getRoleAtLocation(membership, isMembershipInNetwork)}
          organization={organization}
        />
      }
      buttonRight={!props.isSubscription && hasSelfSignup(organization) && <ButtonSignUp {...props} />}
    >
      {updateButton && (
        <SubscriptionStatus label={reviewText} styleColor={onBackground} buttonRight={updateButton} />
      )}
      <OrganizationActive
        company={company}
        isMembershipInNetwork={isMembershipInNetwork}
        membership={membership}
        organization={organization}
      />
    </SectionGroupTransparentWithTheme>
  );
});

export function SectionGroupTransparentWithTheme(props: ComponentProps<typeof SectionGroupTransparent>) {
  return <SectionGroupTransparent {...props} styleColor={useHomeColors().onBackground} />;
}

export function OrganizationLabelButtons({
  membershipRoleType,
  organization,
}: {
  membershipRoleType?: RoleType;
  organization: Organization;
}) {
  const intl = useIntl();
  const linkTo = useLinkTo();
  const { primary } = useThemeNative();
  const { onBackground } = useHomeColors();
  if (!hasMembershipRoleInformationAccess(membershipRoleType, organization)) return null;
  return (
    <MaterialIconButton
      iconName="info"
      aria-label={intl.formatMessage({ id: 'E80WrK', defaultMessage: 'Information' })}
      size={fontMaterialStyles.textAppearanceTitleSmall.fontSize + 2}
      stylePadding={4}
      color={onBackground ?? primary}
      onPress={() => linkTo(getLocationPath(organization, 'information'))}
    />
  );
}

/** A line about the request to join. */
export function SubscriptionStatus({
  buttonRight,
  label,
  styleColor,
}: {
  buttonRight?: ReactNode;
  label: string;
  styleColor?: string;
}) {
  return (
    <View style={styles.status}>
      <Text
        numberOfLines={useNumberOfLines(2)}
        style={[
          fontMaterialStyles.textAppearanceBodyMedium,
          styles.statusLabel,
          { color: styleColor ?? fixedColors.warning },
        ]}
      >
        {label}
      </Text>
      {buttonRight}
    </View>
  );
}

function ButtonUpdateRequest(params: { membershipRequest: MembershipRequest; organization: Organization }) {
  const intl = useIntl();
  const navigation = useNavigation();
  return (
    <ButtonRound
      label={intl.formatMessage({ id: 'p5J/Wl', defaultMessage: 'Update request' })}
      onPress={() => navigation.navigate('ModalOrganizationMembershipRequestUpdate', params)}
    />
  );
}

function ButtonSignUp({
  companySubscriptionPending,
  membershipSubscriptionPending,
  organization,
}: LocationProps) {
  const intl = useIntl();
  const linkTo = useLinkTo();
  const navigation = useNavigation();
  if (!companySubscriptionPending && !membershipSubscriptionPending) {
    return (
      <ButtonRound
        label={intl.formatMessage({ id: '8HJxXG', defaultMessage: 'Sign up' })}
        onPress={() => navigation.navigate('ModalOrganizationPlanSelect', { organization })}
      />
    );
  }
  const payer = companySubscriptionPending ? 'company' : 'member';
  return (
    <ButtonRound
      label={intl.formatMessage({ id: 'bC+MYB', defaultMessage: 'Continue sign-up' })}
      onPress={() => linkTo(getLocationPath(organization, `membership/${payer}/billing`))}
    />
  );
}

function getLocationPath({ id }: Organization, path: string): string {
  return fillPath(`/suite/organizations/:organizationId/${path}`, { organizationId: id });
}

const styles = StyleSheet.create({
  status: {
    width: '100%',
    flexDirection: 'row',
    // Wraps if a long button leaves no room for enlarged text.
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 16,
    paddingHorizontal: 16,
    paddingVertical: 8,
  },
  statusLabel: { flexGrow: 1, flexShrink: 1, flexBasis: 112 },
});
