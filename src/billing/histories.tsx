import { memo, type ComponentType } from 'react';

import { HeaderForPages } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { useNavigation } from '#/components/navigation';
import { BUTTON_3_LINES_HEIGHT } from '#/components/row-heights';
import { isMembershipRoleTypeAdminOrMember } from '#/rules/access';
import {
  getTransactionCreditsType,
  getTransactionDayPassesType,
  isTransactionIncoming,
  SEPARATOR,
} from '#/rules/balance-transactions';
import { formatTimeRelativeOrDate } from '#/rules/date-texts';
import { fillPath, type Query } from '#/rules/paths';
import { formatCredits, formatDayPasses, formatMoney } from '#/rules/prices';
import type { Membership } from '#/rules/records/memberships';
import type {
  TransactionCredits,
  TransactionDayPasses,
  TransactionMoney,
} from '#/rules/records/transactions';
import { compareTexts } from '#/rules/text-order';
import {
  getSettlementText,
  getTransactionMethod,
  getTransactionMoneyStatusTranslationNew,
  getTransactionMoneyTypeTranslation,
} from '#/rules/transactions';
import { useNow } from '#/shell/clock';
import { useOrganization } from '#/shell/location-loader';
import { PageBodyNoAccess } from '#/shell/no-access';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';
import { PagedList } from '#/shell/paged-list';
import {
  useAccountUserId,
  useSWRMembershipInOrganization,
  useSWRMembershipTypeMemberInOrganization,
} from '#/shell/queries';

import { transactionLists } from './queries';
import { ButtonTransaction } from './transaction-rows';

type RowProps<Transaction> = { item: Transaction };

const ButtonCredits = memo(function ButtonCredits({ item }: RowProps<TransactionCredits>) {
  const intl = useIntl();
  return (
    <ButtonBalanceTransaction
      transaction={item}
      title={getTransactionCreditsType({ intl, transaction: item })}
      unit={intl.formatMessage({ id: 'wB/wXs', defaultMessage: 'Credits' })}
      value={formatCredits(Math.abs(item.amount))}
    />
  );
});

const ButtonDayPasses = memo(function ButtonDayPasses({ item }: RowProps<TransactionDayPasses>) {
  const intl = useIntl();
  return (
    <ButtonBalanceTransaction
      transaction={item}
      title={getTransactionDayPassesType({ intl, transaction: item })}
      unit={intl.formatMessage({ id: 'rl+NFo', defaultMessage: 'Day passes' })}
      value={formatDayPasses({ dayPasses: Math.abs(item.amount), intl })}
    />
  );
});

function ButtonBalanceTransaction({
  title,
  transaction,
  unit,
  value,
}: {
  title: string;
  transaction: TransactionCredits | TransactionDayPasses;
  unit: string;
  value: string;
}) {
  const intl = useIntl();
  const navigation = useNavigation();
  const { date, status } = transaction;
  return (
    <ButtonTransaction
      isStatusFailed={status === 'failed'}
      isTypeIncoming={isTransactionIncoming(transaction)}
      line1Text={title}
      line2Text={[unit, getTransactionMoneyStatusTranslationNew({ intl, status })].join(SEPARATOR)}
      line3Text={formatTimeRelativeOrDate(intl, date, useNow())}
      value={value}
      onPress={() => navigation.navigate('ModalOrganizationTransaction', { transaction })}
    />
  );
}

const ButtonMoney = memo(function ButtonMoney({ item }: RowProps<TransactionMoney>) {
  const intl = useIntl();
  const navigation = useNavigation();
  const { amount, currency, date, dispute, status } = item;
  return (
    <ButtonTransaction
      isStatusFailed={Boolean(dispute) || status === 'FAILED'}
      line1Text={getTransactionMoneyTypeTranslation({ intl, transaction: item })}
      line2Text={[getTransactionMethod(intl, item), getSettlementText({ ...item, intl, status })].join(
        SEPARATOR,
      )}
      line3Text={formatTimeRelativeOrDate(intl, date, useNow())}
      value={formatMoney(intl, amount, currency)}
      onPress={() => navigation.navigate('ModalOrganizationTransaction', { transaction: item })}
    />
  );
});

