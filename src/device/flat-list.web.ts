// @ts-expect-error -- Only the browser's react-native has an InteractionManager.
import { FlatList, InteractionManager } from 'react-native';

// Without a deadline, lists render further rows only in the browser's idle time, which a busy machine never
// has. Must be set before the first animation: one that waits for idle time holds up all lists.
InteractionManager.setDeadline(50);

export { FlatList };
