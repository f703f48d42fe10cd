import glyphs from '@expo/vector-icons/build/vendor/react-native-vector-icons/glyphmaps/MaterialIcons.json';
import { useLayoutEffect } from 'react';
import { Text, type StyleProp, type TextProps, type TextStyle } from 'react-native';

import { filledIconFontFamily, iconFontFamily, loadFilledIconFont } from '#/device/icon-font';

import { useIntl } from './intl';
import { fixedColors, useThemeNative } from './theme';

type MaterialIconProps = TextProps & {
  /** As in "check-circle"; an unknown name renders nothing. */
  name: string;
  size?: number;
  color?: string;
  style?: StyleProp<TextStyle>;
  fontFamily?: string;
};

// The font has more glyphs than the table of names.
const codePoints: Record<string, number> = { ...glyphs, globe: 0xe64c };

export function MaterialIcon({
  name,
  size = 24,
  color,
  style,
  fontFamily = iconFontFamily,
  ...props
}: MaterialIconProps) {
  const codePoint = Object.hasOwn(codePoints, name) ? codePoints[name] : undefined;
  return (
    <Text
      // Without a label, screen readers would read an unknown letter.
      aria-hidden={props['aria-label'] === undefined && props.accessibilityLabel === undefined}
      {...props}
      allowFontScaling={false}
      selectable={false}
      style={[
        { lineHeight: size, textAlign: 'center' },
        style,
        { color, fontFamily, fontSize: size, fontStyle: 'normal', fontWeight: 'normal' },
      ]}
    >
      {codePoint === undefined ? '' : String.fromCodePoint(codePoint)}
    </Text>
  );
}

export function MaterialIconFilled(props: MaterialIconProps) {
  useLayoutEffect(() => {
    loadFilledIconFont().catch((error: unknown) => console.warn('The filled icons did not load:', error));
  }, []);
  return <MaterialIcon {...props} fontFamily={filledIconFontFamily} />;
}

export function MaterialIconPrimary(props: MaterialIconProps) {
  return <MaterialIcon {...props} color={useThemeNative().primary} />;
}

export function MaterialIconOnSurfaceVariant(props: MaterialIconProps) {
  return <MaterialIcon {...props} color={useThemeNative().onSurfaceVariant} />;
}

export function IconSuccessUniversal() {
  return <MaterialIcon name="check-circle" color={fixedColors.success} size={60} />;
}

export function IconFailureUniversal() {
  return <MaterialIcon name="warning" color={fixedColors.warning} size={60} />;
}

export function IconPendingUniversal() {
  return <MaterialIcon name="pending" color={fixedColors.warning} size={60} />;
}

export function IconWarningUniversal({ size }: Pick<MaterialIconProps, 'size'>) {
  const intl = useIntl();
  return (
    <MaterialIcon
      role="img"
      aria-label={intl.formatMessage({ id: 'qV+TFm', defaultMessage: 'Payment failed' })}
      name="warning"
      color={useThemeNative().error}
      size={size}
    />
  );
}
