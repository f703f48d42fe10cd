import { useEffect, useRef } from 'react';
import type { GestureResponderEvent, PressableProps } from 'react-native';

import { isInLastPlace } from '#/device/press-place';

import { useLinkTo } from './navigation';

export type Pressing = { onPress?: () => void; href?: string };

type Press = (event?: GestureResponderEvent) => void;

/** `href` is a path of the app; `openOutside` gets any other address. */
export function usePress(
  { onPress, href }: Pressing,
  { openOutside }: { openOutside?: (address: string) => unknown } = {},
): Press | undefined {
  const linkTo = useLinkTo();
  const press = () => {
    onPress?.();
    if (!href) return;
    if (openOutside && !href.startsWith('/suite')) openOutside(href);
    else linkTo(href);
  };
  return useMeantPress(onPress || href ? press : undefined);
}

/** `usePress` without links: works outside the navigator, too, as on the page after a crash. */
export function useMeantPress(onPress: (() => void) | undefined): Press | undefined {
  const shownAt = useRef(0);
  useEffect(() => {
    shownAt.current = Date.now();
  }, []);
  if (!onPress) return undefined;
  return (event) => {
    // The second tap of a double tap was meant for what stood here before.
    if (event && isInLastPlace(event) && Date.now() - shownAt.current < 500) return;
    // From its first press on, quick taps are meant for this control.
    shownAt.current = 0;
    onPress();
  };
}

/** Offers the long press as an action, too, to switch access and screen readers. */
export function longPress(act: (() => void) | undefined): Omit<PressableProps, 'onPress'> | undefined {
  // Not `act` itself: it may have an optional argument, and would take the event for it.
  return (
    act && {
      onLongPress: () => act(),
      accessibilityActions: [{ name: 'longpress' }],
      onAccessibilityAction: () => act(),
    }
  );
}
