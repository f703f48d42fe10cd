import type { Random } from '../world/random.ts';
import {
  Canvas,
  type Colour,
  colour,
  ellipse,
  fade,
  mix,
  polygon,
  rectangle,
  stroke,
  within,
} from './canvas.ts';

const WIDTH = 960;
const HEIGHT = 640;
const DENSITY = 0.75;
const FLOOR = 430;
const WALLS = ['#efe4d3', '#d9e2da', '#e9d8cc', '#d6dde6', '#f1e7c9', '#cdd6cf'].map(colour);
const FLOORS = ['#b98a5e', '#8f6a4a', '#c9a77f', '#8d8a86', '#a9745a'].map(colour);
const ACCENTS = ['#b5543a', '#2f5d62', '#e0a83e', '#38507a', '#5f7a4a', '#7a3f52'].map(colour);
const WOOD = colour('#a8743f');
const INK = colour('#2b211c');
const WHITE = colour('#ffffff');

/** A room as operators show them: daylight, plants, and nobody in it. */
export function drawRoom(random: Random, name: string): Canvas {
  const canvas = new Canvas(WIDTH, HEIGHT, DENSITY);
  const wall = random.pick(WALLS);
  const accent = random.pick(ACCENTS);
  const floor = random.pick(FLOORS);
  canvas.fill(rectangle(0, 0, WIDTH, FLOOR), fade(mix(wall, WHITE, 0.4), mix(wall, INK, 0.08), FLOOR));
  canvas.fill(
    rectangle(0, FLOOR, WIDTH, HEIGHT - FLOOR),
    fade(mix(floor, INK, 0.25), floor, HEIGHT - FLOOR, FLOOR),
  );
  for (let board = -8; board <= 8; board += 1) {
    canvas.fill(stroke(480 + board * 70, FLOOR, 480 + board * 190, HEIGHT, 2), INK, 0.12);
  }
  drawWindows(canvas, random);
  canvas.fill(rectangle(0, FLOOR - 10, WIDTH, 10), mix(wall, WHITE, 0.6));

  const draw = /meet|studio|hall/.test(name)
    ? drawMeetingTable
    : /kitchen|theke|courtyard|terrace|hof/.test(name)
      ? drawCounter
      : /lounge|library/.test(name)
        ? drawSofa
        : drawDesks;
  draw(canvas, random, accent);
  for (const x of random.pick([[250, 480, 710], [330, 630], [480]])) drawLamp(canvas, x, accent);
  drawPlant(canvas, random, random.pick([70, 880]), 590, 1.25);
  return canvas;
}

function drawWindows(canvas: Canvas, random: Random): void {
  const count = random.between(2, 4);
  const width = 820 / count - 40;
  const isArched = random.chance(0.4);
  const sky = fade(colour('#9cc7e4'), colour('#f5ecdc'), 270, 90);
  for (let index = 0; index < count; index += 1) {
    const left = 90 + index * (width + 40);
    const frame = rectangle(left, 80, width, 270, isArched ? Math.min(width / 2, 90) : 4);
    const glass = rectangle(left + 8, 88, width - 16, 270 - 16, isArched ? Math.min(width / 2, 90) - 8 : 2);
    canvas.fill(frame, colour('#4a4038')).fill(glass, sky);
    for (let x = left; x < left + width; x += 46) {
      const roof = random.between(200, 310);
      canvas.fill(
        within(rectangle(x, roof, 40, 300), glass),
        mix(colour('#8aa0ae'), WHITE, random.next() * 0.4),
      );
    }
    canvas.fill(rectangle(left + width / 2 - 3, 84, 6, 262), colour('#4a4038'));
    canvas.fill(rectangle(left + 4, 200, width - 8, 5), colour('#4a4038'));
    // Sunlight that falls through onto the floor.
    canvas.fill(
      polygon(
        [left + 30, FLOOR + 6],
        [left + width + 10, FLOOR + 6],
        [left + width + 90, HEIGHT],
        [left + 70, HEIGHT],
      ),
      colour('#fff3d6'),
      0.16,
      14,
    );
  }
}

