import { useState } from 'react';

import { ProfileNames, withMiddlewareLoginRequired } from '#/account/public';
import { ButtonRoundUniversal, ButtonsRowColumn } from '#/components/buttons';
import { askToConfirm } from '#/components/confirmation';
import { ListItemSelect, Textarea } from '#/components/fields';
import { getModalSaveButton, HeaderForClosableModals, useCloseModal } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { SectionGroup, withSafeAreaProviders } from '#/components/layout';
import { ListItemLabelValue } from '#/components/list-items';
import { ModalBodyFields, ModalBodyWithButton } from '#/components/modal-bodies';
import { useRoute } from '#/components/navigation';
import { PageBodyLoading } from '#/components/page-bodies';
import { useTask } from '#/components/task';
import { useValidity } from '#/components/validity';
import { alertSuccess } from '#/device/alerts';
import type { AppIntl } from '#/rules/intl';
import { fillPath } from '#/rules/paths';
import type { Organization } from '#/rules/records/locations';
import type { MembershipRequest } from '#/rules/records/memberships';
import type { User } from '#/rules/records/users';
import { isStringFilled } from '#/rules/validators';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';
import { MEMBERSHIPS_MY_PATH, useNetworkFetchers, type MembershipsMy } from '#/shell/queries';
import { useRequestCache } from '#/shell/request-cache';

export const ModalOrganizationUserRequestToJoin = withSafeAreaProviders(
  withMiddlewareLoginRequired(RequestCreate),
);
export const ModalOrganizationMembershipRequestUpdate = withSafeAreaProviders(
  withMiddlewareLoginRequired(RequestUpdate),
);

function RequestCreate() {
  const intl = useIntl();
  const sending = useRequestsChange();
  const { fetchNetworkPost } = useNetworkFetchers();
  const { organizations, userLoggedIn } = useRoute<{ organizations: Organization[]; userLoggedIn: User }>()
    .params;
  const form = useRequestForm({ user: userLoggedIn });
  const [organizationId, setOrganizationId] = useState(organizations[0]?.id);
  useTrackMixpanelPageViewedEvent({ page: 'Membership Request Create' });

  const send = () => {
    if (!form.validity.check()) return;
    const { comment, ...user } = form.values;
    const membershipRequest = { comment, organizationRef: organizationId, userRef: userLoggedIn.id };
    void sending.change({
      request: fetchNetworkPost<RequestAnswer>('/membership_requests/v1.1', { membershipRequest, user }),
      getRequests: (requests, answer) => [...requests, answer.membershipRequest],
      successText: intl.formatMessage({
        id: 'suite-alerts-success-organization-request-to-join',
        defaultMessage: 'Request successfully sent.',
      }),
    });
  };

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
        isDisabled={sending.isRunning || !form.validity.isValid}
        isLoading={sending.isRunning}
        onPress={send}
      >
        <ProfileNames form={form} />
        <SectionGroup>
          <ListItemSelect
            iconLeftNameAndroid="business"
            label={intl.formatMessage({ id: 'rvirM2', defaultMessage: 'Location' })}
            items={organizations.map(({ id, title }) => ({ id, label: title }))}
            selected={organizationId}
            onChange={setOrganizationId}
          />
        </SectionGroup>
        <SectionSelfIntroduction form={form} />
      </ModalBodyWithButton>
    </>
  );
}

function RequestUpdate() {
  const intl = useIntl();
  const saving = useRequestsChange();
  const withdrawal = useRequestsChange();
  const { fetchNetworkDelete, fetchNetworkPut } = useNetworkFetchers();
  const { membershipRequest, organization } = useRoute<{
    membershipRequest: MembershipRequest;
    organization: Organization;
  }>().params;
  const form = useRequestForm({ user: membershipRequest.user, comment: membershipRequest.comment });
  const path = fillPath('/membership_requests/v1.0/:id', { id: membershipRequest.id });

  const save = () => {
    if (!form.validity.check()) return;
    const { comment, ...user } = form.values;
    const body = { membershipRequest: { ...membershipRequest, comment }, user };
    void saving.change({
      request: fetchNetworkPut<RequestAnswer>(path, body),
      getRequests: (requests, answer) =>
        requests.map((request) =>
          request.id === answer.membershipRequest.id ? answer.membershipRequest : request,
        ),
      successText: intl.formatMessage({ id: 'NfkZqM', defaultMessage: 'Request updated.' }),
    });
  };
  const withdraw = () =>
    void withdrawal.change({
      request: fetchNetworkDelete(path),
      getRequests: (requests) => requests.filter(({ id }) => id !== membershipRequest.id),
      successText: intl.formatMessage({ id: 'JBAyTD', defaultMessage: 'Request canceled.' }),
    });
  const confirmWithdrawal = () =>
    askToConfirm({
      intl,
      title: intl.formatMessage({ id: 'biq8aT', defaultMessage: 'Cancel request' }),
      text: intl.formatMessage(
        { id: '3GJ/l/', defaultMessage: 'Your request to join {locationTitle} will be canceled.' },
        { locationTitle: organization.title },
      ),
      onConfirm: withdraw,
    });

  return (
    <>
      <HeaderForClosableModals
        titleText={intl.formatMessage({ id: 'p5J/Wl', defaultMessage: 'Update request' })}
        rightButtons={[
          getModalSaveButton({
            intl,
            isDisabled: saving.isRunning || withdrawal.isRunning || !form.validity.isValid,
            onPress: save,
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
          <ButtonsRowColumn isPaddingLeftAndroid>
            <ButtonRoundUniversal
              isDestructive
              typeAndroid="outlined"
              label={intl.formatMessage({ id: '47FYwb', defaultMessage: 'Cancel' })}
              isDisabled={saving.isRunning}
              onPress={confirmWithdrawal}
            />
          </ButtonsRowColumn>
        </ModalBodyFields>
      )}
    </>
  );
}

type RequestAnswer = { membershipRequest: MembershipRequest };

/**
 * One change of the member's requests to join. Its outcome goes into the cached ones, which are not asked for
 * again, and the modal closes; after a failure it stays.
 */
function useRequestsChange() {
  const close = useCloseModal();
  const { mutate } = useRequestCache();
  const { isRunning, run } = useTask('The requests to join were not changed:');

  const change = <Answer,>({
    request,
    getRequests,
    successText,
  }: {
    request: Promise<Answer>;
    getRequests: (requests: MembershipRequest[], answer: Answer) => MembershipRequest[];
    successText: string;
  }) =>
    run(async () => {
      await mutate<MembershipsMy | undefined, Answer>(MEMBERSHIPS_MY_PATH, request, {
        populateCache: (answer, my) =>
          my && { ...my, membershipRequests: getRequests(my.membershipRequests ?? [], answer) },
        revalidate: false,
      });
      alertSuccess({ text: successText });
      close();
    });
  return { isRunning, change };
}

type RequestForm = ReturnType<typeof useRequestForm>;

function useRequestForm({ user, comment }: { user?: User | null; comment?: string | null }) {
  const [values, setValues] = useState({
    name: user?.name ?? '',
    surname: user?.surname ?? '',
    comment: comment ?? '',
  });
  return {
    values,
    change: (changes: Partial<typeof values>) => setValues((before) => ({ ...before, ...changes })),
    validity: useValidity({ VALIDATION_FIELD_FIRST_NAME: { test: () => isStringFilled(values.name) } }),
  };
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
