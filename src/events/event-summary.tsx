import { useIntl } from '#/components/intl';
import { SectionGroupTransparent, TextWrapper } from '#/components/layout';
import {
  TextUniversalRichMediumWithIcon,
  TextUniversalSubhead,
  TextUniversalSubheadSecondary,
} from '#/components/texts';
import { useThemeNative } from '#/components/theme';
import { getEventInterval } from '#/rules/events';
import { isStringTrimmedEmpty } from '#/rules/names';
import type { Event, TicketEvent } from '#/rules/records/events';
import { useNow } from '#/shell/clock';

export function EventSummary({
  event: { endDate, startDate, title, venue },
  isCanceled = false,
  timezoneId,
}: {
  event: Event | TicketEvent;
  isCanceled?: boolean;
  timezoneId?: string;
}) {
  const intl = useIntl();
  return (
    <SectionGroupTransparent hideMarginBottom isPaddingLeftAndroid header={title}>
      {venue && !isStringTrimmedEmpty(venue) ? (
        <TextUniversalRichMediumWithIcon iconLeftNameAndroid="place">{venue}</TextUniversalRichMediumWithIcon>
      ) : null}
      {isCanceled ? <TextEventCanceled /> : null}
      <TextUniversalSubheadSecondary isPaddingLeftAndroid>
        {getEventInterval({ dateEnd: endDate, dateNow: useNow(), dateStart: startDate, intl, timezoneId })}
      </TextUniversalSubheadSecondary>
    </SectionGroupTransparent>
  );
}

export function TextEventCanceled() {
  const intl = useIntl();
  const { error } = useThemeNative();
  return (
    <TextWrapper isPaddingLeftAndroid>
      <TextUniversalSubhead styleColor={error}>
        {intl.formatMessage({ id: '2d+Qjm', defaultMessage: 'Event is canceled.' })}
      </TextUniversalSubhead>
    </TextWrapper>
  );
}
