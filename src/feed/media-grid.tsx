import { StyleSheet, Text, View } from 'react-native';

import { fontMaterialStyles } from '#/components/fonts';
import { ProgressiveImage } from '#/components/images';
import { isVideoMime } from '#/components/media';
import { Pressable } from '#/components/pressable';
import { fixedColors } from '#/components/theme';
import { VideoInView } from '#/components/video';
import type { MediaItem } from '#/rules/records/media';

/** By the number of media: the aspect ratios of the cells, row by row. */
const layouts: Record<number, number[][]> = {
  2: [[1 / 2, 1 / 2]],
  3: [[10 / 7], [5 / 3, 5 / 3]],
  4: [[10 / 7], [10 / 9, 10 / 9, 10 / 9]],
  5: [
    [5 / 7, 5 / 7],
    [10 / 9, 10 / 9, 10 / 9],
  ],
};

const CELLS_MAX = 5;

export function MediaGrid({
  isInView,
  media,
  onPress,
}: {
  isInView: boolean;
  media: MediaItem[];
  onPress: (item: { selectedIndex: number }) => void;
}) {
  const [first] = media;
  if (!first) return null;
  const rows = layouts[Math.min(media.length, CELLS_MAX)] ?? [[getProportions(first)]];
  const maxWidth = media.length === 1 && hasSize(first) ? first.width : undefined;
  const starts = rows.map((_, row) => rows.slice(0, row).flat().length);
  const hiddenCount = media.length - CELLS_MAX;
  return (
    <View style={[styles.grid, { maxWidth }]}>
      {rows.map((cells, row) => (
        <View key={row} style={styles.row}>
          {cells.map((aspectRatio, column) => {
            const index = starts[row]! + column;
            return (
              <MediaButton
                key={index}
                isInView={isInView}
                label={`${index + 1}/${media.length}`}
                medium={media[index]!}
                overflowLabel={index === CELLS_MAX - 1 && hiddenCount > 0 ? `+${hiddenCount}` : undefined}
                styleAspectRatio={aspectRatio}
                onPress={() => onPress({ selectedIndex: index })}
              />
            );
          })}
        </View>
      ))}
    </View>
  );
}

function MediaButton({
  isInView,
  label,
  medium: { mime, url },
  overflowLabel,
  styleAspectRatio,
  onPress,
}: {
  isInView: boolean;
  label: string;
  medium: MediaItem;
  overflowLabel?: string;
  styleAspectRatio: number;
  onPress: () => void;
}) {
  return (
    <Pressable
      role="button"
      aria-label={label}
      onPress={onPress}
      style={[styles.cell, { aspectRatio: styleAspectRatio }]}
    >
      {isVideoMime(mime) ? (
        <VideoInView isInView={isInView} source={url} />
      ) : (
        <ProgressiveImage style={StyleSheet.absoluteFill} url={url} />
      )}
      {overflowLabel && (
        <View style={[StyleSheet.absoluteFill, styles.overflow]}>
          <Text style={[fontMaterialStyles.textAppearanceBodyLarge, styles.overflowText]}>
            {overflowLabel}
          </Text>
        </View>
      )}
    </Pressable>
  );
}

/** Limits the ratio: senders can state any size, or none. */
function getProportions(medium: MediaItem): number {
  return hasSize(medium) ? Math.min(5, Math.max(0.2, medium.width / medium.height)) : 3 / 2;
}

function hasSize(medium: MediaItem): medium is MediaItem & { width: number; height: number } {
  return Number(medium.width) > 0 && Number(medium.height) > 0;
}

const styles = StyleSheet.create({
  grid: { width: '100%', gap: 2 },
  row: { flexDirection: 'row', gap: 2 },
  cell: { flex: 1, borderRadius: 12, overflow: 'hidden' },
  overflow: { alignItems: 'center', justifyContent: 'center', backgroundColor: fixedColors.scrim },
  overflowText: { color: fixedColors.white },
});
