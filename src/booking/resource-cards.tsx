import { StyleSheet, Text, View } from 'react-native';

import { MaterialIconButton, TouchableNativeFeedbackMaterial } from '#/components/buttons';
import { fontMaterialStyles } from '#/components/fonts';
import { MaterialIcon } from '#/components/icons';
import { ProgressiveImage } from '#/components/images';
import { useIntl } from '#/components/intl';
import { MaterialCard } from '#/components/layout';
import { usePress } from '#/components/press';
import { fixedColors, useThemeNative } from '#/components/theme';
import { hasMembershipInNetwork } from '#/rules/access';
import type { AppIntl } from '#/rules/intl';
import { useOrganization, useRoleType } from '#/shell/location-loader';
import { useNetworkDomain } from '#/shell/queries';

import type { ResourceOffer } from './offers';
import { useOpenDetails } from './resource-buttons';
import type { ResourceKind } from './resource-kinds';
import { displayResourcePriceLabel } from './resource-prices';

export function OfferCard({ href, kind, offer }: { href: string; kind: ResourceKind; offer: ResourceOffer }) {
  const intl = useIntl();
  const openDetails = useOpenDetails();
  const domain = useNetworkDomain();
  const organization = useOrganization();
  const membershipRoleType = useRoleType();
  const { resource } = offer;
  const card = {
    href,
    title: resource.title,
    availabilityText: getAvailabilityText(intl, offer),
    availabilityColor: offer.isFree ? fixedColors.success : undefined,
  };
  if (kind.name === 'offices') {
    const imageUrl = getNextImage(resource.image?.url, { domain, w: 816 });
    // Only tenants can book an office: without any, it shows its size instead of free seats.
    return resource.assignments?.length ? (
      <ButtonOffice {...card} imageUrl={imageUrl} />
    ) : (
      <ButtonOffice href={href} title={resource.title} imageUrl={imageUrl} seats={resource.capacity} />
    );
  }
  return (
    <ButtonDesk
      {...card}
      imageUrl={getNextImage(resource.image?.url, { domain, w: 400 })}
      price={displayResourcePriceLabel({
        intl,
        organization,
        resource,
        userHasMembershipInNetwork: hasMembershipInNetwork(membershipRoleType),
      })}
      iconOnPress={() => openDetails(resource)}
    />
  );
}

function getAvailabilityText(
  intl: AppIntl,
  { isClosed, resource, seatsAvailable }: ResourceOffer,
): string | undefined {
  if (isClosed) return intl.formatMessage({ id: 'UpwcFd', defaultMessage: 'Unavailable' });
  if (seatsAvailable === undefined) return undefined;
  if (seatsAvailable === 0) return intl.formatMessage({ id: '+pr0EG', defaultMessage: 'Fully occupied' });
  return intl.formatMessage(
    {
      id: 'suite-page-organization-desks-main-section-bookings-seats-available',
      defaultMessage: '{seatsAvailable} / {seats} available',
    },
    { seatsAvailable, seats: resource.capacity ?? 1 },
  );
}

type CardProps = {
  href: string;
  imageUrl?: string;
  title: string;
  availabilityText?: string;
  availabilityColor?: string;
};

/** Also for parking lots and equipment. */
export function ButtonDesk({
  href,
  iconOnPress,
  imageUrl,
  title,
  availabilityText,
  availabilityColor,
  price,
}: CardProps & { iconOnPress: () => void; price?: string }) {
  const intl = useIntl();
  const { onBackground, primary } = useThemeNative();
  const line = { numberOfLines: 1, maxFontSizeMultiplier: 1.5 };
  return (
    <MaterialCard style={styles.card}>
      <TouchableNativeFeedbackMaterial
        useForeground
        role="link"
        onPress={usePress({ href })}
        style={styles.desk}
      >
        <ProgressiveImage
          styleWidth={DESK_HEIGHT}
          styleHeight={DESK_HEIGHT}
          style={styles.fixed}
          url={imageUrl}
        />
        <View style={styles.texts}>
          <View style={styles.titleRow}>
            <Text {...line} style={[titleMedium, styles.title, { color: onBackground }]}>
              {title}
            </Text>
            <MaterialIconButton
              iconName="info"
              aria-label={intl.formatMessage({ id: 'E80WrK', defaultMessage: 'Information' })}
              color={primary}
              size={bodySmall.fontSize + 2}
              stylePadding={4}
              onPress={iconOnPress}
            />
          </View>
          <Text {...line} style={[bodySmall, { color: availabilityColor ?? onBackground }]}>
            {availabilityText}
          </Text>
          <Text {...line} style={[bodySmall, styles.price, { color: onBackground }]}>
            {price}
          </Text>
        </View>
      </TouchableNativeFeedbackMaterial>
    </MaterialCard>
  );
}

export function ButtonOffice({
  href,
  imageUrl,
  title,
  availabilityText,
  availabilityColor,
  seats,
}: CardProps & { seats?: number | null }) {
  const { onBackground } = useThemeNative();
  const line = { numberOfLines: 1, maxFontSizeMultiplier: 1.2 };
  return (
    <MaterialCard style={styles.card}>
      <TouchableNativeFeedbackMaterial useForeground role="link" onPress={usePress({ href })}>
        <ProgressiveImage styleAspectRatio={2} url={imageUrl} />
        <View style={styles.office}>
          <Text {...line} style={[titleMedium, { color: onBackground }]}>
            {title}
          </Text>
          {availabilityText ? (
            <Text {...line} style={[bodySmall, { color: availabilityColor ?? onBackground }]}>
              {availabilityText}
            </Text>
          ) : seats ? (
            <View style={styles.titleRow}>
              <Text {...line} style={[bodySmall, { color: onBackground }]}>
                {seats}
              </Text>
              <MaterialIcon name="person-outline" size={bodySmall.lineHeight} color={onBackground} />
            </View>
          ) : null}
        </View>
      </TouchableNativeFeedbackMaterial>
    </MaterialCard>
  );
}

/** Address of a picture that the network's web app scales down to width `w`. */
export function getNextImage(
  url: string | undefined,
  { domain = '', w }: { domain?: string; w: number },
): string | undefined {
  return !url || url.startsWith('data:') ? url : `${domain}/_next/image?url=${url}&w=${w}&q=75`;
}

export function getCardHeight(kind: ResourceKind, cellWidth: number): number {
  const content = kind.name === 'offices' ? (cellWidth - 2 * MARGIN) / 2 + OFFICE_TEXTS_HEIGHT : DESK_HEIGHT;
  return content + 2 * MARGIN;
}

const MARGIN = 8;
const DESK_HEIGHT = 100;
const OFFICE_TEXTS_HEIGHT = 64;

const titleMedium = fontMaterialStyles.textAppearanceTitleMedium;
const bodySmall = fontMaterialStyles.textAppearanceBodySmall;

const styles = StyleSheet.create({
  card: { margin: MARGIN },
  desk: { flexDirection: 'row' },
  fixed: { flexShrink: 0 },
  texts: { flex: 1, height: DESK_HEIGHT, justifyContent: 'space-between', padding: 8 },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  title: { flexShrink: 1, minWidth: 0 },
  price: { minHeight: bodySmall.lineHeight },
  office: { height: OFFICE_TEXTS_HEIGHT, justifyContent: 'space-between', padding: 8 },
});
