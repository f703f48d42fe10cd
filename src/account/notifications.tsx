import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ButtonFull } from '#/components/list-buttons';
import { ListItemSwitch } from '#/components/list-items';
import { PageBodyQuery } from '#/components/page-query';
import { useFailureAlert } from '#/components/task';
import type { Message } from '#/rules/intl';

import { AccountPage, AccountPageSections } from './account-page';
import { useOpenSettings } from './open-settings';
import { useNotificationPreferences } from './queries';

export function PageAccountNotifications() {
  const intl = useIntl();
  return (
    <AccountPage
      page="Account Notifications"
      titleText={intl.formatMessage({ id: 'NAidKb', defaultMessage: 'Notifications' })}
    >
      {() => <PageBody />}
    </AccountPage>
  );
}

function PageBody() {
  const intl = useIntl();
  const tellFailure = useFailureAlert('The notification preference was not saved:');
  const { query, changePreference } = useNotificationPreferences();
  const preferences = query.data;
  return (
    <AccountPageSections>
      <SectionGroup header={intl.formatMessage({ id: 'AdAi3x', defaultMessage: 'Emails' })}>
        {preferences ? (
          kinds.map(({ key, label }) => {
            const isOn = preferences[key] === true;
            return (
              <ListItemSwitch
                key={key}
                label={intl.formatMessage(label)}
                isChecked={isOn}
                onChange={() => void changePreference(key, !isOn).catch(tellFailure)}
              />
            );
          })
        ) : (
          <PageBodyQuery query={query} errorText={{ id: 'YJX+r0', defaultMessage: "Couldn't load" }} />
        )}
      </SectionGroup>
      <SectionPushNotifications />
    </AccountPageSections>
  );
}

function SectionPushNotifications() {
  const intl = useIntl();
  const label = intl.formatMessage({ id: 'Awq32I', defaultMessage: 'Push notifications' });
  const openSettings = useOpenSettings();
  return (
    <SectionGroup header={label}>
      <ButtonFull isSmallAndroid label={label} onPress={() => void openSettings()} />
    </SectionGroup>
  );
}

const kinds: { key: string; label: Message }[] = [
  { key: 'bookingInvitations', label: { id: 'Y7rIW9', defaultMessage: 'Booking invitations' } },
  { key: 'bookingStarts', label: { id: 'nY+W+S', defaultMessage: 'Booking start reminders' } },
  { key: 'bookingEnds', label: { id: 'gwC2FX', defaultMessage: 'Booking end reminders' } },
  { key: 'subscriptionUpdates', label: { id: 'ajHHgb', defaultMessage: 'Subscription updates' } },
  { key: 'communityRequests', label: { id: 'm73rgR', defaultMessage: 'Community requests' } },
  { key: 'creditsUpdates', label: { id: 'IqzihG', defaultMessage: 'Credit updates by admin' } },
  { key: 'feedPostCreated', label: { id: 'Qwaae7', defaultMessage: 'New feed posts' } },
  { key: 'feedCommentCreated', label: { id: 'GwFYp+', defaultMessage: 'Feed comments' } },
  { key: 'eventStarts', label: { id: 'lpkq0u', defaultMessage: 'Event reminders' } },
  { key: 'eventCanceled', label: { id: 'pYcxYr', defaultMessage: 'Events canceled' } },
  { key: 'visitorCheckedIn', label: { id: 'nsd5cy', defaultMessage: 'Visitor check-ins' } },
  { key: 'visitorRequested', label: { id: 'ZM6bX6', defaultMessage: 'Visit requests' } },
  { key: 'supportTicketCreated', label: { id: '1VDG3+', defaultMessage: 'New support tickets' } },
  { key: 'supportTicketCommented', label: { id: 'zm+Y3q', defaultMessage: 'Support ticket comments' } },
  { key: 'supportTicketUpdated', label: { id: 'Mx3b8I', defaultMessage: 'Support ticket updates' } },
  { key: 'chatMessageCreated', label: { id: 'SCYmnE', defaultMessage: 'Chat messages' } },
];
