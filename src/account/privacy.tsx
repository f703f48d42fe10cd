import { FieldLock } from '#/components/field-lock';
import { ListItemSelect } from '#/components/fields';
import { useForm } from '#/components/form';
import { getModalSaveButton, HeaderForClosableModals, useCloseModal } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ModalBodyFields } from '#/components/modal-bodies';
import { enumText } from '#/rules/enum-text';
import type { AppIntl } from '#/rules/intl';
import type { VisibilityType } from '#/rules/records/roles';
import type { UserProfileInBookingsVisibility } from '#/rules/records/users';
import { useUserLoggedIn, withMiddlewareLoginRequired } from '#/shell/login-required';

import { useAccountChanges } from './queries';

declare module '#/components/navigation' {
  interface ModalParams {
    ModalAccountPrivacy: undefined;
  }
}

export const ModalAccountPrivacy = withMiddlewareLoginRequired(AccountPrivacy);

function AccountPrivacy() {
  const intl = useIntl();
  const close = useCloseModal();
  const { saveUser } = useAccountChanges();
  const userLoggedIn = useUserLoggedIn();
  const {
    values: user,
    change: choose,
    isSending,
    submit,
  } = useForm({
    start: {
      ...userLoggedIn,
      profileInBookingsVisibility:
        userLoggedIn.profileInBookingsVisibility ?? 'USER_PROFILE_IN_BOOKINGS_VISIBILITY_BRANCH',
      bookingTitleVisibilityType: userLoggedIn.bookingTitleVisibilityType ?? 'members',
    },
    failureText: 'The privacy settings were not saved:',
    async send(values) {
      await saveUser(values);
      close();
    },
  });

  return (
    <>
      <HeaderForClosableModals
        titleText={intl.formatMessage({ id: 'suite-page-account-privacy-title', defaultMessage: 'Privacy' })}
        rightButtons={[getModalSaveButton({ intl, isLoading: isSending, onPress: submit })]}
      />
      <ModalBodyFields>
        {/* Shields these from the form's lock, although the save ignores changes made meanwhile. */}
        <FieldLock>
          <VisibilitySelect
            label={intl.formatMessage({ id: 'EpmUaX', defaultMessage: 'Name visibility' })}
            helper={getUserNameVisibilityDescriptionTranslated(intl, user.profileInBookingsVisibility)}
            values={nameVisibilities}
            getLabel={getUserNameVisibilityTranslated}
            selected={user.profileInBookingsVisibility}
            onChange={(profileInBookingsVisibility) => choose({ profileInBookingsVisibility })}
          />
          <VisibilitySelect
            label={intl.formatMessage({ id: 'C+aa0D', defaultMessage: 'Email visibility' })}
            helper={intl.formatMessage({
              id: 'suite-page-account-privacy-user-email-visibility-description',
              defaultMessage: 'Select who can see your email address.',
            })}
            values={contactVisibilities}
            getLabel={getVisibilityLabel}
            selected={user.emailVisibilityType}
            onChange={(emailVisibilityType) => choose({ emailVisibilityType })}
          />
          <VisibilitySelect
            label={intl.formatMessage({ id: 'Ua2ySf', defaultMessage: 'Phone number visibility' })}
            helper={intl.formatMessage({
              id: 'suite-page-account-privacy-user-phone-number-visibility-description',
              defaultMessage: 'Select who can see your phone number.',
            })}
            values={contactVisibilities}
            getLabel={getVisibilityLabel}
            selected={user.phoneNumberVisibilityType}
            onChange={(phoneNumberVisibilityType) => choose({ phoneNumberVisibilityType })}
          />
          <VisibilitySelect
            label={intl.formatMessage({ id: 'q7A5Is', defaultMessage: 'Bookings title visibility' })}
            helper={getBookingsTitleVisibilityDescriptionTranslated(intl, user.bookingTitleVisibilityType)}
            values={titleVisibilities}
            getLabel={getVisibilityLabel}
            selected={user.bookingTitleVisibilityType}
            onChange={(bookingTitleVisibilityType) => choose({ bookingTitleVisibilityType })}
          />
        </FieldLock>
      </ModalBodyFields>
    </>
  );
}

