import type { ComponentProps, ReactNode } from 'react';
import {
  ActivityIndicator,
  StyleSheet,
  Text,
  View,
  type StyleProp,
  type ViewProps,
  type ViewStyle,
} from 'react-native';

import { isRightToLeft } from '#/device/direction';

import { fontMaterialStyles } from './fonts';
import { MaterialIcon } from './icons';
import { useIntl } from './intl';
import { usePress, type Pressing } from './press';
import { getRipple10Color, getRipple32Color, useThemeNative, type ThemeNative } from './theme';
import { Touchable, type TouchableProps } from './touchable';

export const ACTION_ICON_SIZE = 24;

/** Meant for other platforms: accepted, but without effect, like all props marked "Ignored". */
export type IgnoredInputs = {
  [name in `${string}IOS` | `${string}Web`]?: unknown;
} & { isBorderBottom?: boolean; isChevronRight?: boolean };

export type ButtonRoundType = 'filled' | 'filled-tonal' | 'outlined' | 'text';

type ButtonRoundProps = IgnoredInputs & {
  label?: string;
  typeAndroid?: ButtonRoundType;
  iconName?: string;
  renderIcon?: (icon: { color: string; size: number }) => ReactNode;
  isDisabled?: boolean;
  isLoading?: boolean;
  isPressed?: boolean;
  style?: StyleProp<ViewStyle>;
  onPress?: () => void;
  'aria-label'?: string;
};

export function ButtonRound(props: ButtonRoundProps) {
  const theme = useThemeNative();
  return <Pill {...props} look={getLook(props.typeAndroid, theme)} />;
}

export function ButtonRoundUniversal({
  label,
  typeAndroid,
  iconLeftNameAndroid,
  isDestructive,
  isDisabled,
  isLoading,
  onPress,
}: IgnoredInputs & {
  label?: string;
  typeAndroid?: ButtonRoundType;
  iconLeftNameAndroid?: string;
  isDestructive?: boolean;
  isDisabled?: boolean;
  isLoading?: boolean;
  /** Ignored. */
  href?: string;
  onPress?: () => void;
}) {
  const theme = useThemeNative();
  const look = getLook(typeAndroid, theme);
  return (
    <Pill
      label={label}
      iconName={iconLeftNameAndroid}
      isDisabled={isDisabled}
      isLoading={isLoading}
      onPress={onPress}
      look={isDestructive ? getDestructiveLook(look, theme) : look}
    />
  );
}

export function ButtonBigPrimary({
  label,
  isDisabled,
  isLoading,
  style,
  'aria-label': name,
  ...pressing
}: IgnoredInputs &
  Pressing & {
    label?: string;
    isDisabled?: boolean;
    isLoading?: boolean;
    style?: StyleProp<ViewStyle>;
    'aria-label'?: string;
  }) {
  return (
    <ButtonRound
      aria-label={name}
      label={label}
      isDisabled={isDisabled}
      isLoading={isLoading}
      style={[styles.fullWidth, style]}
      onPress={usePress(pressing)}
    />
  );
}

export function ButtonFlat({
  label,
  isDisabled,
  isLoading,
  ...pressing
}: IgnoredInputs & Pressing & { label?: string; isDisabled?: boolean; isLoading?: boolean }) {
  return (
    <ButtonRound
      typeAndroid="text"
      label={label}
      isDisabled={isDisabled}
      isLoading={isLoading}
      onPress={usePress(pressing)}
    />
  );
}

export function MaterialIconButton({
  iconName,
  color,
  size = ACTION_ICON_SIZE,
  stylePadding = 8,
  isDisabled = false,
  isLoading = false,
  ...props
}: Omit<TouchableProps, 'children' | 'rippleColor' | 'style'> & {
  iconName: string;
  color?: string;
  size?: number;
  stylePadding?: number;
  isDisabled?: boolean;
  isLoading?: boolean;
}) {
  const theme = useThemeNative();
  const iconColor = color || theme.onSurfaceVariant;
  const diameter = size + 2 * stylePadding;
  const hitSlop = getHitSlop(diameter);
  const isMirrored = isRightToLeft() && /^keyboard-arrow-(left|right)$/.test(iconName);
  return (
    <View
      hitSlop={hitSlop}
      style={[styles.clip, { width: diameter, height: diameter, borderRadius: diameter / 2 }]}
    >
      <Touchable
        useForeground
        hitSlop={hitSlop}
        aria-busy={isLoading}
        disabled={isDisabled}
        {...props}
        rippleColor={getRipple10Color(iconColor)}
        style={styles.fillCenter}
      >
        {isLoading ? (
          <ActivityIndicator color={iconColor} size={size} />
        ) : (
          <MaterialIcon
            name={iconName}
            size={size}
            color={isDisabled ? theme.onSurface38 : iconColor}
            style={isMirrored && styles.mirrored}
          />
        )}
      </Touchable>
    </View>
  );
}

export function TouchableNativeFeedbackMaterial(props: Partial<TouchableProps>) {
  const { onBackground } = useThemeNative();
  return <Touchable rippleColor={getRipple32Color(onBackground)} {...props} />;
}

export function FAB(props: { icon: string; onPress: () => void; 'aria-label'?: string }) {
  return (
    <View style={styles.fabPage}>
      <ButtonFAB {...props} />
    </View>
  );
}

export function ButtonFAB({ icon, ...props }: { icon: string; onPress: () => void; 'aria-label'?: string }) {
  const { primaryContainer, onPrimaryContainer } = useThemeNative();
  return (
    <View style={[styles.fab, { backgroundColor: primaryContainer }]}>
      <Touchable
        useForeground
        {...props}
        rippleColor={getRipple32Color(onPrimaryContainer)}
        style={styles.fillCenter}
      >
        <MaterialIcon name={icon} color={onPrimaryContainer} />
      </Touchable>
    </View>
  );
}

