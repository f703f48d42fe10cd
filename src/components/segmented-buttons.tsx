import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { fontMaterialStyles } from './fonts';
import { useSafeAreaWidth } from './layout';
import { getRipple10Color, useThemeNative } from './theme';
import { Touchable } from './touchable';

export function PickerSegmented({
  items,
  selected,
  onChange,
  style,
}: {
  items: readonly { title: string; value: string }[];
  selected: string;
  onChange: (value: string) => void;
  style?: StyleProp<ViewStyle>;
}) {
  const { outline, onSecondaryContainer, secondaryContainer, onSurface, surface } = useThemeNative();
  const width = useSafeAreaWidth() - 32;
  const selectedIndex = items.findIndex((item) => item.value === selected);
  return (
    <View
      hitSlop={TOUCH_SLOP}
      style={[styles.pill, { backgroundColor: surface, borderColor: outline }, style ?? { width }]}
    >
      {items.map(({ title, value }, index) => {
        const isSelected = index === selectedIndex;
        const color = isSelected ? onSecondaryContainer : onSurface;
        return (
          <View
            key={value}
            style={[
              styles.segment,
              { borderColor: outline },
              index > 0 && styles.line,
              isSelected && { backgroundColor: secondaryContainer },
            ]}
          >
            <Touchable
              hitSlop={TOUCH_SLOP}
              isPressed={isSelected}
              rippleColor={getRipple10Color(color)}
              style={styles.button}
              onPress={() => onChange(value)}
            >
              <Text
                maxFontSizeMultiplier={1.2}
                numberOfLines={1}
                style={[fontMaterialStyles.textAppearanceLabelLarge, { color }]}
              >
                {title}
              </Text>
            </Touchable>
          </View>
        );
      })}
    </View>
  );
}

const TOUCH_SLOP = { top: 4, bottom: 4 };

const styles = StyleSheet.create({
  pill: { flexDirection: 'row', height: 40, borderWidth: 1, borderRadius: 20, overflow: 'hidden' },
  // Not `flex: 1`: a long label gets more room than a short one.
  segment: { flexGrow: 1, flexShrink: 1, flexBasis: 'auto' },
  line: { borderStartWidth: 1 },
  button: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 8 },
});
