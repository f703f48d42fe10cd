import { useEffect, useState } from 'react';
import useSWR from 'swr';

import { ButtonRound } from '#/components/buttons';
import { HeaderForPages } from '#/components/headers';
import { useIntl } from '#/components/intl';
import {
  FlexboxBox4,
  FlexboxRowWrapperWithPadding,
  PageBodySections,
  SectionFooterCenter,
  useSafeAreaWidth,
} from '#/components/layout';
import {
  PageBodyError,
  PageBodyLoadError,
  PageBodyLoading,
  PageBodyLoginRequired,
  PageBodyNoData,
} from '#/components/page-bodies';
import { useTask } from '#/components/task';
import { hasMembershipRoleAccessBrivoAccess, hasMembershipRoleAccessKisiAccess } from '#/rules/access';
import { getExceptionCode } from '#/rules/exceptions';
import { fillPath } from '#/rules/paths';
import { useOrganization } from '#/shell/location-loader';
import { PageBodyNoAccess } from '#/shell/no-access';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';
import {
  useAccountUserId,
  useNetworkFetchers,
  useSWRMembershipRoleTypeInOrganization,
} from '#/shell/queries';
import type { ListAnswer } from '#/shell/request-cache';
import { getStatus } from '#/shell/requests';

import { BrivoLock, KisiLock, type Lock } from './door-lock';
import { useFreshPosition } from './fresh-position';

export const PageOrganizationAccessBrivo = () => <PageAccess system="brivo" />;
export const PageOrganizationAccessKisi = () => <PageAccess system="kisi" />;

const systems = {
  brivo: { hasAccess: hasMembershipRoleAccessBrivoAccess, DoorLock: BrivoLock },
  kisi: { hasAccess: hasMembershipRoleAccessKisiAccess, DoorLock: KisiLock },
};

type DoorSystem = keyof typeof systems;

function PageAccess({ system }: { system: DoorSystem }) {
  const intl = useIntl();
  useTrackMixpanelPageViewedEvent({ page: 'Access' });
  return (
    <>
      <HeaderForPages titleText={intl.formatMessage({ id: 'qxg3uo', defaultMessage: 'Access' })} />
      <PageBody system={system} />
    </>
  );
}

function PageBody({ system }: { system: DoorSystem }) {
  const organization = useOrganization();
  const isSignedIn = !!useAccountUserId();
  const { roleType } = useSWRMembershipRoleTypeInOrganization({ organizationId: organization.id });
  if (!isSignedIn) return <PageBodyLoginRequired />;
  if (!systems[system].hasAccess(roleType, organization)) return <PageBodyNoAccess />;
  return <PageBodyLocks organizationId={organization.id} system={system} />;
}

function PageBodyLocks({ organizationId, system }: { organizationId: string; system: DoorSystem }) {
  const { DoorLock } = systems[system];
  const intl = useIntl();
  const safeAreaWidth = useSafeAreaWidth();
  const position = useDoorPosition({ isNeeded: system === 'kisi' });
  const { locks, error, isLoading, isRefreshing, markUnlocked, refresh } = useLocks({
    organizationId,
    system,
  });

  const exception = getExceptionCode(error);
  // The cache tries again by itself after a failure; the page that tells of it stays in view meanwhile.
  if (locks.length === 0 && (isRefreshing || (isLoading && !error))) return <PageBodyLoading />;
  if (exception === 'EXCEPTION_USER_HAS_NO_PERMISSION') return <PageBodyNoLocks />;
  if (system === 'brivo' && getStatus(error) === 409) {
    return <PageBodyMobilePassElsewhere organizationId={organizationId} onRemoved={() => void refresh()} />;
  }
  if (exception === 'EXCEPTION_KISI_UNCONFIRMED_EMAIL_ERROR') {
    return (
      <PageBodyError
        text={intl.formatMessage(
          { id: 'sxoK4/', defaultMessage: '{integration} returned the following error: "{error}"' },
          { integration: 'Kisi', error: error.message },
        )}
      />
    );
  }
  if (locks.length === 0 && exception === 'EXCEPTION_BRIVO_DIGITAL_CREDENTIALS_UNAVAILABLE') {
    const reason = intl.formatMessage({
      id: 'o0kiYM',
      defaultMessage: "No more Mobile Passes are available in the space's Brivo account.",
    });
    const advice = intl.formatMessage({
      id: 'R00b0g',
      defaultMessage: 'Please contact an administrator to get access.',
    });
    return <PageBodyError text={`${reason} ${advice}`} />;
  }
  if (locks.length === 0 && error) {
    return (
      <PageBodyLoadError error={error} text={{ id: '+/65xR', defaultMessage: "Couldn't show locks." }} />
    );
  }
  if (locks.length === 0) return <PageBodyNoLocks />;

  return (
    <PageBodySections refreshing={isRefreshing} onRefresh={() => void refresh()}>
      <FlexboxRowWrapperWithPadding stylePaddingHorizontal={12}>
        {locks.map((lock) => (
          <FlexboxBox4 key={lock.id} safeAreaWidth={safeAreaWidth}>
            <DoorLock coords={position.coords} lock={lock} onUnlocked={() => void markUnlocked(lock.id)} />
          </FlexboxBox4>
        ))}
      </FlexboxRowWrapperWithPadding>
      {position.notice ? <SectionFooterCenter>{position.notice}</SectionFooterCenter> : null}
    </PageBodySections>
  );
}

