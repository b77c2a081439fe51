import { readdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants } from 'node:zlib';
import { serveStatic } from '@hono/node-server/serve-static';
import { Hono } from 'hono';

const HASHED = /[.-][0-9a-f]{32}\./;

/** Serves the web build. Unknown paths fall back to index.html, for client-side routing. */
export const browserApp = (folder: string) =>
  new Hono()
    .use(
      serveStatic({
        root: folder,
        precompressed: true,
        onFound: (file, c) =>
          c.header('Cache-Control', HASHED.test(file) ? 'max-age=31536000, immutable' : 'no-cache'),
      }),
    )
    .get('*', (c) => {
      // A page from an older build can request hashed files that no longer exist.
      if (HASHED.test(c.req.path)) return c.notFound();
      c.header('Cache-Control', 'no-cache');
      return c.html(readFileSync(path.join(folder, 'index.html'), 'utf8'));
    });

/** Writes a Brotli-compressed copy next to each script that has none yet. */
export async function compressScripts(folder: string) {
  const files = readdirSync(folder, { recursive: true, encoding: 'utf8' });
  for (const file of files.filter((name) => name.endsWith('.js') && HASHED.test(name))) {
    const script = path.join(folder, file);
    if (files.includes(`${file}.br`)) continue;
    const params = { [constants.BROTLI_PARAM_QUALITY]: 9 };
    writeFileSync(
      `${script}.new`,
      await promisify(brotliCompress)(readFileSync(script), { params }),
    );
    renameSync(`${script}.new`, `${script}.br`);
  }
}
