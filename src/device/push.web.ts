import type * as Phone from './push';

type PushMessage = Phone.PushMessage;

const TOKEN_KEY = 'demo-device-token';
const messageListeners = new Set<(message: PushMessage) => void>();
const tapListeners = new Set<(message: PushMessage) => void>();
let channel: EventSource | undefined;

export const setUpNotifications: typeof Phone.setUpNotifications = () => {};

export const onForegroundMessage: typeof Phone.onForegroundMessage = (listener) => {
  messageListeners.add(listener);
  return () => messageListeners.delete(listener);
};

export const scheduleNotification: typeof Phone.scheduleNotification = async (message) => {
  setTimeout(() => showBanner(message), 1000);
};

export const getInitialMessage: typeof Phone.getInitialMessage = async () => undefined;

export const onNotificationTap: typeof Phone.onNotificationTap = (listener) => {
  tapListeners.add(listener);
  return () => tapListeners.delete(listener);
};

export const requestNotificationPermission: typeof Phone.requestNotificationPermission = async () => true;

export const getDeviceToken: typeof Phone.getDeviceToken = async () => {
  const token = sessionStorage.getItem(TOKEN_KEY) ?? crypto.randomUUID();
  sessionStorage.setItem(TOKEN_KEY, token);
  if (!channel) {
    channel = new EventSource(`/demo/push?deviceToken=${token}`);
    channel.onmessage = ({ data }: MessageEvent<string>) => {
      // In the background, phones show messages themselves.
      if (document.visibilityState === 'hidden') return;
      const message = JSON.parse(data) as PushMessage;
      for (const listener of messageListeners) listener(message);
    };
  }
  return token;
};

export const endNotifications: typeof Phone.endNotifications = () => {
  sessionStorage.removeItem(TOKEN_KEY);
  channel?.close();
  channel = undefined;
};

export const onDeviceTokenChange: typeof Phone.onDeviceTokenChange = () => () => {};

export const setBadgeCount: typeof Phone.setBadgeCount = (count) => {
  document.documentElement.dataset.badgeCount = String(count);
};

function showBanner(message: PushMessage) {
  document.querySelector('.notification')?.remove();
  const banner = document.createElement('button');
  banner.className = 'notification';
  banner.style.cssText =
    'position:fixed;top:8px;left:8px;right:8px;z-index:1000;padding:12px 16px;border:0;border-radius:16px;' +
    'background:#303034;color:#fff;font:14px sans-serif;text-align:start;box-shadow:0 2px 8px #0006';
  const title = document.createElement('b');
  title.textContent = message.notification?.title ?? '';
  banner.append(title, document.createElement('br'), message.notification?.body ?? '');
  const timer = setTimeout(() => banner.remove(), 8000);
  banner.onclick = () => {
    clearTimeout(timer);
    banner.remove();
    for (const listener of tapListeners) listener({ data: message.data });
  };
  document.body.append(banner);
}
