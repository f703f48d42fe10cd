import humanizeDuration from 'humanize-duration';

import { ListItemTimePicker, TimeRangeWrapper } from '#/booking/create/time-pickers';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ListItemDatePicker } from '#/components/list-items';
import {
  getBookingMinDurationMsec,
  getBookingPeriod,
  getBookingPeriodAvailabilityLimit,
  is24HoursInMinutes,
} from '#/rules/availability';
import { moveDay, moveEnd, moveStart } from '#/rules/booking-range';
import { getHumanizeTimeConfig } from '#/rules/date-texts';
import { getDateQuerystring, type DateObject } from '#/rules/dates';
import { getBookingRefundThresholdDescription } from '#/rules/refunds';
import { getResourceScheduleDateFrom, getResourceScheduleDateTo } from '#/rules/schedules';

import type { EditForm } from './edit-form';

const MINUTE = 60_000;

/** The day and the times of a booking, with what the deadline for changes says. */
export function SectionEditTime({ form }: { form: EditForm }) {
  const intl = useIntl();
  const { booking, change, day, isDayClosed, organization, resource, rights, today, values } = form;
  const { start, end } = values.range;
  const { timezoneId } = organization;
  const isWholeDay = is24HoursInMinutes(resource.minimumTime);

  const setDay = (dateObject: DateObject) => {
    if (getDateQuerystring(dateObject) === getDateQuerystring(day.dateObject)) return;
    change({
      range: moveDay(values.range, dateObject, {
        length: getBookedLength(form),
        timezoneId,
        wholeDay: isWholeDay ? getOpeningHours({ ...day, dateObject }) : undefined,
      }),
    });
  };
  const duration = intl.formatMessage(
    { id: 'rZz9fQ', defaultMessage: 'The selected duration is {duration}.' },
    { duration: humanizeDuration(end - start, getHumanizeTimeConfig(intl.locale)) },
  );
  const deadline = getBookingRefundThresholdDescription({ intl, refundThreshold: booking.refundThreshold });
  return (
    <SectionGroup
      header={intl.formatMessage({ id: 'ug01Mk', defaultMessage: 'Time' })}
      footer={`${duration} ${deadline}`}
      footerError={
        isDayClosed
          ? intl.formatMessage({
              id: 'suite-modal-organization-bookings-booking-edit-error-date-day-disabled',
              defaultMessage: 'Select a correct date. This day is not available.',
            })
          : undefined
      }
    >
      <ListItemDatePicker
        iconLeftNameAndroid="event"
        label={intl.formatMessage({ id: 'P7PLVj', defaultMessage: 'Date' })}
        date={day.dateObject}
        minimumDate={today}
        maximumDate={getBookingPeriodAvailabilityLimit({
          dateObject: today,
          period: getBookingPeriod({ organization, type: resource.type }),
        })}
        isDisabled={!rights.canMove}
        onChange={setDay}
      />
      {isWholeDay ? null : <TimePickers form={form} />}
    </SectionGroup>
  );
}

function TimePickers({ form }: { form: EditForm }) {
  const intl = useIntl();
  const { booking, change, day, organization, resource, rights, values } = form;
  const { start, end } = values.range;
  const { start: opening, end: closing } = getOpeningHours(day);
  const length = getBookedLength(form);
  const minDuration = rights.hasOpenPrice
    ? getBookingMinDurationMsec({
        minimumTime: resource.minimumTime,
        scheduleFromMsec: opening,
        scheduleUntilMsec: closing,
      })
    : length;
  const maxDuration = rights.hasOpenPrice ? resource.maximumTime * MINUTE : length;
  const limits = { opening, closing, minDuration, maxDuration };
  const bookedEnd = rights.isDeadlinePassed ? Date.parse(booking.endDate) : undefined;
  const picker = { minuteInterval: resource.bookingStepMinutes, timezoneId: organization.timezoneId };
  return (
    <TimeRangeWrapper
      iconLeftNameAndroid="access-time"
      childStarts={
        <ListItemTimePicker
          {...picker}
          label={intl.formatMessage({ id: 'mOFG3K', defaultMessage: 'Start' })}
          date={start}
          minimumTime={opening}
          maximumTime={closing - minDuration}
          isDisabled={!rights.canMove}
          onChange={(time) => change({ range: moveStart(values.range, time, limits) })}
        />
      }
      childEnds={
        <ListItemTimePicker
          {...picker}
          label={intl.formatMessage({ id: '3JVa6k', defaultMessage: 'End' })}
          date={end}
          minimumTime={bookedEnd ?? start + minDuration}
          maximumTime={Math.min(start + maxDuration, closing)}
          isDisabled={!rights.canResize}
          onChange={(time) => change({ range: moveEnd(values.range, time, { ...limits, bookedEnd }) })}
        />
      }
    />
  );
}

function getOpeningHours(day: EditForm['day']) {
  return { start: getResourceScheduleDateFrom(day).getTime(), end: getResourceScheduleDateTo(day).getTime() };
}

function getBookedLength({ booking: { startDate, endDate } }: EditForm): number {
  return Date.parse(endDate) - Date.parse(startDate);
}
