import {
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
  type ComponentRef,
  type ReactNode,
  type Ref,
} from 'react';
import { StyleSheet, useWindowDimensions, View, type TextInput, type TextStyle } from 'react-native';

import { ColoredTextInput, focusAtEnd } from '#/device/colored-input';
import { keepsFocusOfField } from '#/device/keep-focus';
import { focusField } from '#/device/keyboard';
import { isStringTrimmedEmpty } from '#/rules/names';

import { MaterialIconButton } from './buttons';
import { ACTIVITY_COMMENT_USER_PHOTO_DIAMETER } from './comments';
import type { FieldHandle } from './fields';
import { fontMaterialStyles } from './fonts';
import { afterTwoFrames } from './frames';
import { useIntl } from './intl';
import { parseText, type TextToken } from './rich-text/text-tokens';
import { useThemeNative } from './theme';
import { TouchArea } from './touchable';

export function ActivityCommentNewForm({
  text,
  onCommentNewChange,
  onCommentNewSubmit,
  placeholder,
  isLoading = false,
  isHashtagSupported = false,
  isMentionValid = () => false,
  renderPhoto,
  button,
  fontStyle = fontMaterialStyles.textAppearanceBodyMedium,
  onFocus,
  ref,
}: {
  text: string;
  onCommentNewChange: (text: string) => void;
  onCommentNewSubmit: () => void;
  placeholder: string;
  isLoading?: boolean;
  isHashtagSupported?: boolean;
  isMentionValid?: (mention: string) => boolean;
  renderPhoto?: (photo: { size: number }) => ReactNode;
  button?: ReactNode;
  fontStyle?: TextStyle & { lineHeight: number };
  onFocus?: () => void;
  ref?: Ref<FieldHandle>;
}) {
  const intl = useIntl();
  const theme = useThemeNative();
  const { fontScale } = useWindowDimensions();
  const [hasFocus, setHasFocus] = useState(false);
  const inputRef = useRef<ComponentRef<typeof TextInput>>(null);
  const length = useRef(0);
  useLayoutEffect(() => {
    length.current = text.length;
  });
  useImperativeHandle(ref, () => ({
    // After two frames, text just set by the caller has rendered: the caret goes behind it.
    focus: () => afterTwoFrames(() => inputRef.current && focusAtEnd(inputRef.current, length.current)),
  }));

  const isLive = ({ type, mention = '' }: TextToken) => {
    if (type === 'hashtag') return isHashtagSupported;
    return type === 'mention' ? isMentionValid(mention) : type !== 'text';
  };
  const runs = parseText(text).map((token) => ({
    text: token.value,
    color: isLive(token) ? theme.primary : theme.onSurfaceVariant,
  }));
  const fieldHeight = fontStyle.lineHeight * fontScale * (hasFocus ? 3 : 1);

  return (
    <View style={styles.row}>
      {renderPhoto && (
        <View style={styles.photo}>{renderPhoto({ size: ACTIVITY_COMMENT_USER_PHOTO_DIAMETER })}</View>
      )}
      <View style={[styles.box, { backgroundColor: theme.surfaceVariant }]}>
        <TouchArea onPress={() => focusField(inputRef.current)} />
        <ColoredTextInput
          ref={inputRef}
          disableFullscreenUI
          aria-label={placeholder}
          cursorColor={theme.primary}
          placeholder={placeholder}
          placeholderTextColor={theme.onSurface38}
          runs={runs}
          style={{ ...fontStyle, color: theme.onSurfaceVariant, height: fieldHeight }}
          onBlur={() => setHasFocus(false)}
          onChangeText={onCommentNewChange}
          onFocus={() => {
            setHasFocus(true);
            onFocus?.();
          }}
        />
      </View>
      <View {...keepsFocusOfField} style={styles.buttons}>
        {button}
        <MaterialIconButton
          aria-label={intl.formatMessage({ id: 'wSZR47', defaultMessage: 'Submit' })}
          color={theme.primary}
          iconName="send"
          isDisabled={isLoading || isStringTrimmedEmpty(text)}
          onPress={onCommentNewSubmit}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    width: '100%',
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: 8,
    paddingHorizontal: 16,
    paddingVertical: 8,
  },
  photo: { width: ACTIVITY_COMMENT_USER_PHOTO_DIAMETER, height: ACTIVITY_COMMENT_USER_PHOTO_DIAMETER },
  box: {
    flex: 1,
    minHeight: ACTIVITY_COMMENT_USER_PHOTO_DIAMETER,
    justifyContent: 'center',
    borderRadius: 20,
    paddingHorizontal: 12,
    paddingVertical: 8,
  },
  buttons: {
    height: ACTIVITY_COMMENT_USER_PHOTO_DIAMETER,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
  },
});
