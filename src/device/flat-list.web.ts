// @ts-expect-error -- Only the browser's react-native has an InteractionManager.
import { FlatList, InteractionManager } from 'react-native';

// The list leaves further rows to the browser's idle time, and on a busy machine there is none: the list would end at
// the last row drawn. With a limit to the time that they may take, rows are drawn by timers. It has to be set before
// the first animation, which would wait for idle time too, and all lists behind it.
InteractionManager.setDeadline(50);

export { FlatList };
