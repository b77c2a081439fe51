import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { networkInterfaces } from 'node:os';
import { getRequestListener } from '@hono/node-server';
import type { Hono } from 'hono';

export const LOOPBACK = '127.0.0.1';

/** Starts an HTTP server for the app. Port 0 picks any free port. */
export const listen = (app: Hono, port: number, host = LOOPBACK) =>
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

/** Where a server that listens on this host can be reached. */
export function hostsOf(host: string) {
  if (host !== '0.0.0.0') return [host];
  // All of them: nothing tells the network of the phones from one of Docker's.
  const addresses = Object.values(networkInterfaces())
    .flatMap((ofInterface) => ofInterface ?? [])
    .filter(({ family, internal }) => family === 'IPv4' && !internal)
    .map(({ address }) => address);
  return addresses.length > 0 ? addresses : [LOOPBACK];
}
