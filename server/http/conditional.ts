import { createHash } from 'node:crypto';
import type { Context } from 'hono';
import { createMiddleware } from 'hono/factory';
import { now } from '../store/time';

type Version = { etag: string; modified: number };

/**
 * Adds ETag and Last-Modified to GET responses, and returns 304 if the client's copy is current.
 */
export const conditional = () => {
  const versions = new Map<string, Version>();

  return createMiddleware(async (c, next) => {
    await next();
    if (c.req.method !== 'GET' || c.res.status !== 200) return;

    const question = questionOf(c);
    const etag = `"${hash(question + (await c.res.clone().text()))}"`;
    let version = versions.get(question);
    if (version?.etag !== etag) {
      // Last-Modified has a resolution of one second, and every version needs a different value.
      version = { etag, modified: Math.max(now(), (version?.modified ?? 0) + 1) };
      versions.set(question, version);
    }

    const lastModified = new Date(version.modified * 1000).toUTCString();
    c.header('ETag', etag);
    c.header('Last-Modified', lastModified);
    c.header('Cache-Control', 'private, no-cache');
    c.header('Vary', 'Authorization, Cookie, Accept-Language, Accept-Version');
    const known = c.req.header('If-None-Match');
    if (known ? known === etag : c.req.header('If-Modified-Since') === lastModified) {
      c.res = new Response(null, { status: 304, headers: c.res.headers });
    }
  });
};

/** The cache key: the response to a URL varies by user, language and API version. */
const questionOf = (c: Context) =>
  [c.var.user?.id, c.req.header('Accept-Language'), c.req.header('Accept-Version'), c.req.url].join(
    '\n',
  );

const hash = (text: string) => createHash('sha256').update(text).digest('base64url');
