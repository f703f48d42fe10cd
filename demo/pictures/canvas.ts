import { writePng } from './png.ts';

export type Colour = readonly [red: number, green: number, blue: number];
type Paint = Colour | ((x: number, y: number) => Colour);

/** An outline: `distance` of a point from it (negative inside), and its bounding box. */
export type Shape = {
  distance(x: number, y: number): number;
  box: readonly [number, number, number, number];
};

/** Lengths are in abstract units; `density` is the number of pixels per unit. */
export class Canvas {
  readonly #width: number;
  readonly #height: number;
  readonly #density: number;
  readonly #pixels: Uint8Array;

  constructor(width: number, height: number, density = 1) {
    this.#width = Math.round(width * density);
    this.#height = Math.round(height * density);
    this.#density = density;
    this.#pixels = new Uint8Array(this.#width * this.#height * 3);
  }

  /** Edges are anti-aliased; `blur` widens them. */
  fill(shape: Shape, paint: Paint, opacity = 1, blur = 1 / this.#density): this {
    const [left, top, right, bottom] = shape.box;
    const pixels = this.#pixels;
    const density = this.#density;
    const lastX = Math.min(this.#width, Math.ceil((right + blur) * density));
    const lastY = Math.min(this.#height, Math.ceil((bottom + blur) * density));
    for (let row = Math.max(0, Math.floor((top - blur) * density)); row < lastY; row += 1) {
      const y = (row + 0.5) / density;
      for (let column = Math.max(0, Math.floor((left - blur) * density)); column < lastX; column += 1) {
        const x = (column + 0.5) / density;
        const covered = Math.min(1, 0.5 - shape.distance(x, y) / blur) * opacity;
        if (covered <= 0) continue;
        const ink = typeof paint === 'function' ? paint(x, y) : paint;
        const at = (row * this.#width + column) * 3;
        pixels[at] = pixels[at]! + (ink[0] - pixels[at]!) * covered;
        pixels[at + 1] = pixels[at + 1]! + (ink[1] - pixels[at + 1]!) * covered;
        pixels[at + 2] = pixels[at + 2]! + (ink[2] - pixels[at + 2]!) * covered;
      }
    }
    return this;
  }

  toPng(): Uint8Array<ArrayBuffer> {
    return writePng(this.#width, this.#height, this.#pixels);
  }
}

export function rectangle(left: number, top: number, width: number, height: number, radius = 0): Shape {
  const halfWidth = width / 2;
  const halfHeight = height / 2;
  return {
    distance: (x, y) => {
      const outX = Math.abs(x - left - halfWidth) - halfWidth + radius;
      const outY = Math.abs(y - top - halfHeight) - halfHeight + radius;
      return lengthOf(Math.max(outX, 0), Math.max(outY, 0)) + Math.min(Math.max(outX, outY), 0) - radius;
    },
    box: [left, top, left + width, top + height],
  };
}

export function ellipse(centreX: number, centreY: number, radiusX: number, radiusY = radiusX): Shape {
  return {
    distance: (x, y) => {
      const scaledX = (x - centreX) / radiusX;
      const scaledY = (y - centreY) / radiusY;
      const reach = lengthOf(scaledX, scaledY);
      return reach === 0 ? -radiusX : (reach * (reach - 1)) / lengthOf(scaledX / radiusX, scaledY / radiusY);
    },
    box: [centreX - radiusX, centreY - radiusY, centreX + radiusX, centreY + radiusY],
  };
}

/** A line with round ends. */
export function stroke(fromX: number, fromY: number, toX: number, toY: number, thickness: number): Shape {
  const radius = thickness / 2;
  const [lengthX, lengthY] = [toX - fromX, toY - fromY];
  const square = lengthX * lengthX + lengthY * lengthY || 1;
  return {
    distance: (x, y) => {
      const along = Math.max(0, Math.min(1, ((x - fromX) * lengthX + (y - fromY) * lengthY) / square));
      return lengthOf(x - fromX - lengthX * along, y - fromY - lengthY * along) - radius;
    },
    box: [
      Math.min(fromX, toX) - radius,
      Math.min(fromY, toY) - radius,
      Math.max(fromX, toX) + radius,
      Math.max(fromY, toY) + radius,
    ],
  };
}

export function polygon(...corners: readonly (readonly [number, number])[]): Shape {
  const xs = corners.map(([x]) => x);
  const ys = corners.map(([, y]) => y);
  const sides = corners.map(([fromX, fromY], index) => {
    const [toX, toY] = corners[(index + 1) % corners.length]!;
    const [lengthX, lengthY] = [toX - fromX, toY - fromY];
    return { fromX, fromY, toY, lengthX, lengthY, square: lengthX * lengthX + lengthY * lengthY || 1 };
  });
  return {
    distance: (x, y) => {
      let nearest = Infinity;
      let isInside = false;
      for (const { fromX, fromY, toY, lengthX, lengthY, square } of sides) {
        const along = Math.max(0, Math.min(1, ((x - fromX) * lengthX + (y - fromY) * lengthY) / square));
        nearest = Math.min(nearest, lengthOf(x - fromX - lengthX * along, y - fromY - lengthY * along));
        if (fromY > y !== toY > y && x < fromX + ((y - fromY) / lengthY) * lengthX) isInside = !isInside;
      }
      return isInside ? -nearest : nearest;
    },
    box: [Math.min(...xs), Math.min(...ys), Math.max(...xs), Math.max(...ys)],
  };
}

/** Everything below a line that rises and falls: hills, waves, shoulders. */
export function below(width: number, height: number, line: (x: number) => number): Shape {
  return { distance: (x, y) => line(x) - y, box: [0, 0, width, height] };
}

/** A shape minus another one. */
export function without(shape: Shape, hole: Shape): Shape {
  return { distance: (x, y) => Math.max(shape.distance(x, y), -hole.distance(x, y)), box: shape.box };
}

export function within(shape: Shape, frame: Shape): Shape {
  return { distance: (x, y) => Math.max(shape.distance(x, y), frame.distance(x, y)), box: shape.box };
}

export function colour(hex: string): Colour {
  const value = Number.parseInt(hex.slice(1), 16);
  return [value >> 16, (value >> 8) & 255, value & 255];
}

export function mix(one: Colour, other: Colour, share: number): Colour {
  return [
    one[0] + (other[0] - one[0]) * share,
    one[1] + (other[1] - one[1]) * share,
    one[2] + (other[2] - one[2]) * share,
  ];
}

/** From one colour at the top to another at the bottom. */
export function fade(
  top: Colour,
  bottom: Colour,
  height: number,
  from = 0,
): (x: number, y: number) => Colour {
  const steps = Array.from({ length: height + 1 }, (_, step) => mix(top, bottom, step / height));
  return (_, y) => steps[Math.max(0, Math.min(height, Math.round(y - from)))]!;
}

// Several times as fast as Math.hypot, and no picture is large enough to overflow.
function lengthOf(x: number, y: number): number {
  return Math.sqrt(x * x + y * y);
}
