import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, Switch, Text, View, type ViewProps } from 'react-native';

import { formatCalendarDay } from '#/rules/dates';

import { BadgeValue } from './badges';
import {
  ACTION_ICON_SIZE,
  ButtonRound,
  TouchableNativeFeedbackMaterial,
  type IgnoredInputs,
} from './buttons';
import { DateDialogAnchor, type DateDialogInputs } from './date-dialog';
import { useIsLocked } from './field-lock';
import { fontMaterialStyles, useNumberOfLines } from './fonts';
import { MaterialIcon, MaterialIconOnSurfaceVariant } from './icons';
import { useIntl } from './intl';
import { Button3LinesContentAndroid, ButtonFull, type ButtonFullProps } from './list-buttons';
import { MaterialRadioButton } from './material-radio-button';
import { BUTTON_FULL_HEIGHT } from './row-heights';
import { fixedColors, getRipple32Color, useThemeNative } from './theme';
import { Touchable, TouchArea } from './touchable';

export function ListItemSwitch({
  isChecked,
  isDisabled,
  onChange,
  ...row
}: Omit<ButtonFullProps, 'onPress' | 'href'> & {
  isChecked: boolean;
  onChange?: (isChecked: boolean) => void;
}) {
  const theme = useThemeNative();
  const isFixed = useIsLocked() || isDisabled;
  const toggle = () => onChange?.(!isChecked);
  const thumbColor = isChecked ? theme.onPrimary : theme.outline;
  const colors = {
    thumbColor,
    trackColor: { true: theme.primary, false: theme.surfaceContainerHighest },
    // The browser's switch has a colour of its own for a thumb that is on.
    activeThumbColor: thumbColor,
  };
  return (
    <ButtonFull
      {...row}
      isSmallAndroid
      renderIconCustom={() => (
        <View style={styles.switch}>
          <TouchArea isDisabled={isFixed} onPress={toggle} />
          <Switch
            {...colors}
            // The phone's switch doesn't read `aria-label`.
            accessibilityLabel={row.label}
            style={isDisabled && styles.disabledSwitch}
            value={isChecked}
            disabled={isFixed}
            onValueChange={toggle}
          />
        </View>
      )}
    />
  );
}

export function ListItemLabelValue({
  label,
  value,
  valueIsRed,
  valueNumberOfLines = 1,
  iconLeftNameAndroid,
  isPaddingLeftAndroid,
  isLoading,
  renderIconCustom,
}: IgnoredInputs & {
  label: string;
  value?: string | number | null;
  valueIsRed?: boolean;
  valueNumberOfLines?: number;
  iconLeftNameAndroid?: string;
  isPaddingLeftAndroid?: boolean;
  isLoading?: boolean;
  renderIconCustom?: () => ReactNode;
}) {
  const theme = useThemeNative();
  const hasValue = value !== undefined && value !== null;
  const labelLines = useNumberOfLines(hasValue && valueNumberOfLines === 1 ? 1 : 2);
  const valueLines = useNumberOfLines(valueNumberOfLines);
  return (
    <View style={styles.labelValue}>
      {iconLeftNameAndroid || isPaddingLeftAndroid ? (
        <View style={styles.labelValueIcon}>
          {iconLeftNameAndroid ? (
            <MaterialIconOnSurfaceVariant name={iconLeftNameAndroid} size={ACTION_ICON_SIZE} />
          ) : null}
        </View>
      ) : null}
      <View style={[styles.labelValueTexts, { justifyContent: hasValue ? 'space-evenly' : 'center' }]}>
        <Text
          numberOfLines={labelLines}
          style={[fontMaterialStyles.textAppearanceBodyLarge, { color: theme.onBackground }]}
        >
          {label}
        </Text>
        {hasValue ? (
          <Text
            numberOfLines={valueLines}
            style={[
              fontMaterialStyles.textAppearanceBodySmall,
              { color: valueIsRed ? theme.error : theme.onSurfaceVariant },
            ]}
          >
            {value}
          </Text>
        ) : null}
      </View>
      {renderIconCustom?.()}
      {isLoading ? <ActivityIndicator color={theme.onSurfaceVariant} /> : null}
    </View>
  );
}

