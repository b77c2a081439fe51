import { Server } from 'node:net';
import { Hono } from 'hono';
import { listenOnAnyPort } from './listen';

/** Makes the system refuse every port below `free` with this code. Returns the ports that were tried. */
function refusePorts(code: string, free = Number.POSITIVE_INFINITY) {
  const tried: number[] = [];
  jest.spyOn(Server.prototype, 'listen').mockImplementation(function (this: Server, ...args) {
    const [port, , onListening] = args as unknown as [number, string, () => void];
    tried.push(port);
    if (port >= free) onListening();
    else this.emit('error', Object.assign(new Error(code), { code }));
    return this;
  });
  return tried;
}
afterEach(() => jest.restoreAllMocks());

test.each(['EADDRINUSE', 'EACCES'])('ports refused with %s are skipped', async (code) => {
  const tried = refusePorts(code, 3250);
  await listenOnAnyPort(new Hono());
  expect(tried.at(-1)).toBe(3250);
});

test.each([
  ['EACCES', 1000],
  ['EADDRNOTAVAIL', 1],
])('if the system refuses every port with %s, it gives up after %d', async (code, count) => {
  const tried = refusePorts(code);
  await expect(listenOnAnyPort(new Hono())).rejects.toThrow(code);
  expect(tried).toHaveLength(count);
});
