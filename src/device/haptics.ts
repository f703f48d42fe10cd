import { notificationAsync, NotificationFeedbackType, selectionAsync } from 'expo-haptics';

export function playSuccessHaptic() {
  notificationAsync(NotificationFeedbackType.Success).catch(ignore);
}

export function playSelectionHaptic() {
  selectionAsync().catch(ignore);
}

// Phones without a vibration motor throw.
function ignore() {}
