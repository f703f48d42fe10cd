import {
  useEffect,
  useImperativeHandle,
  useRef,
  useState,
  type ComponentRef,
  type ComponentType,
  type ReactNode,
  type Ref,
} from 'react';
import {
  ActivityIndicator,
  StyleSheet,
  Text,
  TextInput,
  View,
  type KeyboardTypeOptions,
  type TextInputProps,
} from 'react-native';

import { useAppStateChange } from '#/device/app-state';
import { focusField } from '#/device/keyboard';

import { ACTION_ICON_SIZE, type IgnoredInputs } from './buttons';
import { fontMaterialStyles, useNumberOfLines } from './fonts';
import { afterTwoFrames } from './frames';
import { MaterialIcon, MaterialIconOnSurfaceVariant } from './icons';
import { MenuAnchor } from './menu';
import { TextInputOutlinedAndroid } from './outlined-field';
import { Pressable } from './pressable';
import { useThemeNative } from './theme';

export type ListItemInputType = 'text' | 'email' | 'number' | 'tel' | 'password';

export type FieldHandle = { focus: () => void };

type FieldRowInputs = IgnoredInputs & {
  label?: string;
  isDisabled?: boolean;
  textErrorAndroid?: string;
  textHelperAndroid?: ReactNode;
  iconLeftNameAndroid?: string;
  isPaddingLeftAndroid?: boolean;
};

type TextFieldInputs = FieldRowInputs &
  Omit<TextInputProps, 'style' | 'onChange' | 'onChangeText' | 'editable'> & {
    /** Only marks the label with "*". */
    isRequired?: boolean;
    onChange?: (text: string) => void;
  };

export function ListItemInput({
  label = '',
  isRequired,
  value,
  onChange,
  type = 'text',
  keyboardType,
  isLoading = false,
  isValid = true,
  textErrorAndroid,
  textHelperAndroid,
  isDisabled = false,
  iconLeftNameAndroid,
  isPaddingLeftAndroid,
  isBorderBottom: _,
  ref,
  ...inputProps
}: TextFieldInputs & {
  type?: ListItemInputType;
  isLoading?: boolean;
  isValid?: boolean;
  ref?: Ref<FieldHandle>;
}) {
  const theme = useThemeNative();
  const inputRef = useFieldHandle(ref);
  const keyboard = getKeyboardType({ keyboardType, type });
  const stateIcon = () => (
    <View style={styles.stateIcon}>
      {isLoading ? (
        <ActivityIndicator color={theme.primary} />
      ) : (
        <MaterialIcon name="error" color={theme.error} size={ACTION_ICON_SIZE} />
      )}
    </View>
  );
  return (
    <FieldRow
      {...{
        iconLeftNameAndroid,
        isPaddingLeftAndroid,
        isDisabled,
        isValid,
        textErrorAndroid,
        textHelperAndroid,
      }}
    >
      <TextInputOutlinedAndroid
        autoCapitalize="sentences"
        autoCorrect
        {...inputProps}
        accessibilityHint={isValid ? undefined : textErrorAndroid}
        label={getFieldLabel(label, isRequired)}
        value={value}
        disabled={isDisabled}
        isValid={isValid}
        style={styles.field}
        renderIconRight={isValid && !isLoading ? undefined : stateIcon}
        render={({ style, ...received }) => (
          <TextInput
            {...received}
            ref={inputRef}
            disableFullscreenUI
            keyboardType={keyboard}
            secureTextEntry={type === 'password'}
            placeholderTextColor={theme.onSurfaceVariant}
            cursorColor={theme.primary}
            style={[fontMaterialStyles.textAppearanceBodyLarge, style]}
            onChangeText={(text) => onChange?.(keyboard === 'default' ? text : toPlainCharacters(text))}
          />
        )}
      />
    </FieldRow>
  );
}

/** Copied numbers and addresses can hold invisible marks. Arabic and Persian keyboards have digits of their own. */
function toPlainCharacters(text: string): string {
  return text
    .replace(/\p{Cf}/gu, '')
    .replace(/[\u0660-\u0669\u06f0-\u06f9]/g, (digit) => String(digit.charCodeAt(0) % 16));
}

export function getKeyboardType({
  keyboardType,
  type,
}: {
  keyboardType?: KeyboardTypeOptions;
  type?: ListItemInputType;
}): KeyboardTypeOptions {
  if (keyboardType) return keyboardType;
  if (type === 'email') return 'email-address';
  if (type === 'number') return 'numeric';
  if (type === 'tel') return 'phone-pad';
  return 'default';
}

export type TextareaHandle = FieldHandle & { setNativeProps: (props: object) => void };

