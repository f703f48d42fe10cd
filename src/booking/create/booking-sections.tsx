import humanizeDuration from 'humanize-duration';
import type { ComponentProps } from 'react';

import { ListItemInput, Textarea } from '#/components/fields';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ListItemLabelValue, ListItemStepper } from '#/components/list-items';
import { TextUniversalSubheadSecondary } from '#/components/texts';
import { is24HoursInMinutes } from '#/rules/availability';
import type { BookingRange } from '#/rules/booking-range';
import {
  formatDateTimeRange,
  formatToday,
  getDateTimeConfig,
  getDateWithMonthLongConfig,
  getHumanizeTimeConfig,
  isDateToday,
} from '#/rules/date-texts';
import { getDateObjectFromInTimezone, type Instant } from '#/rules/dates';
import type { AppIntl } from '#/rules/intl';
import type { Organization } from '#/rules/records/locations';
import type { Resource } from '#/rules/records/resources';
import { displayResourceLocation, getResourceAssignedCapacityInDate } from '#/rules/resources';
import { useNow } from '#/shell/clock';

import type { BookingForm } from './booking-form';
import { TimeRangePickers } from './time-pickers';

export function SectionResource({
  organization,
  resource,
  title,
  onTitleChange,
}: {
  organization: Organization;
  resource: Resource;
  title: string;
  onTitleChange?: (title: string) => void;
}) {
  const intl = useIntl();
  const label = intl.formatMessage({ id: '9a9+ww', defaultMessage: 'Title' });
  if (resource.type === 'room' && !onTitleChange) return null;
  return (
    <SectionGroup>
      {resource.type === 'room' ? (
        <ListItemInput
          isPaddingLeftAndroid
          label={label}
          placeholder={label}
          value={title}
          onChange={onTitleChange}
        />
      ) : (
        <TextUniversalSubheadSecondary isPaddingLeftAndroid>
          {displayResourceLocation({ title: resource.title, organization })}
        </TextUniversalSubheadSecondary>
      )}
    </SectionGroup>
  );
}

export function SectionMemo({ value, onChange }: { value: string; onChange: (memo: string) => void }) {
  const intl = useIntl();
  const label = intl.formatMessage({ id: 'D5NqQO', defaultMessage: 'Memo' });
  return (
    <SectionGroup>
      <Textarea
        iconLeftNameAndroid="notes"
        label={label}
        placeholder={label}
        numberOfLines={1}
        value={value}
        textHelperAndroid={intl.formatMessage({
          id: 'cTw2OJ',
          defaultMessage: 'Visible to you and administrators.',
        })}
        onChange={onChange}
      />
    </SectionGroup>
  );
}

export function SectionTime({ form }: { form: BookingForm }) {
  const intl = useIntl();
  const now = useNow();
  const { change, limits, organization, resource, values } = form;
  const { start, end } = values.range;
  const { timezoneId } = organization;
  const isWholeDay = is24HoursInMinutes(resource.minimumTime);
  if (isWholeDay && resource.type !== 'equipment' && resource.type !== 'room') {
    return (
      <SectionGroup>
        <TextUniversalSubheadSecondary isPaddingLeftAndroid>
          {formatDateTimeRange(intl, start, end, getDateTimeConfig(timezoneId))}
        </TextUniversalSubheadSecondary>
      </SectionGroup>
    );
  }

  return (
    <SectionGroup
      header={intl.formatMessage({ id: 'ug01Mk', defaultMessage: 'Time' })}
      footer={getDurationText(intl, values.range)}
    >
      <ListItemLabelValue
        iconLeftNameAndroid="event"
        label={intl.formatMessage({ id: 'P7PLVj', defaultMessage: 'Date' })}
        value={
          isDateToday({ date: start, intl, timezoneId }, now)
            ? formatToday({ intl })
            : intl.formatDate(start, getDateWithMonthLongConfig(timezoneId))
        }
      />
      <TimeRangePickers
        range={values.range}
        limits={limits}
        minuteInterval={resource.bookingStepMinutes}
        timezoneId={timezoneId}
        isStartDisabled={isWholeDay}
        isEndDisabled={isWholeDay}
        onChange={(range) => change({ range })}
      />
    </SectionGroup>
  );
}

export function getDurationText(intl: AppIntl, { start, end }: BookingRange): string {
  return intl.formatMessage(
    { id: 'rZz9fQ', defaultMessage: 'The selected duration is {duration}.' },
    { duration: humanizeDuration(end - start, getHumanizeTimeConfig(intl.locale)) },
  );
}

/** Rooms and parking spaces are booked singly. */
export function SectionQuantity(props: ComponentProps<typeof ListItemQuantity>) {
  const { type } = props.resource;
  return type === 'parkingLot' || type === 'room' ? null : (
    <SectionGroup>
      <ListItemQuantity {...props} />
    </SectionGroup>
  );
}

export function ListItemQuantity({
  date,
  organization: { timezoneId },
  resource,
  value = 1,
  isDisabled,
  onChange,
}: {
  date: Instant;
  organization: Pick<Organization, 'timezoneId'>;
  resource: Resource;
  value: number | undefined;
  isDisabled?: boolean;
  onChange: (quantity: number) => void;
}) {
  const intl = useIntl();
  const dateObject = getDateObjectFromInTimezone({ date, timezoneId });
  const rented = getResourceAssignedCapacityInDate(resource, dateObject, timezoneId);
  return (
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
      value={value}
      valueMin={1}
      // 0 would mean no maximum.
      valueMax={Math.max(1, (resource.capacity ?? 1) - rented)}
      isDisabled={isDisabled}
      onValueChange={onChange}
    />
  );
}
