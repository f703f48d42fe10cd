import { useState } from 'react';
import type { GestureResponderEvent, PressableProps } from 'react-native';

import { isSecondTap } from '#/device/double-tap';

import { useLinkTo } from './navigation';

export type Pressing = { onPress?: () => void; href?: string };

/** `href` is a path of the app; `openOutside` gets any other address. */
export function usePress(
  { onPress, href }: Pressing,
  { openOutside }: { openOutside?: (address: string) => unknown } = {},
): (() => void) | undefined {
  const linkTo = useLinkTo();
  if (!onPress && !href) return undefined;
  return () => {
    onPress?.();
    if (!href) return;
    if (openOutside && !href.startsWith('/suite')) openOutside(href);
    else linkTo(href);
  };
}

/** Offers the long press as an action, too, to switch access and screen readers. */
export function longPress(act: (() => void) | undefined): PressableProps | undefined {
  // Not `act` itself: it may have an optional argument, and would take the event for it.
  return (
    act && {
      onLongPress: () => act(),
      accessibilityActions: [{ name: 'longpress' }],
      onAccessibilityAction: () => act(),
    }
  );
}

// Without the second taps of double taps.
let tapCount = 0;

/** Tells a double tap's second tap if it hits what the first one has opened in the same place. */
export function useIsStrayTap(): (event: GestureResponderEvent) => boolean {
  const [countBefore] = useState(() => tapCount);
  return (event) => {
    if (isSecondTap(event)) return countBefore === tapCount;
    tapCount += 1;
    return false;
  };
}
