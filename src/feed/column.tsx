import { StyleSheet, View, type ViewProps } from 'react-native';

export const FEED_PAGE_CONTENT_MAX_WIDTH = 712;

export function FeedColumn({ style, ...props }: ViewProps) {
  return <View {...props} style={[styles.column, style]} />;
}

const styles = StyleSheet.create({
  column: { width: '100%', maxWidth: FEED_PAGE_CONTENT_MAX_WIDTH, alignSelf: 'center' },
});
