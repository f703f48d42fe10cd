import { StyleSheet, Text, View, type ViewProps } from 'react-native';

import { fontMaterialStyles } from './fonts';
import type { ImageViewerInputs } from './image-viewer';
import { ProgressiveImage } from './images';
import { getMediaMobileMaxWidth } from './layout';
import { Pressable } from './pressable';
import { useThemeNative } from './theme';

export function SectionRowCenter({
  hideMarginBottom = true,
  ...props
}: ViewProps & { hideMarginBottom?: boolean }) {
  return <View {...props} style={[styles.rowCenter, { paddingBottom: hideMarginBottom ? 4 : 12 }]} />;
}

export function SectionCover({
  title,
  url,
  onImageOpenPress,
}: ImageViewerInputs & {
  /** Only for screen readers. */
  title: string;
  url: string | null | undefined;
}) {
  return (
    <SectionRowCenter hideMarginBottom={false}>
      <Pressable
        role="button"
        disabled={!url}
        aria-label={title}
        onPress={() => url && onImageOpenPress({ media: [{ url }] })}
        style={{ width: '100%', maxWidth: getMediaMobileMaxWidth() }}
      >
        <ProgressiveImage styleAspectRatio={2} url={url} />
      </Pressable>
    </SectionRowCenter>
  );
}

export function TitleLabelDescription({ label, description }: { label?: string; description?: string }) {
  const color = useThemeNative().onBackground;
  return (
    <View style={styles.titleBlock}>
      <Text role="heading" style={[fontMaterialStyles.textAppearanceHeadlineSmall, styles.text, { color }]}>
        {label}
      </Text>
      {!!description && (
        <Text style={[fontMaterialStyles.textAppearanceBodyMedium, styles.text, { color }]}>
          {description}
        </Text>
      )}
    </View>
  );
}

export function TitleValueDescription({
  value,
  description,
}: {
  value?: string | number;
  description?: string;
}) {
  const color = useThemeNative().onBackground;
  return (
    <View style={styles.titleBlock}>
      <Text style={[fontMaterialStyles.textAppearanceHeadlineLarge, styles.text, { color }]}>{value}</Text>
      {!!description && (
        <Text style={[fontMaterialStyles.textAppearanceLabelLarge, styles.text, { color }]}>
          {description}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  rowCenter: { width: '100%', flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  titleBlock: {
    width: '100%',
    alignItems: 'center',
    gap: 4,
    marginBottom: 8,
    paddingHorizontal: 16,
    paddingVertical: 4,
  },
  text: { maxWidth: '100%', textAlign: 'center' },
});
