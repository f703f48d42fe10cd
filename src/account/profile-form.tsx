import { useEffect, useEffectEvent, useState } from 'react';

import { Textarea } from '#/components/fields';
import { useEdits } from '#/components/form';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { SectionGroupPhoneNumber } from '#/components/phone-number';
import { useFailureAlert } from '#/components/task';
import { useValidity } from '#/components/validity';
import { formatName } from '#/rules/names';
import type { User } from '#/rules/records/users';
import { isMobilePhoneNumberEmptyOrValid, isStringFilled } from '#/rules/validators';
import { useUserLoggedIn } from '#/shell/login-required';
import { useNetworkTwilioConnected } from '#/shell/queries';

import { usePhotoUpload } from './photo-upload';
import { UserPhotoUploadWithPlaceholder } from './profile-photo';
import { useAccountChanges } from './queries';

type ProfileForm = ReturnType<typeof useProfileForm>;

export function useProfileForm({ onSaved }: { onSaved: () => void }) {
  const userLoggedIn = useUserLoggedIn();
  const { saveUser } = useAccountChanges();
  const isPhoneInternational = useNetworkTwilioConnected();

  const { change, edited, values } = useEdits<User>(userLoggedIn);
  const [isSaving, setIsSaving] = useState(false);

  const photo = usePhotoUpload({
    userId: userLoggedIn.id,
    photoUrl: userLoggedIn.photoUrl,
    onChange: (photoKey) => change({ photoKey }),
    onFailure: () => setIsSaving(false),
  });

  const isPhoneValid = () => !isPhoneInternational || isMobilePhoneNumberEmptyOrValid(values.phoneNumber);
  const validity = useValidity(
    {
      VALIDATION_FIELD_FIRST_NAME: { test: () => isStringFilled(values.name) },
      VALIDATION_FIELD_PHONE_NUMBER: { test: isPhoneValid },
    },
    { VALIDATION_FIELD_PHONE_NUMBER: isPhoneValid() },
  );

  const tellFailure = useFailureAlert('The profile was not saved:');
  const send = useEffectEvent(() =>
    saveUser(edited)
      .then(onSaved)
      .catch((error: unknown) => {
        setIsSaving(false);
        tellFailure(error);
      }),
  );
  useEffect(() => {
    if (isSaving && !photo.isUploading) void send();
  }, [isSaving, photo.isUploading]);

  return {
    values,
    change,
    photo,
    validity,
    isPhoneInternational,
    isSaving,
    save() {
      if (validity.check()) setIsSaving(true);
    },
  };
}

export function ProfilePhoto({ form: { values, photo } }: { form: ProfileForm }) {
  const intl = useIntl();
  return (
    <UserPhotoUploadWithPlaceholder
      buttonDeleteLabel={intl.formatMessage({ id: 's/8bAh', defaultMessage: 'Delete photo' })}
      isLoading={photo.isUploading}
      label={formatName(values.name, values.surname)}
      url={photo.url}
      onPhotoDeletePress={photo.remove}
      onPhotoUploadPress={photo.upload}
    />
  );
}

export function ProfileAbout({ form: { values, change } }: { form: ProfileForm }) {
  const intl = useIntl();
  const about = intl.formatMessage({ id: 'utils-fields-about', defaultMessage: 'About' });
  return (
    <SectionGroup>
      <Textarea
        isPaddingLeftAndroid
        label={about}
        placeholder={about}
        numberOfLines={1}
        value={values.about ?? ''}
        textHelperAndroid={intl.formatMessage({
          id: 'tEJgTV',
          defaultMessage:
            'Any details such as age, occupation or city. Example: 23 y.o. designer from San Francisco.',
        })}
        onChange={(text) => change({ about: text })}
      />
    </SectionGroup>
  );
}

export function ProfilePhoneNumber({ form }: { form: ProfileForm }) {
  return (
    <SectionGroupPhoneNumber
      {...form.validity.getFieldProps('VALIDATION_FIELD_PHONE_NUMBER', (phoneNumber) =>
        form.change({ phoneNumber }),
      )}
      internationalFormatRequired={form.isPhoneInternational}
      value={form.values.phoneNumber ?? ''}
    />
  );
}
