import type { ReactNode } from 'react';
import { StyleSheet, Text, View, type ImageStyle, type StyleProp, type ViewProps } from 'react-native';

import { fontRegular } from './fonts';
import { withImageViewer, type ImageViewerInputs } from './image-viewer';
import { ProgressiveImage, type ProgressiveImageProps } from './images';
import { getBackgroundColor, getFirstLetterToUpper } from './media';
import { fixedColors, useThemeNative } from './theme';

const colors = ['#EE675C', '#4ECDE6', '#FF63B8', '#5BB974', '#AF5CF7', '#FCC934'];

export function PhotoPlaceholder({
  label = '',
  size,
  style,
  children,
  ...props
}: ViewProps & { label?: string; size: number; children?: ReactNode }) {
  const box = { width: size, height: size, backgroundColor: getBackgroundColor({ colors, label }) };
  return (
    <View {...props} style={[style, styles.placeholder, box]}>
      {children ?? (
        <Text
          aria-hidden
          allowFontScaling={false}
          style={[styles.initial, { fontSize: (size * 2) / 3, lineHeight: size }]}
        >
          {getFirstLetterToUpper(label)}
        </Text>
      )}
    </View>
  );
}

type AvatarProps = Omit<ProgressiveImageProps, 'alt' | 'style'> & {
  label?: string;
  size: number;
  url?: string | null;
  style?: StyleProp<ImageStyle>;
};

export function Avatar({ label, size, url, style, ...props }: AvatarProps) {
  const { surfaceVariant } = useThemeNative();
  const round = [style, { borderRadius: size / 2 }];
  if (!url) return <PhotoPlaceholder label={label} size={size} style={round} />;
  return (
    <ProgressiveImage
      placeholder={null}
      {...props}
      alt={label}
      styleAspectRatio={1}
      styleWidth={size}
      // Shows until the photo has loaded.
      style={[round, { backgroundColor: surfaceVariant }]}
      url={url}
    />
  );
}

export const UserPhotoWithShadow = withImageViewer(function UserPhotoWithShadow({
  diameter = 120,
  label,
  url,
  onImageOpenPress,
}: ImageViewerInputs & { diameter?: number; label?: string; url?: string | null }) {
  return (
    <View style={[styles.largePhoto, { width: diameter, height: diameter, borderRadius: diameter / 2 }]}>
      <Avatar
        label={label}
        size={diameter}
        url={url}
        onPress={url ? () => onImageOpenPress({ media: [{ url }] }) : undefined}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  placeholder: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  initial: { ...fontRegular, color: fixedColors.white, textAlign: 'center' },
  largePhoto: { marginVertical: 8, overflow: 'hidden' },
});
