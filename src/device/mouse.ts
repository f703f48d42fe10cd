import type { ComponentRef } from 'react';
import type { View } from 'react-native';

/** `distance` is above 0 when the wheel turns towards the member. */
type WheelTurn = { x: number; y: number; distance: number };

export function useMouse(_view: ComponentRef<typeof View> | null, _onWheel: (turn: WheelTurn) => void) {}
