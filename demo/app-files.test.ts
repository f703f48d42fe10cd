import { mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

import { expect, test } from 'vitest';

import { startDemo } from './server.ts';

test('serves the exported app: one page for all its URLs, files that browsers may cache', async () => {
  const folder = await mkdtemp(join(tmpdir(), 'app-'));
  const directory = join(folder, 'app');
  await mkdir(directory);
  await writeFile(join(directory, 'index.html'), 'the app');
  await writeFile(join(directory, `entry-${'0a'.repeat(16)}.js`), 'code');
  await writeFile(join(folder, 'secret.txt'), 'not yours');
  const demo = await startDemo({ app: { directory } });
  try {
    const page = await fetch(`${demo.url}/suite/chats/user-%C3%BC?from=mail`);
    expect(await page.text()).toBe('the app');
    const code = await fetch(`${demo.url}/entry-${'0a'.repeat(16)}.js`);
    expect(code.headers.get('Cache-Control')).toMatch(/immutable/);
    for (const path of ['missing.js', '%2e%2e%2fsecret.txt']) {
      expect((await fetch(`${demo.url}/${path}`)).status).toBe(404);
    }
  } finally {
    await demo.close();
    await rm(folder, { recursive: true });
  }
});
