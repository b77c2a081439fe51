import { createHash } from 'node:crypto';
import { rmSync } from 'node:fs';
import { connect, createServer, type Server } from 'node:net';
import { tmpdir } from 'node:os';
import path from 'node:path';

/**
 * Locks the data file, and throws if another server uses it: they would overwrite each other's
 * saves. The lock is a socket because, unlike a lock file, it shows whether its owner still runs.
 */
export async function claimDataFile(file: string, ownAddress: () => string) {
  const socket = socketFor(file);
  const server = createServer((connection) => connection.end(ownAddress()));
  process.once('exit', () => server.close());
  if (await hasTaken(server, socket)) return server;

  const address = await askForAddress(socket);
  if (address !== undefined) {
    const place = address && ` at ${address}`;
    throw new Error(
      `Zelvanto already runs${place} with the data in ${file}. Stop it first, or choose another file with --data.`,
    );
  }
  // A stale socket of a killed server. If sockets don't work at all, continue without a lock.
  rmSync(socket, { force: true });
  await hasTaken(server, socket);
  return server;
}

/** Uses a short hash, because a socket path is limited to about 100 characters. */
function socketFor(file: string) {
  const hash = createHash('sha256').update(path.resolve(file)).digest('hex').slice(0, 16);
  const name = `zelvanto-${hash}`;
  return process.platform === 'win32' ? `\\\\.\\pipe\\${name}` : path.join(tmpdir(), name);
}

const hasTaken = (server: Server, socket: string) =>
  new Promise<boolean>((resolve) => {
    server.once('error', () => resolve(false));
    server.listen(socket, () => resolve(true)).unref();
  });

/** The URL of the server that holds the lock, or undefined if none is listening. */
const askForAddress = (socket: string) =>
  new Promise<string | undefined>((resolve) => {
    let address = '';
    connect(socket)
      .setEncoding('utf8')
      .on('data', (text) => {
        address += text;
      })
      .on('end', () => resolve(address))
      .on('error', () => resolve(undefined));
  });
