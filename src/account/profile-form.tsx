import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { Textarea } from '#/components/fields';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { useValidity } from '#/components/validity';
import { alertError } from '#/device/alerts';
import { getAlertErrorOptions } from '#/rules/exceptions';
import { formatName } from '#/rules/names';
import { fillPath } from '#/rules/paths';
import type { User } from '#/rules/records';
import { isMobilePhoneNumberEmptyOrValid, isStringFilled } from '#/rules/validators';
import { useNetworkFetchers, useNetworkTwilioConnected } from '#/shell/queries';
import { fetchFileUpload, type PresignedUpload, type UploadAsset } from '#/shell/uploads';

import { useSaveUser } from './account-changes';
import { SectionGroupPhoneNumber } from './phone-number';
import { UserPhotoUploadWithPlaceholder } from './profile-photo';

export type ProfileForm = ReturnType<typeof useProfileForm>;

/** What a member may change of their record. A save that is asked for during a photo's upload waits for its end. */
export function useProfileForm({ userLoggedIn, onSaved }: { userLoggedIn: User; onSaved: () => void }) {
  const intl = useIntl();
  const saveUser = useSaveUser();
  const isPhoneInternational = useNetworkTwilioConnected();

  const [values, setValues] = useState(() => {
    const { about, name, phoneNumber, photoKey, surname } = userLoggedIn;
    return { about, name, phoneNumber, photoKey, surname };
  });
  const change = (changes: Partial<typeof values>) => setValues((before) => ({ ...before, ...changes }));
  /** From the press until the platform's answer. */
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

  const send = useEffectEvent(() =>
    saveUser({ ...userLoggedIn, ...values })
      .then(onSaved)
      .catch((error: unknown) => {
        console.warn('The profile was not saved:', error);
        setIsSaving(false);
        alertError(getAlertErrorOptions(error, intl));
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

export function ProfilePhoto({ form: { values, photo, isSaving } }: { form: ProfileForm }) {
  const intl = useIntl();
  return (
    <UserPhotoUploadWithPlaceholder
      buttonDeleteLabel={intl.formatMessage({ id: 's/8bAh', defaultMessage: 'Delete photo' })}
      isDisabled={isSaving}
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
      {...form.validity.getFieldProps('VALIDATION_FIELD_PHONE_NUMBER', (phoneNumber) => form.change({ phoneNumber }))}
      internationalFormatRequired={form.isPhoneInternational}
      value={form.values.phoneNumber ?? ''}
    />
  );
}

/** Uploads a photo as soon as it is picked. Of several choices the last one counts, deleting included. */
function usePhotoUpload({
  userId,
  photoUrl,
  onChange,
  onFailure,
}: {
  userId: string;
  photoUrl?: string | null;
  /** Gets the storage key of the new photo, or null when the member wants none. */
  onChange: (photoKey: string | null) => void;
  onFailure: () => void;
}) {
  const intl = useIntl();
  const { fetchNetworkPost } = useNetworkFetchers();
  const [url, setUrl] = useState(photoUrl);
  const [isUploading, setIsUploading] = useState(false);
  const lastChoice = useRef(0);
  useEffect(
    () => () => {
      lastChoice.current = -1;
    },
    [],
  );

  return {
    /** The picture on the phone while it is new, else the one that the platform has. */
    url,
    isUploading,
    async upload({ blob, file, height, path, width }: UploadAsset) {
      const choice = ++lastChoice.current;
      setUrl(path);
      setIsUploading(true);
      try {
        const { image } = await fetchNetworkPost<{ image: PresignedUpload }>(
          fillPath('/users/v1.0/:userId/picture/upload_url', { userId }),
          { image: { height, type: file.type, width } },
        );
        await fetchFileUpload(image, { blob, file });
        if (choice !== lastChoice.current) return;
        onChange(image.key);
        setIsUploading(false);
      } catch (error) {
        console.warn('The photo was not uploaded:', error);
        if (choice !== lastChoice.current) return;
        onFailure();
        setUrl(null);
        setIsUploading(false);
        alertError(getAlertErrorOptions(error, intl));
      }
    },
    remove() {
      lastChoice.current += 1;
      setUrl(null);
      setIsUploading(false);
      onChange(null);
    },
  };
}
