import { notificationAsync, NotificationFeedbackType, selectionAsync } from 'expo-haptics';

/** A payment or purchase has gone through, a door has opened. */
export function playSuccessHaptic() {
  notificationAsync(NotificationFeedbackType.Success).catch(ignore);
}

/** The light tick of a like. */
export function playSelectionHaptic() {
  selectionAsync().catch(ignore);
}

// Phones without a vibration motor refuse.
function ignore() {}
