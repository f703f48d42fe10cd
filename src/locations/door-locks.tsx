import { ButtonRound } from '#/components/buttons';
import { useIntl } from '#/components/intl';
import {
  FlexboxBox4,
  FlexboxRowWrapperWithPadding,
  PageBodySections,
  SectionFooterCenter,
  useSafeAreaWidth,
} from '#/components/layout';
import { PageBodyError, PageBodyLoading, PageBodyNoData } from '#/components/page-bodies';
import { PageBodyQuery } from '#/components/page-query';
import { usePullToRefresh } from '#/components/pull';
import { useTask } from '#/components/task';
import { getExceptionCode } from '#/rules/exceptions';
import type { DoorSystem } from '#/rules/records/locks';
import { useOrganization } from '#/shell/location-loader';
import { LocationPage } from '#/shell/location-page';
import { MiddlewareLoginRequired } from '#/shell/login-required';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';
import { getStatus } from '#/shell/requests';

import { BrivoLock, KisiLock } from './door-lock';
import { useFreshPosition } from './fresh-position';
import { useLocks } from './queries';

export const PageOrganizationAccessBrivo = () => <PageAccess system="brivo" />;
export const PageOrganizationAccessKisi = () => <PageAccess system="kisi" />;

const cards = { brivo: BrivoLock, kisi: KisiLock };

function PageAccess({ system }: { system: DoorSystem }) {
  const intl = useIntl();
  const organization = useOrganization();
  useTrackMixpanelPageViewedEvent({ page: 'Access' });
  return (
    <LocationPage titleText={intl.formatMessage({ id: 'qxg3uo', defaultMessage: 'Access' })}>
      {/* Only members can open doors, even if the page is public. */}
      <MiddlewareLoginRequired>
        <PageBodyLocks organizationId={organization.id} system={system} />
      </MiddlewareLoginRequired>
    </LocationPage>
  );
}

function PageBodyLocks({ organizationId, system }: { organizationId: string; system: DoorSystem }) {
  const DoorLock = cards[system];
  const intl = useIntl();
  const safeAreaWidth = useSafeAreaWidth();
  const position = useDoorPosition({ isNeeded: system === 'kisi' });
  const { locks, error, isLoading, mutate, removeMobilePass, retry, unlock } = useLocks({
    organizationId,
    system,
  });
  const pull = usePullToRefresh(() => mutate());

  const exception = getExceptionCode(error);
  if (locks.length === 0 && (pull.refreshing || isLoading)) return <PageBodyLoading />;
  if (exception === 'EXCEPTION_USER_HAS_NO_PERMISSION') return <PageBodyNoLocks />;
  if (system === 'brivo' && getStatus(error) === 409) {
    return <PageBodyMobilePassElsewhere remove={removeMobilePass} />;
  }
  if (exception === 'EXCEPTION_KISI_UNCONFIRMED_EMAIL_ERROR') {
    return (
      <PageBodyError
        text={intl.formatMessage(
          { id: 'sxoK4/', defaultMessage: '{integration} returned the following error: "{error}"' },
          { integration: 'Kisi', error: (error as Error).message },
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
  if (locks.length === 0) {
    return (
      <PageBodyQuery
        query={{ error, isLoading, retry }}
        canRetry={false}
        errorText={{ id: '+/65xR', defaultMessage: "Couldn't show locks." }}
      >
        <PageBodyNoLocks />
      </PageBodyQuery>
    );
  }

  return (
    <PageBodySections {...pull}>
      <FlexboxRowWrapperWithPadding stylePaddingHorizontal={12}>
        {locks.map((lock) => (
          <FlexboxBox4 key={lock.id} safeAreaWidth={safeAreaWidth}>
            <DoorLock coords={position.coords} lock={lock} unlock={unlock} />
          </FlexboxBox4>
        ))}
      </FlexboxRowWrapperWithPadding>
      {position.notice ? <SectionFooterCenter>{position.notice}</SectionFooterCenter> : null}
    </PageBodySections>
  );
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

function PageBodyMobilePassElsewhere({ remove }: { remove: () => Promise<unknown> }) {
  const intl = useIntl();
  const { run } = useTask('The Mobile Pass was not removed:');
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
          onPress={() => void run(remove)}
        />
      }
    />
  );
}

/** Some Kisi doors only open nearby. */
function useDoorPosition({ isNeeded }: { isNeeded: boolean }) {
  const intl = useIntl();
  // `accuracy: 3` is about 100 metres, which takes a phone a second or two.
  const { coords, error, isLoading } = useFreshPosition({ isNeeded, options: { accuracy: 3 } });
  const locating = intl.formatMessage({ id: '0hxPI0', defaultMessage: 'Geolocating' });
  return { coords, notice: isNeeded && !coords && (isLoading ? `${locating}…` : error) };
}
