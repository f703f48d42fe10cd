// @ts-expect-error -- Only the browser's react-native has an InteractionManager.
import { FlatList, InteractionManager } from 'react-native';

// Lists render further rows in the browser's idle time, which a busy machine never has: the list would end
// early. With a deadline, timers render them. Must be set before the first animation, which would also wait
// for idle time, with all lists behind it.
InteractionManager.setDeadline(50);

export { FlatList };
