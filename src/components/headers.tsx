import { StackActions } from '@react-navigation/native';
import {
  useEffect,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
  type ComponentRef,
  type ReactNode,
  type Ref,
} from 'react';
import { BackHandler, I18nManager, StyleSheet, TextInput, View } from 'react-native';

import { focusField } from '#/device/keyboard';
import type { AppIntl } from '#/rules/intl';
import { isStringTrimmedEmpty } from '#/rules/names';

import { ButtonRound, MaterialIconButton } from './buttons';
import { useLockFields } from './field-lock';
import { fontMaterialStyles, fontMedium } from './fonts';
import { afterTwoFrames } from './frames';
import { useIntl } from './intl';
import { MenuAnchor, type MenuEntry } from './menu';
import { useFocusEffect, useLinkTo, useNavigation, useRoute } from './navigation';
import { useThemeNative } from './theme';

export type HeaderButtonItem = {
  icon?: string;
  label?: string;
  onPress?: () => void;
  /** Page headers only: opens this path in place of `onPress`. */
  href?: string;
  isDisabled?: boolean;
  isLoading?: boolean;
  /** Page headers only. */
  showInContextMenu?: boolean;
  isDestructive?: boolean;
};

type HeaderSearchBar = {
  autoFocus?: boolean;
  placeholder?: string;
  onChange: (text: string) => void;
  hideNavigationBar?: boolean;
  hideWhenScrolling?: boolean;
  /** Ignored: the field starts empty. */
  initialValue?: string;
};

export function HeaderForPages({
  titleText = '',
  rightButtons = noButtons,
  rightButtonColor,
}: {
  titleText?: string | (() => ReactNode);
  rightButtons?: HeaderButtonItem[];
  rightButtonColor?: string;
  searchBar?: unknown;
  renderTitleWeb?: unknown;
}) {
  const navigation = useNavigation();
  useTitle(titleText);
  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight:
        rightButtons.length > 0
          ? () => <PageButtons buttons={rightButtons} color={rightButtonColor} />
          : undefined,
    });
  }, [navigation, rightButtons, rightButtonColor]);
  return null;
}

function useTitle(titleText: string | (() => ReactNode)) {
  const navigation = useNavigation();
  useLayoutEffect(() => {
    const title = typeof titleText === 'string' ? titleText : '';
    // An empty view: "" would be read as a heading, `null` would hide Android's back arrow.
    const headerTitle = title ? undefined : titleText || (() => <View />);
    navigation.setOptions({ ...browserHeader, title, headerTitle });
  }, [navigation, titleText]);
}

type HeaderForModalsProps = {
  /** Any entry shows the system's back arrow; its `onPress` never runs. Without one, "Back" does nothing. */
  leftButtons?: HeaderButtonItem[];
  rightButtons?: HeaderButtonItem[];
  titleText?: string | (() => ReactNode);
  searchBar?: HeaderSearchBar;
};

export function HeaderForClosableModals(header: Omit<HeaderForModalsProps, 'leftButtons'>) {
  const intl = useIntl();
  return <HeaderForModals {...header} leftButtons={[getModalCloseButton({ intl })]} />;
}

export function HeaderForModals({ searchBar, ...header }: HeaderForModalsProps) {
  if (!searchBar) return <HeaderDefaultAndroid {...header} />;
  const { autoFocus, placeholder, onChange } = searchBar;
  return (
    <HeaderSearchAndroid
      autoFocus={autoFocus}
      placeholder={placeholder}
      rightButtons={header.rightButtons}
      onChange={onChange}
    />
  );
}

export function HeaderDefaultAndroid({
  leftButtons = noButtons,
  rightButtons = noButtons,
  titleText = '',
}: {
  leftButtons?: HeaderButtonItem[];
  rightButtons?: HeaderButtonItem[];
  titleText?: string | (() => ReactNode);
}) {
  const navigation = useNavigation();
  const hasBackArrow = leftButtons.length > 0;
  useLockFields(rightButtons.some(({ isLoading }) => isLoading));
  useTitle(titleText);

  useLayoutEffect(() => {
    navigation.setOptions({
      headerBackVisible: hasBackArrow,
      // In a browser, only this hides the arrow.
      headerLeft: hasBackArrow ? undefined : () => null,
    });
  }, [navigation, hasBackArrow]);

  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: rightButtons.length > 0 ? () => <ModalButtons buttons={rightButtons} /> : undefined,
    });
  }, [navigation, rightButtons]);

  // Only while focused: a modal opened above this one must still close.
  useFocusEffect(() => {
    const listener = BackHandler.addEventListener('hardwareBackPress', () => !hasBackArrow);
    return () => listener.remove();
  });
  return null;
}