function VisibilitySelect<Value extends string>({
  label,
  helper,
  values,
  getLabel,
  selected,
  onChange,
}: {
  label: string;
  helper?: string;
  values: readonly Value[];
  getLabel: (intl: AppIntl, value: Value) => string | undefined;
  selected?: Value;
  onChange: (value: Value) => void;
}) {
  const intl = useIntl();
  return (
    <SectionGroup>
      <ListItemSelect
        isPaddingLeftAndroid
        label={label}
        textHelperAndroid={helper}
        items={values.map((id) => ({ id, label: getLabel(intl, id) ?? '' }))}
        selected={selected}
        onChange={(id) => onChange(id as Value)}
      />
    </SectionGroup>
  );
}

const nameVisibilities: UserProfileInBookingsVisibility[] = [
  'USER_PROFILE_IN_BOOKINGS_VISIBILITY_BRANCH_MANAGERS',
  'USER_PROFILE_IN_BOOKINGS_VISIBILITY_COMPANY',
  'USER_PROFILE_IN_BOOKINGS_VISIBILITY_BRANCH',
  'USER_PROFILE_IN_BOOKINGS_VISIBILITY_NETWORK',
  'USER_PROFILE_IN_BOOKINGS_VISIBILITY_PUBLIC',
];
const contactVisibilities: VisibilityType[] = ['admins', 'members', 'networkMembers', 'public'];
const titleVisibilities: VisibilityType[] = ['admins', 'company', 'members', 'networkMembers', 'public'];

const admins = { id: 'utils-visibility-label-admins', defaultMessage: 'Administrators' };
const company = { id: 'cH7tHX', defaultMessage: 'Company members' };
const members = { id: 'XgA1e3', defaultMessage: 'Location members' };
const networkMembers = { id: 'VwnPD+', defaultMessage: 'Network members' };
const everybody = { id: 'utils-visibility-label-public', defaultMessage: 'Public' };

const getVisibilityLabel = enumText('getVisibilityLabel', {
  admins,
  company,
  members,
  networkMembers,
  public: everybody,
});

const getUserNameVisibilityTranslated = enumText('getUserNameVisibilityTranslated', {
  USER_PROFILE_IN_BOOKINGS_VISIBILITY_BRANCH_MANAGERS: admins,
  USER_PROFILE_IN_BOOKINGS_VISIBILITY_COMPANY: company,
  USER_PROFILE_IN_BOOKINGS_VISIBILITY_BRANCH: members,
  USER_PROFILE_IN_BOOKINGS_VISIBILITY_NETWORK: networkMembers,
  USER_PROFILE_IN_BOOKINGS_VISIBILITY_PUBLIC: everybody,
});

const getUserNameVisibilityDescriptionTranslated = enumText('getUserNameVisibilityDescriptionTranslated', {
  USER_PROFILE_IN_BOOKINGS_VISIBILITY_BRANCH_MANAGERS: {
    id: 'ELtx5a',
    defaultMessage: 'Only administrators will see your name on bookings and events.',
  },
  USER_PROFILE_IN_BOOKINGS_VISIBILITY_COMPANY: {
    id: 'jAlMKf',
    defaultMessage: 'Your company members and administrators will see your name on bookings and events.',
  },
  USER_PROFILE_IN_BOOKINGS_VISIBILITY_BRANCH: {
    id: 'vwjMPl',
    defaultMessage: 'All members of your location will see your name on bookings and events.',
  },
  USER_PROFILE_IN_BOOKINGS_VISIBILITY_NETWORK: {
    id: 'swb+sC',
    defaultMessage:
      'Members of all locations across the entire network will see your name on bookings and events.',
  },
  USER_PROFILE_IN_BOOKINGS_VISIBILITY_PUBLIC: {
    id: 'LMWc16',
    defaultMessage: 'Anyone will see your name on bookings and events.',
  },
});

const getBookingsTitleVisibilityDescriptionTranslated = enumText(
  'getBookingsTitleVisibilityDescriptionTranslated',
  {
    admins: { id: 's/tvqu', defaultMessage: 'Only administrators will see the title of your bookings.' },
    company: {
      id: 'TlRzGK',
      defaultMessage: 'Your company members and administrators will see the title of your bookings.',
    },
    members: {
      id: '75LEkF',
      defaultMessage: 'All members of your location will see the title of your bookings.',
    },
    networkMembers: {
      id: 'NnkJ+P',
      defaultMessage:
        'Members of all locations across the entire network will see the title of your bookings.',
    },
    public: { id: '5WjifP', defaultMessage: 'Anyone will see the title of your bookings.' },
  },
);
