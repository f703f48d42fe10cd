import type { PressableProps } from 'react-native';

import type { TouchArea } from './touch-area';

/** Browsers have no ripple: the whole area takes the colour while it is pressed, and a hint of it under the mouse. */
export function touchArea({ role, rippleColor, style }: TouchArea): PressableProps {
  return {
    role: role === 'button' ? buttonWithButtons : role,
    style: (state) => [
      style,
      // Both are bound to the same place: the area's background, whatever colour that has.
      { boxShadow: `inset 0 0 0 100vmax ${getShade(rippleColor, state)}`, transition: 'box-shadow 150ms' },
    ],
  };
}

// The role alone would draw a <button>, in which no other may stand; rows hold switches and menu buttons. A list of
// roles means its first, and draws a plain element.
const buttonWithButtons = 'button none' as PressableProps['role'];

function getShade(color: string, { pressed, hovered }: { pressed: boolean; hovered?: boolean }): string {
  if (pressed) return color;
  return hovered ? color.replace(/[\d.]+\)$/, '0.06)') : 'transparent';
}
