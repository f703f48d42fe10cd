import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';

import { MaterialIconButton, TouchableNativeFeedbackMaterial } from '#/components/buttons';
import { FieldLock } from '#/components/field-lock';
import { MaterialIconOnSurfaceVariant } from '#/components/icons';
import { ProgressiveImage } from '#/components/images';
import { useIntl } from '#/components/intl';
import { isVideoMime } from '#/components/media';
import { fixedColors, useThemeNative } from '#/components/theme';
import { VideoInView } from '#/components/video';
import type { MediaSource } from '#/device/pickers';
import { useIsPicking, useMediaPicker } from '#/shell/media-picker';
import type { PickedImage } from '#/shell/uploads';

import type { FeedMediaItem } from './post-draft';

export function MediaList({
  media,
  onMediaDelete,
  onMediaSelect,
}: {
  media: FeedMediaItem[];
  onMediaDelete: (id: string) => void;
  onMediaSelect: (picked: PickedImage) => void;
}) {
  const intl = useIntl();
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={styles.row}
    >
      {/* Shields these from the form's lock, although files added meanwhile aren't sent with the post. */}
      <FieldLock>
        <PickerTile
          icon="photo-camera"
          label={intl.formatMessage({ id: 'leu3Fa', defaultMessage: 'Take photo' })}
          source="camera"
          onMediaSelect={onMediaSelect}
        />
        <PickerTile
          icon="photo-library"
          label={intl.formatMessage({ id: 'WExVSr', defaultMessage: 'Gallery' })}
          source="library"
          onMediaSelect={onMediaSelect}
        />
      </FieldLock>
      {media.map(({ id, mime, previewPath, url = previewPath ?? '' }) => (
        <View key={id} style={styles.tile}>
          {isVideoMime(mime) ? (
            <VideoInView source={url} />
          ) : (
            <ProgressiveImage style={StyleSheet.absoluteFill} url={url} />
          )}
          <View style={styles.bar}>
            <MaterialIconButton
              aria-label={intl.formatMessage({ id: 'G/yZLu', defaultMessage: 'Remove' })}
              color={fixedColors.white}
              iconName="clear"
              stylePadding={4}
              onPress={() => onMediaDelete(id)}
            />
          </View>
        </View>
      ))}
    </ScrollView>
  );
}

function PickerTile({
  icon,
  label,
  source,
  onMediaSelect,
}: {
  icon: string;
  label: string;
  source: MediaSource;
  onMediaSelect: (picked: PickedImage) => void;
}) {
  const { onSurfaceVariant, surfaceVariant } = useThemeNative();
  const pickMedia = useMediaPicker();
  const isPicking = useIsPicking();
  const pick = () =>
    pickMedia(source, { allowsMultipleSelection: true, mediaTypes: ['images', 'videos'] }, onMediaSelect);
  return (
    <View style={[styles.tile, { backgroundColor: surfaceVariant }]}>
      <TouchableNativeFeedbackMaterial aria-label={label} style={styles.picker} onPress={() => void pick()}>
        {isPicking ? (
          <ActivityIndicator color={onSurfaceVariant} />
        ) : (
          <MaterialIconOnSurfaceVariant name={icon} />
        )}
      </TouchableNativeFeedbackMaterial>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { gap: 8, paddingHorizontal: 16, paddingVertical: 8 },
  tile: { width: 96, height: 96, borderRadius: 12, overflow: 'hidden' },
  picker: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  bar: {
    position: 'absolute',
    bottom: 0,
    width: '100%',
    alignItems: 'center',
    backgroundColor: fixedColors.scrim,
  },
});
