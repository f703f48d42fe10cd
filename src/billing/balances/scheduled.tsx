import { transactionLists } from '#/billing/queries';
import { ButtonTransaction } from '#/billing/transaction-rows';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { useNavigation } from '#/components/navigation';
import {
  getTransactionCreditsType,
  getTransactionDayPassesType,
  SEPARATOR,
} from '#/rules/balance-transactions';
import { formatDate, getDateTimeConfig } from '#/rules/date-texts';
import { formatCredits, formatDayPasses } from '#/rules/prices';
import type { TransactionCredits, TransactionDayPasses } from '#/rules/records/transactions';
import { getTransactionMoneyStatusTranslationNew } from '#/rules/transactions';

import { useScheduledTransactions } from './queries';

type ScheduledProps = { subscriptionId: string; timezoneId: string | undefined };

export function SectionScheduledCreditsTransactions(props: ScheduledProps) {
  const intl = useIntl();
  const { path } = transactionLists.credits;
  return (
    <SectionScheduled
      {...props}
      transactions={useScheduledTransactions<TransactionCredits>(path, props.subscriptionId)}
      unit={intl.formatMessage({ id: 'wB/wXs', defaultMessage: 'Credits' })}
      getTitle={(transaction) => getTransactionCreditsType({ intl, transaction })}
      getValue={formatCredits}
    />
  );
}

export function SectionScheduledDayPassesTransactions(props: ScheduledProps) {
  const intl = useIntl();
  const { path } = transactionLists.dayPasses;
  return (
    <SectionScheduled
      {...props}
      transactions={useScheduledTransactions<TransactionDayPasses>(path, props.subscriptionId)}
      unit={intl.formatMessage({ id: 'rl+NFo', defaultMessage: 'Day passes' })}
      getTitle={(transaction) => getTransactionDayPassesType({ intl, transaction })}
      getValue={(dayPasses) => formatDayPasses({ dayPasses, intl })}
    />
  );
}

function SectionScheduled<Transaction extends TransactionCredits | TransactionDayPasses>({
  getTitle,
  getValue,
  timezoneId,
  transactions,
  unit,
}: ScheduledProps & {
  getTitle: (transaction: Transaction) => string;
  getValue: (amount: number) => string;
  transactions: Transaction[];
  unit: string;
}) {
  const intl = useIntl();
  const navigation = useNavigation();
  if (transactions.length === 0) return null;
  return (
    <SectionGroup
      header={intl.formatMessage({ id: 'Jp8N34', defaultMessage: 'Scheduled transactions' })}
      footer={intl.formatMessage({
        id: 's2Xwsa',
        defaultMessage:
          'The transactions for upcoming bookings that are not yet part of the current subscription period. They will be automatically charged once the subscription advances into the period when these bookings occur.',
      })}
    >
      {transactions.map((transaction) => (
        <ButtonTransaction
          key={transaction.id}
          line1Text={getTitle(transaction)}
          line2Text={[
            unit,
            getTransactionMoneyStatusTranslationNew({ intl, status: transaction.status }),
          ].join(SEPARATOR)}
          line3Text={
            transaction.scheduleDate &&
            intl.formatMessage(
              { id: 'pO/lPX', defaultMessage: 'Scheduled for {date}' },
              { date: formatDate(intl, transaction.scheduleDate, getDateTimeConfig(timezoneId)) },
            )
          }
          value={getValue(Math.abs(transaction.amount))}
          onPress={() => navigation.navigate('ModalOrganizationTransaction', { transaction })}
        />
      ))}
    </SectionGroup>
  );
}
