import { readdirSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';

import { createFamily, queryOf } from './family.ts';
import { createRandom } from './world/random.ts';

/** Pictures under any name: "art/summer-party.png" always gives the same landscape. */
export const pictures = createFamily();

const FOLDER = join(import.meta.dirname, 'pictures');
const files = readdirSync(FOLDER);

const SUBJECTS: [name: RegExp, subject: string][] = [
  [/^logo/, 'logo'],
  [/^portraits\/f/, 'woman'],
  [/^portraits\/m/, 'man'],
  [/^rooms\/parking/, 'landscape'],
  [/^rooms\/(room|equipment|.*(meet|studio|hall))/, 'meeting'],
  [/^rooms\/.*(kitchen|theke|courtyard|terrace|hof)/, 'kitchen'],
  [/^rooms\/.*(lounge|library)/, 'lounge'],
  [/^rooms/, 'desks'],
  [/^art/, 'landscape'],
];

pictures.get('/:name{(logo|portraits|rooms|art).*\\.png}', async (c) => {
  const name = c.req.param('name');
  const [, subject] = SUBJECTS.find(([known]) => known.test(name))!;
  const file = createRandom(name).pick(files.filter((other) => other.startsWith(subject)));
  return c.body(await readFile(join(FOLDER, file)), 200, {
    'Content-Type': 'image/png',
    'Cache-Control': FOREVER,
  });
});

pictures.get('/clips/:name{.+\\.webm}', async (c) =>
  c.body(new Uint8Array(await readFile(join(import.meta.dirname, '../gallery/clip.webm'))), 200, {
    'Content-Type': 'video/webm',
    'Cache-Control': FOREVER,
  }),
);

/** The app asks for resized pictures; the originals are small enough to be sent instead. */
export const resizedPictures = createFamily();

resizedPictures.get('/image', (c) => c.redirect(new URL(queryOf(c, 'url'), c.req.url).pathname));

const FOREVER = 'public, max-age=31536000, immutable';
