import { useIntl } from '#/components/intl';
import { SectionGroupTransparent } from '#/components/layout';
import { TextUniversalRichMediumWithIcon, TextUniversalSubheadSecondary } from '#/components/texts';
import { getEventInterval } from '#/rules/events';
import { isStringTrimmedEmpty } from '#/rules/names';
import type { Event, TicketEvent } from '#/rules/records/events';
import { useNow } from '#/shell/clock';

export function EventSummary({
  event: { endDate, startDate, title, venue },
  timezoneId,
}: {
  event: Event | TicketEvent;
  timezoneId?: string;
}) {
  const intl = useIntl();
  return (
    <SectionGroupTransparent hideMarginBottom isPaddingLeftAndroid header={title}>
      {venue && !isStringTrimmedEmpty(venue) ? (
        <TextUniversalRichMediumWithIcon iconLeftNameAndroid="place">{venue}</TextUniversalRichMediumWithIcon>
      ) : null}
      <TextUniversalSubheadSecondary isPaddingLeftAndroid>
        {getEventInterval({ dateEnd: endDate, dateNow: useNow(), dateStart: startDate, intl, timezoneId })}
      </TextUniversalSubheadSecondary>
    </SectionGroupTransparent>
  );
}
