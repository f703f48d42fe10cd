import type { ViewStyle } from 'react-native';

export const cardShadow: ViewStyle = { elevation: 1 };