export function ButtonBigWrapperWithPadding8(props: ViewProps) {
  return <View {...props} style={styles.bigButtons} />;
}

export function ButtonsRowColumn({
  children,
  isPaddingLeftAndroid,
  style,
  ...props
}: ViewProps & { isPaddingLeftAndroid?: boolean }) {
  return (
    <View {...props} style={[styles.buttonsRow, style]}>
      {isPaddingLeftAndroid && <View style={styles.buttonsIndent} />}
      <View style={styles.buttonsWrapping}>{children}</View>
    </View>
  );
}

export function ButtonDestructive({ label, ...button }: ComponentProps<typeof ButtonRoundUniversal>) {
  const intl = useIntl();
  return (
    <ButtonsRowColumn isPaddingLeftAndroid>
      <ButtonRoundUniversal
        {...button}
        isDestructive
        typeAndroid="outlined"
        label={label ?? intl.formatMessage({ id: '47FYwb', defaultMessage: 'Cancel' })}
      />
    </ButtonsRowColumn>
  );
}

type Look = {
  type: ButtonRoundType;
  content: string;
  container?: string;
  containerDisabled?: string;
};

function getLook(type: ButtonRoundType | undefined, theme: ThemeNative): Look {
  switch (type) {
    case 'text':
      return { type, content: theme.primary };
    case 'outlined':
      return { type, content: theme.primary, container: theme.outline, containerDisabled: theme.outline12 };
    case 'filled-tonal':
      return {
        type,
        content: theme.onSecondaryContainer,
        container: theme.secondaryContainer,
        containerDisabled: theme.onSurface12,
      };
    default:
      return {
        type: 'filled',
        content: theme.onPrimary,
        container: theme.primary,
        containerDisabled: theme.onSurface12,
      };
  }
}

function getDestructiveLook(look: Look, theme: ThemeNative): Look {
  switch (look.type) {
    case 'filled':
      return { ...look, content: theme.onError, container: theme.error };
    case 'filled-tonal':
      return { ...look, content: theme.onErrorContainer, container: theme.errorContainer };
    default:
      return { ...look, content: theme.error };
  }
}

function Pill({
  look,
  label,
  iconName,
  renderIcon,
  isDisabled = false,
  isLoading = false,
  isPressed,
  style,
  onPress,
  'aria-label': name,
}: ButtonRoundProps & { look: Look }) {
  const { onSurface38 } = useThemeNative();
  const color = isDisabled ? onSurface38 : look.content;
  const container = isDisabled ? look.containerDisabled : look.container;
  const isText = look.type === 'text';
  const isOutlined = look.type === 'outlined';
  const hitSlop = getHitSlop(isOutlined ? 38 : 40);
  return (
    <View
      hitSlop={hitSlop}
      style={[
        styles.withinParent,
        style,
        styles.pill,
        isOutlined ? [styles.outlined, { borderColor: container }] : { backgroundColor: container },
      ]}
    >
      <Touchable
        aria-busy={isLoading}
        aria-label={name}
        disabled={isDisabled}
        hitSlop={hitSlop}
        isPressed={isPressed}
        onPress={onPress}
        rippleColor={isText ? getRipple10Color(color) : getRipple32Color(color)}
        useForeground={!isOutlined}
        style={[
          styles.pillContent,
          isText ? styles.pillContentText : isOutlined && styles.pillContentOutlined,
        ]}
      >
        {isLoading ? (
          <ActivityIndicator color={color} size={ICON_SIZE} />
        ) : iconName ? (
          <MaterialIcon name={iconName} size={ICON_SIZE} color={color} />
        ) : (
          renderIcon?.({ color, size: ICON_SIZE })
        )}
        <Text
          // Enlarged further, the longest labels wouldn't fit a narrow phone.
          maxFontSizeMultiplier={1.35}
          numberOfLines={1}
          style={[
            fontMaterialStyles.textAppearanceLabelLarge,
            styles.label,
            !isText && styles.labelPadded,
            { color },
          ]}
        >
          {label}
        </Text>
      </Touchable>
    </View>
  );
}

const ICON_SIZE = 18;

function getHitSlop(size: number): number {
  return Math.max(0, (48 - size) / 2);
}

const styles = StyleSheet.create({
  fullWidth: { width: '100%' },
  clip: { overflow: 'hidden' },
  fillCenter: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  mirrored: { transform: [{ scaleX: -1 }] },
  withinParent: { maxWidth: '100%' },
  pill: { height: 40, borderRadius: 20, overflow: 'hidden' },
  outlined: { height: 38, borderWidth: 1 },
  pillContent: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 16,
  },
  pillContentOutlined: { paddingHorizontal: 15 },
  pillContentText: { paddingHorizontal: 8, gap: 8 },
  label: { flexShrink: 1, textAlign: 'center' },
  labelPadded: { paddingHorizontal: 8 },
  fabPage: {
    ...StyleSheet.absoluteFill,
    alignItems: 'flex-end',
    justifyContent: 'flex-end',
    pointerEvents: 'box-none',
  },
  fab: { width: 56, height: 56, margin: 16, borderRadius: 16, overflow: 'hidden' },
  bigButtons: { alignItems: 'center', gap: 16, padding: 16 },
  buttonsRow: { flexDirection: 'row', alignItems: 'center' },
  buttonsIndent: { width: 56, flexShrink: 0 },
  buttonsWrapping: {
    flex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    paddingVertical: 4,
  },
});
