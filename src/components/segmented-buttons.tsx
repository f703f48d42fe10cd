import type { StyleProp, ViewStyle } from 'react-native';
import { SegmentedButtons } from 'react-native-paper';

import { fontMaterialStyles } from '#/components/fonts';
import { useThemeNative } from '#/components/theme';

export type Segment = { title: string; value: string };

export default function MaterialSegments({
  items,
  selected,
  onChange,
  ...props
}: {
  items: readonly Segment[];
  selected: string;
  onChange: (value: string) => void;
  density?: 'regular' | 'small' | 'medium' | 'high';
  style?: StyleProp<ViewStyle>;
}) {
  const { outline, onSecondaryContainer, secondaryContainer, onSurface, surface } = useThemeNative();
  const first = items.find((item) => item.value === selected);
  return (
    <SegmentedButtons
      {...props}
      theme={{ colors: { outline, onSecondaryContainer, secondaryContainer, onSurface } }}
      value={selected}
      onValueChange={onChange}
      buttons={items.map((item) => ({
        value: item.value,
        label: item.title,
        labelStyle: fontMaterialStyles.textAppearanceLabelLarge,
        style: item === first ? undefined : { backgroundColor: surface },
      }))}
    />
  );
}
