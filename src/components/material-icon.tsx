import glyphs from '@expo/vector-icons/build/vendor/react-native-vector-icons/glyphmaps/MaterialIcons.json';
import { Text, type StyleProp, type TextProps, type TextStyle } from 'react-native';

import { iconFontFamily } from '#/device/icon-font';

export type MaterialIconProps = TextProps & {
  /** Words joined by "-": "check-circle". A name without a glyph draws nothing. */
  name: string;
  size?: number;
  color?: string;
  style?: StyleProp<TextStyle>;
};

// The font has more glyphs than the table of names.
const codePoints: Record<string, number> = { ...glyphs, globe: 0xe64c };

export function MaterialIcon({ name, size = 24, color, style, ...props }: MaterialIconProps) {
  const codePoint = Object.hasOwn(codePoints, name) ? codePoints[name] : undefined;
  return (
    <Text
      // To a screen reader a glyph is an unknown letter; whoever draws the icon gives the label.
      aria-hidden={props['aria-label'] === undefined && props.accessibilityLabel === undefined}
      {...props}
      allowFontScaling={false}
      selectable={false}
      style={[
        // The glyphs fill their square from the baseline up: this line height centres them.
        { lineHeight: size, textAlign: 'center' },
        style,
        { color, fontFamily: iconFontFamily, fontSize: size, fontStyle: 'normal', fontWeight: 'normal' },
      ]}
    >
      {codePoint === undefined ? '' : String.fromCodePoint(codePoint)}
    </Text>
  );
}
