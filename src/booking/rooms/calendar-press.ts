import { useIntl } from '#/components/intl';
import { useNavigation } from '#/components/navigation';
import { alertError } from '#/device/alerts';
import { playSelectionHaptic } from '#/device/haptics';
import type { Resource } from '#/rules/records/resources';
import { getCalendarPress, type CalendarAxisXItem } from '#/rules/room-calendar';
import { useOrganization, useRoleType } from '#/shell/location-loader';
import { useMemberAction } from '#/shell/member-action';

export function useCalendarPress(rooms: Resource[]) {
  const intl = useIntl();
  const navigation = useNavigation();
  const organization = useOrganization();
  const membershipRoleType = useRoleType();
  const book = useMemberAction(
    (roomId: string, times: { initialTimeFromMsec: number; initialTimeToMsec: number }) => {
      // After a sign-in the room may have other prices, or be hidden.
      const resource = rooms.find(({ id }) => id === roomId);
      if (!resource) return;
      navigation.navigate('ModalOrganizationBookingCreate', {
        ...times,
        membershipRoleType,
        organization,
        resource,
      });
    },
  );

  return (item: CalendarAxisXItem, dateSelectedMsec: number) => {
    const press = getCalendarPress({ item, dateSelectedMsec, nowTimestamp: Date.now() });
    if ('alert' in press) {
      alertError({
        title: intl.formatMessage({ id: 'alert-error-title', defaultMessage: 'Error' }),
        text: intl.formatMessage(press.alert),
      });
      return;
    }
    playSelectionHaptic();
    book(item.room.id, press);
  };
}
