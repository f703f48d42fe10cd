import { I18nManager, type StyleProp, type ViewStyle } from 'react-native';
import { SegmentedButtons } from 'react-native-paper';

import { isRightToLeft } from '#/device/direction';

import { fontMaterialStyles } from './fonts';
import { useThemeNative } from './theme';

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
  const selectedIndex = items.findIndex((item) => item.value === selected);
  // The phone mirrors the round corners with the row; a browser mirrors only the row.
  const areCornersLeft = isRightToLeft() && !I18nManager.getConstants().isRTL;
  return (
    <SegmentedButtons
      {...props}
      theme={{ colors: { outline, onSecondaryContainer, secondaryContainer, onSurface } }}
      value={selected}
      onValueChange={onChange}
      buttons={items.map((item, index) => ({
        value: item.value,
        label: item.title,
        labelMaxFontSizeMultiplier: 1.2,
        labelStyle: fontMaterialStyles.textAppearanceLabelLarge,
        hitSlop: { top: 4, bottom: 4 },
        style: [
          // A long label takes room from short ones.
          { flex: undefined, flexGrow: 1, flexShrink: 1, flexBasis: 'auto' },
          index !== selectedIndex && { backgroundColor: surface },
          areCornersLeft && getCorners({ left: index === items.length - 1, right: index === 0 }),
        ],
      }))}
    />
  );
}

function getCorners({ left, right }: { left: boolean; right: boolean }): ViewStyle {
  return {
    borderTopLeftRadius: left ? 20 : 0,
    borderBottomLeftRadius: left ? 20 : 0,
    borderTopRightRadius: right ? 20 : 0,
    borderBottomRightRadius: right ? 20 : 0,
  };
}
