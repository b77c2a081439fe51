import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { getRequestListener } from '@hono/node-server';
import type { Hono } from 'hono';

/** Starts an HTTP server for the app. Port 0 picks any free port. */
export const listen = (app: Hono, port: number, host = '127.0.0.1') =>
  new Promise<Server>((resolve, reject) => {
    // Tests run in this process and need the global Response to remain Node's own.
    const server = createServer(getRequestListener(app.fetch, { overrideGlobalObjects: false }));
    server.once('error', reject);
    server.listen(port, host, () => resolve(server));
  });

const FIRST_PORT = 3000;
const LAST_PORT = 3999;

/**
 * Starts it on the first port that it gets. Windows reserves ports for itself, often hundreds in a row,
 * and refuses them with EACCES.
 */
export async function listenOnAnyPort(
  app: Hono,
  host?: string,
  port = FIRST_PORT,
): Promise<Server> {
  try {
    return await listen(app, port, host);
  } catch (error) {
    const { code = '' } = error as NodeJS.ErrnoException;
    if (port === LAST_PORT || !['EADDRINUSE', 'EACCES'].includes(code)) throw error;
    return listenOnAnyPort(app, host, port + 1);
  }
}

export const portOf = (server: Server) => (server.address() as AddressInfo).port;