export function HeaderSearchAndroid({
  autoFocus = false,
  placeholder,
  rightButtons = noButtons,
  onChange,
}: {
  autoFocus?: boolean;
  placeholder?: string;
  rightButtons?: HeaderButtonItem[];
  onChange: (text: string) => void;
}) {
  const navigation = useNavigation();
  const fieldRef = useRef<SearchFieldHandle>(null);
  const [isBlank, setIsBlank] = useState(true);

  useLayoutEffect(() => {
    const handleChange = (text: string) => {
      setIsBlank(isStringTrimmedEmpty(text));
      onChange(text);
    };
    navigation.setOptions({
      ...browserHeader,
      title: '',
      headerTitle: () => (
        <SearchField ref={fieldRef} autoFocus={autoFocus} placeholder={placeholder} onChange={handleChange} />
      ),
    });
  }, [navigation, autoFocus, placeholder, onChange]);

  useLayoutEffect(() => {
    const clear: HeaderButtonItem = { icon: 'clear', onPress: () => fieldRef.current?.clear() };
    const buttons = isBlank ? rightButtons : [clear, ...rightButtons];
    // Always set: adding or removing `headerRight` would take the focus from the field.
    navigation.setOptions({ headerRight: () => <ModalButtons buttons={buttons} /> });
  }, [navigation, isBlank, rightButtons]);
  return null;
}

type ButtonFields = HeaderButtonItem & { intl: AppIntl };

export const getModalCloseButton = (fields: ButtonFields) => makeButton('arrow-back', fields);
export const getModalDoneButton = (fields: ButtonFields) => makeButton('done', fields);
export const getModalSaveButton = (fields: ButtonFields) => makeButton('done', fields);
export const getPageEditButton = (fields: ButtonFields) => makeButton('edit', fields);

export function ActionMoreIcon({
  items,
  ...button
}: {
  items: (MenuEntry & { iconNameIOS?: string })[];
  color?: string;
  size?: number;
  stylePadding?: number;
  isDisabled?: boolean;
  isLoading?: boolean;
}) {
  const getLabel = useIconLabel();
  return (
    <MenuAnchor entries={items}>
      {(open) => (
        <MaterialIconButton
          {...button}
          iconName="more-vert"
          aria-label={getLabel('more-vert')}
          onPress={open}
        />
      )}
    </MenuAnchor>
  );
}

/** Unlike `goBack`, closes only the modal that calls it. Returns whether it was still open. */
export function useCloseModal(): () => boolean {
  const navigation = useNavigation();
  const { key } = useRoute();
  return () => {
    const state = navigation.getState();
    const isOpen = state?.routes.some((route, index) => route.key === key && index > 0) ?? false;
    if (isOpen) navigation.dispatch({ ...StackActions.pop(), source: key, target: state?.key });
    return isOpen;
  };
}

/** Opens the path only if the modal was in view: a late response must not lead away from another screen. */
export function useCloseModalAndOpen(): (path: string) => void {
  const navigation = useNavigation();
  const close = useCloseModal();
  const linkTo = useLinkTo();
  return (path) => {
    const isInView = navigation.isFocused();
    // Not in one step: in a browser's history, the page would replace the one below the modal.
    if (close() && isInView) afterTwoFrames(() => linkTo(path));
  };
}

const noButtons: HeaderButtonItem[] = [];

const browserHeader = {
  headerTitleContainerStyle: { flexGrow: 1, flexShrink: 1, alignItems: 'flex-start' },
  headerRightContainerStyle: { flexGrow: 0, flexBasis: 'auto', marginEnd: 8 },
  headerTitleStyle: fontMedium,
};

function makeButton(icon: string, { intl: _, ...button }: ButtonFields): HeaderButtonItem {
  return { ...button, icon };
}

