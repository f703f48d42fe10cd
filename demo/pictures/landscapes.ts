import type { Random } from '../world/random.ts';
import { below, Canvas, colour, ellipse, fade, mix, rectangle } from './canvas.ts';

const WIDTH = 960;
const HEIGHT = 640;
const DENSITY = 0.75;
const SKIES = [
  ['#f7d9a8', '#e88a5a'],
  ['#cfe6ec', '#f6efdd'],
  ['#2f3a63', '#d98a7a'],
  ['#f3c9c0', '#8fa9c9'],
  ['#e9e2c8', '#9fc0a6'],
];
const HILLS = ['#2f5d62', '#7a3f52', '#38507a', '#4f6b3f', '#b5543a', '#5b4a7a'];

/** Hills in the haze under a big sun: for events, posts, products and whatever else needs a picture. */
export function drawLandscape(random: Random): Canvas {
  const canvas = new Canvas(WIDTH, HEIGHT, DENSITY);
  const [top, bottom] = random.pick(SKIES).map(colour) as [
    ReturnType<typeof colour>,
    ReturnType<typeof colour>,
  ];
  const hill = colour(random.pick(HILLS));
  canvas.fill(rectangle(0, 0, WIDTH, HEIGHT), fade(top, bottom, HEIGHT));
  const sun = { x: random.between(180, 780), y: random.between(130, 280), radius: random.between(50, 105) };
  canvas.fill(ellipse(sun.x, sun.y, sun.radius * 1.7), colour('#fff4d8'), 0.35, sun.radius);
  canvas.fill(ellipse(sun.x, sun.y, sun.radius), colour('#fff1cf'));
  const layers = random.between(4, 6);
  for (let layer = 1; layer <= layers; layer += 1) {
    const base = 250 + (layer / layers) * 290;
    const waves = [1, 2.3, 5.1].map((length) => ({
      length: (length / WIDTH) * Math.PI * 2,
      height: random.between(14, 52) / length,
      shift: random.next() * 7,
    }));
    const line = Array.from({ length: WIDTH + 1 }, (_, x) =>
      waves.reduce((y, { length, height, shift }) => y + Math.sin(x * length + shift) * height, base),
    );
    const paint = mix(bottom, hill, layer / layers);
    canvas.fill(
      below(WIDTH, HEIGHT, (x) => line[Math.floor(x)]!),
      fade(paint, mix(paint, top, 0.25), 260, base - 60),
    );
  }
  return canvas;
}
