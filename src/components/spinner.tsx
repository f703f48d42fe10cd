import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native';

import { useIntl } from './intl';
import { useThemeNative } from './theme';

export function Spinner(props: ActivityIndicatorProps) {
  const { onBackground } = useThemeNative();
  const name = useIntl().formatMessage({ id: 'q1WWIr', defaultMessage: 'In progress' });
  // The phone's spinner doesn't read `aria-label`.
  return <ActivityIndicator accessibilityLabel={name} color={onBackground} {...props} />;
}
