import { HeaderForClosableModals } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { SectionGroup, TextWrapper } from '#/components/layout';
import { ListItemLabelValue } from '#/components/list-items';
import { ModalBodySections } from '#/components/modal-bodies';
import { useRoute, type ModalParams } from '#/components/navigation';
import { TextUniversalSubhead } from '#/components/texts';
import { formatDate, formatDateTimeRange, getDateConfig } from '#/rules/date-texts';
import { getPlanAmountWithTaxes } from '#/rules/plans';
import { formatCredits, formatMoney } from '#/rules/prices';
import { labelText } from '#/rules/punctuation';
import type { Organization } from '#/rules/records/locations';
import type { Subscription, SubscriptionItem } from '#/rules/records/plans';
import { displaySeatsLabel } from '#/rules/resources';
import {
  getSubscriptionItemTitle,
  getSubscriptionSpanText,
  sortSubscriptionItems,
} from '#/rules/subscriptions';
import { useNow } from '#/shell/clock';
import { withMiddlewareLoginRequired } from '#/shell/login-required';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';

import { SectionDiscounts } from './plans/discounts';

declare module '#/components/navigation' {
  interface ModalParams {
    ModalSubscriptionDetails: SubscriptionProps;
  }
}

type SubscriptionProps = { organization: Organization; subscription: Subscription };

export const ModalSubscriptionDetails = withMiddlewareLoginRequired(SubscriptionDetails);

function SubscriptionDetails() {
  const intl = useIntl();
  const { organization, subscription } = useRoute<ModalParams['ModalSubscriptionDetails']>().params;
  useTrackMixpanelPageViewedEvent({ page: 'Community Subscription' });
  return (
    <>
      <HeaderForClosableModals
        titleText={intl.formatMessage({ id: 'R/6nsx', defaultMessage: 'Subscription' })}
      />
      <ModalBodySections>
        <SectionDates subscription={subscription} />
        <SectionsIncluded organization={organization} subscription={subscription} />
        <SectionDiscounts
          discounts={subscription.discounts}
          footer={intl.formatMessage({
            id: '6ekmm1',
            defaultMessage: 'Discounts apply in all locations.',
          })}
        />
        <SectionItems organization={organization} subscription={subscription} />
        <SectionAssignments subscription={subscription} />
      </ModalBodySections>
    </>
  );
}

function SectionDates({ subscription }: { subscription: Subscription }) {
  const intl = useIntl();
  const { currentInterval, timezoneId } = subscription;
  const lines = [getSubscriptionSpanText({ intl, subscription }, useNow())];
  if (currentInterval) {
    const { endDate, startDate } = currentInterval;
    const label = intl.formatMessage({ id: '3uJDrU', defaultMessage: 'Current period' });
    const span = formatDateTimeRange(intl, startDate, endDate, getDateConfig(timezoneId));
    lines.push(labelText(intl, label, span));
  }
  return (
    <SectionGroup>
      {lines.filter(Boolean).map((line) => (
        <TextWrapper key={line} isPaddingLeftAndroid>
          <TextUniversalSubhead>{line}</TextUniversalSubhead>
        </TextWrapper>
      ))}
    </SectionGroup>
  );
}

function SectionsIncluded({
  organization: { creditsEnabled, dayPassesEnabled },
  subscription: { credits, dayPasses },
}: SubscriptionProps) {
  const intl = useIntl();
  return (
    <>
      {creditsEnabled && credits && credits > 0 ? (
        <SectionGroup header={intl.formatMessage({ id: 'wB/wXs', defaultMessage: 'Credits' })}>
          <ListItemLabelValue
            iconLeftNameAndroid="grade"
            label={intl.formatMessage({ id: 'elsxfV', defaultMessage: 'Expiring credits' })}
            value={formatCredits(credits)}
          />
        </SectionGroup>
      ) : null}
      {dayPassesEnabled && dayPasses && dayPasses > 0 ? (
        <SectionGroup header={intl.formatMessage({ id: 'rl+NFo', defaultMessage: 'Day passes' })}>
          <ListItemLabelValue
            iconLeftNameAndroid="local-activity"
            label={intl.formatMessage({ id: 'HcGv+s', defaultMessage: 'Expiring day passes' })}
            value={dayPasses}
          />
        </SectionGroup>
      ) : null}
    </>
  );
}

function SectionItems({ organization, subscription: { items, price, timezoneId } }: SubscriptionProps) {
  const intl = useIntl();
  if (!items?.length) return null;

  const getValue = ({ commitmentEndDate, customTax, price: unitPrice, quantity }: SubscriptionItem) => {
    const amount = (quantity ?? 1) * (unitPrice ?? 0);
    const total = getPlanAmountWithTaxes({ amount, customTax, intl, organization });
    if (!commitmentEndDate) return total;
    const commitment = intl.formatMessage(
      { id: 'A0x4Kt', defaultMessage: '(commitment period ends on {date})' },
      { date: formatDate(intl, commitmentEndDate, getDateConfig(timezoneId)) },
    );
    return `${total} ${commitment}`;
  };
  return (
    <SectionGroup
      header={intl.formatMessage({ id: 'yNmV/R', defaultMessage: 'Items' })}
      footer={intl.formatMessage(
        { id: 'aiV6Wb', defaultMessage: 'The total price is {price}.' },
        { price: formatMoney(intl, price ?? 0, organization.currencyCode) },
      )}
    >
      {sortSubscriptionItems(items).map((item) => (
        <ListItemLabelValue
          key={item.id}
          isPaddingLeftAndroid
          label={getSubscriptionItemTitle(intl, item)}
          value={getValue(item)}
          valueNumberOfLines={3}
        />
      ))}
    </SectionGroup>
  );
}

function SectionAssignments({ subscription: { assignments } }: { subscription: Subscription }) {
  const intl = useIntl();
  if (!assignments?.length) return null;
  return (
    <SectionGroup header={intl.formatMessage({ id: 'oBtgwy', defaultMessage: 'Assignments' })}>
      {assignments.map(({ entire, id, quantity, resource }) => (
        <ListItemLabelValue
          key={id}
          isPaddingLeftAndroid
          label={resource?.title ?? ''}
          value={entire ? undefined : displaySeatsLabel({ intl, seats: quantity ?? 1, type: resource?.type })}
        />
      ))}
    </SectionGroup>
  );
}
