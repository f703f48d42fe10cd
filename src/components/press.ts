import type { PressableProps } from 'react-native';

import { useLinkTo } from './navigation';

/** What a press does: `onPress` first, then `href`. */
export type Pressing = { onPress?: () => void; href?: string };

/**
 * The one way a control of the kit answers a press; nothing when there is nothing to do.
 * `href` is a path of the app. Any other address goes to `openOutside`, where there is one.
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

/** For a pressable. Switches and screen readers, which can't hold a finger down, find it among the actions. */
export function longPress(act: (() => void) | undefined): PressableProps | undefined {
  // The touch event stays here, as with a press.
  return (
    act && {
      onLongPress: () => act(),
      accessibilityActions: [{ name: 'longpress' }],
      onAccessibilityAction: () => act(),
    }
  );
}
