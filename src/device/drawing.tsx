import { createContext, useContext, type ComponentType, type ReactNode } from 'react';
import { Circle, Ellipse, G, Line, Path, Polygon, Polyline, Rect, Svg, Text, TSpan } from 'react-native-svg';

import { getShapeAttributes, type ShapeAttributes } from './shape-attributes';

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
  tagName: string;
  attributes?: ShapeAttributes;
  label?: string;
  onPress?: () => void;
  children?: ReactNode;
};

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
