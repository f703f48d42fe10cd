import { notificationAsync, NotificationFeedbackType, selectionAsync } from 'expo-haptics';

/** For a success, such as a payment or an opened door. */
export function playSuccessHaptic() {
  notificationAsync(NotificationFeedbackType.Success).catch(ignore);
}

/** A light tick, as for a like. */
export function playSelectionHaptic() {
  selectionAsync().catch(ignore);
}

// Phones without a vibration motor throw.
function ignore() {}
