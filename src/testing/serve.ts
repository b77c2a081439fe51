import { createServer, type IncomingHttpHeaders, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { text } from 'node:stream/consumers';

type Asked = { method?: string; url?: string; headers: IncomingHttpHeaders; body: string };

/** A stub HTTP server that records requests in `asked` and responds through `answer`. */
export async function serve() {
  const asked: Asked[] = [];
  const server = createServer(async (request, response) => {
    const { method, url, headers } = request;
    asked.push({ method, url, headers, body: await text(request) });
    serving.answer(response, asked.length);
  });
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening));

  const serving = {
    address: `http://127.0.0.1:${(server.address() as AddressInfo).port}`,
    asked,
    /** `_count` is the number of the request, starting at 1. */
    answer: (response: ServerResponse, _count: number): unknown => json(response, {}),
    close: () => {
      server.closeAllConnections();
      server.close();
    },
  };
  return serving;
}

export const json = (response: ServerResponse, body: unknown, status = 200, headers = {}) =>
  response.writeHead(status, headers).end(JSON.stringify(body));

/** Polls until the condition holds. Waits for real network I/O while the timers are fake. */
export async function until(condition: () => boolean) {
  while (!condition()) await new Promise(setImmediate);
}
