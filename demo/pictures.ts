import { readFile } from 'node:fs/promises';
import { join } from 'node:path';

import { createFamily, queryOf } from './family.ts';
import type { Canvas } from './pictures/canvas.ts';
import { drawLandscape } from './pictures/landscapes.ts';
import { drawLogo } from './pictures/logo.ts';
import { drawPortrait } from './pictures/portraits.ts';
import { drawRoom } from './pictures/rooms.ts';
import { createRandom, type Random } from './world/random.ts';

/**
 * Pictures are drawn on request, under any name: "art/summer-party.png" always gives the same one. They are
 * PNG files, as phones show no other format from a plain URL as well as browsers do.
 */
export const pictures = createFamily();

pictures.get('/logo.png', () => sendPicture('logo', drawLogo));

pictures.get('/portraits/:name{[fm].*\\.png}', (c) => {
  const name = c.req.param('name');
  return sendPicture(`portraits/${name}`, (random) => drawPortrait(random, name.startsWith('f')));
});

pictures.get('/rooms/:name{.+\\.png}', (c) => {
  const name = c.req.param('name');
  return sendPicture(`rooms/${name}`, (random) => drawRoom(random, name));
});

pictures.get('/art/:name{.+\\.png}', (c) => sendPicture(`art/${c.req.param('name')}`, drawLandscape));

/** Two seconds of a dancing lamp, under any name. */
pictures.get('/clips/:name{.+\\.webm}', async (c) =>
  c.body(new Uint8Array(await readFile(join(import.meta.dirname, '../gallery/clip.webm'))), 200, {
    'Content-Type': 'video/webm',
    'Cache-Control': 'public, max-age=31536000, immutable',
  }),
);

/** Requests for resized pictures; the originals are small enough. */
export const resizedPictures = createFamily();

resizedPictures.get('/image', (c) => c.redirect(new URL(queryOf(c, 'url'), c.req.url).pathname));

// A picture depends on its name alone, so all networks of one process share the drawn ones.
const drawn = new Map<string, Uint8Array<ArrayBuffer>>();

function sendPicture(name: string, draw: (random: Random) => Canvas): Response {
  const picture = drawn.get(name) ?? draw(createRandom(name)).toPng();
  drawn.set(name, picture);
  return new Response(picture, {
    headers: { 'Content-Type': 'image/png', 'Cache-Control': 'public, max-age=31536000, immutable' },
  });
}
