/*
 * Checks the choice of a port and the listing of addresses against a faked system, so the results
 * don't depend on the ports or networks of the computer that runs the tests.
 */
import { Server } from 'node:net';
import os, { type NetworkInterfaceInfo } from 'node:os';
import { Hono } from 'hono';
import { hostsOf, listenOnAnyPort } from './listen';

/** Makes the system refuse every port below `free` with this code. Returns the ports that were tried. */
function refusePorts(code: string, free = Number.POSITIVE_INFINITY) {
  const tried: number[] = [];
  // HTTP servers inherit `listen` from `net.Server`, so the spy catches them and no socket is
  // opened.
  jest.spyOn(Server.prototype, 'listen').mockImplementation(function (this: Server, ...args) {
    const [port, , onListening] = args as unknown as [number, string, () => void];
    tried.push(port);
    // Both outcomes come synchronously. The error still arrives, because `listen` attaches its
    // handler before it calls `server.listen`.
    if (port >= free) onListening();
    else this.emit('error', Object.assign(new Error(code), { code }));
    return this;
  });
  return tried;
}

test.each(['EADDRINUSE', 'EACCES'])('ports refused with %s are skipped', async (code) => {
  const tried = refusePorts(code, 3250);
  await listenOnAnyPort(new Hono());
  expect(tried.at(-1)).toBe(3250);
});

// EACCES moves on to the next port, so 3000 to 3999 makes 1000 attempts. EADDRNOTAVAIL concerns
// the address, which another port wouldn't help, so it ends after one.
test.each([
  ['EACCES', 1000],
  ['EADDRNOTAVAIL', 1],
])('if the system refuses every port with %s, it gives up after %d', async (code, count) => {
  const tried = refusePorts(code);
  await expect(listenOnAnyPort(new Hono())).rejects.toThrow(code);
  expect(tried).toHaveLength(count);
});

test('a server for the whole network names all addresses that a phone could use', () => {
  const at = (address: string, family = 'IPv4') =>
    ({ address, family, internal: address === '127.0.0.1' }) as NetworkInterfaceInfo;
  jest.spyOn(os, 'networkInterfaces').mockReturnValue({
    lo: [at('127.0.0.1')],
    docker0: [at('172.17.0.1')],
    wlan0: [at('192.168.1.5'), at('fe80::1', 'IPv6')],
  });
  expect(hostsOf('0.0.0.0')).toEqual(['172.17.0.1', '192.168.1.5']);
});
