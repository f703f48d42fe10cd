import { createContext, useContext, type ComponentType, type ReactNode } from 'react';
import { Circle, Ellipse, G, Line, Path, Polygon, Polyline, Rect, Svg, Text, TSpan } from 'react-native-svg';

import { getShapeAttributes, type ShapeAttributes } from './shape-attributes';

/** A vector drawing; `viewBox` works as in SVG. */
export function Drawing({
  attributes,
  children,
  ...box
}: {
  attributes?: ShapeAttributes;
  width: number;
  height: number;
  viewBox: string;
  children?: ReactNode;
}) {
  return (
    <Svg {...getShapeAttributes(attributes)} {...box}>
      {children}
    </Svg>
  );
}

export type ShapeProps = {
  /** An SVG element: "path", "rect", "g". Only shapes, groups and texts are rendered. */
  tagName: string;
  attributes?: ShapeAttributes;
  /** Names a shape that can be pressed. */
  label?: string;
  onPress?: () => void;
  children?: ReactNode;
};

/** A shape in a drawing. Touches go through it, unless it is pressable or part of a pressable one. */
export function Shape({ tagName, attributes, label, onPress, children }: ShapeProps) {
  const isPartOfButton = useContext(ButtonContext);
  const Element = Object.hasOwn(elements, tagName) ? elements[tagName] : undefined;
  if (!Element) return null;
  const shape = (
    <Element
      {...getShapeAttributes(attributes)}
      accessibilityLabel={label}
      onPress={onPress && (() => onPress())}
      pointerEvents={onPress || isPartOfButton ? 'auto' : tagName === 'g' ? 'box-none' : 'none'}
    >
      {children}
    </Element>
  );
  return onPress ? <ButtonContext value>{shape}</ButtonContext> : shape;
}

const ButtonContext = createContext(false);

const elements: Record<string, ComponentType<Record<string, unknown>>> = {
  circle: Circle,
  ellipse: Ellipse,
  g: G,
  line: Line,
  path: Path,
  polygon: Polygon,
  polyline: Polyline,
  rect: Rect,
  text: Text,
  tspan: TSpan,
};