function drawDesks(canvas: Canvas, random: Random, accent: Colour): void {
  for (const [left, top, scale] of [
    [150, 400, 0.8],
    [560, 400, 0.8],
    [60, 470, 1.1],
    [560, 470, 1.1],
  ] as const) {
    const width = 320 * scale;
    drawShadow(canvas, left + width / 2, top + 112 * scale, width * 0.55);
    for (const leg of [12, width - 18]) canvas.fill(rectangle(left + leg, top, 6 * scale, 112 * scale), INK);
    canvas.fill(rectangle(left, top, width, 14 * scale, 4), mix(WOOD, WHITE, 0.2));
    const screen = left + width * random.pick([0.25, 0.4, 0.55]);
    canvas.fill(rectangle(screen - 4, top - 20 * scale, 8, 20 * scale), INK);
    canvas.fill(
      rectangle(screen - 46 * scale, top - 76 * scale, 92 * scale, 58 * scale, 5),
      colour('#23262b'),
    );
    canvas.fill(
      rectangle(screen - 42 * scale, top - 72 * scale, 84 * scale, 50 * scale, 2),
      mix(accent, WHITE, 0.55),
    );
    canvas.fill(rectangle(left + width * 0.8, top - 16 * scale, 14 * scale, 16 * scale, 3), accent);
    drawChair(canvas, left + width * 0.45, top + 28 * scale, scale, accent);
  }
}

function drawMeetingTable(canvas: Canvas, _: Random, accent: Colour): void {
  for (const x of [260, 400, 540, 680]) drawChair(canvas, x, 392, 0.8, accent);
  drawShadow(canvas, 480, 590, 330);
  canvas.fill(rectangle(460, 480, 40, 110), mix(WOOD, INK, 0.4));
  canvas
    .fill(ellipse(480, 470, 340, 50), mix(WOOD, INK, 0.25))
    .fill(ellipse(480, 460, 340, 50), mix(WOOD, WHITE, 0.15));
  for (const [x, y] of [
    [330, 446],
    [470, 470],
    [620, 448],
  ] as const) {
    canvas.fill(polygon([x, y], [x + 62, y], [x + 74, y + 14], [x - 12, y + 14]), WHITE);
  }
  for (const x of [290, 430, 570]) drawChair(canvas, x + 50, 500, 1.15, accent);
}

function drawSofa(canvas: Canvas, random: Random, accent: Colour): void {
  canvas.fill(ellipse(470, 585, 380, 44), mix(accent, WHITE, 0.65));
  drawShadow(canvas, 430, 555, 260);
  canvas.fill(rectangle(190, 370, 480, 130, 34), mix(accent, INK, 0.12));
  for (const x of [215, 435]) canvas.fill(rectangle(x, 440, 212, 74, 18), accent);
  for (const x of [165, 645]) canvas.fill(rectangle(x, 420, 54, 116, 24), mix(accent, INK, 0.22));
  canvas
    .fill(rectangle(260, 400, 74, 62, 12), colour('#f1e7c9'))
    .fill(rectangle(530, 404, 70, 58, 12), colour('#d9a27a'));
  canvas.fill(rectangle(770, 250, 130, 290, 6), mix(WOOD, INK, 0.3));
  for (let shelf = 0; shelf < 4; shelf += 1) {
    canvas.fill(rectangle(780, 260 + shelf * 70, 110, 58), mix(WOOD, INK, 0.62));
    for (let x = 784; x < 872; x += 13) {
      const height = random.between(30, 52);
      canvas.fill(
        rectangle(x, 318 + shelf * 70 - height, 11, height),
        mix(random.pick(ACCENTS), WHITE, 0.25),
      );
    }
  }
  canvas
    .fill(ellipse(440, 576, 96, 22), mix(WOOD, INK, 0.15))
    .fill(ellipse(440, 570, 96, 22), mix(WOOD, WHITE, 0.25));
  canvas.fill(rectangle(420, 548, 18, 20, 4), WHITE);
}

