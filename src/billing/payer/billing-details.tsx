import { useState } from 'react';

import { BillingIdentity } from '#/checkout/public';
import { EmailField } from '#/components/email-field';
import { Uncontrolled } from '#/components/fields';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { useFailureAlert } from '#/components/task';
import { isEmailEmptyOrValid } from '#/rules/validators';

import { useSaveBillingDetails, type BillingDetails, type Payer } from './queries';

export function SectionsBillingDetails({ payer }: { payer: Payer }) {
  const tellFailure = useFailureAlert('The billing details were not saved:');
  const save = useSaveBillingDetails(payer);
  const details: BillingDetails = payer.record;
  const change = (changes: BillingDetails) => void save(changes).catch(tellFailure);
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

function SectionCompanyEmail({
  email,
  onChange,
}: Pick<BillingDetails, 'email'> & { onChange: (email: BillingDetails['email']) => void }) {
  const intl = useIntl();
  const [isValid, setIsValid] = useState(true);
  // Not `email` itself: after a failed save, its old value would replace what was typed.
  const [start] = useState(email ?? '');
  return (
    <SectionGroup>
      <Uncontrolled
        Component={EmailField}
        iconLeftNameAndroid="email"
        value={start}
        isValid={isValid}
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
