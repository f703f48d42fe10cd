import humanizeDuration from 'humanize-duration';

import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ListItemLabelValue, ListItemStepper } from '#/components/list-items';
import { TextUniversalSubheadSecondary } from '#/components/texts';
import { is24HoursInMinutes } from '#/rules/availability';
import { getRangeLimits } from '#/rules/booking-range';
import {
  formatDateTimeRange,
  formatToday,
  getDateTimeConfig,
  getDateWithMonthLongConfig,
  getHumanizeTimeConfig,
  isDateToday,
} from '#/rules/date-texts';
import { getDateObjectFromInTimezone } from '#/rules/dates';
import type { Organization } from '#/rules/records/locations';
import type { Resource } from '#/rules/records/resources';
import { getResourceAssignedCapacityInDate } from '#/rules/resources';

import type { BookingForm } from './booking-form';
import { TimeRangePickers } from './time-pickers';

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
      <TimeRangePickers
        range={values.range}
        limits={getRangeLimits({ dateObject, organization, resource, roleType })}
        minuteInterval={resource.bookingStepMinutes}
        timezoneId={timezoneId}
        isStartDisabled={isWholeDay || checkout.isLocked}
        isEndDisabled={isWholeDay || checkout.isLocked}
        onChange={(range) => change({ range })}
      />
    </SectionGroup>
  );
}

/** How many places or items; rooms and parking spaces are booked one at a time. */
export function SectionQuantity({
  date,
  organization: { timezoneId },
  resource,
  value,
  isDisabled,
  onChange,
}: {
  /** Of the booking: some places may be rented that day. */
  date: number;
  organization: Pick<Organization, 'timezoneId'>;
  resource: Resource;
  value: number | undefined;
  isDisabled: boolean;
  onChange: (quantity: number) => void;
}) {
  const intl = useIntl();
  if (resource.type === 'parkingLot' || resource.type === 'room') return null;
  const dateObject = getDateObjectFromInTimezone({ date, timezoneId });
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
        value={value ?? 1}
        valueMin={1}
        // To the stepper 0 would be no limit at all.
        valueMax={Math.max(1, (resource.capacity ?? 1) - rented)}
        isDisabled={isDisabled}
        onValueChange={onChange}
      />
    </SectionGroup>
  );
}
