import type { ViewStyle } from 'react-native';

/** The shadow of a card that lies on the page. */
export const cardShadow: ViewStyle = { elevation: 1 };
