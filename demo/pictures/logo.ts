import { Canvas, colour, ellipse, fade, polygon, rectangle, stroke, without } from './canvas.ts';

/** The operator's logo: a lantern. */
export function drawLogo(): Canvas {
  const canvas = new Canvas(256, 256);
  const brass = colour('#f7e2b8');
  canvas.fill(rectangle(0, 0, 256, 256), fade(colour('#b8692f'), colour('#8a4a1c'), 256));
  canvas.fill(ellipse(128, 146, 70), colour('#ffd98a'), 0.5, 90);
  canvas.fill(without(ellipse(128, 62, 24), ellipse(128, 62, 17)), brass);
  canvas.fill(polygon([128, 66], [180, 100], [76, 100]), brass);
  canvas.fill(without(rectangle(84, 104, 88, 88, 8), rectangle(93, 112, 70, 72, 4)), brass);
  canvas.fill(ellipse(128, 154, 13, 22), colour('#fff6d8'));
  canvas.fill(stroke(74, 202, 182, 202, 13), brass);
  return canvas;
}
