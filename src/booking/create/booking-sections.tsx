import humanizeDuration from 'humanize-duration';

import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ListItemLabelValue, ListItemStepper } from '#/components/list-items';
import { TextUniversalSubheadSecondary } from '#/components/texts';
import { getBookingMinDurationMsec, is24HoursInMinutes } from '#/rules/availability';
import { moveEnd, moveStart } from '#/rules/booking-range';
import {
  formatDateTimeRange,
  formatToday,
  getDateTimeConfig,
  getDateWithMonthLongConfig,
  getHumanizeTimeConfig,
  isDateToday,
} from '#/rules/date-texts';
import { getDateObjectFromInTimezone } from '#/rules/dates';
import { getResourceAssignedCapacityInDate } from '#/rules/resources';
import { getResourceScheduleDateFrom, getResourceScheduleDateTo } from '#/rules/schedules';

import type { BookingForm } from './booking-form';
import { ListItemTimePicker, TimeRangeWrapper } from './time-pickers';

const MINUTE = 60_000;

/** When the booking is. Its times stay within the opening hours of its day. */
export function SectionTime({ form }: { form: BookingForm }) {
  const intl = useIntl();
  const { bookingDate, change, checkout, organization, resource, roleType, values } = form;
  const { start, end } = values.range;
  const { timezoneId } = organization;
  const isWholeDay = is24HoursInMinutes(resource.minimumTime);
  if (isWholeDay && resource.type !== 'equipment' && resource.type !== 'room') {
    return (
      <TextUniversalSubheadSecondary isPaddingLeftAndroid>
        {formatDateTimeRange(intl, start, end, getDateTimeConfig(timezoneId))}
      </TextUniversalSubheadSecondary>
    );
  }

  const dateObject = getDateObjectFromInTimezone({ date: bookingDate, timezoneId });
  const day = { dateObject, organization, resource, roleType };
  const opening = getResourceScheduleDateFrom(day).getTime();
  const closing = getResourceScheduleDateTo(day).getTime();
  const minDuration = getBookingMinDurationMsec({
    minimumTime: resource.minimumTime,
    scheduleFromMsec: opening,
    scheduleUntilMsec: closing,
  });
  const maxDuration = resource.maximumTime * MINUTE;
  const limits = { opening, closing, minDuration, maxDuration };
  const picker = {
    isDisabled: isWholeDay || checkout.isBuying,
    minuteInterval: resource.bookingStepMinutes,
    timezoneId,
  };
  const duration = humanizeDuration(end - start, getHumanizeTimeConfig(intl.locale));
  return (
    <SectionGroup
      header={intl.formatMessage({ id: 'ug01Mk', defaultMessage: 'Time' })}
      footer={intl.formatMessage(
        { id: 'rZz9fQ', defaultMessage: 'The selected duration is {duration}.' },
        { duration },
      )}
    >
      <ListItemLabelValue
        iconLeftNameAndroid="event"
        label={intl.formatMessage({ id: 'P7PLVj', defaultMessage: 'Date' })}
        value={
          isDateToday({ date: start, intl, timezoneId })
            ? formatToday({ intl })
            : intl.formatDate(start, getDateWithMonthLongConfig(timezoneId))
        }
      />
      <TimeRangeWrapper
        iconLeftNameAndroid="access-time"
        childStarts={
          <ListItemTimePicker
            {...picker}
            label={intl.formatMessage({ id: 'mOFG3K', defaultMessage: 'Start' })}
            date={start}
            minimumTime={opening}
            maximumTime={closing - minDuration}
            onChange={(time) => change({ range: moveStart(values.range, time, limits) })}
          />
        }
        childEnds={
          <ListItemTimePicker
            {...picker}
            label={intl.formatMessage({ id: '3JVa6k', defaultMessage: 'End' })}
            date={end}
            minimumTime={start + resource.minimumTime * MINUTE}
            maximumTime={Math.min(start + maxDuration, closing)}
            onChange={(time) => change({ range: moveEnd(values.range, time, limits) })}
          />
        }
      />
    </SectionGroup>
  );
}

/** How many places or items; rooms and parking spaces are booked one at a time. */
export function SectionQuantity({ form }: { form: BookingForm }) {
  const intl = useIntl();
  const { bookingDate, change, checkout, organization, resource, values } = form;
  if (resource.type === 'parkingLot' || resource.type === 'room') return null;
  const { timezoneId } = organization;
  const dateObject = getDateObjectFromInTimezone({ date: bookingDate, timezoneId });
  const rented = getResourceAssignedCapacityInDate(resource, dateObject, timezoneId);
  return (
    <SectionGroup>
      <ListItemStepper
        isPaddingLeftAndroid
        label={
          resource.type === 'equipment'
            ? intl.formatMessage({ id: 'qVGRIE', defaultMessage: 'Quantity' })
            : intl.formatMessage({
                id: 'suite-modal-organization-desks-booking-create-section-seats',
                defaultMessage: 'Seats',
              })
        }
        value={values.quantity ?? 1}
        valueMin={1}
        // To the stepper 0 would be no limit at all.
        valueMax={Math.max(1, (resource.capacity ?? 1) - rented)}
        isDisabled={checkout.isBuying}
        onValueChange={(quantity) => change({ quantity })}
      />
    </SectionGroup>
  );
}
