import { useState } from 'react';

import { ProfileNames, withMiddlewareLoginRequired } from '#/account/public';
import {
  ButtonBigPrimary,
  ButtonBigWrapperWithPadding8,
  ButtonRoundUniversal,
  ButtonsRowColumn,
} from '#/components/buttons';
import { ListItemSelect, Textarea } from '#/components/fields';
import {
  getModalCloseButton,
  getModalSaveButton,
  HeaderForModals,
  ModalBodyKeyboardAwareScrollView,
  useCloseModal,
} from '#/components/headers';
import { useIntl } from '#/components/intl';
import { SafeAreaView, SectionGroup, withSafeAreaProviders } from '#/components/layout';
import { ListItemLabelValue } from '#/components/list-items';
import { ModalBodyKeyboardAvoidingViewColumn } from '#/components/modal-bodies';
import { useRoute } from '#/components/navigation';
import { PageBodyLoading } from '#/components/page-bodies';
import { useValidity } from '#/components/validity';
import { alertConfirmation, alertError, alertSuccess } from '#/device/alerts';
import { getAlertErrorOptions } from '#/rules/exceptions';
import type { AppIntl } from '#/rules/intl';
import { fillPath } from '#/rules/paths';
import type { MembershipRequest, Organization, User } from '#/rules/records';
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
  const close = useCloseModal();
  const changeRequests = useChangeRequests();
  const { fetchNetworkPost } = useNetworkFetchers();
  const { organizations, userLoggedIn } = useRoute<{ organizations: Organization[]; userLoggedIn: User }>()
    .params;
  const form = useRequestForm({ user: userLoggedIn });
  const [organizationId, setOrganizationId] = useState(organizations[0]?.id);
  const [isSending, setIsSending] = useState(false);
  useTrackMixpanelPageViewedEvent({ page: 'Membership Request Create' });

  const send = async () => {
    if (!form.validity.check()) return;
    setIsSending(true);
    try {
      const { comment, ...user } = form.values;
      const membershipRequest = { comment, organizationRef: organizationId, userRef: userLoggedIn.id };
      await changeRequests(
        fetchNetworkPost<RequestAnswer>('/membership_requests/v1.1', { membershipRequest, user }),
        (requests, answer) => [...requests, answer.membershipRequest],
      );
      alertSuccess({
        text: intl.formatMessage({
          id: 'suite-alerts-success-organization-request-to-join',
          defaultMessage: 'Request successfully sent.',
        }),
      });
      close();
    } catch (error) {
      console.warn('The request to join was not sent:', error);
      alertError(getAlertErrorOptions(error, intl));
      setIsSending(false);
    }
  };

  return (
    <>
      <HeaderForModals
        titleText={intl.formatMessage({ id: 'bkM1H6', defaultMessage: 'New request' })}
        leftButtons={[getModalCloseButton({ intl, onPress: close })]}
      />
      <SafeAreaView edges={['right', 'bottom', 'left']}>
        <ModalBodyKeyboardAvoidingViewColumn>
          <ModalBodyKeyboardAwareScrollView keyboardShouldPersistTaps="handled">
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
          </ModalBodyKeyboardAwareScrollView>
          <ButtonBigWrapperWithPadding8>
            <ButtonBigPrimary
              label={intl.formatMessage({
                id: 'suite-modal-organization-user-request-to-join-button',
                defaultMessage: 'Request',
              })}
              isDisabled={isSending || !form.validity.isValid}
              isLoading={isSending}
              onPress={() => void send()}
            />
          </ButtonBigWrapperWithPadding8>
        </ModalBodyKeyboardAvoidingViewColumn>
      </SafeAreaView>
    </>
  );
}