function PageButtons({ buttons, color }: { buttons: HeaderButtonItem[]; color?: string }) {
  const theme = useThemeNative();
  const iconColor = color ?? theme.onSurface;
  const linkTo = useLinkTo();
  const getLabel = useIconLabel();

  // The list begins with the button at the toolbar's end.
  const fromStart = [...buttons].reverse().map((button) => ({
    ...button,
    onPress: () => (button.href ? linkTo(button.href) : button.onPress?.()),
  }));
  const menuEntries = fromStart.filter((button) => button.showInContextMenu === true);
  const isMenuBusy = menuEntries.some(({ isLoading }) => isLoading);

  return (
    <View style={styles.pageButtons}>
      {fromStart
        .filter((button) => button.showInContextMenu !== true)
        .map((button, index) => (
          <MaterialIconButton
            key={index}
            iconName={button.icon ?? ''}
            aria-label={button.label ?? getLabel(button.icon)}
            color={iconColor}
            isDisabled={button.isDisabled}
            isLoading={button.isLoading}
            onPress={button.onPress}
          />
        ))}
      {menuEntries.length > 0 ? (
        <ActionMoreIcon
          items={menuEntries}
          color={iconColor}
          isDisabled={isMenuBusy}
          isLoading={isMenuBusy}
        />
      ) : null}
    </View>
  );
}

function ModalButtons({ buttons }: { buttons: HeaderButtonItem[] }) {
  const theme = useThemeNative();
  const getLabel = useIconLabel();
  return (
    <View style={styles.modalButtons}>
      {buttons.map((button, index) =>
        button.icon ? (
          <MaterialIconButton
            key={`${button.icon}-${index}`}
            iconName={button.icon}
            aria-label={button.label ?? getLabel(button.icon)}
            color={theme.onSurface}
            isDisabled={button.isDisabled}
            isLoading={button.isLoading}
            onPress={button.onPress}
          />
        ) : (
          <ButtonRound
            key={`text-${index}`}
            typeAndroid="filled"
            label={button.label}
            isDisabled={button.isDisabled}
            isLoading={button.isLoading}
            onPress={button.onPress}
          />
        ),
      )}
    </View>
  );
}

type SearchFieldHandle = { clear: () => void };

// Holds the text itself: through the header's options, fast typing would lose letters.
function SearchField({
  autoFocus,
  placeholder,
  onChange,
  ref,
}: {
  autoFocus: boolean;
  placeholder?: string;
  onChange: (text: string) => void;
  ref: Ref<SearchFieldHandle>;
}) {
  const theme = useThemeNative();
  const inputRef = useRef<ComponentRef<typeof TextInput>>(null);
  const [text, setText] = useState('');

  const change = (next: string) => {
    setText(next);
    onChange(next);
  };

  useEffect(() => {
    if (autoFocus) afterTwoFrames(() => inputRef.current?.focus());
  }, [autoFocus]);

  useImperativeHandle(ref, () => ({
    clear() {
      change('');
      afterTwoFrames(() => focusField(inputRef.current));
    },
  }));

  return (
    <TextInput
      ref={inputRef}
      style={[styles.searchField, { color: theme.onBackground }]}
      value={text}
      onChangeText={change}
      placeholder={placeholder}
      placeholderTextColor={theme.onSurfaceVariant}
      aria-label={placeholder}
      disableFullscreenUI
      inputMode="search"
    />
  );
}

function useIconLabel() {
  const intl = useIntl();
  return (icon?: string): string | undefined => {
    switch (icon) {
      case 'clear':
        return intl.formatMessage({ id: 'G/yZLu', defaultMessage: 'Remove' });
      case 'done':
        return intl.formatMessage({ id: 'JXdbo8', defaultMessage: 'Done' });
      case 'edit':
        return intl.formatMessage({ id: 'wEQDC6', defaultMessage: 'Edit' });
      case 'info':
        return intl.formatMessage({ id: 'E80WrK', defaultMessage: 'Information' });
      case 'more-vert':
        return intl.formatMessage({
          id: 'suite-page-organization-service-details-options',
          defaultMessage: 'Options',
        });
      case 'search':
        return intl.formatMessage({ id: 'xmcVZ0', defaultMessage: 'Search' });
      case 'share':
        return intl.formatMessage({ id: 'OKhRC6', defaultMessage: 'Share' });
      default:
        return undefined;
    }
  };
}

const styles = StyleSheet.create({
  pageButtons: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  modalButtons: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  searchField: {
    ...fontMaterialStyles.textAppearanceTitleMedium,
    width: '100%',
    height: 48,
    outlineStyle: 'solid',
    outlineWidth: 0,
    textAlignVertical: 'center',
    // A mirrored toolbar's title may begin under the back arrow, and ends outside the screen. A margin would only move it.
    paddingHorizontal: I18nManager.getConstants().isRTL ? 64 : undefined,
  },
});
