import { Text } from 'react-native';

/** Baseline for the start-up benchmark: an app of the same stack that shows one text. */
export function App() {
  return <Text>Empty app</Text>;
}
