import { readdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants } from 'node:zlib';
import { serveStatic } from '@hono/node-server/serve-static';
import { Hono } from 'hono';

/** A file of the build, with a hash of its content in its name. */
const HASHED = /[.-][0-9a-f]{32}[.@]/;

/** Serves the web build. Unknown paths fall back to index.html, for client-side routing. */
export const browserApp = (folder: string) =>
  new Hono()
    .use(async (c, next) => {
      await next();
      const isForEver = c.res.ok && HASHED.test(c.req.path);
      c.header('Cache-Control', isForEver ? 'max-age=31536000, immutable' : 'no-cache');
    })
    .use(serveStatic({ root: folder, precompressed: true }))
    .get('*', (c) => {
      // A page from an older build can request hashed files that no longer exist.
      if (HASHED.test(c.req.path)) return c.notFound();
      return c.html(readFileSync(path.join(folder, 'index.html'), 'utf8'));
    });

/** Writes a Brotli-compressed copy next to each script that has none yet. */
export async function compressScripts(folder: string) {
  const files = readdirSync(folder, { recursive: true, encoding: 'utf8' });
  for (const file of files.filter((name) => name.endsWith('.js') && HASHED.test(name))) {
    const script = path.join(folder, file);
    if (files.includes(`${file}.br`)) continue;
    const params = { [constants.BROTLI_PARAM_QUALITY]: 9 };
    // Another server may be compressing the same build.
    const draft = `${script}.${process.pid}`;
    writeFileSync(draft, await promisify(brotliCompress)(readFileSync(script), { params }));
    renameSync(draft, `${script}.br`);
  }
}
