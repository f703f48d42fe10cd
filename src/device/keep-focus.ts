import type { ViewProps } from 'react-native';

/** For buttons beside a field: pressing them keeps the focus in the field. Phones do so anyway. */
export const keepsFocusOfField: ViewProps = {};
