import type { ViewStyle } from 'react-native';

/** The shadow that Android draws for an elevation of 1. */
export const cardShadow: ViewStyle = { boxShadow: '0px 1px 1px rgba(0, 0, 0, 0.24)' };
