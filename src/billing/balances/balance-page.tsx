import { useEffect, useEffectEvent, type ReactNode } from 'react';

import { useLateRefetch } from '#/billing/late-refetch';
import { HeaderForPages } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { PageBodySections, SectionGroup } from '#/components/layout';
import { ButtonFull } from '#/components/list-buttons';
import { useNavigation, useRoute } from '#/components/navigation';
import { PageBodyError } from '#/components/page-bodies';
import { TitleValueDescription } from '#/components/page-heads';
import { isMembershipRoleTypeAdminOrMember } from '#/rules/access';
import { formatDate, getDateTimeConfig } from '#/rules/date-texts';
import type { Message } from '#/rules/intl';
import { fillPath } from '#/rules/paths';
import { formatCredits } from '#/rules/prices';
import type { Company, Membership } from '#/rules/records/memberships';
import { useOrganization } from '#/shell/location-loader';
import { PageBodyNoAccess } from '#/shell/no-access';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';
import { useSWRCompanyById, useSWRMembershipTypeMemberInOrganization } from '#/shell/queries';
import { PageBodyNoCompany } from '#/shell/record-page';

import { CreditOptions } from './credit-options';
import type { CreditsOwner } from './queries';
import { SectionScheduledCreditsTransactions, SectionScheduledDayPassesTransactions } from './scheduled';

const units = {
  credits: {
    title: { id: 'wB/wXs', defaultMessage: 'Credits' },
    folder: 'credits',
    isEnabled: 'creditsEnabled',
    balance: 'creditsBalance',
    expiring: 'creditsBalanceExpiring',
    transaction: 'transactionCreditsId',
    format: formatCredits,
    Scheduled: SectionScheduledCreditsTransactions,
  },
  dayPasses: {
    title: { id: 'rl+NFo', defaultMessage: 'Day passes' },
    folder: 'day-passes',
    isEnabled: 'dayPassesEnabled',
    balance: 'dayPassesBalance',
    expiring: 'dayPassesBalanceExpiring',
    transaction: 'transactionDayPassId',
    format: String,
    Scheduled: SectionScheduledDayPassesTransactions,
  },
} as const;

type BalanceKind = {
  page: string;
  owner: 'company' | 'member';
  unit: keyof typeof units;
  offText: Message;
  expiryText: Message;
};

const dayPassesOff = { id: 'awmtRw', defaultMessage: 'The location does not have day passes enabled.' };
const dayPassesExpiry = { id: 'C8ZNDd', defaultMessage: 'Expire on {date}.' };

export const PageOrganizationMembershipCompanyCredits = makeBalancePage({
  page: 'Membership Company Credits',
  owner: 'company',
  unit: 'credits',
  offText: {
    id: 'suite-page-organization-membership-company-credits-error-credit-system-off',
    defaultMessage: 'The location does not use a credit system.',
  },
  expiryText: {
    id: 'suite-page-organization-membership-company-credits-expire',
    defaultMessage: '{pointsExpiring} expire on {date}.',
  },
});

export const PageOrganizationMembershipUserCredits = makeBalancePage({
  page: 'Membership Member Credits',
  owner: 'member',
  unit: 'credits',
  offText: {
    id: 'suite-page-organization-membership-user-credits-error-credit-system-off',
    defaultMessage: 'The location`s credit system is disabled.',
  },
  expiryText: {
    id: 'suite-page-organization-membership-user-credits-expire',
    defaultMessage: '{pointsExpiring} expire on {date}.',
  },
});

export const PageOrganizationMembershipCompanyDayPasses = makeBalancePage({
  page: 'Membership Company Day Passes',
  owner: 'company',
  unit: 'dayPasses',
  offText: dayPassesOff,
  expiryText: dayPassesExpiry,
});

export const PageOrganizationMembershipUserDayPasses = makeBalancePage({
  page: 'Membership Member Day Passes',
  owner: 'member',
  unit: 'dayPasses',
  offText: dayPassesOff,
  expiryText: dayPassesExpiry,
});