export function ListItemDatePicker({
  date,
  minimumDate,
  maximumDate,
  onChange,
  ...row
}: DateDialogInputs & Omit<ButtonFullProps, 'value' | 'onPress' | 'href'>) {
  const intl = useIntl();
  const value = formatCalendarDay(intl, date, {
    year: 'numeric',
    month: 'numeric',
    day: 'numeric',
  });
  return (
    <DateDialogAnchor date={date} minimumDate={minimumDate} maximumDate={maximumDate} onChange={onChange}>
      {(open) => <ButtonFull {...row} value={value} onPress={open} />}
    </DateDialogAnchor>
  );
}

type StepperInputs = {
  value: number;
  valueMin?: number;
  /** 0 is no maximum. */
  valueMax?: number;
  onValueChange: (value: number) => void;
};

export function ListItemStepper({
  value,
  valueMin,
  valueMax,
  isDisabled = false,
  onValueChange,
  ...row
}: StepperInputs & Omit<ButtonFullProps, 'value' | 'onPress' | 'href'>) {
  const { isAtMin, isAtMax } = getStepperEnds({ value, valueMin, valueMax });
  const isFixed = useIsLocked() || isDisabled;
  return (
    <ButtonFull
      {...row}
      isSmallAndroid
      isValueLive
      value={value}
      renderIconCustom={() => (
        <View style={styles.stepperButtons}>
          <ButtonRound
            typeAndroid="outlined"
            label="-"
            aria-label={getStepName('-', row.label)}
            isDisabled={isFixed || isAtMin}
            style={styles.step}
            onPress={() => onValueChange(value - 1)}
          />
          <ButtonRound
            typeAndroid="outlined"
            label="+"
            aria-label={getStepName('+', row.label)}
            isDisabled={isFixed || isAtMax}
            style={styles.step}
            onPress={() => onValueChange(value + 1)}
          />
        </View>
      )}
    />
  );
}

export function StepperWithValue({
  label = '',
  onValueChange,
  ...stepper
}: StepperInputs & { label?: string }) {
  const { onBackground } = useThemeNative();
  const { isAtMin, isAtMax } = getStepperEnds(stepper);
  return (
    <View style={styles.stepper}>
      <Text
        accessibilityLiveRegion="polite"
        numberOfLines={1}
        style={[fontMaterialStyles.textAppearanceLabelLarge, { color: onBackground }]}
      >
        {stepper.value} {label}
      </Text>
      <ChipAndroid
        label="-"
        aria-label={getStepName('-', label)}
        isDisabled={isAtMin}
        style={styles.stepChip}
        onPress={() => onValueChange(stepper.value - 1)}
      />
      <ChipAndroid
        label="+"
        aria-label={getStepName('+', label)}
        isDisabled={isAtMax}
        style={styles.stepChip}
        onPress={() => onValueChange(stepper.value + 1)}
      />
    </View>
  );
}

export function ChipAndroid({
  label,
  iconNameAndroid,
  isChecked,
  isDisabled = false,
  onPress,
  typeAndroid: _,
  'aria-label': name,
  style,
  ...props
}: ViewProps & {
  label?: string;
  iconNameAndroid?: string;
  isChecked?: boolean;
  isDisabled?: boolean;
  onPress?: () => void;
  typeAndroid?: string;
}) {
  const theme = useThemeNative();
  const getColor = (color: string) => (isDisabled ? theme.onSurface38 : color);
  const border = { borderWidth: 1, borderColor: isDisabled ? theme.outline12 : theme.outline };
  return (
    <View
      hitSlop={TOUCH_SLOP}
      style={[styles.chip, isChecked ? { backgroundColor: theme.secondaryContainer } : border]}
    >
      <Touchable
        rippleColor={getRipple32Color(theme.primary)}
        hitSlop={TOUCH_SLOP}
        aria-label={name}
        isPressed={isChecked}
        disabled={isDisabled}
        onPress={onPress}
      >
        <View
          {...props}
          style={[style, styles.chipContent, isChecked ? styles.chipChecked : styles.chipOutlined]}
        >
          {iconNameAndroid ? (
            <MaterialIcon name={iconNameAndroid} color={getColor(theme.primary)} size={CHIP_ICON_SIZE} />
          ) : isChecked ? (
            <MaterialIcon name="done" color={getColor(theme.onSurfaceVariant)} size={CHIP_ICON_SIZE} />
          ) : null}
          <Text
            numberOfLines={1}
            maxFontSizeMultiplier={1.5}
            style={[
              fontMaterialStyles.textAppearanceLabelLarge,
              styles.chipLabel,
              { color: getColor(isChecked ? theme.onSecondaryContainer : theme.onSurface) },
            ]}
          >
            {label}
          </Text>
        </View>
      </Touchable>
    </View>
  );
}

