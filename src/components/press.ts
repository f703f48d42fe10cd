import type { PressableProps } from 'react-native';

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
