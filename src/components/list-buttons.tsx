import type { ReactElement, ReactNode } from 'react';
import {
  Pressable,
  StyleSheet,
  Text,
  View,
  type PressableProps,
  type StyleProp,
  type TextStyle,
} from 'react-native';

import { openURLWithSystem } from '#/device/open-address';

import { Avatar } from './avatars';
import { ACTION_ICON_SIZE, TouchableNativeFeedbackMaterial, type IgnoredInputs } from './buttons';
import { fontMaterialStyles } from './fonts';
import { MaterialIconOnSurfaceVariant } from './icons';
import { usePress, type Pressing } from './press';
import { BUTTON_3_LINES_HEIGHT, BUTTON_FULL_HEIGHT, BUTTON_FULL_SMALL_HEIGHT } from './row-heights';
import { useThemeNative } from './theme';

export const BUTTON_FULL_PHOTO_BIG = 40;

type RowAccessibility = Pick<
  PressableProps,
  'role' | 'aria-label' | 'aria-checked' | 'aria-selected' | 'aria-expanded'
>;

type ButtonFullContentProps = IgnoredInputs & {
  label?: string;
  value?: number | string | null;
  isValueLive?: boolean;
  description?: number | string | null;
  descriptionStyleColor?: string;
  iconLeftNameAndroid?: string;
  renderIconLeft?: (icon: { color: string; size: number }) => ReactNode;
  isPaddingLeftAndroid?: boolean;
  renderIconCustom?: (icon: { isDisabled: boolean; size: number }) => ReactNode;
  renderLabel?: (label: ReactElement) => ReactNode;
  renderDescription?: (description: ReactElement) => ReactNode;
  isDisabled?: boolean;
  /** The row grows with its label: not for lists that rely on the row's height. */
  isLabelWhole?: boolean;
  /** Ignored. */
  valueIsRed?: boolean;
};

export type ButtonFullProps = ButtonFullContentProps &
  Pressing & { isSmallAndroid?: boolean; accessibility?: RowAccessibility };

export function ButtonFull({ href, onPress, isSmallAndroid, accessibility, ...content }: ButtonFullProps) {
  const press = usePress({ href, onPress }, { openOutside: openURLWithSystem });
  const isSmall = isSmallAndroid && !hasText(content.description) && !hasText(content.value);
  const height = isSmall ? BUTTON_FULL_SMALL_HEIGHT : BUTTON_FULL_HEIGHT;
  return (
    <Row
      accessibility={accessibility}
      height={height}
      isDisabled={content.isDisabled}
      isGrowing={content.isLabelWhole}
      press={press}
    >
      <ButtonFullContent {...content} />
    </Row>
  );
}

export function ButtonFullContent({
  label,
  value,
  isValueLive = false,
  description,
  descriptionStyleColor,
  iconLeftNameAndroid,
  renderIconLeft,
  isPaddingLeftAndroid,
  renderIconCustom,
  renderLabel,
  renderDescription = (text) => text,
  isDisabled = false,
  isLabelWhole = false,
}: ButtonFullContentProps) {
  const { onBackground, onSurface38, onSurfaceVariant } = useThemeNative();
  const getColor = (color: string) => ({ color: isDisabled ? onSurface38 : color });
  const labelText = (
    <Text
      // At this scale, two lines still fit into the smallest row.
      maxFontSizeMultiplier={1.15}
      numberOfLines={isLabelWhole ? undefined : hasText(description) ? 1 : 2}
      style={[
        fontMaterialStyles.textAppearanceBodyLarge,
        renderLabel ? styles.labelBeside : styles.lineStart,
        getColor(onBackground),
      ]}
    >
      {label || ' '}
    </Text>
  );
  return (
    <View style={[styles.content, !isLabelWhole && styles.contentOfFixedRow]}>
      {(renderIconLeft || iconLeftNameAndroid || isPaddingLeftAndroid) && (
        <View style={styles.left}>
          {renderIconLeft
            ? renderIconLeft({ color: onSurfaceVariant, size: ACTION_ICON_SIZE })
            : iconLeftNameAndroid && (
                <MaterialIconOnSurfaceVariant name={iconLeftNameAndroid} size={ACTION_ICON_SIZE} />
              )}
        </View>
      )}
      <View style={[styles.middle, isLabelWhole && styles.middleOfGrowingRow]}>
        <View style={styles.line}>
          {renderLabel ? <View style={styles.labelRow}>{renderLabel(labelText)}</View> : labelText}
          {hasText(value) && (
            <Text
              accessibilityLiveRegion={isValueLive ? 'polite' : undefined}
              maxFontSizeMultiplier={1.5}
              numberOfLines={1}
              style={[fontMaterialStyles.textAppearanceBodySmall, styles.value, getColor(onSurfaceVariant)]}
            >
              {value}
            </Text>
          )}
        </View>
        {hasText(description) &&
          renderDescription(
            <Text
              maxFontSizeMultiplier={1.5}
              numberOfLines={1}
              style={[
                fontMaterialStyles.textAppearanceBodySmall,
                getColor(descriptionStyleColor || onSurfaceVariant),
              ]}
            >
              {description}
            </Text>,
          )}
      </View>
      {renderIconCustom?.({ isDisabled, size: ACTION_ICON_SIZE })}
    </View>
  );
}

