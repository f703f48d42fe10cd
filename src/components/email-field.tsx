import type { ComponentProps } from 'react';

import { ListItemInput } from './fields';
import { useIntl } from './intl';

export function EmailField(
  props: Omit<ComponentProps<typeof ListItemInput>, 'label' | 'placeholder' | 'type'>,
) {
  const intl = useIntl();
  const label = intl.formatMessage({ id: 'sy+pv5', defaultMessage: 'Email' });
  return (
    <ListItemInput
      textErrorAndroid={intl.formatMessage(
        { id: 'Yfwpy+', defaultMessage: 'Type a valid {label}.' },
        { label },
      )}
      {...props}
      type="email"
      autoCapitalize="none"
      autoCorrect={false}
      label={label}
      placeholder={label}
    />
  );
}
