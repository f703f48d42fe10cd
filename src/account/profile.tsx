import { FieldLock } from '#/components/field-lock';
import { getModalSaveButton, HeaderForClosableModals, useCloseModal } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ListItemLabelValue } from '#/components/list-items';
import { ModalBodyFields } from '#/components/modal-bodies';
import { ProfileNames } from '#/components/profile-names';
import { useUserLoggedIn, withMiddlewareLoginRequired } from '#/shell/login-required';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';

import { ProfileAbout, ProfilePhoneNumber, ProfilePhoto, useProfileForm } from './profile-form';

declare module '#/components/navigation' {
  interface ModalParams {
    ModalAccountEdit: undefined;
  }
}

export const ModalAccountEdit = withMiddlewareLoginRequired(AccountEdit);

function AccountEdit() {
  const intl = useIntl();
  const close = useCloseModal();
  const { email } = useUserLoggedIn();
  const form = useProfileForm({ onSaved: close });
  useTrackMixpanelPageViewedEvent({ page: 'Account Edit' });
  return (
    <>
      <HeaderForClosableModals
        titleText={intl.formatMessage({ id: 'nYrKWp', defaultMessage: 'Edit profile' })}
        rightButtons={[
          getModalSaveButton({
            intl,
            isDisabled: !form.validity.isValid,
            isLoading: form.isSaving,
            onPress: form.save,
          }),
        ]}
      />
      <ModalBodyFields>
        <ProfilePhoto form={form} />
        {/* Shields these from the form's lock: a save awaiting the photo includes edits made meanwhile. */}
        <FieldLock>
          <ProfileNames form={form} />
          <ProfileAbout form={form} />
          <ProfilePhoneNumber form={form} />
        </FieldLock>
        <SectionGroup
          footer={intl.formatMessage(
            { id: 'y1YN0l', defaultMessage: 'Change the email on {privacyAndSecurity} page.' },
            {
              privacyAndSecurity: intl.formatMessage({
                id: 'e944QZ',
                defaultMessage: 'Privacy and security',
              }),
            },
          )}
        >
          <ListItemLabelValue
            iconLeftNameAndroid="email"
            label={intl.formatMessage({ id: 'sy+pv5', defaultMessage: 'Email' })}
            value={email}
          />
        </SectionGroup>
      </ModalBodyFields>
    </>
  );
}
