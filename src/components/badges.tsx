import { StyleSheet, Text, View, type ViewProps } from 'react-native';

import { fontMaterialStyles } from './fonts';
import { useThemeNative } from './theme';

type BadgeValueProps = ViewProps & {
  label: number | string;
  size?: number;
  backgroundColor?: string;
};

export function BadgeValue({ label, size = 20, backgroundColor, style, ...props }: BadgeValueProps) {
  const theme = useThemeNative();
  return (
    <View
      {...props}
      style={[
        styles.pill,
        style,
        {
          height: size,
          minWidth: size,
          flexShrink: 0,
          paddingHorizontal: size / 4,
          borderRadius: size / 2,
          backgroundColor: backgroundColor ?? theme.error,
        },
      ]}
    >
      <Text
        numberOfLines={1}
        maxFontSizeMultiplier={size / fontMaterialStyles.textAppearanceBodySmall.lineHeight}
        style={[fontMaterialStyles.textAppearanceBodySmall, styles.label, { color: theme.onError }]}
      >
        {label}
      </Text>
    </View>
  );
}

export function BadgeNumber({ label, ...props }: BadgeValueProps & { label: number }) {
  return <BadgeValue {...props} label={getLabel(label)} />;
}

export function getLabel(count: number): number | string {
  return count <= 99 ? count : '99+';
}

export function Badge({
  label,
  styleBackgroundColor,
  styleColor,
}: {
  label: string;
  styleBackgroundColor: string;
  styleColor: string;
}) {
  return (
    <View style={[styles.status, { backgroundColor: styleBackgroundColor }]}>
      <View style={[styles.statusDot, { backgroundColor: styleColor }]} />
      <Text
        maxFontSizeMultiplier={1.2}
        style={[fontMaterialStyles.textAppearanceBodySmall, styles.statusLabel, { color: styleColor }]}
      >
        {label}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  pill: { alignItems: 'center', justifyContent: 'center' },
  label: { textAlign: 'center', textTransform: 'uppercase' },
  status: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    flexShrink: 0,
    height: 20,
    paddingHorizontal: 8,
    borderRadius: 5,
  },
  statusDot: { width: 10, height: 10, marginEnd: 4, borderRadius: 5 },
  statusLabel: { textAlign: 'center' },
});
