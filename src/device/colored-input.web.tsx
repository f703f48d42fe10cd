import { useState } from 'react';
import { Text, TextInput, View, type TextInputProps, type TextStyle, type ViewStyle } from 'react-native';

import type * as Phone from './colored-input';

/** Browsers' fields have one colour: the text is drawn over a field whose own letters are transparent. */
export const ColoredTextInput: typeof Phone.ColoredTextInput = ({ runs, style, ...props }) => {
  const [scrolled, setScrolled] = useState(0);
  const browserProps = {
    dataSet: { colored: '' },
    onScroll: ({ target }: { target: HTMLElement }) => setScrolled(target.scrollTop),
  } as unknown as TextInputProps;
  return (
    <View style={[boxStyle, { height: style.height }]}>
      <TextInput
        {...props}
        {...browserProps}
        multiline
        value={runs.map(({ text }) => text).join('')}
        style={[style, fieldStyle, { caretColor: style.color } as TextStyle]}
      />
      <Text
        aria-hidden
        style={[style, textStyle, { height: 'auto', transform: [{ translateY: -scrolled }] }]}
      >
        {runs.map(({ text, color }, index) => (
          <span key={index} style={{ color }}>
            {text}
          </span>
        ))}
      </Text>
    </View>
  );
};

export const focusAtEnd: typeof Phone.focusAtEnd = (field, length) => {
  field.focus();
  (field as unknown as HTMLTextAreaElement).setSelectionRange(length, length);
};

const boxStyle: ViewStyle = { overflow: 'hidden' };
// Each line has the direction of its own first letter, as in a field.
const textStyle = {
  position: 'absolute',
  width: '100%',
  pointerEvents: 'none',
  unicodeBidi: 'plaintext',
} as TextStyle;
// A scroll bar would shift the field's letters away from the coloured ones.
const fieldStyle = {
  color: 'transparent',
  outlineStyle: 'none',
  scrollbarWidth: 'none',
} as unknown as TextStyle;

const fieldRules = document.createElement('style');
fieldRules.textContent = `
  /* Selected letters would be white, and so would not be seen below the coloured ones. */
  [data-colored]::selection { background: #8888 }
  /* A low field shows one line. */
  [data-colored]::placeholder { overflow: hidden; white-space: nowrap }
`;
document.head.append(fieldRules);
