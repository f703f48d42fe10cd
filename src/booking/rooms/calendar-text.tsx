import { Text, type TextProps } from 'react-native';

/** A line in a calendar. Grows little with the system's font size, since its height is fixed. */
export function CalendarText(props: TextProps) {
  return <Text numberOfLines={1} maxFontSizeMultiplier={1.1} {...props} />;
}
