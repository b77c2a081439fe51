import { createHash } from 'node:crypto';
import type { Context } from 'hono';
import { createMiddleware } from 'hono/factory';
import { now } from '../store/time';

type Version = { etag: string; modified: number };

/** Marks answers to GETs with their version, and answers 304 to those who have that one already. */
export const conditional = () => {
  const versions = new Map<string, Version>();

  return createMiddleware(async (c, next) => {
    await next();
    if (c.req.method !== 'GET' || c.res.status !== 200) return;

    const question = questionOf(c);
    const etag = `"${hash(question + (await c.res.clone().text()))}"`;
    let version = versions.get(question);
    if (version?.etag !== etag) {
      // Last-Modified counts whole seconds, and every version needs one of its own.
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

/** The same address gives other people, languages and versions of the app other answers. */
const questionOf = (c: Context) =>
  [c.var.user?.id, c.req.header('Accept-Language'), c.req.header('Accept-Version'), c.req.url].join(
    '\n',
  );

const hash = (text: string) => createHash('sha256').update(text).digest('base64url');
