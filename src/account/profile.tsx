import { getModalSaveButton, HeaderForClosableModals, useCloseModal } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { SectionGroup, withSafeAreaProviders } from '#/components/layout';
import { ListItemLabelValue } from '#/components/list-items';
import { ModalBodyFields } from '#/components/modal-bodies';
import { useRoute } from '#/components/navigation';
import type { User } from '#/rules/records/users';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';

import { withMiddlewareLoginRequired } from './login-required';
import { ProfileAbout, ProfilePhoneNumber, ProfilePhoto, useProfileForm } from './profile-form';
import { ProfileNames } from './profile-names';

export const ModalAccountEdit = withSafeAreaProviders(withMiddlewareLoginRequired(AccountEdit));

function AccountEdit() {
  const intl = useIntl();
  const close = useCloseModal();
  const { userLoggedIn } = useRoute<{ userLoggedIn: User }>().params;
  const form = useProfileForm({ userLoggedIn, onSaved: close });
  useTrackMixpanelPageViewedEvent({ page: 'Account Edit' });
  return (
    <>
      <HeaderForClosableModals
        titleText={intl.formatMessage({ id: 'nYrKWp', defaultMessage: 'Edit profile' })}
        rightButtons={[
          getModalSaveButton({
            intl,
            isDisabled: form.isSaving || !form.validity.isValid,
            onPress: form.save,
          }),
        ]}
      />
      <ModalBodyFields>
        <ProfilePhoto form={form} />
        <ProfileNames form={form} />
        <ProfileAbout form={form} />
        <ProfilePhoneNumber form={form} />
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
            value={userLoggedIn.email}
          />
        </SectionGroup>
      </ModalBodyFields>
    </>
  );
}
