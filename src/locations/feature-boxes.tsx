import type { ComponentType } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { fontMaterialStyles } from '#/components/fonts';
import { IconWarningUniversal, MaterialIcon } from '#/components/icons';
import { useIntl } from '#/components/intl';
import { FlexboxBox4, FlexboxRowWrapperWithPadding, useSafeAreaWidth } from '#/components/layout';
import { usePress } from '#/components/press';
import { BadgeNumber } from '#/components/tabs';
import { getRipple32Color, useThemeNative } from '#/components/theme';
import { Touchable } from '#/components/touchable';
import { fillPath } from '#/rules/paths';
import type { Company, Membership, Organization } from '#/rules/records';
import { countLocationBadges, useBadges } from '#/shell/badges';
import { useAccountUserId } from '#/shell/queries';

import { features, getFeatures, type Feature, type FeatureName } from './features';
import { useHomeColors } from './home-background';
import { getRoleAtLocation } from './home-locations';

/** The boxes of a location that lead to what the member may use there. */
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
  const names = getFeatures(getRoleAtLocation(membership, isMembershipInNetwork), organization, userId);
  if (names.length === 0) return null;
  const isPaymentFailed =
    membership?.billAutoChargeFailed ||
    (membership?.companyPermission === 'USER_TEAM_ADMIN' && company?.billAutoChargeFailed);
  return (
    <FlexboxRowWrapperWithPadding stylePaddingHorizontal={12} stylePaddingVertical={0}>
      {names.map((name) => {
        const Box = boxes[name];
        return (
          <Box key={name} organizationId={organization.id} isWarning={name === 'membership' && isPaymentFailed} />
        );
      })}
    </FlexboxRowWrapperWithPadding>
  );
}

type BoxProps = { organizationId: string; isWarning?: boolean };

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
  /** How much the member has not seen yet. */
  badgeLabel?: number;
  href: string;
  iconNameAndroid: string;
  /** There is something new, whatever its number. */
  isBadgeDot?: boolean;
  /** A payment failed. */
  isWarning?: boolean;
  label: string;
}) {
  const theme = useThemeNative();
  const colors = useHomeColors();
  const safeAreaWidth = useSafeAreaWidth();
  const press = usePress({ href });
  return (
    <FlexboxBox4 safeAreaWidth={safeAreaWidth}>
      <View style={[styles.tile, { backgroundColor: colors.card }]}>
        <Touchable useForeground rippleColor={getRipple32Color(colors.onCard)} onPress={press} style={styles.content}>
          <MaterialIcon name={iconNameAndroid} size={ICON_SIZE} color={colors.onCard} />
          <Text
            numberOfLines={1}
            ellipsizeMode="clip"
            style={[fontMaterialStyles.textAppearanceBodyLarge, styles.label, { color: colors.onCard }]}
          >
            {label}
          </Text>
          {isWarning ? (
            <View style={styles.badge}>
              <IconWarningUniversal size={ICON_SIZE} />
            </View>
          ) : (
            <>
              {isBadgeDot && (
                <View style={styles.badge}>
                  <View style={[styles.dot, { backgroundColor: theme.error }]} />
                </View>
              )}
              {badgeLabel !== 0 && (
                <View style={styles.badge}>
                  <BadgeNumber label={badgeLabel} />
                </View>
              )}
            </>
          )}
        </Touchable>
      </View>
    </FlexboxBox4>
  );
}

function makeBox(name: FeatureName): ComponentType<BoxProps> {
  const { badge, icon, label }: Feature = features[name];
  return function FeatureBox({ organizationId, isWarning }) {
    const intl = useIntl();
    const { data } = useBadges();
    const unseen = (data?.badges ?? []).filter(
      ({ organizationRef, type }) => type === badge?.type && organizationRef === organizationId,
    );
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
  content: { flexDirection: 'row', alignItems: 'center', height: 48, paddingStart: 14, paddingEnd: 4 },
  label: { flex: 1, marginStart: 10 },
  badge: { minWidth: 32, alignItems: 'center', justifyContent: 'center' },
  dot: { width: 6, height: 6, borderRadius: 3 },
});