function RequestUpdate() {
  const intl = useIntl();
  const close = useCloseModal();
  const changeRequests = useChangeRequests();
  const { fetchNetworkDelete, fetchNetworkPut } = useNetworkFetchers();
  const { membershipRequest, organization } = useRoute<{
    membershipRequest: MembershipRequest;
    organization: Organization;
  }>().params;
  const form = useRequestForm({ user: membershipRequest.user, comment: membershipRequest.comment });
  const [running, setRunning] = useState<'saving' | 'withdrawing'>();
  const path = fillPath('/membership_requests/v1.0/:id', { id: membershipRequest.id });

  const run = async (
    action: 'saving' | 'withdrawing',
    change: () => Promise<unknown>,
    successText: string,
  ) => {
    setRunning(action);
    try {
      await change();
      alertSuccess({ text: successText });
      close();
    } catch (error) {
      console.warn('The request to join was not changed:', error);
      alertError(getAlertErrorOptions(error, intl));
      setRunning(undefined);
    }
  };
  const save = () => {
    if (!form.validity.check()) return;
    const { comment, ...user } = form.values;
    const body = { membershipRequest: { ...membershipRequest, comment }, user };
    const change = () =>
      changeRequests(fetchNetworkPut<RequestAnswer>(path, body), (requests, answer) =>
        requests.map((request) =>
          request.id === answer.membershipRequest.id ? answer.membershipRequest : request,
        ),
      );
    void run('saving', change, intl.formatMessage({ id: 'NfkZqM', defaultMessage: 'Request updated.' }));
  };
  const withdraw = () => {
    const change = () =>
      changeRequests(fetchNetworkDelete(path), (requests) =>
        requests.filter(({ id }) => id !== membershipRequest.id),
      );
    void run(
      'withdrawing',
      change,
      intl.formatMessage({ id: 'JBAyTD', defaultMessage: 'Request canceled.' }),
    );
  };
  const confirmWithdrawal = () =>
    alertConfirmation({
      title: intl.formatMessage({ id: 'biq8aT', defaultMessage: 'Cancel request' }),
      text: intl.formatMessage(
        { id: '3GJ/l/', defaultMessage: 'Your request to join {locationTitle} will be canceled.' },
        { locationTitle: organization.title },
      ),
      buttonNoLabel: intl.formatMessage({ id: '47FYwb', defaultMessage: 'Cancel' }),
      buttonYesLabel: intl.formatMessage({ id: 'kAEQyV', defaultMessage: 'OK' }),
      onButtonYesPress: withdraw,
    });

  return (
    <>
      <HeaderForModals
        titleText={intl.formatMessage({ id: 'p5J/Wl', defaultMessage: 'Update request' })}
        leftButtons={[getModalCloseButton({ intl, onPress: close })]}
        rightButtons={[
          getModalSaveButton({ intl, isDisabled: !!running || !form.validity.isValid, onPress: save }),
        ]}
      />
      {running === 'withdrawing' ? (
        <PageBodyLoading />
      ) : (
        <SafeAreaView edges={['right', 'bottom', 'left']}>
          <ModalBodyKeyboardAwareScrollView keyboardShouldPersistTaps="handled">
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
                isDisabled={!!running}
                onPress={confirmWithdrawal}
              />
            </ButtonsRowColumn>
          </ModalBodyKeyboardAwareScrollView>
        </SafeAreaView>
      )}
    </>
  );
}

type RequestAnswer = { membershipRequest: MembershipRequest };

/**
 * Runs a request that changes the member's requests to join, and writes the outcome into the cached ones, which
 * are not asked for again.
 */
function useChangeRequests() {
  const { mutate } = useRequestCache();
  return <Answer,>(
    request: Promise<Answer>,
    getRequests: (requests: MembershipRequest[], answer: Answer) => MembershipRequest[],
  ) =>
    mutate<MembershipsMy | undefined, Answer>(MEMBERSHIPS_MY_PATH, request, {
      populateCache: (answer, my) =>
        my && { ...my, membershipRequests: getRequests(my.membershipRequests, answer) },
      revalidate: false,
    });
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
