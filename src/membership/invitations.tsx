import { useState } from 'react';

import { PageBodyPurchased } from '#/checkout/public';
import { PersonPage } from '#/community/public';
import { EmailField } from '#/components/email-field';
import { useForm } from '#/components/form';
import { HeaderForClosableModals } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ModalBodyWithButton } from '#/components/modal-bodies';
import { useRoute, type ModalParams } from '#/components/navigation';
import { ProfileNames } from '#/components/profile-names';
import { TextUniversalCenterSmallSecondary } from '#/components/texts';
import { getUserFullNameOrDeleted } from '#/rules/names';
import type { Company, Membership, MembershipRequest } from '#/rules/records/memberships';
import { isEmailFilledAndValid, isStringFilled } from '#/rules/validators';
import { SectionGroupContactInfoUser } from '#/shell/contact-info';
import { withMiddlewareLoginRequired } from '#/shell/login-required';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';

import { useCompanyPeople } from './queries';

declare module '#/components/navigation' {
  interface ModalParams {
    ModalMembershipCompanyRequestCreate: {
      company: Company;
      membership: Membership;
      organizationId: string;
    };
    ModalMembershipCompanyRequestDetails: { membershipRequest: MembershipRequest };
  }
}

export const ModalMembershipCompanyRequestCreate = withMiddlewareLoginRequired(InvitationCreate);

export const ModalMembershipCompanyRequestDetails = withMiddlewareLoginRequired(InvitationDetails);

function InvitationCreate() {
  const intl = useIntl();
  const [isSent, setIsSent] = useState(false);
  const { company, membership } = useRoute<ModalParams['ModalMembershipCompanyRequestCreate']>().params;
  useTrackMixpanelPageViewedEvent({ page: 'Company Invitation Create' });
  const isDirect =
    company.membershipRequestsAutoApprove === true && membership.companyPermission === 'USER_TEAM_ADMIN';
  return (
    <>
      <HeaderForClosableModals
        titleText={intl.formatMessage({ id: 'TIRSmv', defaultMessage: 'New invitation' })}
      />
      {isSent ? (
        <PageBodySent isDirect={isDirect} />
      ) : (
        <InvitationForm isDirect={isDirect} onSent={() => setIsSent(true)} />
      )}
    </>
  );
}

function InvitationForm({ isDirect, onSent }: { isDirect: boolean; onSent: () => void }) {
  const intl = useIntl();
  const { invite } = useCompanyPeople();
  const { company, organizationId } = useRoute<ModalParams['ModalMembershipCompanyRequestCreate']>().params;
  const form = useForm({
    start: { email: '', name: '', surname: '' },
    getRules: ({ email, name }) => ({
      VALIDATION_FIELD_FIRST_NAME: { test: () => isStringFilled(name) },
      VALIDATION_FIELD_EMAIL: { test: () => isEmailFilledAndValid(email) },
    }),
    failureText: 'The invitation was not sent:',
    async send(user) {
      await invite(company, organizationId, user);
      onSent();
    },
  });
  return (
    <ModalBodyWithButton
      label={
        isDirect
          ? intl.formatMessage({ id: 'hYOE+U', defaultMessage: 'Invite' })
          : intl.formatMessage({ id: 'O32B7H', defaultMessage: 'Request invitation' })
      }
      isDisabled={!form.validity.isValid}
      isLoading={form.isSending}
      onPress={form.submit}
    >
      <ProfileNames autoFocus form={form} />
      <SectionGroup>
        <EmailField
          {...form.validity.getFieldProps('VALIDATION_FIELD_EMAIL', (email) => form.change({ email }))}
          isRequired
          returnKeyType="done"
          iconLeftNameAndroid="email"
          value={form.values.email}
        />
      </SectionGroup>
    </ModalBodyWithButton>
  );
}

function PageBodySent({ isDirect }: { isDirect: boolean }) {
  const intl = useIntl();
  return (
    <PageBodyPurchased
      text={
        isDirect
          ? intl.formatMessage({
              id: 'EjrrJs',
              defaultMessage: 'Your new company member will receive an email invitation to get started.',
            })
          : intl.formatMessage({
              id: 'vIX4lB',
              defaultMessage:
                'Administrators will review your request. Once approved, the member will get a notification.',
            })
      }
    />
  );
}

function InvitationDetails() {
  const intl = useIntl();
  const { membershipRequest } = useRoute<ModalParams['ModalMembershipCompanyRequestDetails']>().params;
  const { user, userCreator } = membershipRequest;
  useTrackMixpanelPageViewedEvent({ page: 'Company Invitation Details' });
  return (
    <>
      <HeaderForClosableModals
        titleText={intl.formatMessage({ id: 'GM/hd6', defaultMessage: 'Invitation' })}
      />
      <PersonPage user={user}>
        {userCreator && userCreator.id !== user?.id ? (
          <TextUniversalCenterSmallSecondary>
            {intl.formatMessage(
              {
                id: '5Y+KaW',
                defaultMessage:
                  'Invited by {userName}. Administrators have been notified and should review the request.',
              },
              { userName: getUserFullNameOrDeleted({ intl, user: userCreator }) },
            )}
          </TextUniversalCenterSmallSecondary>
        ) : null}
        <SectionGroupContactInfoUser
          chat={{ userId: user?.id }}
          email={user?.email}
          phoneNumber={user?.phoneNumber}
        />
      </PersonPage>
    </>
  );
}
