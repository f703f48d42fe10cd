import { UserPhotoWithShadow } from '#/components/avatars';
import { ButtonRoundUniversal, ButtonsRowColumn } from '#/components/buttons';
import { HeaderForPages } from '#/components/headers';
import { MaterialIconPrimary } from '#/components/icons';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ButtonFull } from '#/components/list-buttons';
import { useFocusEffect, useNavigation } from '#/components/navigation';
import { PageBodyLoading, PageBodyLoginRequired } from '#/components/page-bodies';
import { SectionRowCenter, TitleLabelDescription } from '#/components/page-heads';
import { useTask } from '#/components/task';
import { trackMixpanelEvent } from '#/device/analytics';
import { appInfo } from '#/device/app-info';
import { openURLEmbedded } from '#/device/open-address';
import { shareLink } from '#/device/share';
import type { Message } from '#/rules/intl';
import { getLocalesWithNativeName } from '#/rules/locales';
import { formatUserName } from '#/rules/names';
import type { Organization } from '#/rules/records/locations';
import type { User } from '#/rules/records/users';
import { useNetwork, useSWROrganizations } from '#/shell/queries';
import { useSession } from '#/shell/session';

import { AccountPageSections } from './account-page';
import { useOpenSettings } from './open-settings';
import { useSessionChanges } from './queries';

export function PageAccountMain() {
  const user = useSession();
  useFocusEffect(() => trackMixpanelEvent('Page Viewed', { page: 'Account' }));

  if (user) {
    return (
      <>
        <HeaderWithSignOut />
        <PageBody user={user} />
      </>
    );
  }
  return (
    <>
      <HeaderForPages />
      {user === undefined ? <PageBodyLoading /> : <SignInPrompt />}
    </>
  );
}

function SignInPrompt() {
  const intl = useIntl();
  return (
    <PageBodyLoginRequired
      image={<MaterialIconPrimary name="account-circle" size={60} />}
      title={intl.formatMessage({ id: '95pnlV', defaultMessage: 'Your account' })}
      text={intl.formatMessage({ id: '0fkA6V', defaultMessage: 'Log in to create or manage your account.' })}
    />
  );
}

function HeaderWithSignOut() {
  const intl = useIntl();
  const { signOut } = useSessionChanges();
  const { run } = useTask('Not signed out:');
  return (
    <HeaderForPages
      rightButtons={[
        {
          label: intl.formatMessage({ id: 'PlBReU', defaultMessage: 'Log out' }),
          showInContextMenu: true,
          onPress: () => void run(signOut),
        },
      ]}
    />
  );
}

function PageBody({ user }: { user: User }) {
  const name = formatUserName(user);
  return (
    <AccountPageSections>
      <SectionRowCenter>
        <UserPhotoWithShadow label={name} url={user.photoUrl} />
      </SectionRowCenter>
      <TitleLabelDescription label={name} description={user.email ?? undefined} />
      <SectionHistory />
      <SectionSettings />
      <SectionPolicies />
      <SectionShare />
    </AccountPageSections>
  );
}

function SectionHistory() {
  const intl = useIntl();
  const navigation = useNavigation();
  const locations = useSWROrganizations().data?.organizations ?? [];
  const isShown = ({ features }: HistoryLink) =>
    !features || locations.some((location) => features.some((feature) => location[feature] === true));
  return (
    <SectionGroup>
      <ButtonFull
        isSmallAndroid
        iconLeftNameAndroid="account-circle"
        label={intl.formatMessage({ id: 'itPgxd', defaultMessage: 'Profile' })}
        onPress={() => navigation.navigate('ModalAccountEdit')}
      />
      {histories.filter(isShown).map(({ href, icon, label }) => (
        <ButtonFull
          key={href}
          isSmallAndroid
          iconLeftNameAndroid={icon}
          label={intl.formatMessage(label)}
          href={href}
        />
      ))}
    </SectionGroup>
  );
}

