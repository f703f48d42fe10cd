import { Text } from 'react-native';

/** What `npm run bench` compares the app with. */
export function App() {
  return <Text>Empty app</Text>;
}
