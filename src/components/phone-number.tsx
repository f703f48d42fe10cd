import { getExampleNumber } from 'libphonenumber-js';
import type { CountryCode } from 'libphonenumber-js';
import examples from 'libphonenumber-js/mobile/examples';
import type { ComponentProps } from 'react';

import { getDeviceRegion } from '#/device/device-locales';

import { ListItemInput } from './fields';
import { useIntl } from './intl';
import { SectionGroup } from './layout';

export function SectionGroupPhoneNumber({
  internationalFormatRequired,
  contentIsInverted: _,
  ...field
}: Omit<ComponentProps<typeof ListItemInput>, 'label' | 'placeholder' | 'type'> & {
  internationalFormatRequired: boolean;
  contentIsInverted?: boolean;
}) {
  const intl = useIntl();
  const label = intl.formatMessage({ id: 'jdJhOL', defaultMessage: 'Phone number' });
  const example = getExamplePhoneNumber(getDeviceRegion());

  const hint = [
    intl.formatMessage({
      id: 'FyvgtC',
      defaultMessage: 'Type a valid mobile phone number in an international format starting with +.',
    }),
    example &&
      intl.formatMessage(
        { id: 'dlenCb', defaultMessage: 'Example: {example}' },
        { example: isolateLeftToRight(example) },
      ),
  ]
    .filter(Boolean)
    .join(' ');
  return (
    <SectionGroup>
      <ListItemInput
        {...field}
        label={label}
        placeholder={example ?? label}
        type="tel"
        iconLeftNameAndroid="phone"
        autoCapitalize="none"
        autoCorrect={false}
        textHelperAndroid={internationalFormatRequired ? hint : undefined}
        textErrorAndroid={internationalFormatRequired ? hint : undefined}
      />
    </SectionGroup>
  );
}

function getExamplePhoneNumber(region: string | undefined): string | undefined {
  return region && getExampleNumber(region as CountryCode, examples)?.formatInternational();
}

/** In a right-to-left text, a number's groups would change places. */
export function isolateLeftToRight(text: string): string {
  return `\u2066${text}\u2069`;
}
