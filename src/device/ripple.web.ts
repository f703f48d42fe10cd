import type { PressableProps, ViewStyle } from 'react-native';

import type { RippleArea } from './ripple';

export function ripple(color: string, { isToggle, role, style }: RippleArea): PressableProps {
  return {
    style: (state) => [
      insideRoundCorners,
      isToggle && besideTheStart,
      style,
      { boxShadow: `inset 0 0 0 100vmax ${getShade(color, state)}`, transition: 'box-shadow 150ms' },
    ],
    ...(role && { role: role === 'button' && !isToggle ? buttonWithButtons : role }),
    ...(role !== 'link' && { onKeyDown: pressWithSpace }),
  };
}

/** Browsers press only <button>, checkboxes and the like with Space. */
function pressWithSpace(event: object) {
  const key = event as KeyboardEvent;
  if (key.key !== ' ' || key.target !== key.currentTarget) return;
  key.preventDefault();
  if (!key.repeat) (key.currentTarget as HTMLElement).click();
}

// Draws the focus outline inside, or the clipping view around the area would cut it off.
const insideRoundCorners: ViewStyle = { borderRadius: 'inherit', outlineOffset: -3 };

// A <button> would centre its text.
const besideTheStart = { textAlign: 'start' } as ViewStyle;

// "button" alone renders a <button>, which can't contain a row's switches and menu buttons. With a second
// role it is a <div>, and the first role counts. Toggles need a <button>, to be marked as pressed or open.
const buttonWithButtons = 'button none' as PressableProps['role'];

function getShade(color: string, { pressed, hovered }: { pressed: boolean; hovered?: boolean }): string {
  if (pressed) return color;
  return hovered ? color.replace(/[\d.]+\)$/, '0.06)') : 'transparent';
}
