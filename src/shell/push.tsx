import { useEffect, useEffectEvent, useRef } from 'react';

import { useIntl } from '#/components/intl';
import { build } from '#/device/build';
import {
  getDeviceToken,
  onDeviceTokenChange,
  onForegroundMessage,
  requestNotificationPermission,
  scheduleNotification,
  setUpNotifications,
} from '#/device/push';

import { useRefetchMoved } from './families';
import { useQuietFetchers } from './fetchers';
import { getMoves, getPayloadAction, type PushAction } from './push-actions';
import { useAccountOnboardingSuccess, useAccountUserId } from './queries';

export function MiddlewareFCMSyncNative() {
  const userId = useAccountUserId();
  const isOnboarded = useAccountOnboardingSuccess();
  const refetchMoved = useRefetchMoved();
  const refetch = useEffectEvent((action: PushAction | undefined) => refetchMoved(getMoves(action)));

  useEffect(() => {
    setUpNotifications();
    return onForegroundMessage((message) => {
      if (__DEV__) console.info('FCM message received:', JSON.stringify(message.data));
      refetch(getPayloadAction(message.data));
      if (!message.notification) return;
      scheduleNotification(message).catch((error: unknown) => console.warn('Notification not shown:', error));
    });
  }, []);

  return userId && isOnboarded ? <FCMToken key={userId} /> : null;
}

function FCMToken() {
  const { locale } = useIntl();
  const { fetchNetworkPut } = useQuietFetchers();
  const sentToken = useRef('');

  const sendToken = useEffectEvent(async (deviceToken: string) => {
    // Phones also report the token that the app has just requested.
    if (deviceToken === sentToken.current) return;
    sentToken.current = deviceToken;
    try {
      await fetchNetworkPut('/notifications/v1.0/device_token', {
        deviceToken,
        firebaseProjectId: build.firebaseProjectId,
        locale,
      });
    } catch (error) {
      console.warn('The device could not be registered:', error);
    }
  });

  useEffect(() => {
    let isMounted = true;
    let stopFollowing = () => {};
    const register = async () => {
      const isAllowed = await requestNotificationPermission();
      if (!isAllowed || !isMounted) return;
      stopFollowing = onDeviceTokenChange((token) => {
        console.info('FCM new TokenRefresh is ready:');
        void sendToken(token);
      });
      const token = await getDeviceToken();
      console.info('FCM token is ready.');
      if (isMounted) await sendToken(token);
    };
    register().catch((error: unknown) => console.warn('FCM token rejected:', error));
    return () => {
      isMounted = false;
      stopFollowing();
    };
  }, []);
  return null;
}
