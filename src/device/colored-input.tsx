import type { ComponentRef, Ref } from 'react';
import { Text, TextInput, type TextInputProps, type TextStyle } from 'react-native';

import { focusField } from './keyboard';

type TextRun = { text: string; color: string };

type ColoredTextInputProps = Omit<TextInputProps, 'children' | 'multiline' | 'style' | 'value'> & {
  ref?: Ref<ComponentRef<typeof TextInput>>;
  runs: TextRun[];
  style: TextStyle & { height: number };
};

export function ColoredTextInput({ placeholder, runs, style, ...props }: ColoredTextInputProps) {
  return (
    <TextInput
      {...props}
      multiline
      // With plain spaces, a field one line high would show only the words before the first wrap.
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

export function focusAtEnd(field: ComponentRef<typeof TextInput>, length: number) {
  focusField(field);
  field.setSelection(length, length);
}

const fieldStyle: TextStyle = { padding: 0, textAlignVertical: 'top' };
