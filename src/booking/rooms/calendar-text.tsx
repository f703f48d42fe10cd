import { Text, type TextProps } from 'react-native';

/** Grows little with the system's font size, since the calendar's lines have a fixed height. */
export function CalendarText(props: TextProps) {
  return <Text numberOfLines={1} maxFontSizeMultiplier={1.1} {...props} />;
}