function useLocks({ organizationId, system }: { organizationId: string; system: DoorSystem }) {
  const [isRefreshing, setIsRefreshing] = useState(false);
  const { data, error, isLoading, mutate } = useSWR<ListAnswer<'locks', Lock>>(
    fillPath('/integrations/:system/v1.0/locks', { system }, { organizationRef: organizationId }),
    { onError: (failure) => console.warn('The locks did not load:', failure) },
  );

  // Doors close by themselves, and nobody tells the app.
  useEffect(() => {
    if (!data?.locks?.some(({ isUnlocked }) => isUnlocked)) return;
    const timer = setInterval(() => void mutate(), 15_000);
    return () => clearInterval(timer);
  }, [data, mutate]);

  const refresh = async () => {
    setIsRefreshing(true);
    await mutate();
    setIsRefreshing(false);
  };
  const markUnlocked = (id: string) =>
    mutate(
      (list) =>
        list && { locks: list.locks?.map((lock) => (lock.id === id ? { ...lock, isUnlocked: true } : lock)) },
      { revalidate: false },
    );
  return { locks: data?.locks ?? [], error, isLoading, isRefreshing, markUnlocked, refresh };
}

function PageBodyNoLocks() {
  const intl = useIntl();
  return (
    <PageBodyNoData
      title={intl.formatMessage({ id: 'MHpfC1', defaultMessage: 'No locks' })}
      text={intl.formatMessage({ id: '6Mi5G1', defaultMessage: 'Easily find and unlock your doors.' })}
    />
  );
}

/** Brivo lets a member open doors from one application at a time. */
function PageBodyMobilePassElsewhere({
  organizationId,
  onRemoved,
}: {
  organizationId: string;
  onRemoved: () => void;
}) {
  const intl = useIntl();
  const { fetchNetworkDelete } = useNetworkFetchers();
  const { run } = useTask('The Mobile Pass was not removed:');
  const remove = () =>
    run(async () => {
      await fetchNetworkDelete('/integrations/brivo/v1.0/access', { organizationId });
      onRemoved();
    });
  return (
    <PageBodyError
      title={intl.formatMessage({ id: 'BUoVTz', defaultMessage: 'Brivo Mobile Pass already exists' })}
      text={intl.formatMessage({
        id: 'M6FPWl',
        defaultMessage: 'You already have a Mobile Pass in another application. Remove it to continue.',
      })}
      button={
        <ButtonRound
          typeAndroid="outlined"
          label={intl.formatMessage({ id: 'BTtxzR', defaultMessage: 'Remove Mobile Pass' })}
          onPress={() => void remove()}
        />
      }
    />
  );
}

/** Some Kisi doors open only for members who are near. */
function useDoorPosition({ isNeeded }: { isNeeded: boolean }) {
  const intl = useIntl();
  // Exact to about a hundred metres, which takes the phone a second or two.
  const { coords, error, isLoading } = useFreshPosition({ isNeeded, options: { accuracy: 3 } });
  const locating = intl.formatMessage({ id: '0hxPI0', defaultMessage: 'Geolocating' });
  return { coords, notice: isNeeded && !coords && (isLoading ? `${locating}…` : error) };
}
