import { useState } from 'react';

import { BillingIdentity } from '#/checkout/public';
import { EmailField } from '#/components/email-field';
import { Uncontrolled } from '#/components/fields';
import { MaterialIconOnSurfaceVariant } from '#/components/icons';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ButtonFull } from '#/components/list-buttons';
import { useFailureAlert } from '#/components/task';
import { SEPARATOR } from '#/rules/balance-transactions';
import { isEmailEmptyOrValid } from '#/rules/validators';

import { useSaveBillingDetails, type BillingDetails, type Payer } from './queries';

/** The recipient of invoices. Its many fields are folded. Each one is saved on blur. */
export function SectionsBillingDetails({ payer }: { payer: Payer }) {
  const intl = useIntl();
  const tellFailure = useFailureAlert('The billing details were not saved:');
  const save = useSaveBillingDetails(payer);
  const details: BillingDetails = payer.record;
  const [isOpen, setIsOpen] = useState(false);
  const change = (changes: BillingDetails) => void save(changes).catch(tellFailure);
  const { businessAddress, legalName } = details;
  return (
    <>
      <SectionGroup>
        <ButtonFull
          accessibility={{ 'aria-expanded': isOpen }}
          iconLeftNameAndroid="business"
          label={intl.formatMessage({ id: 'H9Az5Z', defaultMessage: 'Billing details' })}
          description={[legalName, businessAddress?.line1, businessAddress?.city]
            .filter(Boolean)
            .join(SEPARATOR)}
          renderIconCustom={({ size }) => (
            <MaterialIconOnSurfaceVariant name={isOpen ? 'expand-less' : 'expand-more'} size={size} />
          )}
          onPress={() => setIsOpen(!isOpen)}
        />
      </SectionGroup>
      {isOpen ? (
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
      ) : null}
    </>
  );
}

/** The address for invoices and receipts. */
function SectionCompanyEmail({
  email,
  onChange,
}: Pick<BillingDetails, 'email'> & { onChange: (email: BillingDetails['email']) => void }) {
  const intl = useIntl();
  const [isValid, setIsValid] = useState(true);
  // Keeps the typed text after a failure.
  const [start] = useState(email);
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
