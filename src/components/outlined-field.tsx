import { useEffect, useState, type ReactNode } from 'react';
import {
  Animated,
  StyleSheet,
  Text,
  View,
  type FocusEvent,
  type BlurEvent,
  type StyleProp,
  type TextInputProps,
  type TextStyle,
  type ViewStyle,
} from 'react-native';

import { isRightToLeft } from '#/device/direction';
import { onNativeDriver } from '#/device/native-animation';

import { useIsLocked } from './field-lock';
import { fontMaterialStyles } from './fonts';
import { useThemeNative } from './theme';

type FieldContentProps = Omit<TextInputProps, 'style'> & {
  style: TextStyle & { paddingVertical: number };
};

type FieldInputProps = Omit<TextInputProps, 'style' | 'onFocus' | 'onBlur' | 'onChangeText'> & {
  label?: string;
  isValid?: boolean;
  disabled?: boolean;
  onFocus?: (event: FocusEvent) => void;
  onBlur?: (event: BlurEvent) => void;
  onChangeText?: (text: string) => void;
  render: (props: FieldContentProps) => ReactNode;
  renderIconRight?: () => ReactNode;
};

export function TextInputOutlinedAndroid({
  label = '',
  placeholder = '',
  value = '',
  isValid = true,
  disabled: isDisabled = false,
  editable = true,
  style,
  onFocus,
  onBlur,
  onChangeText,
  ...props
}: FieldInputProps & { style?: StyleProp<ViewStyle> }) {
  const [hasFocus, setHasFocus] = useState(false);
  const disabled = useIsLocked() || isDisabled;
  const canChange = editable && !disabled;
  const valueAnimated = useAnimatedLevel(value !== '' || hasFocus ? 0 : 1);
  const errorAnimated = useAnimatedLevel(isValid ? 0 : 1);
  const isPlaceholderShown = useTrueAfterDelay(hasFocus || label === '', 50);

  return (
    <View style={style}>
      <InputOutlined
        aria-label={label || placeholder}
        {...props}
        label={label}
        value={value}
        // Hidden behind the value, but Android's screen reader names the field by it.
        placeholder={value === '' ? (isPlaceholderShown ? placeholder : '') : label || placeholder}
        isValid={isValid}
        disabled={disabled}
        editable={editable}
        focused={hasFocus}
        valueAnimated={valueAnimated}
        errorAnimated={errorAnimated}
        onFocus={(event) => {
          if (!canChange) return;
          setHasFocus(true);
          onFocus?.(event);
        }}
        onBlur={(event) => {
          // Even while disabled: locking a field for a request takes its focus.
          setHasFocus(false);
          if (canChange) onBlur?.(event);
        }}
        onChangeText={(text) => {
          if (editable) onChangeText?.(text);
        }}
      />
    </View>
  );
}

export function InputOutlined({
  label = '',
  focused,
  valueAnimated,
  errorAnimated,
  disabled = false,
  editable = true,
  render,
  renderIconRight,
  isValid: _isValid,
  ...inputProps
}: FieldInputProps & {
  focused: boolean;
  /** 1: the label is inside the box; 0: it is on the outline. */
  valueAnimated: Animated.Value;
  errorAnimated: Animated.Value;
}) {
  const theme = useThemeNative();
  const lineColor = disabled ? theme.onSurface12 : focused ? theme.primary : theme.outline;
  const labelColor = disabled ? theme.onSurface38 : focused ? theme.primary : theme.onSurfaceVariant;
  const line = { label, valueAnimated, width: focused ? 2 : 1 };
  const isRaised = focused || !!inputProps.value;

  return (
    <View style={styles.box}>
      <Line {...line} color={lineColor} />
      <Animated.View style={[StyleSheet.absoluteFill, styles.untouchable, { opacity: errorAnimated }]}>
        <Line {...line} color={theme.error} />
      </Animated.View>
      <View style={styles.content}>
        {render({
          ...inputProps,
          editable: editable && !disabled,
          style: { ...styles.input, color: disabled ? theme.onSurface38 : theme.onSurface },
        })}
      </View>
      {renderIconRight?.()}
      {label ? (
        <View
          aria-hidden
          style={[styles.labelPlace, !isRaised && renderIconRight && styles.labelPlaceBesideIcon]}
        >
          <Animated.View
            style={[styles.labelLine, isRaised && styles.raisedLabelLine, getLabelMove(valueAnimated)]}
          >
            <View style={styles.label}>
              <LabelText color={labelColor} opacity={getOpposite(errorAnimated)}>
                {label}
              </LabelText>
              <View style={StyleSheet.absoluteFill}>
                <LabelText color={theme.error} opacity={errorAnimated}>
                  {label}
                </LabelText>
              </View>
            </View>
          </Animated.View>
        </View>
      ) : null}
    </View>
  );
}

