import type { ViewProps } from 'react-native';

/** For buttons beside a field: a press leaves the focus in the field, as on a phone. */
export const keepsFocusOfField: ViewProps = {};
