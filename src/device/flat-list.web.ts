// @ts-expect-error -- Only the browser's react-native has an InteractionManager.
import { FlatList, InteractionManager } from 'react-native';

// Lists render further rows in the browser's idle time, which a busy machine never has: the list would end
// early. With a deadline, timers render them. Must be set before the first animation, or that would
// wait for idle time, too, and hold up all lists.
InteractionManager.setDeadline(50);

export { FlatList };
