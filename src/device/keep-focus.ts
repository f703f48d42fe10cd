import type { ViewProps } from 'react-native';

/** For what stands beside a field and is pressed while the member writes: the field keeps its focus, as on a phone. */
export const keepsFocusOfField: ViewProps = {};
