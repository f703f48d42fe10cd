import { notificationAsync, NotificationFeedbackType } from 'expo-haptics';

/** A payment or purchase has gone through, a door has opened. */
export function playSuccessHaptic() {
  notificationAsync(NotificationFeedbackType.Success).catch(ignore);
}

// Phones without a vibration motor refuse.
function ignore() {}
