import type { ComponentProps } from 'react';

import { ListItemInput, ListItemSelect, Textarea, Uncontrolled } from '#/components/fields';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { getCountryCodeSorted } from '#/rules/countries';
import type { AppIntl } from '#/rules/intl';
import type { BillingIdentity as Identity, BusinessAddress } from '#/rules/records/memberships';

/** Purchases send all fields, also the empty ones. */
export function fillBillingIdentity(identity?: Identity | null): Required<Identity> {
  return {
    billingAddress: identity?.billingAddress ?? '',
    businessAddress: identity?.businessAddress ?? {},
    legalName: identity?.legalName ?? '',
    taxId: identity?.taxId ?? '',
  };
}

export function BillingIdentity({
  value,
  onChange,
  hasLegacyDetails = false,
  isSavedByField = false,
}: {
  value: Identity;
  onChange: (changes: Identity) => void;
  /** Calls `onChange` on blur, with that field only; otherwise on each input. */
  isSavedByField?: boolean;
  hasLegacyDetails?: boolean;
}) {
  const intl = useIntl();
  const address = value.businessAddress ?? {};
  const changeAddress = (changes: BusinessAddress) =>
    onChange({ businessAddress: isSavedByField ? changes : { ...address, ...changes } });
  const getAddressField = (field: keyof BusinessAddress, label: string) => ({
    isSavedByField,
    label,
    value: address[field],
    onChange: (text: MaybeText) => changeAddress({ [field]: text }),
  });
  const legalName = intl.formatMessage({ id: 'U/+zt/', defaultMessage: 'Legal business name' });
  const taxId = intl.formatMessage({ id: 'Yl8GBP', defaultMessage: 'Tax ID' });
  const state = [
    intl.formatMessage({ id: 'ku+mDU', defaultMessage: 'State' }),
    intl.formatMessage({ id: 'f9teca', defaultMessage: 'Province' }),
  ].join('/');
  return (
    <>
      <SectionGroup>
        <Field
          isPaddingLeftAndroid
          isSavedByField={isSavedByField}
          label={legalName}
          value={value.legalName}
          textHelperAndroid={intl.formatMessage({
            id: 'MHjwof',
            defaultMessage:
              'The official, full name of your company as registered with government authorities.',
          })}
          onChange={(text) => onChange({ legalName: text })}
        />
      </SectionGroup>
      <SectionGroup header={intl.formatMessage({ id: 'e6Ph5+', defaultMessage: 'Address' })}>
        <ListItemSelect
          iconLeftNameAndroid="globe"
          label={intl.formatMessage({ id: 'vONi+O', defaultMessage: 'Country' })}
          items={getCountries(intl, address.countryCode)}
          selected={address.countryCode || NOT_SELECTED_ID}
          onChange={(id) => changeAddress({ countryCode: id === NOT_SELECTED_ID ? null : id })}
        />
        <Field
          isPaddingLeftAndroid
          {...getAddressField(
            'line1',
            intl.formatMessage({ id: 'B52Em/', defaultMessage: 'Address line 1' }),
          )}
        />
        <Field
          isPaddingLeftAndroid
          {...getAddressField(
            'line2',
            intl.formatMessage({ id: 'oQY0a2', defaultMessage: 'Address line 2' }),
          )}
        />
        <Field
          iconLeftNameAndroid="location-city"
          {...getAddressField('city', intl.formatMessage({ id: 'TE4fIS', defaultMessage: 'City' }))}
        />
        <Field isPaddingLeftAndroid {...getAddressField('state', state)} />
        <Field
          isPaddingLeftAndroid
          {...getAddressField(
            'postalCode',
            intl.formatMessage({ id: '3EnruA', defaultMessage: 'Postal code' }),
          )}
        />
      </SectionGroup>
      <SectionGroup>
        <Field
          isPaddingLeftAndroid
          isSavedByField={isSavedByField}
          label={taxId}
          value={value.taxId}
          textHelperAndroid={intl.formatMessage({
            id: '6XEEiQ',
            defaultMessage:
              'The unique tax identification number assigned to your business by tax authorities (e.g., VAT, GST, or similar).',
          })}
          onChange={(text) => onChange({ taxId: text })}
        />
      </SectionGroup>
      {hasLegacyDetails ? (
        <LegacyDetails isSavedByField={isSavedByField} value={value.billingAddress} onChange={onChange} />
      ) : null}
    </>
  );
}

type MaybeText = string | null | undefined;

type FieldProps = Omit<ComponentProps<typeof ListItemInput>, 'onBlur' | 'onChange' | 'ref' | 'value'> & {
  isSavedByField: boolean;
  isMultiline?: boolean;
  value: MaybeText;
  onChange: (text: MaybeText) => void;
};

function Field({ isSavedByField, isMultiline = false, value, onChange, ...props }: FieldProps) {
  const Component = isMultiline ? Textarea : ListItemInput;
  const row = { ...props, placeholder: props.label };
  return isSavedByField ? (
    <Uncontrolled<string, typeof row> {...row} Component={Component} value={value} onBlur={onChange} />
  ) : (
    <Component {...row} value={value ?? ''} onChange={onChange} />
  );
}

function LegacyDetails({
  isSavedByField,
  value,
  onChange,
}: Pick<FieldProps, 'isSavedByField' | 'value'> & { onChange: (changes: Identity) => void }) {
  const intl = useIntl();
  const details = intl.formatMessage({ id: 'H9Az5Z', defaultMessage: 'Billing details' });
  const label = `${details} (${intl.formatMessage({ id: 'ysWGwt', defaultMessage: 'Legacy' })})`;
  const notice = [
    intl.formatMessage({ id: 'eRo60l', defaultMessage: 'This field is deprecated and no longer in use.' }),
    intl.formatMessage({
      id: '7KJxBK',
      defaultMessage:
        'Please enter the billing information for invoices and receipts in the separate fields above.',
    }),
  ].join(' ');
  return (
    <SectionGroup>
      <Field
        isMultiline
        isPaddingLeftAndroid
        isSavedByField={isSavedByField}
        label={label}
        value={value}
        textHelperAndroid={notice}
        onChange={(text) => onChange({ billingAddress: text })}
      />
    </SectionGroup>
  );
}

const NOT_SELECTED_ID = 'NOT_SELECTED_ID';

function getCountries(intl: AppIntl, chosen: string | null | undefined) {
  const notSelected = {
    id: NOT_SELECTED_ID,
    label: intl.formatMessage({ id: 'b7wHG1', defaultMessage: 'Not selected' }),
  };
  return [...(chosen ? [] : [notSelected]), ...getCountryCodeSorted(intl)];
}