function makeBalancePage(kind: BalanceKind) {
  const { title, isEnabled } = units[kind.unit];
  return function BalancePage() {
    const intl = useIntl();
    const organization = useOrganization();
    const { membership } = useSWRMembershipTypeMemberInOrganization({ organizationId: organization.id });
    useTrackMixpanelPageViewedEvent({ page: kind.page });
    useLinkedTransaction(kind);

    const getBody = () => {
      const hasAccess =
        kind.owner === 'company'
          ? membership?.companyRef
          : membership && isMembershipRoleTypeAdminOrMember(membership.roleType);
      if (!membership || !hasAccess) return <PageBodyNoAccess />;
      if (!organization[isEnabled]) return <PageBodyError text={intl.formatMessage(kind.offText)} />;
      return kind.owner === 'company' ? (
        <CompanyBalance companyId={membership.companyRef ?? ''} kind={kind} />
      ) : (
        <MemberBalance kind={kind} membership={membership} />
      );
    };
    return (
      <>
        <HeaderForPages titleText={intl.formatMessage(title)} />
        {getBody()}
      </>
    );
  };
}

/** Push messages and links can open this page with the id of a transaction. */
function useLinkedTransaction({ unit }: BalanceKind) {
  const navigation = useNavigation();
  const { transactionId } = useRoute<{ transactionId?: string }>().params;
  const open = useEffectEvent(() => {
    if (transactionId) {
      // Signing out mounts the page anew, which must not open it again.
      navigation.setParams({ transactionId: undefined });
      navigation.navigate('ModalOrganizationTransaction', { [units[unit].transaction]: transactionId });
    }
  });
  useEffect(() => {
    // A frame later: while the app starts, the modal would not open.
    const frame = requestAnimationFrame(() => open());
    return () => cancelAnimationFrame(frame);
  }, []);
}

function CompanyBalance({ companyId, kind }: { companyId: string; kind: BalanceKind }) {
  const query = useSWRCompanyById({ companyId });
  useLateRefetch(query.mutate, { isOn: isBoughtHere(kind) });
  if (query.company) return <Balance holder={query.company} kind={kind} owner={{ companyRef: companyId }} />;
  return <PageBodyNoCompany query={query} />;
}

function MemberBalance({ kind, membership }: { kind: BalanceKind; membership: Membership }) {
  const { mutate } = useSWRMembershipTypeMemberInOrganization({ organizationId: useOrganization().id });
  useLateRefetch(mutate, { isOn: isBoughtHere(kind) });
  return <Balance holder={membership} kind={kind} owner={{ membershipRefOwner: membership.id }} />;
}

function isBoughtHere({ unit }: BalanceKind): boolean {
  return unit === 'credits';
}

function Balance({
  holder,
  kind,
  owner,
}: {
  holder: Company | Membership;
  kind: BalanceKind;
  owner: CreditsOwner;
}): ReactNode {
  const intl = useIntl();
  const { id: organizationId, timezoneId } = useOrganization();
  const { balance, expiring, folder, format, Scheduled } = units[kind.unit];
  const { subscription } = holder;
  const expiringCount = holder[expiring] ?? 0;
  const endDate = subscription?.currentInterval?.endDate;
  const expiry =
    expiringCount > 0 && endDate
      ? intl.formatMessage(kind.expiryText, {
          pointsExpiring: format(expiringCount),
          date: formatDate(intl, endDate, getDateTimeConfig(subscription.timezoneId)),
        })
      : undefined;
  return (
    <PageBodySections>
      <TitleValueDescription value={format(holder[balance] ?? 0)} description={expiry} />
      <SectionGroup>
        <ButtonFull
          isSmallAndroid
          iconLeftNameAndroid="layers"
          label={intl.formatMessage({ id: '/jJLYy', defaultMessage: 'Transactions' })}
          href={fillPath('/suite/organizations/:organizationId/membership/:owner/transactions/:folder', {
            organizationId,
            owner: kind.owner,
            folder,
          })}
        />
      </SectionGroup>
      {kind.unit === 'credits' ? <CreditOptions owner={owner} /> : null}
      {subscription ? <Scheduled subscriptionId={subscription.id} timezoneId={timezoneId} /> : null}
    </PageBodySections>
  );
}
