import { createHash } from 'node:crypto';
import { rmSync } from 'node:fs';
import { connect, createServer, type Server } from 'node:net';
import { tmpdir } from 'node:os';
import path from 'node:path';

/**
 * Fails when another server keeps its data in the same file: whoever saves last would undo the work
 * of the other. Unlike a lock file, a socket tells whether the one who made it still runs.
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
  // Its server was killed. Where sockets don't work at all, nobody is kept out.
  rmSync(socket, { force: true });
  await hasTaken(server, socket);
  return server;
}

/** Short, since the path of a socket can't be longer than about a hundred characters. */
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

/** What the server at the other end says, or nothing when there is none. */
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
