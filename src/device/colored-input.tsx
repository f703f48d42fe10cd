import type { ComponentRef, Ref } from 'react';
import { Text, TextInput, type TextInputProps, type TextStyle } from 'react-native';

/** A part of a text, in a colour of its own. */
type TextRun = { text: string; color: string };

type ColoredTextInputProps = Omit<TextInputProps, 'children' | 'multiline' | 'style' | 'value'> & {
  ref?: Ref<ComponentRef<typeof TextInput>>;
  /** Together they are the field's text. */
  runs: TextRun[];
  style: TextStyle & { height: number };
};

/** A field of several lines whose text is coloured while it is written. */
export function ColoredTextInput({ placeholder, runs, style, ...props }: ColoredTextInputProps) {
  return (
    <TextInput
      {...props}
      multiline
      // A low field shows one line: non-breaking spaces fill it to its end.
      placeholder={placeholder?.replaceAll(' ', '\u00a0')}
      style={[fieldStyle, style]}
    >
      <Text>
        {runs.map(({ text, color }, index) => (
          <Text key={index} style={{ color }}>
            {text}
          </Text>
        ))}
      </Text>
    </TextInput>
  );
}

/** Focuses the field with the caret at the end. */
export function focusAtEnd(field: ComponentRef<typeof TextInput>, length: number) {
  field.focus();
  field.setSelection(length, length);
}

// Android's field has insets of its own.
const fieldStyle: TextStyle = { padding: 0, textAlignVertical: 'top' };
