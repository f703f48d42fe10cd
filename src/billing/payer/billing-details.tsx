import { useState } from 'react';

import { BillingIdentity } from '#/checkout/public';
import { ListItemInput, Uncontrolled } from '#/components/fields';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { alertError } from '#/device/alerts';
import { getAlertErrorOptions } from '#/rules/exceptions';
import { isEmailEmptyOrValid } from '#/rules/validators';

import { useBillingDetails, type BillingDetails, type Payer } from './queries';

/** Whom invoices name. Each field is saved once the member leaves it. */
export function SectionsBillingDetails({ payer }: { payer: Payer }) {
  const intl = useIntl();
  const { details, save } = useBillingDetails(payer);
  const change = (changes: BillingDetails) => {
    save(changes).catch((error: unknown) => {
      console.warn('The billing details were not saved:', error);
      alertError(getAlertErrorOptions(error, intl));
    });
  };
  return (
    <>
      <BillingIdentity
        isSavedByField
        value={details}
        hasLegacyDetails={Boolean(details.billingAddress)}
        onChange={change}
      />
      {payer.type === 'company' ? (
        <SectionCompanyEmail email={details.email} onChange={(email) => change({ email })} />
      ) : null}
    </>
  );
}

/** Gets invoices and receipts besides the managers. */
function SectionCompanyEmail({
  email,
  onChange,
}: Pick<BillingDetails, 'email'> & { onChange: (email: BillingDetails['email']) => void }) {
  const intl = useIntl();
  const [isValid, setIsValid] = useState(true);
  const label = intl.formatMessage({ id: 'sy+pv5', defaultMessage: 'Email' });
  return (
    <SectionGroup>
      <Uncontrolled
        Component={ListItemInput}
        iconLeftNameAndroid="email"
        type="email"
        autoCapitalize="none"
        autoCorrect={false}
        label={label}
        placeholder={label}
        value={email}
        isValid={isValid}
        textErrorAndroid={intl.formatMessage(
          { id: 'Yfwpy+', defaultMessage: 'Type a valid {label}.' },
          { label },
        )}
        textHelperAndroid={intl.formatMessage({
          id: '+2JKlw',
          defaultMessage: 'Additional email to send invoices and receipts in addition to company managers.',
        })}
        onChange={() => setIsValid(true)}
        onBlur={(text: string | null | undefined) => {
          setIsValid(isEmailEmptyOrValid(text));
          if (isEmailEmptyOrValid(text)) onChange(text);
        }}
      />
    </SectionGroup>
  );
}
