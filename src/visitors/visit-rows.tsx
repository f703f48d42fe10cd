import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ListItemLabelValue } from '#/components/list-items';
import { formatDate, getDateTimeConfig } from '#/rules/date-texts';
import type { Visit } from '#/rules/records/visitors';

type VisitProps = { visit: Visit; timezoneId?: string };

export function SectionRegistration({ visit: { date, visitRequestRef }, timezoneId }: VisitProps) {
  const intl = useIntl();
  if (visitRequestRef) return null;
  return (
    <SectionGroup header={intl.formatMessage({ id: 'qv7ied', defaultMessage: 'Registration' })}>
      <ListItemLabelValue
        iconLeftNameAndroid="access-time"
        label={intl.formatMessage({ id: 'P7PLVj', defaultMessage: 'Date' })}
        value={formatDate(intl, date, getDateTimeConfig(timezoneId))}
      />
    </SectionGroup>
  );
}

export function RowCheckIn({ visit: { checkInDate }, timezoneId }: VisitProps) {
  const intl = useIntl();
  return (
    <ListItemLabelValue
      iconLeftNameAndroid="access-time"
      label={intl.formatMessage({ id: 'check-in-visit-label', defaultMessage: 'Check in' })}
      value={
        checkInDate
          ? formatDate(intl, checkInDate, getDateTimeConfig(timezoneId))
          : intl.formatMessage({ id: '450Fty', defaultMessage: 'None' })
      }
    />
  );
}
