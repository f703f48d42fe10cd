import { useState } from 'react';

import { ListItemDateTimePicker } from '#/components/date-time-row';
import { EmailField } from '#/components/email-field';
import { useForm } from '#/components/form';
import { HeaderForClosableModals, useCloseModalAndOpen } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ModalBodyWithButton } from '#/components/modal-bodies';
import { useRoute, type ModalParams } from '#/components/navigation';
import { SectionGroupPhoneNumber } from '#/components/phone-number';
import { ProfileNames } from '#/components/profile-names';
import { alertSuccess } from '#/device/alerts';
import type { Message } from '#/rules/intl';
import type { Visitor } from '#/rules/records/visitors';
import { isEmailFilledAndValid, isMobilePhoneNumberEmptyOrValid, isStringFilled } from '#/rules/validators';
import { withMiddlewareLoginRequired } from '#/shell/login-required';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';
import { useNetworkTwilioConnected } from '#/shell/queries';

import { getVisitHref } from './paths';
import { useVisitChanges } from './queries';

declare module '#/components/navigation' {
  interface ModalParams {
    ModalOrganizationVisitCreate: {
      organizationId: string;
      timezoneId?: string;
      visitor?: Visitor | null;
    };
  }
}

export const ModalOrganizationVisitCreate = withMiddlewareLoginRequired(VisitCreate);

export const dateNotValid: Message = { id: '6Eyczs', defaultMessage: 'Visit date is not valid.' };

function VisitCreate() {
  const intl = useIntl();
  const { timezoneId, visitor } = useRoute<ModalParams['ModalOrganizationVisitCreate']>().params;
  const isPhoneInternational = useNetworkTwilioConnected();
  const form = useVisitForm({ isPhoneInternational });
  const { change, isSending, submit, validity, values } = form;
  useTrackMixpanelPageViewedEvent({ page: 'Visit Create' });
  return (
    <>
      <HeaderForClosableModals
        titleText={intl.formatMessage({ id: 'IKxrKZ', defaultMessage: 'New visit' })}
      />
      <ModalBodyWithButton
        label={intl.formatMessage({ id: 'deEeEI', defaultMessage: 'Register' })}
        isDisabled={!validity.isValid}
        isLoading={isSending}
        onPress={submit}
      >
        <ProfileNames form={form} autoFocus={!visitor?.name} />
        <SectionGroup>
          <EmailField
            {...validity.getFieldProps('VALIDATION_FIELD_EMAIL', (email) => change({ email }))}
            isRequired
            iconLeftNameAndroid="email"
            value={values.email ?? ''}
            textHelperAndroid={intl.formatMessage({
              id: 'hYFT/o',
              defaultMessage:
                "Double check the email. We'll use it to send visit details required to check in.",
            })}
          />
        </SectionGroup>
        <SectionGroupPhoneNumber
          {...validity.getFieldProps('VALIDATION_FIELD_PHONE_NUMBER', (phoneNumber) =>
            change({ phoneNumber }),
          )}
          internationalFormatRequired={isPhoneInternational}
          value={values.phoneNumber ?? ''}
        />
        <SectionGroup header={intl.formatMessage({ id: 'wOG0Sd', defaultMessage: 'Visit' })}>
          <ListItemDateTimePicker
            iconLeftNameAndroid="access-time"
            label={intl.formatMessage({ id: 'P7PLVj', defaultMessage: 'Date' })}
            date={values.date}
            timezoneId={timezoneId}
            onChange={(date) => change({ date })}
          />
        </SectionGroup>
      </ModalBodyWithButton>
    </>
  );
}

function useVisitForm({ isPhoneInternational }: { isPhoneInternational: boolean }) {
  const intl = useIntl();
  const closeAndOpen = useCloseModalAndOpen();
  const { register } = useVisitChanges();
  const { organizationId, timezoneId, visitor } =
    useRoute<ModalParams['ModalOrganizationVisitCreate']>().params;
  const isPhoneValid = (phoneNumber: Visitor['phoneNumber']) =>
    !isPhoneInternational || isMobilePhoneNumberEmptyOrValid(phoneNumber);
  const [now] = useState(() => Date.now());
  return useForm({
    start: { ...visitor, date: now },
    getRules: ({ email, name, phoneNumber }) => ({
      VALIDATION_FIELD_FIRST_NAME: { test: () => isStringFilled(name) },
      VALIDATION_FIELD_EMAIL: { test: () => isEmailFilledAndValid(email) },
      VALIDATION_FIELD_PHONE_NUMBER: { test: () => isPhoneValid(phoneNumber) },
    }),
    marks: { VALIDATION_FIELD_PHONE_NUMBER: isPhoneValid(visitor?.phoneNumber) },
    failureText: 'The guest was not registered:',
    refusals: {
      EXCEPTION_VISIT_DATE_NOT_VALID: dateNotValid,
      EXCEPTION_EMAIL_IS_DISPOSABLE: {
        id: 'jxygII',
        defaultMessage: 'Please use a valid permanent email address. Temporary emails are not permitted.',
      },
    },
    async send({ date, ...guest }) {
      const visit = await register({
        date: new Date(date).toISOString(),
        location: { id: organizationId, timezoneId },
        locationRef: organizationId,
        visitor: {
          email: guest.email ?? undefined,
          name: guest.name ?? undefined,
          phoneNumber: guest.phoneNumber ?? undefined,
          surname: guest.surname ?? undefined,
        },
      });
      alertSuccess({ text: intl.formatMessage({ id: 'ED2FTY', defaultMessage: 'Visit registered.' }) });
      closeAndOpen(getVisitHref(organizationId, visit.id));
    },
  });
}
