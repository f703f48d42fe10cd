import type { ComponentType } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { BadgeNumber } from '#/components/badges';
import { fontMaterialStyles } from '#/components/fonts';
import { IconWarningUniversal, MaterialIcon } from '#/components/icons';
import { useIntl } from '#/components/intl';
import { FlexboxBox4, FlexboxRowWrapperWithPadding, useSafeAreaWidth } from '#/components/layout';
import { usePress } from '#/components/press';
import { getRipple32Color, useThemeNative } from '#/components/theme';
import { Touchable } from '#/components/touchable';
import { getRoleAtLocation } from '#/rules/access';
import { fillPath } from '#/rules/paths';
import type { Organization } from '#/rules/records/locations';
import type { Company, Membership } from '#/rules/records/memberships';
import type { NotificationBadge } from '#/rules/records/notifications';
import { countLocationBadges, useBadges } from '#/shell/badges';
import { useAccountUserId } from '#/shell/queries';

import { features, getFeatures, type Feature, type FeatureName } from './features';
import { useHomeColors } from './home-background';

export function OrganizationActive({
  company,
  isMembershipInNetwork,
  membership,
  organization,
}: {
  company?: Company;
  isMembershipInNetwork: boolean;
  membership?: Membership;
  organization: Organization;
}) {
  const userId = useAccountUserId();
  const safeAreaWidth = useSafeAreaWidth();
  const allBadges = useBadges();
  const names = getFeatures(getRoleAtLocation(membership, isMembershipInNetwork), organization, userId);
  if (names.length === 0) return null;
  const badges = allBadges.filter(({ organizationRef }) => organizationRef === organization.id);
  const isPaymentFailed =
    membership?.billAutoChargeFailed ||
    (membership?.companyPermission === 'USER_TEAM_ADMIN' && company?.billAutoChargeFailed);
  return (
    <FlexboxRowWrapperWithPadding stylePaddingHorizontal={12} stylePaddingVertical={0}>
      {names.map((name) => {
        const Box = boxes[name];
        return (
          <FlexboxBox4 key={name} safeAreaWidth={safeAreaWidth}>
            <Box
              badges={badges}
              isWarning={name === 'membership' && isPaymentFailed}
              organizationId={organization.id}
            />
          </FlexboxBox4>
        );
      })}
    </FlexboxRowWrapperWithPadding>
  );
}

type BoxProps = {
  badges: NotificationBadge[];
  isWarning?: boolean;
  organizationId: string;
};

const boxes = Object.fromEntries(
  (Object.keys(features) as FeatureName[]).map((name) => [name, makeBox(name)]),
) as Record<FeatureName, ComponentType<BoxProps>>;

export const {
  benefits: ButtonFeatureBoxBenefitsWithBadge,
  community: ButtonFeatureBoxCommunityWithBadge,
  events: ButtonFeatureBoxEventsWithBadge,
  feed: ButtonFeatureBoxFeedWithBadge,
  membership: ButtonFeatureBoxMembershipWithBadge,
  shop: ButtonFeatureBoxShopWithBadge,
  support: ButtonFeatureBoxSupportWithBadge,
  visitors: ButtonFeatureBoxVisitorsWithBadge,
} = boxes;

export function ButtonFeatureBox({
  badgeLabel = 0,
  href,
  iconNameAndroid,
  isBadgeDot = false,
  isWarning = false,
  label,
}: {
  badgeLabel?: number;
  href: string;
  iconNameAndroid: string;
  isBadgeDot?: boolean;
  isWarning?: boolean;
  label: string;
}) {
  const theme = useThemeNative();
  const colors = useHomeColors();
  const press = usePress({ href });
  return (
    <View style={[styles.tile, { backgroundColor: colors.card }]}>
      <Touchable
        useForeground
        rippleColor={getRipple32Color(colors.onCard)}
        onPress={press}
        style={styles.content}
      >
        {isWarning ? (
          <IconWarningUniversal size={ICON_SIZE} />
        ) : (
          <MaterialIcon name={iconNameAndroid} size={ICON_SIZE} color={colors.onCard} />
        )}
        <Text
          maxFontSizeMultiplier={1.15}
          numberOfLines={1}
          ellipsizeMode="clip"
          style={[fontMaterialStyles.textAppearanceBodyLarge, styles.label, { color: colors.onCard }]}
        >
          {label}
        </Text>
        {/* Last, so that screen readers read the name first. */}
        <View style={styles.badge}>
          {isBadgeDot && <View style={[styles.dot, { backgroundColor: theme.error }]} />}
          {badgeLabel !== 0 && <BadgeNumber label={badgeLabel} size={16} />}
        </View>
      </Touchable>
    </View>
  );
}

function makeBox(name: FeatureName): ComponentType<BoxProps> {
  const { badge, icon, label }: Feature = features[name];
  return function FeatureBox({ badges, isWarning, organizationId }) {
    const intl = useIntl();
    const unseen = badges.filter(({ type }) => type === badge?.type);
    return (
      <ButtonFeatureBox
        label={intl.formatMessage(label)}
        href={fillPath(`/suite/organizations/:organizationId/${name}`, { organizationId })}
        iconNameAndroid={icon}
        isWarning={isWarning}
        isBadgeDot={badge?.isDot && unseen.length > 0}
        badgeLabel={badge?.isDot ? 0 : countLocationBadges(unseen)}
      />
    );
  };
}

const ICON_SIZE = 20;

const styles = StyleSheet.create({
  tile: { margin: 4, borderRadius: 20, overflow: 'hidden' },
  // The longest Russian labels just fit on a narrow phone.
  content: { flexDirection: 'row', alignItems: 'center', height: 48, paddingStart: 12, paddingEnd: 4 },
  label: { flex: 1, marginStart: 8 },
  // On the icon's corner. A wide number grows over the icon, not over the name.
  badge: { position: 'absolute', top: 6, start: 0, width: 39, alignItems: 'flex-end' },
  dot: { width: 6, height: 6, borderRadius: 3, marginTop: 7, marginEnd: 6 },
});
