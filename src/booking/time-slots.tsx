import { StyleSheet, View } from 'react-native';

import { ButtonRound } from '#/components/buttons';
import { useIntl } from '#/components/intl';
import { SectionGroupTransparent } from '#/components/layout';
import { ChipAndroid } from '#/components/list-items';
import { hasMembershipInNetwork } from '#/rules/access';
import { is24HoursInMinutes, type SlotAvailable } from '#/rules/availability';
import { getTimeConfig } from '#/rules/date-texts';

import type { PricingInputs } from './pricing';
import { getPaymentOptions } from './resource-prices';

export function SectionTimeSlots({
  slots,
  timezoneId,
  onPageBookingsCreateOpen,
  ...place
}: PricingInputs & {
  slots: SlotAvailable[];
  timezoneId?: string;
  onPageBookingsCreateOpen: (times: { initialTimeFromMsec: number; initialTimeToMsec: number }) => void;
}) {
  const intl = useIntl();
  const bookingLabel = useBookingLabel(place);
  const isWholeDay = is24HoursInMinutes(place.resource.minimumTime);
  return (
    <SectionGroupTransparent
      isPaddingLeftAndroid
      header={isWholeDay ? undefined : intl.formatMessage({ id: 'ug01Mk', defaultMessage: 'Time' })}
    >
      <View style={[styles.slots, !isWholeDay && styles.indented]}>
        {slots.map(({ startDate, endDate }) => {
          const book = () =>
            onPageBookingsCreateOpen({
              initialTimeFromMsec: startDate.getTime(),
              initialTimeToMsec: endDate.getTime(),
            });
          return (
            <View key={startDate.toISOString()} style={[styles.slot, isWholeDay && styles.wholeDay]}>
              {isWholeDay ? (
                <ButtonRound label={bookingLabel} onPress={book} />
              ) : (
                <ChipAndroid
                  label={intl.formatTime(startDate, getTimeConfig(timezoneId))}
                  style={styles.time}
                  onPress={book}
                />
              )}
            </View>
          );
        })}
      </View>
    </SectionGroupTransparent>
  );
}

function useBookingLabel({ membershipRoleType, organization, resource }: PricingInputs): string {
  const intl = useIntl();
  const isInNetwork = hasMembershipInNetwork(membershipRoleType);
  const { plans, ...prices } = getPaymentOptions({ isInNetwork, organization, resource });
  if (!plans) return intl.formatMessage({ id: 'bv2X6I', defaultMessage: 'Book' });
  return Object.values(prices).includes(true)
    ? intl.formatMessage({ id: 'XBaU7o', defaultMessage: 'Book or subscribe' })
    : intl.formatMessage({ id: 'gczcC5', defaultMessage: 'Subscribe' });
}

const styles = StyleSheet.create({
  slots: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: 12 },
  // Width of the icon column above, with its gap.
  indented: { marginStart: 56 },
  slot: { margin: 4 },
  // Fits the longest English time, to align the times in columns.
  time: { minWidth: 92, justifyContent: 'center' },
  wholeDay: { flex: 1 },
});
