import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { Avatar } from '#/components/avatars';
import { ACTION_ICON_SIZE } from '#/components/buttons';
import { MaterialIcon } from '#/components/icons';
import { useIntl } from '#/components/intl';
import { MenuAnchor } from '#/components/menu';
import { fixedColors, getRipple32Color } from '#/components/theme';
import { Touchable } from '#/components/touchable';
import type { MediaSource } from '#/device/pickers';
import { useMediaPicker } from '#/shell/media-picker';
import type { PickedImage } from '#/shell/uploads';

export function UserPhotoUploadWithPlaceholder({
  buttonDeleteLabel,
  diameter = 120,
  isLoading = false,
  label,
  url,
  onPhotoDeletePress,
  onPhotoUploadPress,
}: {
  buttonDeleteLabel: string;
  diameter?: number;
  isLoading?: boolean;
  label: string;
  url?: string | null;
  onPhotoDeletePress: () => void;
  onPhotoUploadPress: (picture: PickedImage) => void;
}) {
  const intl = useIntl();
  const pickMedia = useMediaPicker();
  const pick = (source: MediaSource) =>
    pickMedia(source, { mediaTypes: ['images'], isSquare: true }, onPhotoUploadPress);

  const takePhoto = intl.formatMessage({ id: 'leu3Fa', defaultMessage: 'Take photo' });
  const choosePhoto = intl.formatMessage({ id: 'S74M0P', defaultMessage: 'Choose photo' });
  const entries = [
    { label: takePhoto, onPress: () => void pick('camera') },
    { label: choosePhoto, onPress: () => void pick('library') },
    ...(url ? [{ label: buttonDeleteLabel, onPress: onPhotoDeletePress }] : []),
  ];
  return (
    <View style={styles.row}>
      <MenuAnchor
        entries={entries}
        style={[styles.circle, { width: diameter, height: diameter, borderRadius: diameter / 2 }]}
      >
        {(open) => (
          <>
            <Avatar label={label} size={diameter} url={url} />
            <View style={[StyleSheet.absoluteFill, styles.shade]}>
              <Touchable
                aria-label={choosePhoto}
                aria-busy={isLoading}
                rippleColor={getRipple32Color(fixedColors.white)}
                onPress={open}
                style={styles.button}
              >
                {isLoading ? (
                  <ActivityIndicator color={fixedColors.white} />
                ) : (
                  <MaterialIcon name="photo-camera" color={fixedColors.white} size={ACTION_ICON_SIZE} />
                )}
              </Touchable>
            </View>
          </>
        )}
      </MenuAnchor>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { width: '100%', alignItems: 'center', marginVertical: 8 },
  circle: { overflow: 'hidden' },
  shade: { backgroundColor: fixedColors.scrim },
  button: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