export function Textarea({
  label = '',
  isRequired,
  value,
  onChange,
  numberOfLines = 6,
  isValid = true,
  textErrorAndroid,
  textHelperAndroid,
  isDisabled = false,
  iconLeftNameAndroid,
  isPaddingLeftAndroid,
  isBorderBottom: _,
  ref,
  ...inputProps
}: TextFieldInputs & { isValid?: boolean; ref?: Ref<TextareaHandle> }) {
  const theme = useThemeNative();
  const inputRef = useFieldHandle(ref);
  const [contentHeight, setContentHeight] = useState<number>();
  return (
    <FieldRow
      {...{ iconLeftNameAndroid, isPaddingLeftAndroid, isDisabled, textErrorAndroid, textHelperAndroid }}
      isValid={isValid}
    >
      <TextInputOutlinedAndroid
        autoCapitalize="sentences"
        autoCorrect
        {...inputProps}
        accessibilityHint={isValid ? undefined : textErrorAndroid}
        multiline
        numberOfLines={numberOfLines}
        label={getFieldLabel(label, isRequired)}
        value={value}
        disabled={isDisabled}
        editable={!isDisabled}
        isValid={isValid}
        style={styles.field}
        onChangeText={onChange}
        onContentSizeChange={({ nativeEvent }) => setContentHeight(nativeEvent.contentSize.height)}
        render={({ style, ...received }) => (
          <TextInput
            {...received}
            ref={inputRef}
            disableFullscreenUI
            placeholderTextColor={theme.onSurfaceVariant}
            cursorColor={theme.primary}
            style={[
              fontMaterialStyles.textAppearanceBodyLarge,
              style,
              styles.textarea,
              {
                height: contentHeight,
                minHeight:
                  2 * style.paddingVertical +
                  numberOfLines * fontMaterialStyles.textAppearanceBodyLarge.lineHeight,
              },
            ]}
          />
        )}
      />
    </FieldRow>
  );
}

type SelectItem = { id: string; label: string; photoUrl?: string };

export function ListItemSelect({
  label,
  items,
  selected,
  onChange,
  isDisabled = false,
  isLoading = false,
  isValid = true,
  textErrorAndroid,
  textHelperAndroid,
  iconLeftNameAndroid,
  isPaddingLeftAndroid,
}: FieldRowInputs & {
  items: readonly SelectItem[];
  selected?: string | null;
  onChange?: (id: string) => void;
  isLoading?: boolean;
  isValid?: boolean;
  /** Ignored. */
  withPhoto?: boolean;
}) {
  const selectedLabel = items.find((item) => item.id === selected)?.label;
  const entries = items.map((item) => ({
    label: item.label,
    isSelected: item.id === selected,
    onPress: () => onChange?.(item.id),
  }));
  return (
    <FieldRow
      {...{ iconLeftNameAndroid, isPaddingLeftAndroid, isDisabled, textErrorAndroid, textHelperAndroid }}
      isValid={isValid}
    >
      <MenuAnchor entries={entries} isFullWidth style={styles.selectField}>
        {(open) => (
          <SelectBox
            label={label}
            text={selectedLabel}
            isDisabled={isDisabled}
            isLoading={isLoading}
            isValid={isValid}
            onPress={open}
          />
        )}
      </MenuAnchor>
    </FieldRow>
  );
}

export function SelectBox({
  label,
  text,
  isDisabled = false,
  isLoading = false,
  isValid = true,
  onPress,
}: {
  label?: string;
  text?: string;
  isDisabled?: boolean;
  isLoading?: boolean;
  isValid?: boolean;
  onPress: () => void;
}) {
  const theme = useThemeNative();
  const numberOfLines = useNumberOfLines(1);
  return (
    <TextInputOutlinedAndroid
      label={label}
      // Any text keeps the label raised, even when nothing is chosen.
      value={text || 'none'}
      disabled={isDisabled}
      isValid={isValid}
      render={({ editable }) => {
        const color = editable ? theme.onSurfaceVariant : theme.onSurface38;
        return (
          <Pressable
            role="combobox"
            aria-label={[label, text].filter(Boolean).join(', ')}
            aria-disabled={!editable}
            aria-busy={isLoading}
            aria-expanded={false}
            disabled={!editable}
            onPress={onPress}
            style={styles.select}
          >
            <Text
              numberOfLines={numberOfLines}
              style={[fontMaterialStyles.textAppearanceBodyLarge, styles.selectText, { color }]}
            >
              {text}
            </Text>
            {isLoading ? (
              <ActivityIndicator color={editable ? theme.onBackground : theme.onSurface38} />
            ) : (
              <MaterialIcon name="arrow-drop-down" color={color} size={ACTION_ICON_SIZE} />
            )}
          </Pressable>
        );
      }}
    />
  );
}