type Kind<Transaction> = {
  list: { path: string; name: string };
  Row: ComponentType<RowProps<Transaction>>;
  arrange?: (transactions: Transaction[]) => Transaction[];
  isForAll?: true;
};

const credits: Kind<TransactionCredits> = { list: transactionLists.credits, Row: ButtonCredits };
const dayPasses: Kind<TransactionDayPasses> = { list: transactionLists.dayPasses, Row: ButtonDayPasses };
const money: Kind<TransactionMoney> = {
  list: transactionLists.money,
  Row: ButtonMoney,
  // The response is unsorted.
  arrange: (transactions) =>
    [...transactions].sort((a, b) => compareTexts(b.date, a.date) || compareTexts(b.id, a.id)),
  isForAll: true,
};

type Owner = {
  hasAccess: (membership: Membership) => boolean;
  getQuery: (member: { membership: Membership; userRef: string }) => Query;
};

const ofCompany: Owner = {
  hasAccess: ({ companyRef }) => Boolean(companyRef),
  getQuery: ({ membership: { companyRef } }) => ({ companyRef }),
};

const ofMember: Owner = {
  hasAccess: ({ roleType }) => isMembershipRoleTypeAdminOrMember(roleType),
  getQuery: ({ membership: { organizationRef }, userRef }) => ({ organizationRef, userRef }),
};

export const PageOrganizationMembershipCompanyTransactionsCredits = makeHistory({
  page: 'Membership Company Transactions Credits',
  kind: credits,
  owner: ofCompany,
});

export const PageOrganizationMembershipCompanyTransactionsDayPasses = makeHistory({
  page: 'Membership Company Transactions Day Passes',
  kind: dayPasses,
  owner: ofCompany,
});

export const PageOrganizationMembershipCompanyTransactionsMoney = makeHistory({
  page: 'Membership Company Transactions Money',
  kind: money,
  owner: {
    ...ofCompany,
    hasAccess: ({ companyPermission, companyRef }) =>
      Boolean(companyRef) && companyPermission === 'USER_TEAM_ADMIN',
  },
});

export const PageOrganizationMembershipUserTransactionsCredits = makeHistory({
  page: 'Membership Member Transactions Credits',
  kind: credits,
  owner: ofMember,
});

export const PageOrganizationMembershipUserTransactionsDayPasses = makeHistory({
  page: 'Membership Member Transactions Day Passes',
  kind: dayPasses,
  owner: ofMember,
});

export const PageOrganizationMembershipUserTransactionsMoney = makeHistory({
  page: 'Membership Member Transactions Money',
  kind: money,
  owner: { ...ofMember, hasAccess: () => true },
});

function makeHistory<Transaction extends { id: string }>({
  page,
  kind: { arrange, isForAll, list, Row },
  owner,
}: {
  page: string;
  kind: Kind<Transaction>;
  owner: Owner;
}) {
  return function TransactionsPage() {
    const intl = useIntl();
    const userRef = useAccountUserId();
    const { id: organizationId } = useOrganization();
    const ofAnyType = useSWRMembershipInOrganization({ organizationId });
    const asMember = useSWRMembershipTypeMemberInOrganization({ organizationId });
    const { membership } = isForAll ? ofAnyType : asMember;
    useTrackMixpanelPageViewedEvent({ page });
    const firstPath =
      userRef && membership && owner.hasAccess(membership)
        ? fillPath(list.path, {}, owner.getQuery({ membership, userRef }))
        : undefined;
    return (
      <>
        <HeaderForPages titleText={intl.formatMessage({ id: '/jJLYy', defaultMessage: 'Transactions' })} />
        {firstPath ? (
          <PagedList<Transaction>
            key={firstPath}
            firstPath={firstPath}
            name={list.name}
            arrange={arrange}
            rowHeight={BUTTON_3_LINES_HEIGHT}
            renderRow={({ item }) => <Row item={item} />}
            emptyText={{ id: 'MTfefh', defaultMessage: 'No transactions' }}
            errorText={{ id: 'cS8cNZ', defaultMessage: "Couldn't show transactions." }}
          />
        ) : (
          <PageBodyNoAccess />
        )}
      </>
    );
  };
}