export function ButtonFullWithPhoto({ photoUrl, ...props }: ButtonFullProps & { photoUrl?: string | null }) {
  return (
    <ButtonFull
      renderIconLeft={() => (
        <View aria-hidden>
          <Avatar label={props.label} size={BUTTON_FULL_PHOTO_BIG} url={photoUrl} />
        </View>
      )}
      {...props}
    />
  );
}

export function UserPhoto({
  diameter = BUTTON_FULL_PHOTO_BIG,
  userFullName,
  userPhotoUrl,
  href,
}: {
  diameter?: number;
  userFullName?: string;
  userPhotoUrl?: string | null;
  href?: string;
}) {
  const press = usePress({ href });
  const photo = <Avatar label={userFullName} size={diameter} url={userPhotoUrl} />;
  if (!press) return <View style={styles.photo}>{photo}</View>;
  return (
    <Pressable
      role="link"
      aria-label={userFullName}
      hitSlop={Math.max(0, (48 - diameter) / 2)}
      onPress={press}
      style={styles.photo}
    >
      {photo}
    </Pressable>
  );
}

type Button3LinesContentProps = IgnoredInputs & {
  line1Text: ReactNode;
  line1StyleColor?: string;
  line1Style?: StyleProp<TextStyle>;
  isLabelWhole?: boolean;
  line2Text?: ReactNode;
  line2NumberOfLines?: number;
  line2StyleColor?: string;
  line2Style?: StyleProp<TextStyle>;
  line3Text?: ReactNode;
  line3StyleColor?: string;
  secondaryContainer?: ReactNode;
  value?: string | null;
  valueStyle?: { color?: string; fontFamily?: string; fontWeight?: TextStyle['fontWeight'] };
  renderIconLeft?: (icon: { size: number }) => ReactNode;
  isPaddingLeftAndroid?: boolean;
  renderIconCustom?: (icon: { isDisabled: boolean; size: number }) => ReactNode;
  footer?: ReactNode;
  isDisabled?: boolean;
};

export type Button3LinesProps = Button3LinesContentProps & Pressing;

export function Button3Lines({ href, onPress, ...content }: Button3LinesProps) {
  const press = usePress({ href, onPress });
  return (
    <Row
      height={BUTTON_3_LINES_HEIGHT}
      isDisabled={content.isDisabled}
      isGrowing={content.isLabelWhole}
      press={press}
    >
      <Button3LinesContentAndroid {...content} />
    </Row>
  );
}

