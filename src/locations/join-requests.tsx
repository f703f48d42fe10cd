import { ButtonDestructive } from '#/components/buttons';
import { useCancellation } from '#/components/confirmation';
import { ListItemSelect, Textarea } from '#/components/fields';
import { useForm } from '#/components/form';
import { getModalSaveButton, HeaderForClosableModals, useCloseModal } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ListItemLabelValue } from '#/components/list-items';
import { ModalBodyFields, ModalBodyWithButton } from '#/components/modal-bodies';
import { useRoute, type ModalParams } from '#/components/navigation';
import { PageBodyLoading } from '#/components/page-bodies';
import { ProfileNames } from '#/components/profile-names';
import { alertSuccess } from '#/device/alerts';
import type { AppIntl } from '#/rules/intl';
import type { Organization } from '#/rules/records/locations';
import type { MembershipRequest } from '#/rules/records/memberships';
import type { User } from '#/rules/records/users';
import { isStringFilled } from '#/rules/validators';
import { useUserLoggedIn, withMiddlewareLoginRequired } from '#/shell/login-required';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';

import { useJoinRequests, type Introduction } from './queries';

declare module '#/components/navigation' {
  interface ModalParams {
    ModalOrganizationUserRequestToJoin: { organizations: Organization[] };
    ModalOrganizationMembershipRequestUpdate: {
      membershipRequest: MembershipRequest;
      organization: Organization;
    };
  }
}

export const ModalOrganizationUserRequestToJoin = withMiddlewareLoginRequired(RequestCreate);
export const ModalOrganizationMembershipRequestUpdate = withMiddlewareLoginRequired(RequestUpdate);

function RequestCreate() {
  const intl = useIntl();
  const requests = useJoinRequests();
  const { organizations } = useRoute<ModalParams['ModalOrganizationUserRequestToJoin']>().params;
  useTrackMixpanelPageViewedEvent({ page: 'Membership Request Create' });

  const form = useRequestForm({
    user: useUserLoggedIn(),
    organizationId: organizations[0]?.id,
    send: (introduction, organizationId) => requests.create(organizationId, introduction),
    successText: intl.formatMessage({
      id: 'suite-alerts-success-organization-request-to-join',
      defaultMessage: 'Request successfully sent.',
    }),
  });

  return (
    <>
      <HeaderForClosableModals
        titleText={intl.formatMessage({ id: 'bkM1H6', defaultMessage: 'New request' })}
      />
      <ModalBodyWithButton
        label={intl.formatMessage({
          id: 'suite-modal-organization-user-request-to-join-button',
          defaultMessage: 'Request',
        })}
        isDisabled={!form.validity.isValid}
        isLoading={form.isSending}
        onPress={form.submit}
      >
        <ProfileNames form={form} />
        <SectionGroup>
          <ListItemSelect
            iconLeftNameAndroid="business"
            label={intl.formatMessage({ id: 'rvirM2', defaultMessage: 'Location' })}
            items={organizations.map(({ id, title }) => ({ id, label: title }))}
            selected={form.values.organizationId}
            onChange={(organizationId) => form.change({ organizationId })}
          />
        </SectionGroup>
        <SectionSelfIntroduction form={form} />
      </ModalBodyWithButton>
    </>
  );
}

function RequestUpdate() {
  const intl = useIntl();
  const requests = useJoinRequests();
  const { membershipRequest, organization } =
    useRoute<ModalParams['ModalOrganizationMembershipRequestUpdate']>().params;

  const form = useRequestForm({
    user: membershipRequest.user,
    comment: membershipRequest.comment,
    send: (introduction) => requests.update(membershipRequest, introduction),
    successText: intl.formatMessage({ id: 'NfkZqM', defaultMessage: 'Request updated.' }),
  });
  const withdrawal = useCancellation({
    title: intl.formatMessage({ id: 'biq8aT', defaultMessage: 'Cancel request' }),
    text: intl.formatMessage(
      { id: '3GJ/l/', defaultMessage: 'Your request to join {locationTitle} will be canceled.' },
      { locationTitle: organization.title },
    ),
    failureText: 'The request to join was not withdrawn:',
    async cancel() {
      await requests.withdraw(membershipRequest);
      return [intl.formatMessage({ id: 'JBAyTD', defaultMessage: 'Request canceled.' })];
    },
  });

  return (
    <>
      <HeaderForClosableModals
        titleText={intl.formatMessage({ id: 'p5J/Wl', defaultMessage: 'Update request' })}
        rightButtons={[
          getModalSaveButton({
            intl,
            isDisabled: withdrawal.isRunning || !form.validity.isValid,
            isLoading: form.isSending,
            onPress: form.submit,
          }),
        ]}
      />
      {withdrawal.isRunning ? (
        <PageBodyLoading />
      ) : (
        <ModalBodyFields>
          <ProfileNames form={form} />
          {membershipRequest.company ? (
            <SectionGroup>
              <ListItemLabelValue
                isPaddingLeftAndroid
                label={intl.formatMessage({ id: '9YazHG', defaultMessage: 'Company' })}
                value={membershipRequest.company.title}
              />
            </SectionGroup>
          ) : null}
          <SectionSelfIntroduction form={form} />
          <ButtonDestructive onPress={withdrawal.ask} />
        </ModalBodyFields>
      )}
    </>
  );
}

type RequestForm = ReturnType<typeof useRequestForm>;

function useRequestForm({
  user,
  comment,
  organizationId,
  send,
  successText,
}: {
  user?: User | null;
  comment?: string | null;
  organizationId?: string;
  send: (introduction: Introduction, organizationId: string | undefined) => Promise<void>;
  successText: string;
}) {
  const close = useCloseModal();
  return useForm({
    start: { name: user?.name ?? '', surname: user?.surname ?? '', comment: comment ?? '', organizationId },
    getRules: ({ name }) => ({ VALIDATION_FIELD_FIRST_NAME: { test: () => isStringFilled(name) } }),
    failureText: 'The request to join was not sent:',
    async send({ comment: newComment, organizationId: chosenId, ...newUser }) {
      await send({ comment: newComment, user: newUser }, chosenId);
      alertSuccess({ text: successText });
      close();
    },
  });
}

function SectionSelfIntroduction({ form: { change, values } }: { form: RequestForm }) {
  const intl = useIntl();
  const label = intl.formatMessage({
    id: 'suite-modal-organization-user-request-to-join-comment-label',
    defaultMessage: 'Self-introduction',
  });
  return (
    <SectionGroup>
      <Textarea
        iconLeftNameAndroid="notes"
        label={label}
        placeholder={label}
        textHelperAndroid={getSelfIntroductionDescription(intl)}
        value={values.comment}
        onChange={(comment) => change({ comment })}
      />
    </SectionGroup>
  );
}

function getSelfIntroductionDescription(intl: AppIntl): string {
  return [
    intl.formatMessage({
      id: 'suite-modal-organization-user-request-to-join-comment-placeholder',
      defaultMessage: 'Please include:',
    }),
    intl.formatMessage({
      id: 'suite-modal-organization-user-request-to-join-comment-placeholder-1',
      defaultMessage: 'who you are',
    }),
    intl.formatMessage({
      id: 'suite-modal-organization-user-request-to-join-comment-placeholder-2',
      defaultMessage: 'which company you represent',
    }),
    intl.formatMessage({
      id: 'suite-modal-organization-user-request-to-join-comment-placeholder-3',
      defaultMessage: 'why are you requesting access to this app',
    }),
  ].join('\n• ');
}
