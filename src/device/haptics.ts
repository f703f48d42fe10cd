import { notificationAsync, NotificationFeedbackType, selectionAsync } from 'expo-haptics';

/** For a completed payment or purchase, or an opened door. */
export function playSuccessHaptic() {
  notificationAsync(NotificationFeedbackType.Success).catch(ignore);
}

/** The light tick of a like. */
export function playSelectionHaptic() {
  selectionAsync().catch(ignore);
}

// Phones without a vibration motor throw.
function ignore() {}
