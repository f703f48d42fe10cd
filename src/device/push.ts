import * as Notifications from 'expo-notifications';

import { appInfo } from './app-info';

/** A push message, or the content of a notification that the member tapped. */
export type PushMessage = {
  messageId?: string | null;
  notification?: { title?: string | null; body?: string | null } | null;
  data?: Record<string, unknown>;
};

const CHANNEL = 'fcm_default_notification_channel';

/** Creates the channel and says how notifications look while the app is open. */
export function setUpNotifications() {
  Notifications.setNotificationChannelAsync(CHANNEL, {
    name: 'Default',
    // With the phone's usual sound: one with a name would be looked for among the app's own, and missed.
    importance: Notifications.AndroidImportance.HIGH,
    enableVibrate: true,
  }).catch((error: unknown) => console.warn('Notification channel not created:', error));

  Notifications.setNotificationHandler({
    // A message from the platform is shown again as a notification of the app's own, so not here as well.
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
    // The app's own notifications are announced here too, but bring no message.
    const message = getRemoteMessage(trigger);
    if (message) listener(message);
  });
  return () => subscription.remove();
}

/** Shows a notification a second from now. */
export async function scheduleNotification({ messageId, notification, data }: PushMessage) {
  await Notifications.scheduleNotificationAsync({
    identifier: messageId ?? undefined,
    content: { title: notification?.title, body: notification?.body, data, sound: 'default' },
    trigger: {
      type: Notifications.SchedulableTriggerInputTypes.TIME_INTERVAL,
      seconds: 1,
      repeats: false,
      channelId: CHANNEL,
    },
  });
}

/** The message whose tap started the app. */
export async function getInitialMessage(): Promise<PushMessage | undefined> {
  const response = Notifications.getLastNotificationResponse();
  return response ? takeTap(response) : undefined;
}

export function onNotificationTap(listener: (message: PushMessage) => void): () => void {
  const subscription = Notifications.addNotificationResponseReceivedListener((response) => {
    const message = takeTap(response);
    if (message) listener(message);
  });
  return () => subscription.remove();
}

/**
 * Before this level of the system no permission is needed to post notifications. It waits while another is asked for: the
 * phone refuses a second question at once, and loses the answer to the first.
 */
export async function requestNotificationPermission(): Promise<boolean> {
  return appInfo.apiLevel < 33 || (await Notifications.requestPermissionsAsync()).granted;
}

let deletion: Promise<void> | undefined;

/** No message for the last token is shown from now on. The next one who asks gets a new token. */
export function deleteDeviceToken() {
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
  // Zero takes every notification off the phone: right after the last one was seen, not at each start.
  if (count === badgeCount) return;
  badgeCount = count;
  Notifications.setBadgeCountAsync(count).catch((error: unknown) => console.warn('Badge not set:', error));
}

function getRemoteMessage(trigger: Notifications.NotificationTrigger): PushMessage | undefined {
  return trigger && 'remoteMessage' in trigger ? trigger.remoteMessage : undefined;
}

/** The message of a tap that is to be followed. */
function takeTap({
  actionIdentifier,
  notification,
}: Notifications.NotificationResponse): PushMessage | undefined {
  // The last tap stays there for the next start of the app's screens, which can come long after it.
  Notifications.clearLastNotificationResponse();
  const { content, trigger } = notification.request;
  if (actionIdentifier !== Notifications.DEFAULT_ACTION_IDENTIFIER || !isTriggerToFollow(trigger))
    return undefined;
  return { data: { ...getRemoteMessage(trigger)?.data, ...content.data } };
}

// Messages that the system has shown, and those that the app has shown again.
function isTriggerToFollow(trigger: Notifications.NotificationTrigger): boolean {
  if (!trigger) return true;
  if (!('type' in trigger)) return false;
  return (
    trigger.type === 'push' || (trigger.type === 'timeInterval' && trigger.seconds === 1 && !trigger.repeats)
  );
}
