import type { Random } from '../world/random.ts';
import {
  below,
  Canvas,
  colour,
  ellipse,
  fade,
  mix,
  polygon,
  rectangle,
  stroke,
  within,
  without,
} from './canvas.ts';

const SIZE = 240;
const SKINS = ['#f3cfb3', '#eabf9c', '#d9a27a', '#c08457', '#96603b', '#6e4429', '#f6dcc6'].map(colour);
const HAIRS = ['#2a1d16', '#4a2f1f', '#6f4a2c', '#a8743f', '#d2a561', '#1b1b20', '#8c8782', '#9a3d22'].map(
  colour,
);
const CLOTHES = ['#2f5d62', '#b5543a', '#e0a83e', '#38507a', '#6b4c7a', '#5f7a4a', '#30343b', '#d9d2c5'].map(
  colour,
);
const WALLS = ['#f2d6bd', '#cfe0dc', '#dcd3ea', '#f3e3b3', '#c9d6e8', '#e6cfc9', '#d5dfc4'].map(colour);
const INK = colour('#2b211c');
const WHITE = colour('#ffffff');

/** A head and shoulders in flat colours, never the same one twice. */
export function drawPortrait(random: Random, isWoman: boolean): Canvas {
  const skin = random.pick(SKINS);
  const hair = random.pick(HAIRS);
  const clothes = random.pick(CLOTHES);
  const wall = random.pick(WALLS);
  const shade = mix(skin, INK, 0.18);
  const canvas = new Canvas(SIZE, SIZE);
  const centre = SIZE / 2 + random.between(-5, 5);
  const eyes = 112 + random.between(-3, 3);
  const jaw = isWoman ? 42 : 46;
  const face = ellipse(centre, eyes + 4, jaw, 54);
  const length = isWoman ? random.pick([0, 1, 2, 2]) : 0;

  canvas.fill(rectangle(0, 0, SIZE, SIZE), fade(mix(wall, WHITE, 0.35), wall, SIZE));
  canvas.fill(ellipse(centre + 66, 60, 90), mix(wall, WHITE, 0.5), 0.45, 60);

  if (length === 2) canvas.fill(rectangle(centre - 58, eyes - 50, 116, 128, 46), mix(hair, INK, 0.2));
  if (length === 1) canvas.fill(ellipse(centre, eyes + 2, 60, 62), mix(hair, INK, 0.2));

  const shoulders = below(SIZE, SIZE, (x) => 190 + ((x - centre) / (isWoman ? 88 : 100)) ** 4 * 52);
  canvas.fill(shoulders, fade(clothes, mix(clothes, INK, 0.25), 60, 185));
  canvas.fill(rectangle(centre - 17, eyes + 34, 34, 58, 15), shade);
  if (random.chance(0.5)) canvas.fill(ellipse(centre, 192, 27, 14), skin);
  else canvas.fill(polygon([centre - 25, 186], [centre + 25, 186], [centre, 222]), mix(clothes, WHITE, 0.75));

  for (const side of [-1, 1]) canvas.fill(ellipse(centre + side * (jaw - 1), eyes + 8, 8, 12), shade);
  canvas.fill(face, skin);
  canvas.fill(within(ellipse(centre + 34, eyes + 18, 44, 62), face), shade, 0.35, 26);

  const fringe = random.between(16, 30);
  const parting = random.pick([-26, -10, 0, 14, 28]);
  const crown = ellipse(centre, eyes - 8, jaw + 7, 56 + (isWoman ? 3 : 0));
  const forehead = ellipse(centre + parting, eyes + 36, jaw + 20, 36 + fringe);
  const isBald = !isWoman && random.chance(0.12);
  if (!isBald) canvas.fill(within(without(crown, forehead), rectangle(0, 0, SIZE, eyes + 8)), hair);
  if (length === 0 && isWoman) canvas.fill(ellipse(centre + 8, eyes - 66, 21, 18), hair);

  const iris = random.pick(['#3b2a20', '#4d6b78', '#5d6b3c', '#2a1f1a'].map(colour));
  for (const side of [-1, 1]) {
    const x = centre + side * 18;
    canvas.fill(ellipse(x, eyes, 7.5, 5), WHITE);
    canvas.fill(ellipse(x + 0.5, eyes, 4.2), iris);
    canvas.fill(ellipse(x + 1.8, eyes - 1.6, 1.3), WHITE);
    canvas.fill(stroke(x - 8, eyes - 5, x + 8, eyes - 5, 2), mix(skin, INK, 0.6));
    canvas.fill(
      stroke(x - 9, eyes - 14 + side, x + 9, eyes - 14 - side, isWoman ? 3 : 4.5),
      mix(hair, INK, 0.35),
    );
    canvas.fill(ellipse(x + side * 6, eyes + 20, 11, 7), colour('#d8604a'), isWoman ? 0.2 : 0.1, 10);
  }
  canvas.fill(stroke(centre + 2, eyes + 4, centre + 5, eyes + 17, 3), shade, 0.9);
  canvas.fill(stroke(centre - 2, eyes + 19, centre + 5, eyes + 18, 3), shade);

  if (!isWoman && random.chance(0.4)) {
    const beard = within(ellipse(centre, eyes + 40, jaw, 34), face);
    canvas.fill(without(beard, ellipse(centre, eyes + 12, jaw - 10, 22)), hair, 0.92);
  }
  const smile = ellipse(centre, eyes + 30, random.between(13, 17), 8);
  canvas.fill(within(smile, rectangle(0, eyes + 31, SIZE, 40)), colour(isWoman ? '#a63a3a' : '#8a4438'));
  canvas.fill(within(smile, rectangle(0, eyes + 31, SIZE, 3)), WHITE);

  if (random.chance(0.28)) {
    const frame = random.pick(['#1d1d22', '#7a4a22', '#335a6b'].map(colour));
    for (const side of [-1, 1]) {
      const glass = ellipse(centre + side * 18, eyes + 1, 14, 12.5);
      canvas.fill(glass, WHITE, 0.12);
      canvas.fill(without(glass, ellipse(centre + side * 18, eyes + 1, 11.5, 10)), frame);
    }
    canvas.fill(stroke(centre - 5, eyes - 1, centre + 5, eyes - 1, 2.5), frame);
  }
  return canvas;
}
