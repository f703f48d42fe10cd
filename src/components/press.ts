import { openURLWithSystem } from '#/device/open-address';

import { useLinkTo } from './navigation';

/** What a press does: `onPress` first, then `href`. */
export type Pressing = { onPress?: () => void; href?: string };

/**
 * The one way a control of the kit answers a press; nothing when there is nothing to do.
 * `href` is a path of the app. Where `canLeaveApp`, any other address goes to the system.
 */
export function usePress(
  { onPress, href }: Pressing,
  { canLeaveApp = false } = {},
): (() => void) | undefined {
  const linkTo = useLinkTo();
  if (!onPress && !href) return undefined;
  return () => {
    onPress?.();
    if (!href) return;
    if (canLeaveApp && !href.startsWith('/suite')) {
      void openURLWithSystem(href);
    } else {
      linkTo(href);
    }
  };
}
