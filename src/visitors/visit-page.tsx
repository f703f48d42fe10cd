import humanizeDuration from 'humanize-duration';

import { ButtonDestructive } from '#/components/buttons';
import { useCancellation } from '#/components/confirmation';
import { useIntl } from '#/components/intl';
import { PageBodySections, SectionGroup } from '#/components/layout';
import { ListItemLabelValue } from '#/components/list-items';
import { useNavigation, useRoute } from '#/components/navigation';
import { PageBodyLoading, PageBodyLoginRequired } from '#/components/page-bodies';
import { formatDate, getDateTimeConfig, getHumanizeTimeConfig } from '#/rules/date-texts';
import type { AppIntl } from '#/rules/intl';
import type { Visit } from '#/rules/records/visitors';
import { SectionGroupContactInfoUser } from '#/shell/contact-info';
import { useHasAccess, useOrganization } from '#/shell/location-loader';
import { LocationPage } from '#/shell/location-page';
import { useAccountUserId } from '#/shell/queries';
import { PageBodyRecord } from '#/shell/record-page';
import { useSession } from '#/shell/session';

import { useVisit, useVisitChanges } from './queries';
import { RowCheckIn, SectionRegistration } from './visit-rows';
import { VisitorHead } from './visitor-head';

export function PageOrganizationVisitorsVisitMain() {
  const intl = useIntl();
  const navigation = useNavigation();
  const { id: organizationId, timezoneId } = useOrganization();
  const { visitId } = useRoute<{ visitId: string }>().params;
  const query = useVisit({ isReadable: useHasAccess(), organizationId, visitId });
  const visit = query.record;
  const isHost = useIsHost(visit);
  const cancellation = useVisitCancellation(visitId);
  const menu = visit &&
    isHost && [
      {
        label: intl.formatMessage({ id: 'AxuKK+', defaultMessage: 'Register again' }),
        showInContextMenu: true,
        onPress: () =>
          navigation.navigate('ModalOrganizationVisitCreate', {
            organizationId,
            timezoneId,
            visitor: visit.visitor,
          }),
      },
      {
        label: intl.formatMessage({ id: 'wEQDC6', defaultMessage: 'Edit' }),
        showInContextMenu: true,
        isDisabled: cancellation.isRunning,
        onPress: () => navigation.navigate('ModalOrganizationVisitEdit', { timezoneId, visit }),
      },
    ];
  return (
    <LocationPage
      titleText={intl.formatMessage({ id: 'wOG0Sd', defaultMessage: 'Visit' })}
      rightButtons={menu || undefined}
    >
      {useSession() === null ? (
        <PageBodyLoginRequired />
      ) : cancellation.isRunning ? (
        <PageBodyLoading />
      ) : (
        <PageBodyRecord
          query={query}
          notFoundText={{ id: 'srKmo3', defaultMessage: 'This visit may not exist.' }}
        >
          {(known) => <VisitDetails visit={known} onCancel={cancellation.ask} />}
        </PageBodyRecord>
      )}
    </LocationPage>
  );
}

function useIsHost(visit: Visit | undefined): boolean {
  const userId = useAccountUserId();
  return userId !== undefined && visit?.userRefHost === userId;
}

function VisitDetails({ visit, onCancel }: { visit: Visit; onCancel: () => void }) {
  const intl = useIntl();
  const { timezoneId, visitorsCheckOutEnabled } = useOrganization();
  const isHost = useIsHost(visit);
  const { checkInDate, code, userRefVisitor, visitor } = visit;
  return (
    <PageBodySections>
      <VisitorHead visitor={visitor} />
      <SectionGroupContactInfoUser
        chat={{ userId: userRefVisitor ?? undefined }}
        email={visitor?.email}
        phoneNumber={visitor?.phoneNumber}
      />
      <SectionRegistration visit={visit} timezoneId={timezoneId} />
      <SectionGroup
        header={intl.formatMessage({ id: 'wOG0Sd', defaultMessage: 'Visit' })}
        footer={
          visitor?.email &&
          intl.formatMessage(
            {
              id: '2qBgsX',
              defaultMessage:
                "The code was sent to {visitorEmail}. If it's lost, share it with your visitor.",
            },
            { visitorEmail: visitor.email },
          )
        }
      >
        <ListItemLabelValue
          iconLeftNameAndroid="vpn-key"
          label={intl.formatMessage({ id: 'h2vipu', defaultMessage: 'Code' })}
          value={code}
        />
      </SectionGroup>
      <SectionGroup>
        <RowCheckIn visit={visit} timezoneId={timezoneId} />
        {visitorsCheckOutEnabled && checkInDate ? (
          <ListItemLabelValue
            isPaddingLeftAndroid
            valueNumberOfLines={2}
            {...describeCheckOut(intl, visit, timezoneId)}
          />
        ) : null}
      </SectionGroup>
      {isHost && !checkInDate && (
        <SectionGroup>
          <ButtonDestructive onPress={onCancel} />
        </SectionGroup>
      )}
    </PageBodySections>
  );
}

function describeCheckOut(intl: AppIntl, { checkInDate, checkOutDate }: Visit, timezoneId?: string) {
  const label = intl.formatMessage({ id: 'check-out-visit-label', defaultMessage: 'Check out' });
  if (!checkOutDate || !checkInDate) {
    return { label, value: intl.formatMessage({ id: '450Fty', defaultMessage: 'None' }) };
  }
  const stay = humanizeDuration(
    Date.parse(checkOutDate) - Date.parse(checkInDate),
    getHumanizeTimeConfig(intl.locale),
  );
  return {
    label: `${label} (${intl.formatMessage({ id: 'v+jROP', defaultMessage: 'duration' })})`,
    value: `${formatDate(intl, checkOutDate, getDateTimeConfig(timezoneId))} (${stay})`,
  };
}

function useVisitCancellation(visitId: string) {
  const intl = useIntl();
  const { cancel } = useVisitChanges();
  return useCancellation({
    title: intl.formatMessage({ id: 'mZdq6w', defaultMessage: 'Cancel visit' }),
    text: intl.formatMessage({
      id: 'FFkkkW',
      defaultMessage: 'The visit will be canceled, and the visitor will be notified by email.',
    }),
    failureText: 'The visit was not canceled:',
    async cancel() {
      await cancel(visitId);
      return [intl.formatMessage({ id: 'JU740w', defaultMessage: 'Visit canceled.' })];
    },
  });
}
