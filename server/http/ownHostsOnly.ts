import { isIP } from 'node:net';
import { hostname as computerName } from 'node:os';
import { createMiddleware } from 'hono/factory';
import { forbid } from './refusal';

const OWN_NAMES = ['localhost', computerName().toLowerCase()];

/**
 * Answers only under an IP address or this computer's name. A web site can point a name of its own
 * at 127.0.0.1 (DNS rebinding), and could then read everything here, such as the inbox.
 */
export const ownHostsOnly = createMiddleware(async (c, next) => {
  const { hostname } = new URL(c.req.url);
  // An IPv6 address is in brackets.
  const isAddress = isIP(hostname.replace(/^\[|\]$/g, '')) !== 0;
  if (!isAddress && !OWN_NAMES.includes(hostname)) forbid(`This server is not ${hostname}.`);
  await next();
});
