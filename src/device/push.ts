import * as Notifications from 'expo-notifications';

import { appInfo } from './app-info';

export type PushMessage = {
  messageId?: string | null;
  notification?: { title?: string | null; body?: string | null } | null;
  data?: Record<string, unknown>;
};

const CHANNEL = 'fcm_default_notification_channel';

export function setUpNotifications() {
  Notifications.setNotificationChannelAsync(CHANNEL, {
    name: 'Default',
    // The default sound plays without `sound`. Expo takes any name, even "default", for a file of the app.
    importance: Notifications.AndroidImportance.HIGH,
    enableVibrate: true,
  }).catch((error: unknown) => console.warn('Notification channel not created:', error));

  Notifications.setNotificationHandler({
    // Platform messages are hidden here: the app shows them again as its own notifications.
    handleNotification: async ({ request }) => {
      const isShown = !getRemoteMessage(request.trigger);
      return {
        shouldShowBanner: isShown,
        shouldShowList: isShown,
        shouldPlaySound: isShown,
        shouldSetBadge: false,
      };
    },
  });
}

export function onForegroundMessage(listener: (message: PushMessage) => void): () => void {
  const subscription = Notifications.addNotificationReceivedListener(({ request: { trigger } }) => {
    // The app's own notifications arrive here too, without a message.
    const message = getRemoteMessage(trigger);
    if (message) listener(message);
  });
  return () => subscription.remove();
}

export async function scheduleNotification({ messageId, notification, data }: PushMessage) {
  await Notifications.scheduleNotificationAsync({
    identifier: messageId ?? undefined,
    content: { title: notification?.title, body: notification?.body, data, sound: 'default' },
    trigger: {
      type: Notifications.SchedulableTriggerInputTypes.TIME_INTERVAL,
      // `isTriggerToFollow` recognises these notifications by this second.
      seconds: 1,
      repeats: false,
      channelId: CHANNEL,
    },
  });
}

export async function getInitialMessage(): Promise<PushMessage | undefined> {
  const response = Notifications.getLastNotificationResponse();
  return response ? takeTappedMessage(response) : undefined;
}

export function onNotificationTap(listener: (message: PushMessage) => void): () => void {
  const subscription = Notifications.addNotificationResponseReceivedListener((response) => {
    const message = takeTappedMessage(response);
    if (message) listener(message);
  });
  return () => subscription.remove();
}

/**
 * Required since Android 13 (API level 33). Expo's request waits for other permission dialogs:
 * the phone refuses two at once, and loses the answer to the first.
 */
export async function requestNotificationPermission(): Promise<boolean> {
  return appInfo.apiLevel < 33 || (await Notifications.requestPermissionsAsync()).granted;
}

let deletion: Promise<void> | undefined;

export function endNotifications() {
  // What is shown already is the member's, too.
  Notifications.dismissAllNotificationsAsync().catch((error: unknown) =>
    console.warn('Notifications not removed:', error),
  );
  deletion = Notifications.unregisterForNotificationsAsync().catch((error: unknown) =>
    console.warn('Device token not deleted:', error),
  );
}

export async function getDeviceToken(): Promise<string> {
  await deletion;
  return String((await Notifications.getDevicePushTokenAsync()).data);
}

export function onDeviceTokenChange(listener: (token: string) => void): () => void {
  const subscription = Notifications.addPushTokenListener(({ data }) => listener(String(data)));
  return () => subscription.remove();
}

let badgeCount = 0;

export function setBadgeCount(count: number) {
  // Setting 0 removes all notifications, which must not happen at each start.
  if (count === badgeCount) return;
  badgeCount = count;
  Notifications.setBadgeCountAsync(count).catch((error: unknown) => console.warn('Badge not set:', error));
}

function getRemoteMessage(trigger: Notifications.NotificationTrigger): PushMessage | undefined {
  return trigger && 'remoteMessage' in trigger ? trigger.remoteMessage : undefined;
}

function takeTappedMessage({
  actionIdentifier,
  notification,
}: Notifications.NotificationResponse): PushMessage | undefined {
  // Otherwise the next start would open it again, even much later.
  Notifications.clearLastNotificationResponse();
  const { content, trigger } = notification.request;
  if (actionIdentifier !== Notifications.DEFAULT_ACTION_IDENTIFIER || !isTriggerToFollow(trigger))
    return undefined;
  return { data: { ...getRemoteMessage(trigger)?.data, ...content.data } };
}

// True for messages shown by the system, or shown again by the app.
function isTriggerToFollow(trigger: Notifications.NotificationTrigger): boolean {
  if (!trigger) return true;
  if (!('type' in trigger)) return false;
  return (
    trigger.type === 'push' || (trigger.type === 'timeInterval' && trigger.seconds === 1 && !trigger.repeats)
  );
}
