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

export const portOf = (server: Server) => (server.address() as AddressInfo).port;
