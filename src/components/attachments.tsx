import { StyleSheet, Text, View, type ViewProps } from 'react-native';

import { openURLEmbedded } from '#/device/open-address';
import { formatSize } from '#/rules/byte-size';
import type { ChatAttachment } from '#/rules/records/chats';

import { ACTION_ICON_SIZE, TouchableNativeFeedbackMaterial } from './buttons';
import { fontMaterialStyles } from './fonts';
import { MaterialIcon } from './icons';
import type { ImageViewerInputs } from './image-viewer';
import { ProgressiveImage } from './images';
import { isImageMime, isVideoMime } from './media';
import { longPress } from './press';
import { Pressable } from './pressable';
import { useThemeNative } from './theme';
import { VideoInView } from './video';

export function Attachment({
  attachment: { height, mime, name, path, size, url, width },
  label = name ?? undefined,
  radius,
  onImageOpenPress,
  onLongPress,
}: ImageViewerInputs & {
  attachment: Omit<ChatAttachment, 'key'>;
  /** For screen readers, in place of the name. */
  label?: string;
  radius: number;
  onLongPress?: () => void;
}) {
  const source = path || url;
  const isVideo = isVideoMime(mime);
  if (!source || !width || !height || !(isVideo || isImageMime(mime))) {
    return (
      <View style={[styles.clip, { borderRadius: radius }]}>
        <TouchableNativeFeedbackMaterial
          useForeground
          onPress={url ? () => void openURLEmbedded(url) : undefined}
          onLongPress={onLongPress}
        >
          <File label={label} name={name} size={size} style={{ borderRadius: radius }} />
        </TouchableNativeFeedbackMaterial>
      </View>
    );
  }

  const open = () =>
    onImageOpenPress({ media: [{ url: url || source, mime: mime ?? undefined, width, height }] });
  const box = [
    styles.medium,
    // Senders can claim any size: limit the proportions.
    { aspectRatio: Math.min(5, Math.max(0.4, width / height)), borderRadius: radius },
  ];
  return (
    // With `maxWidth` and `aspectRatio` in one box, Android would size the height by the full width.
    <View style={[styles.width, { width: Math.max(width, 48) }]}>
      {isVideo ? (
        <Pressable role="button" aria-label={label} style={box} onPress={open} {...longPress(onLongPress)}>
          <VideoInView source={source} />
        </Pressable>
      ) : (
        <ProgressiveImage alt={label} style={box} url={source} onPress={open} onLongPress={onLongPress} />
      )}
    </View>
  );
}

export function File({
  label,
  name,
  size,
  style,
  ...props
}: ViewProps & { label?: string; name?: string | null; size?: number | null }) {
  const { onSecondaryContainer, secondaryContainer } = useThemeNative();
  const color = { color: onSecondaryContainer };
  return (
    <View {...props} style={[styles.file, { backgroundColor: secondaryContainer }, style]}>
      <MaterialIcon name="description" color={onSecondaryContainer} size={ACTION_ICON_SIZE} />
      <View style={styles.fileTexts}>
        <Text
          aria-label={label}
          numberOfLines={1}
          style={[fontMaterialStyles.textAppearanceTitleMedium, color]}
        >
          {name}
        </Text>
        {typeof size === 'number' && (
          <Text numberOfLines={1} style={[fontMaterialStyles.textAppearanceBodySmall, color]}>
            {formatSize(size)}
          </Text>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  clip: { maxWidth: '100%', overflow: 'hidden' },
  width: { maxWidth: '100%' },
  medium: { width: '100%', overflow: 'hidden' },
  file: {
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    borderRadius: 16,
    padding: 12,
  },
  fileTexts: { flexShrink: 1 },
});