function drawCounter(canvas: Canvas, random: Random, accent: Colour): void {
  canvas.fill(rectangle(130, 300, 700, 12, 3), WOOD);
  for (let x = 150; x < 800; x += random.between(34, 60)) {
    const height = random.between(18, 50);
    canvas.fill(rectangle(x, 300 - height, 22, height, 5), mix(random.pick(ACCENTS), WHITE, 0.35));
  }
  drawShadow(canvas, 480, 592, 400);
  canvas.fill(rectangle(100, 420, 760, 170, 6), accent);
  for (let x = 112; x < 850; x += 48) canvas.fill(rectangle(x, 436, 38, 140, 3), mix(accent, WHITE, 0.14));
  canvas.fill(rectangle(84, 406, 792, 20, 6), colour('#efe9df'));
  canvas.fill(rectangle(620, 330, 120, 76, 8), colour('#c9ccd0')).fill(rectangle(632, 344, 96, 20, 4), INK);
  for (const x of [200, 236, 272]) canvas.fill(rectangle(x, 386, 24, 20, 5), WHITE);
  for (const x of [260, 430, 600]) {
    canvas.fill(rectangle(x + 26, 500, 8, 120), INK).fill(ellipse(x + 30, 500, 44, 13), WOOD);
    canvas.fill(ellipse(x + 30, 620, 34, 8), INK);
  }
}

function drawChair(canvas: Canvas, x: number, y: number, scale: number, accent: Colour): void {
  const size = 62 * scale;
  for (const side of [0.12, 0.82])
    canvas.fill(rectangle(x + size * side, y + size, 4 * scale, size * 0.9), INK);
  canvas.fill(rectangle(x, y, size, size * 0.85, 14 * scale), mix(accent, WHITE, 0.18));
  canvas.fill(rectangle(x - 3, y + size * 0.9, size + 6, 14 * scale, 7 * scale), accent);
}

function drawLamp(canvas: Canvas, x: number, accent: Colour): void {
  canvas.fill(ellipse(x, 176, 120, 90), colour('#ffe9b0'), 0.3, 90);
  canvas.fill(rectangle(x - 1.5, 0, 3, 130), INK);
  canvas.fill(within(ellipse(x, 168, 44, 42), rectangle(0, 0, WIDTH, 168)), mix(accent, INK, 0.15));
  canvas.fill(ellipse(x, 168, 15, 9), colour('#fff6d8'));
}

function drawPlant(canvas: Canvas, random: Random, x: number, y: number, scale: number): void {
  drawShadow(canvas, x, y + 4, 46 * scale);
  for (let leaf = 0; leaf < 13; leaf += 1) {
    const angle = -Math.PI / 2 + (leaf - 6) * 0.23;
    const reach = random.between(80, 140) * scale;
    const green = mix(colour('#3f6b45'), colour('#8fb067'), random.next());
    const [tipX, tipY] = [x + Math.cos(angle) * reach, y - 60 * scale + Math.sin(angle) * reach];
    canvas.fill(stroke(x, y - 50 * scale, tipX, tipY, 3), green);
    canvas.fill(ellipse(tipX, tipY, 15 * scale, 24 * scale), green);
  }
  canvas.fill(
    polygon(
      [x - 34 * scale, y - 62 * scale],
      [x + 34 * scale, y - 62 * scale],
      [x + 25 * scale, y],
      [x - 25 * scale, y],
    ),
    colour('#c77b4f'),
  );
}

function drawShadow(canvas: Canvas, x: number, y: number, width: number): void {
  canvas.fill(ellipse(x, y, width, 12), INK, 0.3, 22);
}
