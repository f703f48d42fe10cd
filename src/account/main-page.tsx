import { UserPhotoWithShadow } from '#/components/avatars';
import {
  ButtonRoundUniversal,
  ButtonsRowColumn,
  SectionRowCenter,
  TitleLabelDescription,
} from '#/components/buttons';
import { HeaderForPages } from '#/components/headers';
import { MaterialIconPrimary } from '#/components/icons';
import { useIntl } from '#/components/intl';
import {
  PageScrollView,
  SafeAreaView,
  SectionGroup,
  SectionMaxWidth,
  withSafeAreaProviders,
} from '#/components/layout';
import { ButtonFull } from '#/components/list-buttons';
import { useFocusEffect, useNavigation } from '#/components/navigation';
import { PageBodyLoading, PageBodyLoginRequired } from '#/components/page-bodies';
import { alertError } from '#/device/alerts';
import { trackMixpanelEvent } from '#/device/analytics';
import { appInfo } from '#/device/app-info';
import { openURLEmbedded } from '#/device/open-address';
import { shareLink } from '#/device/share';
import { getAlertErrorOptions } from '#/rules/exceptions';
import { getLocalesWithNativeName } from '#/rules/locales';
import { formatUserName } from '#/rules/names';
import type { Organization, User } from '#/rules/records';
import { useAccount, useNetwork, useNetworkFetchers, useSWROrganizations } from '#/shell/queries';
import { useUserChange } from '#/shell/signed-in-user';

import { useOpenSettings } from './open-settings';

export const PageAccountMain = withSafeAreaProviders(AccountMain);

function AccountMain() {
  const { data: account, error, isLoading, mutate: readAccount } = useAccount();
  const { mutate: readLocations } = useSWROrganizations();
  useFocusEffect(() => trackMixpanelEvent('Page Viewed', { page: 'Account' }));
  useUserChange(() => {
    void readAccount();
    void readLocations();
  });

  if (account) {
    return (
      <>
        <HeaderWithSignOut />
        <PageBody user={account.user} />
      </>
    );
  }
  return (
    <>
      <HeaderForPages />
      {isLoading && !error ? <PageBodyLoading /> : <SignInPrompt />}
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
  const { mutate: readAccount } = useAccount();
  const { fetchNetworkGet } = useNetworkFetchers();

  const signOut = async () => {
    try {
      await fetchNetworkGet('/auth/v1.0/signout');
      await readAccount();
    } catch (error) {
      console.warn('Not signed out:', error);
      alertError(getAlertErrorOptions(error, intl));
    }
  };
  return (
    <HeaderForPages
      rightButtons={[
        {
          label: intl.formatMessage({ id: 'PlBReU', defaultMessage: 'Log out' }),
          showInContextMenu: true,
          onPress: () => void signOut(),
        },
      ]}
    />
  );
}

function PageBody({ user }: { user: User }) {
  const name = formatUserName(user);
  return (
    <SafeAreaView edges={['right', 'left']}>
      <PageScrollView>
        <SectionMaxWidth>
          <SectionRowCenter>
            <UserPhotoWithShadow label={name} url={user.photoUrl} />
          </SectionRowCenter>
          <TitleLabelDescription label={name} description={user.email ?? undefined} />
          <SectionHistory user={user} />
          <SectionSettings />
          <SectionPolicies />
          <SectionShare />
        </SectionMaxWidth>
      </PageScrollView>
    </SafeAreaView>
  );
}

/** A feature that any location of the network has counts: the member may have used it there. */
function SectionHistory({ user }: { user: User }) {
  const intl = useIntl();
  const navigation = useNavigation();
  const locations = useSWROrganizations().data?.organizations ?? [];
  const isOnSomewhere = (...features: (keyof Organization)[]) =>
    locations.some((location) => features.some((feature) => location[feature] === true));
  return (
    <SectionGroup>
      <ButtonFull
        isSmallAndroid
        iconLeftNameAndroid="account-circle"
        label={intl.formatMessage({ id: 'itPgxd', defaultMessage: 'Profile' })}
        onPress={() => navigation.navigate('ModalAccountEdit', { userLoggedIn: user })}
      />
      <ButtonFull
        isSmallAndroid
        iconLeftNameAndroid="library-add-check"
        label={intl.formatMessage({ id: 'oBtgwy', defaultMessage: 'Assignments' })}
        href="/suite/account/assignments"
      />
      {isOnSomewhere(
        'roomBookingEnabled',
        'deskBookingEnabled',
        'officesEnabled',
        'parkingEnabled',
        'equipmentEnabled',
      ) && (
        <ButtonFull
          isSmallAndroid
          iconLeftNameAndroid="event-available"
          label={intl.formatMessage({ id: 'uxvKKF', defaultMessage: 'Bookings' })}
          href="/suite/account/bookings"
        />
      )}
      {isOnSomewhere('eventsEnabled') && (
        <ButtonFull
          isSmallAndroid
          iconLeftNameAndroid="confirmation-number"
          label={intl.formatMessage({ id: 'wbjZNA', defaultMessage: 'Tickets' })}
          href="/suite/account/tickets"
        />
      )}
      {isOnSomewhere('servicesEnabled') && (
        <ButtonFull
          isSmallAndroid
          iconLeftNameAndroid="work-outline"
          label={intl.formatMessage({ id: 'X7jl6w', defaultMessage: 'Orders' })}
          href="/suite/account/orders"
        />
      )}
      {isOnSomewhere('benefitsEnabled') && (
        <ButtonFull
          isSmallAndroid
          iconLeftNameAndroid="loyalty"
          label={intl.formatMessage({ id: '5+aSRE', defaultMessage: 'Benefit applications' })}
          href="/suite/account/benefit-applications"
        />
      )}
    </SectionGroup>
  );
}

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

/** The system keeps a language for each app since Android 13. */
function ListItemButtonLanguage() {
  const intl = useIntl();
  const openSettings = useOpenSettings();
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