function LabelText({
  color,
  opacity,
  children,
}: {
  color: string;
  opacity: Animated.Value | Animated.AnimatedInterpolation<number>;
  children: string;
}) {
  return (
    <Animated.Text
      numberOfLines={1}
      maxFontSizeMultiplier={LABEL_GROWTH}
      style={[fontMaterialStyles.textAppearanceBodyLarge, { color, opacity }]}
    >
      {children}
    </Animated.Text>
  );
}

/** Three pieces: the middle one holds the label, invisibly, and opens a gap of its width. */
function Line({
  label,
  valueAnimated,
  color,
  width,
}: {
  label: string;
  valueAnimated: Animated.Value;
  color: string;
  width: number;
}) {
  const border = { borderColor: color, borderTopWidth: width, borderBottomWidth: width };
  return (
    <View style={[StyleSheet.absoluteFill, styles.line]}>
      <View style={[styles.lineStart, border, { borderStartWidth: width }]} />
      {label ? (
        <View style={[styles.notch, { borderBottomWidth: width, borderColor: color }]}>
          <Animated.View
            style={[styles.notchTop, { height: width, backgroundColor: color, opacity: valueAnimated }]}
          />
          <Text aria-hidden numberOfLines={1} maxFontSizeMultiplier={LABEL_GROWTH} style={styles.notchText}>
            {label}
          </Text>
        </View>
      ) : null}
      <View style={[styles.lineEnd, border, { borderEndWidth: width }]} />
    </View>
  );
}

const RAISED_SCALE = 12 / 16;
const LABEL_RISE = 25;
// A larger label would no longer sit on the outline.
const LABEL_GROWTH = 1.2;

function getOpposite(level: Animated.Value) {
  return level.interpolate({ inputRange: [0, 1], outputRange: [1, 0] });
}

function getLabelMove(valueAnimated: Animated.Value) {
  return {
    transformOrigin: isRightToLeft() ? 'right top' : 'left top',
    transform: [
      { translateY: valueAnimated.interpolate({ inputRange: [0, 1], outputRange: [-LABEL_RISE, 0] }) },
      { scale: valueAnimated.interpolate({ inputRange: [0, 1], outputRange: [RAISED_SCALE, 1] }) },
    ],
  };
}

function useAnimatedLevel(level: 0 | 1): Animated.Value {
  const [animated] = useState(() => new Animated.Value(level));
  useEffect(() => {
    const animation = Animated.timing(animated, {
      toValue: level,
      duration: level === 0 ? 180 : 150,
      ...onNativeDriver,
    });
    animation.start();
    return () => animation.stop();
  }, [animated, level]);
  return animated;
}

function useTrueAfterDelay(flag: boolean, delay: number): boolean {
  const [isDelayOver, setIsDelayOver] = useState(false);
  useEffect(() => {
    if (!flag) return;
    const timer = setTimeout(() => setIsDelayOver(true), delay);
    return () => {
      clearTimeout(timer);
      setIsDelayOver(false);
    };
  }, [flag, delay]);
  return flag && isDelayOver;
}

const styles = StyleSheet.create({
  untouchable: { pointerEvents: 'none' },
  box: { flexDirection: 'row', minHeight: 56, marginTop: 4 },
  content: { flex: 1, padding: 4 },
  // The outline shows the focus; browsers would draw a second one.
  input: {
    flexGrow: 1,
    paddingHorizontal: 12,
    paddingVertical: 12,
    textAlignVertical: 'center',
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  line: { flexDirection: 'row', pointerEvents: 'none' },
  lineStart: { width: 12, borderTopStartRadius: 4, borderBottomStartRadius: 4 },
  lineEnd: { flex: 1, minWidth: 12, borderTopEndRadius: 4, borderBottomEndRadius: 4 },
  notch: { flexShrink: 1, paddingHorizontal: 4, overflow: 'hidden' },
  notchTop: { position: 'absolute', top: 0, left: 0, right: 0 },
  notchText: {
    ...fontMaterialStyles.textAppearanceBodyLarge,
    fontSize: 16 * RAISED_SCALE,
    letterSpacing: 0.15 * RAISED_SCALE,
    opacity: 0,
  },
  // Clips a long label while it moves.
  labelPlace: {
    position: 'absolute',
    top: 16 - LABEL_RISE,
    bottom: 0,
    start: 16,
    end: 16,
    paddingTop: LABEL_RISE,
    overflow: 'hidden',
    pointerEvents: 'none',
  },
  labelPlaceBesideIcon: { end: 48 },
  labelLine: { flexDirection: 'row' },
  // The raised label is scaled down, so more text fits.
  raisedLabelLine: { width: `${100 / RAISED_SCALE}%` },
  label: { flexShrink: 1 },
});