type HistoryLink = {
  label: Message;
  icon: string;
  href: string;
  features?: (keyof Organization)[];
};

const histories: HistoryLink[] = [
  {
    label: { id: 'oBtgwy', defaultMessage: 'Assignments' },
    icon: 'library-add-check',
    href: '/suite/account/assignments',
  },
  {
    label: { id: 'uxvKKF', defaultMessage: 'Bookings' },
    icon: 'event-available',
    href: '/suite/account/bookings',
    features: [
      'roomBookingEnabled',
      'deskBookingEnabled',
      'officesEnabled',
      'parkingEnabled',
      'equipmentEnabled',
    ],
  },
  {
    label: { id: 'wbjZNA', defaultMessage: 'Tickets' },
    icon: 'confirmation-number',
    href: '/suite/account/tickets',
    features: ['eventsEnabled'],
  },
  {
    label: { id: 'X7jl6w', defaultMessage: 'Orders' },
    icon: 'work-outline',
    href: '/suite/account/orders',
    features: ['servicesEnabled'],
  },
  {
    label: { id: '5+aSRE', defaultMessage: 'Benefit applications' },
    icon: 'loyalty',
    href: '/suite/account/benefit-applications',
    features: ['benefitsEnabled'],
  },
];

function SectionSettings() {
  const intl = useIntl();
  return (
    <SectionGroup>
      <ListItemButtonLanguage />
      <ButtonFull
        isSmallAndroid
        iconLeftNameAndroid="notifications"
        label={intl.formatMessage({ id: 'NAidKb', defaultMessage: 'Notifications' })}
        href="/suite/account/notifications"
      />
      <ButtonFull
        isSmallAndroid
        iconLeftNameAndroid="verified-user"
        label={intl.formatMessage({ id: 'e944QZ', defaultMessage: 'Privacy and security' })}
        href="/suite/account/security"
      />
    </SectionGroup>
  );
}

function ListItemButtonLanguage() {
  const intl = useIntl();
  const openSettings = useOpenSettings();
  // Android has a language setting for each app since version 13.
  if (appInfo.apiLevel < 33) return null;
  return (
    <ButtonFull
      iconLeftNameAndroid="language"
      label={intl.formatMessage({ id: 'y1Z3or', defaultMessage: 'Language' })}
      value={getLocalesWithNativeName().find(({ key }) => key === intl.locale)?.nativeName}
      onPress={() => void openSettings()}
    />
  );
}

function SectionPolicies() {
  const intl = useIntl();
  const { domain } = useNetwork();
  return (
    <SectionGroup>
      <ButtonFull
        isSmallAndroid
        iconLeftNameAndroid="policy"
        label={intl.formatMessage({ id: 'cPwv2c', defaultMessage: 'Privacy policy' })}
        onPress={() => void openURLEmbedded(`${domain}/privacy`)}
      />
      <ButtonFull
        isSmallAndroid
        iconLeftNameAndroid="article"
        label={intl.formatMessage({ id: 'EBDrtq', defaultMessage: 'Terms of use' })}
        onPress={() => void openURLEmbedded(`${domain}/terms`)}
      />
    </SectionGroup>
  );
}

function SectionShare() {
  const intl = useIntl();
  const { domain, title: appTitle } = useNetwork();
  const version = `${appInfo.version} (${appInfo.buildNumber})`;
  return (
    <SectionGroup
      footer={intl.formatMessage(
        { id: 'suite-page-account-main-version', defaultMessage: 'Version {version}' },
        { version },
      )}
    >
      <ButtonsRowColumn isPaddingLeftAndroid>
        <ButtonRoundUniversal
          typeAndroid="filled-tonal"
          label={intl.formatMessage({ id: '7t1wly', defaultMessage: 'Share {appTitle}' }, { appTitle })}
          onPress={() => shareLink({ event: 'Share App', url: domain })}
        />
      </ButtonsRowColumn>
    </SectionGroup>
  );
}
