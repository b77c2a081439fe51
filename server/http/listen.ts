import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { getRequestListener } from '@hono/node-server';
import type { Hono } from 'hono';

/** Starts the app on the port, or with port 0 on any free one, and gives the server. */
export const listen = (app: Hono, port: number, host = '127.0.0.1') =>
  new Promise<Server>((resolve, reject) => {
    // The global Response of the tests has to stay the one of Node.
    const server = createServer(getRequestListener(app.fetch, { overrideGlobalObjects: false }));
    server.once('error', reject);
    server.listen(port, host, () => resolve(server));
  });

export const portOf = (server: Server) => (server.address() as AddressInfo).port;
