import { ButtonDestructive } from '#/components/buttons';
import { askToConfirm } from '#/components/confirmation';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ButtonFull } from '#/components/list-buttons';
import { useNavigation } from '#/components/navigation';
import { useTask } from '#/components/task';
import { alertSuccess } from '#/device/alerts';
import type { User } from '#/rules/records/users';

import { AccountPage, AccountPageSections } from './account-page';
import { useSessionChanges } from './queries';

export function PageAccountPrivacyAndSecurity() {
  const intl = useIntl();
  return (
    <AccountPage
      page="Account Privacy and Security"
      titleText={intl.formatMessage({ id: 'e944QZ', defaultMessage: 'Privacy and security' })}
    >
      {(user) => (
        <AccountPageSections>
          <SectionSettings user={user} />
          <SectionOtherSessions />
          <SectionAccount userRef={user.id} />
        </AccountPageSections>
      )}
    </AccountPage>
  );
}

function SectionSettings({ user }: { user: User }) {
  const intl = useIntl();
  const navigation = useNavigation();
  return (
    <SectionGroup>
      <ButtonFull
        iconLeftNameAndroid="email"
        label={intl.formatMessage({ id: 'sy+pv5', defaultMessage: 'Email' })}
        value={
          user.email ||
          intl.formatMessage({
            id: 'suite-page-account-privacy-and-security-email-value-not-connected',
            defaultMessage: 'Not connected',
          })
        }
        onPress={() => navigation.navigate('ModalAccountEmailEdit')}
      />
      <ButtonFull
        iconLeftNameAndroid="visibility"
        label={intl.formatMessage({
          id: 'suite-page-account-privacy-and-security-button-privacy',
          defaultMessage: 'Privacy',
        })}
        onPress={() => navigation.navigate('ModalAccountPrivacy')}
      />
    </SectionGroup>
  );
}

function SectionOtherSessions() {
  const intl = useIntl();
  const { signOutOthers } = useSessionChanges();

  const signOut = async () => {
    await signOutOthers();
    alertSuccess({
      text: intl.formatMessage({
        id: 'suite-alerts-success-sessions-other-signed-out',
        defaultMessage: 'You have been signed out of all other sessions.',
      }),
    });
  };
  return (
    <SectionDestructive
      header={intl.formatMessage({ id: 'lFeoO7', defaultMessage: 'Other sessions' })}
      footer={intl.formatMessage({
        id: 'bVVQZS',
        defaultMessage:
          'This will log you out on all devices and browsers where you previously logged in, except this one.',
      })}
      button={intl.formatMessage({ id: 'PlBReU', defaultMessage: 'Log out' })}
      question={{
        title: intl.formatMessage({ id: 'PlBReU', defaultMessage: 'Log out' }),
        text: intl.formatMessage({
          id: 'cpCuCo',
          defaultMessage:
            'You will be logged out from all devices and browsers where you previously logged in, except this one.',
        }),
      }}
      onConfirm={signOut}
    />
  );
}

function SectionAccount({ userRef }: { userRef: string }) {
  const intl = useIntl();
  const { deleteAccount } = useSessionChanges();

  const confirmDeletion = async () => {
    await deleteAccount(userRef);
    alertSuccess({
      text: intl.formatMessage({ id: '4B57PA', defaultMessage: 'You have deleted your account.' }),
    });
  };
  return (
    <SectionDestructive
      header={intl.formatMessage({ id: 'TwyMau', defaultMessage: 'Account' })}
      footer={intl.formatMessage({
        id: 'aKEGU+',
        defaultMessage: 'Delete your account along with all personal data.',
      })}
      button={intl.formatMessage({ id: 'K3r6DQ', defaultMessage: 'Delete' })}
      question={{
        title: intl.formatMessage({ id: 'wyxJrL', defaultMessage: 'Delete account' }),
        text: intl.formatMessage({
          id: 'e1DdcX',
          defaultMessage:
            'Your account will be permanently deleted with all personal data. This action is irreversible',
        }),
      }}
      onConfirm={confirmDeletion}
    />
  );
}

function SectionDestructive({
  header,
  footer,
  button,
  question,
  onConfirm,
}: {
  header: string;
  footer: string;
  button: string;
  question: { title: string; text: string };
  onConfirm: () => Promise<void>;
}) {
  const intl = useIntl();
  const { isRunning, run } = useTask(`Not done: ${question.title}`);
  return (
    <SectionGroup header={header} footer={footer}>
      <ButtonDestructive
        label={button}
        isDisabled={isRunning}
        isLoading={isRunning}
        onPress={() => askToConfirm({ intl, ...question, onConfirm: () => void run(onConfirm) })}
      />
    </SectionGroup>
  );
}