export function TextInputHelperAndroid({
  isDisabled = false,
  isValid = true,
  textError,
  textHelper,
}: {
  isDisabled?: boolean;
  isValid?: boolean;
  textError?: string;
  textHelper?: ReactNode;
}) {
  const theme = useThemeNative();
  const isError = !isValid && !!textError;
  return (
    // Always mounted: screen readers announce changes in a live region, not its initial text.
    <View aria-live="polite" collapsable={false}>
      {isError || textHelper ? (
        <Text
          style={[
            fontMaterialStyles.textAppearanceBodySmall,
            styles.helper,
            isError
              ? { color: theme.error }
              : { color: theme.onSurfaceVariant, opacity: isDisabled ? 0.3 : 1 },
          ]}
        >
          {isError ? textError : textHelper}
        </Text>
      ) : null}
    </View>
  );
}

type FieldValue = string | number;

/** For forms that save each field when the member leaves it. */
export function Uncontrolled<Value extends FieldValue, Props extends object>({
  Component,
  value,
  onChange,
  onBlur,
  ...props
}: {
  Component: ComponentType<Props>;
  value?: Value | null;
  onChange?: (value: Value) => void;
  onBlur?: (value: Value | null | undefined) => void;
} & Omit<Props, 'value' | 'onChange' | 'onBlur'>) {
  const [buffer, setBuffer] = useState(value);
  const [bufferedFrom, setBufferedFrom] = useState(value);
  const [isTyping, setIsTyping] = useState(false);
  // The response to an earlier save must not overwrite what is being typed.
  if (bufferedFrom !== value && !isTyping) {
    setBufferedFrom(value);
    setBuffer(value);
  }

  // Going back with the keyboard open unmounts the field before `onBlur`.
  const unsaved = useRef<{ value: Value; save: () => void }>(null);
  useEffect(() => () => unsaved.current?.save(), []);
  // On phones, a field keeps its focus when the member leaves the app, which the system may then end.
  useAppStateChange((state) => {
    if (state !== 'active') unsaved.current?.save();
  });

  const rowProps = {
    ...props,
    value: String(buffer ?? ''),
    onChange(newValue: Value) {
      setBuffer(newValue);
      setIsTyping(true);
      unsaved.current = { value: newValue, save: () => onBlur?.(newValue) };
      onChange?.(newValue);
    },
    onBlur() {
      // `buffer` may lack the last letter.
      const latest = unsaved.current ? unsaved.current.value : buffer;
      unsaved.current = null;
      setIsTyping(false);
      onBlur?.(latest);
    },
  };
  return <Component {...(rowProps as unknown as Props)} />;
}

function FieldRow({
  iconLeftNameAndroid,
  isPaddingLeftAndroid,
  isDisabled,
  isValid,
  textErrorAndroid,
  textHelperAndroid,
  children,
}: FieldRowInputs & { isValid: boolean; children: ReactNode }) {
  return (
    <View style={styles.row}>
      {iconLeftNameAndroid || isPaddingLeftAndroid ? (
        <View style={styles.iconColumn}>
          {iconLeftNameAndroid ? (
            <MaterialIconOnSurfaceVariant name={iconLeftNameAndroid} size={ACTION_ICON_SIZE} />
          ) : null}
        </View>
      ) : null}
      <View style={styles.fill}>
        {children}
        <TextInputHelperAndroid
          isDisabled={isDisabled}
          isValid={isValid}
          textError={textErrorAndroid}
          textHelper={textHelperAndroid}
        />
      </View>
    </View>
  );
}

function getFieldLabel(label: string, isRequired = false): string {
  return label && isRequired ? `${label}*` : label;
}

function useFieldHandle(ref?: Ref<TextareaHandle> | Ref<FieldHandle>) {
  const inputRef = useRef<ComponentRef<typeof TextInput>>(null);
  useImperativeHandle(ref as Ref<TextareaHandle>, () => ({
    focus: () => afterTwoFrames(() => focusField(inputRef.current)),
    setNativeProps: (props) => inputRef.current?.setNativeProps?.(props),
  }));
  return inputRef;
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  row: { width: '100%', flexDirection: 'row', marginVertical: 8, paddingHorizontal: 8 },
  iconColumn: { width: 56, height: '100%', alignItems: 'center', paddingHorizontal: 8, paddingTop: 20 },
  field: { paddingHorizontal: 8 },
  selectField: { marginHorizontal: 8 },
  stateIcon: { width: ACTION_ICON_SIZE, flexShrink: 0, marginTop: 16, marginEnd: 12 },
  textarea: { textAlignVertical: 'top' },
  select: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    padding: 12,
  },
  selectText: { flexShrink: 1 },
  helper: { paddingHorizontal: 20, paddingVertical: 4 },
});
