import { BookingDayPicker, dayDisabled } from '#/booking/booking-day';
import { getDurationText } from '#/booking/create/booking-sections';
import { TimeRangePickers } from '#/booking/create/time-pickers';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { is24HoursInMinutes } from '#/rules/availability';
import { getRangeLimits, moveToDay } from '#/rules/booking-range';
import { getDateQuerystring, type DateObject } from '#/rules/dates';
import { getBookingRefundThresholdDescription } from '#/rules/refunds';

import type { EditForm } from './edit-form';

export function SectionEditTime({ form }: { form: EditForm }) {
  const intl = useIntl();
  const { booking, change, day, isDayClosed, organization, resource, rights, values } = form;
  const { timezoneId } = organization;
  const isWholeDay = is24HoursInMinutes(resource.minimumTime);

  const setDay = (dateObject: DateObject) => {
    if (getDateQuerystring(dateObject) === getDateQuerystring(day.dateObject)) return;
    const { opening, closing } = getRangeLimits({ ...day, dateObject });
    const range = moveToDay(values.range, dateObject, {
      length: getBookedLength(form),
      timezoneId,
      wholeDay: isWholeDay && rights.hasOpenPrice ? { start: opening, end: closing } : undefined,
    });
    change({ range });
  };
  const deadline = getBookingRefundThresholdDescription({ intl, refundThreshold: booking.refundThreshold });
  return (
    <SectionGroup
      header={intl.formatMessage({ id: 'ug01Mk', defaultMessage: 'Time' })}
      footer={`${getDurationText(intl, values.range)} ${deadline}`}
      footerError={isDayClosed ? intl.formatMessage(dayDisabled) : undefined}
    >
      <BookingDayPicker
        date={day.dateObject}
        organization={organization}
        type={resource.type}
        isDisabled={!rights.canMove}
        onChange={setDay}
      />
      {isWholeDay ? null : <TimePickers form={form} />}
    </SectionGroup>
  );
}

function TimePickers({ form }: { form: EditForm }) {
  const { booking, change, day, organization, resource, rights, values } = form;
  const length = getBookedLength(form);
  return (
    <TimeRangePickers
      range={values.range}
      limits={{
        ...getRangeLimits(day),
        ...(!rights.hasOpenPrice && { minDuration: length, maxDuration: length }),
      }}
      bookedEnd={rights.isDeadlinePassed ? Date.parse(booking.endDate) : undefined}
      minuteInterval={resource.bookingStepMinutes}
      timezoneId={organization.timezoneId}
      isStartDisabled={!rights.canMove}
      isEndDisabled={!rights.canResize}
      onChange={(range) => change({ range })}
    />
  );
}

function getBookedLength({ booking: { startDate, endDate } }: EditForm): number {
  return Date.parse(endDate) - Date.parse(startDate);
}
