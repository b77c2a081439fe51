import type { HttpBindings } from '@hono/node-server';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import { createMiddleware } from 'hono/factory';
import type { ContentfulStatusCode } from 'hono/utils/http-status';
import { sessionOf } from '../accounts/sessions';
import type { Database } from '../store/database';

/** A fault to inject into the next matching requests. */
export type Fault = {
  method?: string;
  /** A path prefix, such as "/api/lists". */
  path?: string;
  /** Matches only this user's requests, which isolates tests that share a server. */
  user_id?: string;
  times?: number;
  delayMs?: number;
  /** Responds with this status instead of handling the request. */
  status?: ContentfulStatusCode;
  body?: unknown;
  /** Leaves these fields out of the response, wherever they are in it. */
  omit?: string[];
  /** Drops the connection before the request is handled, or after, so only the response is lost. */
  drop?: 'request' | 'answer';
};

type LoggedRequest = {
  method: string;
  path: string;
  user_id: string | null;
  headers: Record<string, string>;
  body: string;
  status: number | null;
};

export const makeControls = () => ({
  faults: [] as Fault[],
  requests: [] as LoggedRequest[],
});
export type Controls = ReturnType<typeof makeControls>;

export const controlled = (database: Database, { faults, requests }: Controls) =>
  createMiddleware<{ Bindings: HttpBindings }>(async (c, next) => {
    const { method, url } = c.req;
    const { pathname, search } = new URL(url);
    const isText = !c.req.header('Content-Type')?.startsWith('multipart/');
    const logged: LoggedRequest = {
      method,
      path: pathname + search,
      user_id: sessionOf(database, c)?.user_id ?? null,
      headers: c.req.header(),
      body: method === 'GET' || !isText ? '' : await c.req.text(),
      status: null,
    };
    requests.push(logged);

    const fault = faults.find(
      (one) =>
        (one.method ?? method) === method &&
        logged.path.startsWith(one.path ?? '') &&
        (one.user_id ?? logged.user_id) === logged.user_id,
    );
    if (fault) {
      fault.times = (fault.times ?? 1) - 1;
      if (fault.times <= 0) faults.splice(faults.indexOf(fault), 1);
      if (fault.delayMs) await new Promise((resolve) => setTimeout(resolve, fault.delayMs));
    }
    if (fault?.status) {
      c.res =
        typeof fault.body === 'string'
          ? c.html(fault.body, fault.status)
          : c.json(fault.body ?? {}, fault.status);
    } else if (fault?.drop !== 'request') {
      await next();
    }
    if (fault?.omit) {
      const { omit } = fault;
      const body = await c.res.text();
      const rest = JSON.parse(body, (name, value) => (omit.includes(name) ? undefined : value));
      c.res = c.json(rest, c.res.status as ContentfulStatusCode);
    }
    if (fault?.drop) {
      c.env.incoming.socket.destroy();
      c.res = RESPONSE_ALREADY_SENT;
    } else {
      logged.status = c.res.status;
    }
  });
