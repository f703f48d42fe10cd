import { StyleSheet, View } from 'react-native';

import { useOpenDetails } from '#/booking/resource-buttons';
import { displayResourcePriceLabel } from '#/booking/resource-prices';
import { MaterialIconButton } from '#/components/buttons';
import { fontMaterialStyles } from '#/components/fonts';
import { MaterialIcon } from '#/components/icons';
import { ProgressiveImage } from '#/components/images';
import { useIntl } from '#/components/intl';
import { useLinkTo } from '#/components/navigation';
import { Pressable } from '#/components/pressable';
import { useThemeNative } from '#/components/theme';
import { hasMembershipInNetwork } from '#/rules/access';
import { fillPath } from '#/rules/paths';
import type { Resource } from '#/rules/records/resources';
import { COLUMN_WIDTH } from '#/rules/room-calendar-grid';
import { useOrganization, useRoleType } from '#/shell/location-loader';

import { CalendarText } from './calendar-text';

export function CalendarColumnTitle({ isDayDisabled, room }: { isDayDisabled: boolean; room: Resource }) {
  const intl = useIntl();
  const linkTo = useLinkTo();
  const openDetails = useOpenDetails();
  const organization = useOrganization();
  const membershipRoleType = useRoleType();
  const { onBackground, onSurface38, onSurfaceVariant, primary } = useThemeNative();
  const { capacity, id, image, title } = room;
  const ids = { organizationId: organization.id, roomId: id };
  const openWeek = () => linkTo(fillPath('/suite/organizations/:organizationId/rooms/:roomId', ids));
  const price = displayResourcePriceLabel({
    intl,
    organization,
    resource: room,
    userHasMembershipInNetwork: hasMembershipInNetwork(membershipRoleType),
  });
  const color = isDayDisabled ? onSurface38 : onSurfaceVariant;

  return (
    <View style={styles.cell}>
      <ProgressiveImage alt={title} styleHeight={PICTURE_HEIGHT} url={image?.url} onPress={openWeek} />
      <View style={styles.texts}>
        <View style={styles.row}>
          <Pressable role="link" style={styles.title} onPress={openWeek}>
            <CalendarText style={[label, { color: isDayDisabled ? onSurface38 : onBackground }]}>
              {title}
            </CalendarText>
          </Pressable>
          <MaterialIconButton
            iconName="info"
            aria-label={intl.formatMessage({ id: 'E80WrK', defaultMessage: 'Information' })}
            color={primary}
            size={label.fontSize}
            stylePadding={2}
            onPress={() => openDetails(room)}
          />
        </View>
        {capacity ? (
          <View style={styles.row}>
            <CalendarText style={[small, { color }]}>{capacity}</CalendarText>
            <MaterialIcon name="person-outline" color={color} size={small.fontSize} />
          </View>
        ) : null}
        {price ? (
          <CalendarText numberOfLines={capacity ? 1 : 2} style={[small, { color }]}>
            {price}
          </CalendarText>
        ) : null}
      </View>
    </View>
  );
}

const label = fontMaterialStyles.textAppearanceLabelLarge;
const small = fontMaterialStyles.textAppearanceBodySmall;

const PICTURE_HEIGHT = (COLUMN_WIDTH - 8) / 2;
const TEXTS_HEIGHT = 56;
export const COLUMN_TITLE_HEIGHT = PICTURE_HEIGHT + 4 + TEXTS_HEIGHT;

const styles = StyleSheet.create({
  cell: { height: '100%', paddingTop: 4, paddingHorizontal: 4 },
  texts: { height: TEXTS_HEIGHT },
  row: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  title: { flexShrink: 1 },
});
