import type { ComponentRef } from 'react';
import type { View } from 'react-native';

/** Where in the view the wheel was turned, and how far: above 0 towards the member. */
type WheelTurn = { x: number; y: number; distance: number };

/** Mouse support for a view with gestures. Phones have none. */
export function useMouse(_view: ComponentRef<typeof View> | null, _onWheel: (turn: WheelTurn) => void) {}
