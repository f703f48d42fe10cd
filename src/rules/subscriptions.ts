import { formatDate, getDateConfig } from './date-texts.ts';
import { MINUTE, type Instant } from './dates.ts';
import type { AppIntl } from './intl.ts';
import { lowerCaseInSentence } from './letter-case.ts';
import { isStringTrimmedEmpty } from './names.ts';
import {
  convertSubscriptionPeriodToPlanPeriod,
  getPlanPeriodNumber,
  getPlanPeriodTranslated,
} from './periods.ts';
import { pluralText } from './plurals.ts';
import { withQuantity } from './punctuation.ts';
import type { Subscription, SubscriptionItem } from './records/plans.ts';
import { compareTexts } from './text-order.ts';

export function getPlanTitle(intl: AppIntl, title: string | null | undefined): string {
  return title && !isStringTrimmedEmpty(title)
    ? title
    : intl.formatMessage({ id: 'no-name-plan', defaultMessage: 'No name' });
}

type TitledItem = Pick<SubscriptionItem, 'plan' | 'quantity' | 'title'>;

export function getSubscriptionItemTitle(intl: AppIntl, { plan, quantity, title }: TitledItem): string {
  return withQuantity(getPlanTitle(intl, plan?.title ?? title), quantity);
}

export function getSubscriptionTitle({
  intl,
  items,
}: {
  intl: AppIntl;
  items: TitledItem[] | null | undefined;
}): string {
  if (!items?.length) return intl.formatMessage({ id: 'l95YvM', defaultMessage: 'No items' });
  const titles = items.map((item) => getSubscriptionItemTitle(intl, item));
  return intl.formatList(titles, { type: 'conjunction', style: 'long' });
}

type Span = Pick<Subscription, 'endDate' | 'startDate' | 'timezoneId'>;

export function getSubscriptionRenewDescription(
  {
    intl,
    subscription,
  }: { intl: AppIntl; subscription: Span & Pick<Subscription, 'nextInterval' | 'period'> },
  now: Instant,
): string {
  const { endDate, nextInterval, timezoneId } = subscription;
  const start = getStartText(intl, subscription, now);
  if (start) return start;

  const planPeriod = convertSubscriptionPeriodToPlanPeriod(subscription.period);
  const periods = getPlanPeriodNumber(planPeriod);
  const period = lowerCaseInSentence(intl, getPlanPeriodTranslated(intl, planPeriod));
  if (!endDate) {
    return pluralText(
      intl,
      periods,
      {
        one: {
          id: 'renews-forever-every-period-singular',
          defaultMessage: 'Renews forever every {period}',
        },
        other: {
          id: 'renews-forever-every-period-plural',
          defaultMessage: 'Renews forever every {period}',
        },
      },
      { period },
    );
  }
  const dateEnd = intl.formatDate(endDate, getDateConfig(timezoneId));
  if (!nextInterval) {
    return intl.formatMessage({ id: 'cmTfTo', defaultMessage: 'Until {dateEnd}' }, { dateEnd });
  }
  return pluralText(
    intl,
    periods,
    {
      one: {
        id: 'renews-every-period-until-date-singular',
        defaultMessage: 'Renews every {period} until {dateEnd}',
      },
      other: {
        id: 'renews-every-period-until-date-plural',
        defaultMessage: 'Renews every {period} until {dateEnd}',
      },
    },
    { dateEnd, period },
  );
}

export function getSubscriptionSpanText(
  { intl, subscription }: { intl: AppIntl; subscription: Span },
  now: Instant,
): string | undefined {
  const { endDate, timezoneId } = subscription;
  const start = getStartText(intl, subscription, now);
  if (start || !endDate) return start;
  return intl.formatMessage(
    { id: 'hdjRLZ', defaultMessage: 'Until {endDate}' },
    { endDate: formatDate(intl, endDate, getDateConfig(timezoneId)) },
  );
}

/** Compares whole minutes, as `now` can be a minute old. */
function getStartText(intl: AppIntl, { startDate, timezoneId }: Span, now: Instant): string | undefined {
  const startMinute = Math.floor(new Date(startDate).getTime() / MINUTE) * MINUTE;
  if (!(startMinute > new Date(now).getTime())) return undefined;
  return intl.formatMessage(
    { id: 'fnpQub', defaultMessage: 'Starts {startDate}' },
    { startDate: formatDate(intl, startDate, getDateConfig(timezoneId)) },
  );
}

export function sortSubscriptionItems(items: SubscriptionItem[]): SubscriptionItem[] {
  const getName = ({ plan, title }: SubscriptionItem) => (plan?.title ?? title ?? '').toLowerCase();
  return [...items].sort(
    (a, b) => compareTexts(getName(a), getName(b)) || compareTexts(a.createDate ?? '', b.createDate ?? ''),
  );
}
