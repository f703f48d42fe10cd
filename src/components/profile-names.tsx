import { ListItemInput } from './fields';
import { useIntl } from './intl';
import { SectionGroup } from './layout';
import type { useValidity } from './validity';

type NamesForm = {
  values: { name?: string | null; surname?: string | null };
  change: (changes: { name?: string; surname?: string }) => void;
  validity: Pick<ReturnType<typeof useValidity<'VALIDATION_FIELD_FIRST_NAME'>>, 'getFieldProps'>;
};

export function ProfileNames({
  autoFocus,
  form: { values, change, validity },
}: {
  autoFocus?: boolean;
  form: NamesForm;
}) {
  const intl = useIntl();
  const firstName = intl.formatMessage({ id: 'pONqz8', defaultMessage: 'First name' });
  const lastName = intl.formatMessage({ id: 'txUL0F', defaultMessage: 'Last name' });
  return (
    <SectionGroup>
      <ListItemInput
        {...validity.getFieldProps('VALIDATION_FIELD_FIRST_NAME', (name) => change({ name }))}
        autoFocus={autoFocus}
        isRequired
        label={firstName}
        placeholder={firstName}
        value={values.name ?? ''}
        iconLeftNameAndroid="person-outline"
        textErrorAndroid={intl.formatMessage(
          { id: '0SakfF', defaultMessage: 'Type a {label}.' },
          { label: firstName },
        )}
      />
      <ListItemInput
        isPaddingLeftAndroid
        label={lastName}
        placeholder={lastName}
        value={values.surname ?? ''}
        onChange={(surname) => change({ surname })}
      />
    </SectionGroup>
  );
}
