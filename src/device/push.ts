import * as Notifications from 'expo-notifications';
import { PermissionsAndroid } from 'react-native';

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
    importance: Notifications.AndroidImportance.HIGH,
    sound: 'default',
    enableVibrate: true,
  }).catch((error: unknown) => console.warn('Notification channel not created:', error));

  Notifications.setNotificationHandler({
    // A message from the platform is shown again as a notification of the app's own, so not here as well.
    handleNotification: async ({ request }) => {
      const isShown = !isFromPlatform(request.trigger);
      return { shouldShowBanner: isShown, shouldShowList: isShown, shouldPlaySound: isShown, shouldSetBadge: false };
    },
  });
}

export function onForegroundMessage(listener: (message: PushMessage) => void): () => void {
  const subscription = Notifications.addNotificationReceivedListener(({ request }) => {
    if (!isFromPlatform(request.trigger)) return;
    const { title, body } = request.content;
    listener({
      messageId: request.identifier,
      notification: title || body ? { title, body } : null,
      data: dataOf(request),
    });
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
  if (!response || !isTapToFollow(response)) return undefined;
  Notifications.clearLastNotificationResponse();
  return { data: dataOf(response.notification.request) };
}

export function onNotificationTap(listener: (message: PushMessage) => void): () => void {
  const subscription = Notifications.addNotificationResponseReceivedListener((response) => {
    if (isTapToFollow(response)) listener({ data: dataOf(response.notification.request) });
  });
  return () => subscription.remove();
}

/** Before this level of the system no permission is needed to post notifications. */
export async function requestNotificationPermission(): Promise<boolean> {
  if (appInfo.apiLevel < 33) return true;
  const answer = await PermissionsAndroid.request('android.permission.POST_NOTIFICATIONS');
  return answer === PermissionsAndroid.RESULTS.GRANTED;
}

export async function getDeviceToken(): Promise<string> {
  return String((await Notifications.getDevicePushTokenAsync()).data);
}

export function onDeviceTokenChange(listener: (token: string) => void): () => void {
  const subscription = Notifications.addPushTokenListener(({ data }) => listener(String(data)));
  return () => subscription.remove();
}

export function setBadgeCount(count: number) {
  Notifications.setBadgeCountAsync(count).catch((error: unknown) => console.warn('Badge not set:', error));
}

function isFromPlatform(trigger: Notifications.NotificationTrigger): boolean {
  return trigger !== null && 'type' in trigger && trigger.type === 'push';
}

// Taps count on the notification itself, not on a button of it, and for messages of the platform or their copies.
function isTapToFollow({ actionIdentifier, notification }: Notifications.NotificationResponse): boolean {
  const { trigger } = notification.request;
  if (actionIdentifier !== Notifications.DEFAULT_ACTION_IDENTIFIER) return false;
  if (!trigger || isFromPlatform(trigger)) return true;
  return 'type' in trigger && trigger.type === 'timeInterval' && trigger.seconds === 1 && !trigger.repeats;
}

// The data of a message that the system itself showed arrives with the trigger, not with the content.
function dataOf({ content, trigger }: Notifications.NotificationRequest): Record<string, unknown> {
  const remote = trigger && 'remoteMessage' in trigger ? trigger.remoteMessage?.data : undefined;
  return { ...remote, ...content.data };
}
