/** Renders only the rows near the screen. */
export { FlatList } from 'react-native';