export function ListItemRadio({
  isChecked = false,
  isDisabled = false,
  ...row
}: ButtonFullProps & { isChecked?: boolean }) {
  const isFixed = useIsLocked() || isDisabled;
  return (
    <ButtonFull
      isLabelWhole
      {...row}
      isDisabled={isFixed}
      accessibility={{ role: 'radio', 'aria-checked': isChecked }}
      renderIconLeft={() => (
        <View style={styles.radio}>
          <MaterialRadioButton isChecked={isChecked} isDisabled={isFixed} />
        </View>
      )}
    />
  );
}

export function ProductOptionSelect({
  title,
  description,
  price,
  stock,
  isChecked,
  isDisabled = false,
  onPress,
}: {
  title: string;
  description?: string;
  price?: string;
  stock?: Stock | null;
  isChecked: boolean;
  isDisabled?: boolean;
  onPress?: () => void;
  /** Ignored in favour of `stock`. */
  isSoldOut?: boolean;
}) {
  return (
    <TouchableNativeFeedbackMaterial
      role="radio"
      aria-checked={isChecked}
      disabled={isDisabled}
      onPress={onPress}
      style={[styles.option, { minHeight: description ? BUTTON_FULL_HEIGHT : 44 }]}
    >
      <Button3LinesContentAndroid
        isLabelWhole
        isDisabled={isDisabled}
        line1Text={title}
        line2Text={description}
        line2NumberOfLines={2}
        value={price}
        renderIconLeft={() => <MaterialRadioButton isChecked={isChecked} isDisabled={isDisabled} />}
        footer={<StockBadge stock={stock} />}
      />
    </TouchableNativeFeedbackMaterial>
  );
}

type Stock = { enabled?: boolean; quantity?: number | null };

function StockBadge({ stock }: { stock?: Stock | null }) {
  const intl = useIntl();
  const quantity = stock?.quantity ?? 0;
  if (!stock?.enabled || quantity > 2) return null;
  const isOut = quantity <= 0;
  return (
    <BadgeValue
      backgroundColor={isOut ? undefined : fixedColors.warning}
      label={
        isOut
          ? intl.formatMessage({ id: 'WHgdsk', defaultMessage: 'Out of stock' })
          : intl.formatMessage({ id: '7lU6mf', defaultMessage: '{stock} left' }, { stock: quantity })
      }
      style={styles.stock}
    />
  );
}

function getStepperEnds({ value, valueMin = 0, valueMax = 0 }: Omit<StepperInputs, 'onValueChange'>) {
  return { isAtMin: value <= valueMin, isAtMax: valueMax !== 0 && value >= valueMax };
}

function getStepName(sign: '-' | '+', counted = ''): string {
  return `${counted} ${sign}1`.trim();
}

const CHIP_ICON_SIZE = 18;
const TOUCH_SLOP = { top: 8, bottom: 8 };

const styles = StyleSheet.create({
  switch: { height: 48, justifyContent: 'center' },
  disabledSwitch: { opacity: 0.38 },
  labelValue: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    minHeight: BUTTON_FULL_HEIGHT,
    paddingHorizontal: 16,
    paddingVertical: 8,
  },
  labelValueIcon: { width: 40, alignItems: 'center', justifyContent: 'center' },
  labelValueTexts: { flex: 1, alignSelf: 'stretch' },
  stepperButtons: { flexDirection: 'row', gap: 8 },
  step: { width: 64 },
  stepper: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  stepChip: { width: 46, justifyContent: 'center' },
  chip: { borderRadius: 8, overflow: 'hidden' },
  chipContent: { flexDirection: 'row', alignItems: 'center' },
  chipOutlined: { height: 30, paddingHorizontal: 7 },
  chipChecked: { height: 32, paddingHorizontal: 8 },
  chipLabel: { textAlign: 'center', paddingHorizontal: 8 },
  radio: { alignSelf: 'stretch', flexShrink: 0, alignItems: 'center', justifyContent: 'center' },
  option: { width: '100%', overflow: 'hidden' },
  stock: { alignSelf: 'flex-start', marginTop: 4 },
});
