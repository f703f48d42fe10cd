import { createElement, type CSSProperties, type SVGProps } from 'react';

import type * as Phone from './drawing';
import { getShapeAttributes } from './shape-attributes';

export const Drawing: typeof Phone.Drawing = ({ attributes, children, ...box }) => (
  <svg {...getShapeAttributes(attributes)} {...box} style={drawingStyle}>
    {children}
  </svg>
);

// Texts start at the left, even on right-to-left pages.
const drawingStyle: CSSProperties = { direction: 'ltr', display: 'block', pointerEvents: 'none' };

export const Shape: typeof Phone.Shape = ({ tagName, attributes, label, onPress, children }) => {
  if (!shapes.includes(tagName)) return null;
  const button = onPress && { 'aria-label': label, ...getButtonProps(onPress) };
  return createElement(tagName, { ...getShapeAttributes(attributes), ...button }, children);
};

const shapes = 'circle ellipse g line path polygon polyline rect text tspan'.split(' ');

function getButtonProps(onPress: () => void): SVGProps<SVGElement> {
  return {
    role: 'button',
    tabIndex: 0,
    style: { cursor: 'pointer', pointerEvents: 'auto' },
    onClick: onPress,
    onKeyDown(event) {
      if (event.key !== 'Enter' && event.key !== ' ') return;
      event.preventDefault();
      onPress();
    },
  };
}
