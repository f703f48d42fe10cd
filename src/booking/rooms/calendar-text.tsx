import { Text, type TextProps } from 'react-native';

/** A line in a calendar. It grows little with the system's texts: its place has a fixed height. */
export function CalendarText(props: TextProps) {
  return <Text numberOfLines={1} maxFontSizeMultiplier={1.1} {...props} />;
}
