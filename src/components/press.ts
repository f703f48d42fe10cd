import type { PressableProps } from 'react-native';

import { useLinkTo } from './navigation';

/** A press calls `onPress`, then opens `href`. */
export type Pressing = { onPress?: () => void; href?: string };

/**
 * Returns the press handler of the kit's controls, `undefined` if there is nothing to do. `href` is a path of
 * the app; `openOutside`, if given, gets any other address.
 */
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

/** A long press that switch access and screen readers find among the actions. */
export function longPress(act: (() => void) | undefined): PressableProps | undefined {
  // `act` must not get the event.
  return (
    act && {
      onLongPress: () => act(),
      accessibilityActions: [{ name: 'longpress' }],
      onAccessibilityAction: () => act(),
    }
  );
}
