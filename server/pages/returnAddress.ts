import { Refusal } from '../http/refusal';

/**
 * Validates a redirect URL. Only the app's own origin and scheme are allowed, because an open
 * redirect would leak tokens to a URL that an attacker put into a link.
 */
export function returnAddress(asked = '', ownUrl: string, appScheme: string) {
  const address = URL.canParse(asked) ? new URL(asked) : null;
  const isOwn = address?.origin === new URL(ownUrl).origin || address?.protocol === `${appScheme}:`;
  if (!address || !isOwn) {
    throw new Refusal(400, 'The address to return to does not belong to the app.');
  }
  return address;
}