export function Button3LinesContentAndroid({
  line1Text,
  line1StyleColor,
  line1Style,
  isLabelWhole = false,
  line2Text,
  line2NumberOfLines = 1,
  line2StyleColor,
  line2Style,
  line3Text,
  line3StyleColor,
  secondaryContainer,
  value,
  valueStyle,
  renderIconLeft,
  isPaddingLeftAndroid,
  renderIconCustom,
  footer,
  isDisabled = false,
}: Button3LinesContentProps) {
  const { onBackground, onSurface38, onSurfaceVariant } = useThemeNative();
  const getColor = (color: string | undefined, usual = onSurfaceVariant) => ({
    color: isDisabled ? onSurface38 : color || usual,
  });
  return (
    <View style={[styles.content, styles.contentOf3Lines]}>
      {(renderIconLeft || isPaddingLeftAndroid) && (
        <View style={[styles.left, styles.leftOf3Lines]}>{renderIconLeft?.({ size: ACTION_ICON_SIZE })}</View>
      )}
      <View style={styles.middle}>
        <View style={styles.line}>
          <Text
            maxFontSizeMultiplier={1.3}
            numberOfLines={isLabelWhole ? undefined : 1}
            style={[
              fontMaterialStyles.textAppearanceBodyLarge,
              styles.lineStart,
              getColor(line1StyleColor, onBackground),
              line1Style,
            ]}
          >
            {line1Text}
          </Text>
          {!!value && (
            <Text
              maxFontSizeMultiplier={1.3}
              numberOfLines={1}
              style={[
                fontMaterialStyles.textAppearanceBodySmall,
                styles.value,
                valueStyle,
                getColor(valueStyle?.color),
              ]}
            >
              {value}
            </Text>
          )}
        </View>
        {secondaryContainer ?? (
          <>
            {!!line2Text && (
              <Text
                maxFontSizeMultiplier={1.3}
                numberOfLines={line2NumberOfLines}
                style={[styles.secondaryLine, getColor(line2StyleColor), line2Style]}
              >
                {line2Text}
              </Text>
            )}
            {!!line3Text && (
              <Text
                maxFontSizeMultiplier={1.3}
                numberOfLines={1}
                style={[styles.secondaryLine, getColor(line3StyleColor)]}
              >
                {line3Text}
              </Text>
            )}
          </>
        )}
        {footer}
      </View>
      {renderIconCustom?.({ isDisabled, size: ACTION_ICON_SIZE })}
    </View>
  );
}

export function Button3LinesWithColor({
  line3StyleColorIsRed,
  ...props
}: Button3LinesProps & { line3StyleColorIsRed?: boolean }) {
  const { error } = useThemeNative();
  return <Button3Lines {...props} line3StyleColor={line3StyleColorIsRed ? error : undefined} />;
}

function Row({
  accessibility,
  children,
  height,
  isDisabled = false,
  isGrowing = false,
  press,
}: {
  accessibility?: RowAccessibility;
  children: ReactNode;
  height: number;
  isDisabled?: boolean;
  isGrowing?: boolean;
  press?: () => void;
}) {
  const style = [styles.row, isGrowing ? { minHeight: height } : { height }];
  if (!press) return <View style={style}>{children}</View>;
  return (
    <TouchableNativeFeedbackMaterial {...accessibility} disabled={isDisabled} onPress={press} style={style}>
      {children}
    </TouchableNativeFeedbackMaterial>
  );
}

function hasText(text: number | string | null | undefined): boolean {
  return text !== undefined && text !== null && text !== '';
}

const styles = StyleSheet.create({
  row: { width: '100%', overflow: 'hidden' },
  content: {
    flexGrow: 1,
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    paddingHorizontal: 16,
    paddingVertical: 8,
  },
  // No padding: phones would cut off a two-line label there.
  contentOfFixedRow: { paddingVertical: 0 },
  contentOf3Lines: { paddingVertical: 12 },
  left: { minWidth: 40, alignItems: 'center', justifyContent: 'center' },
  // Not `height: '100%'`: in a growing row, phones take that of the whole page.
  leftOf3Lines: { alignSelf: 'stretch' },
  middle: { flex: 1 },
  middleOfGrowingRow: { paddingVertical: 4 },
  line: { flexDirection: 'row', gap: 8 },
  // `minWidth`: by default, browsers make no text narrower than its longest word.
  lineStart: { flex: 1, minWidth: 0 },
  labelRow: { flex: 1, minWidth: 0, flexDirection: 'row', alignItems: 'center' },
  labelBeside: { flexShrink: 1, minWidth: 0 },
  value: { flexShrink: 0, maxWidth: '75%', marginTop: 4 },
  secondaryLine: { ...fontMaterialStyles.textAppearanceBodySmall, lineHeight: 20 },
  photo: { flexShrink: 0 },
});
