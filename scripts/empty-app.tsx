import { Text } from 'react-native';

/** What the benchmark measures start-up against: an app of the same stack that shows one text. */
export function App() {
  return <Text>Empty app</Text>;
}
