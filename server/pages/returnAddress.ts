import { Refusal } from '../http/refusal';

/**
 * The address to which a page leads back. Only the app's own origin and scheme count, since what
 * these pages tell must not reach an address that somebody has slipped into a link.
 */
export function returnAddress(asked = '', ownUrl: string, appScheme: string) {
  const address = URL.canParse(asked) ? new URL(asked) : null;
  const isOwn = address?.origin === new URL(ownUrl).origin || address?.protocol === `${appScheme}:`;
  if (!address || !isOwn) {
    throw new Refusal(400, 'The address to return to does not belong to the app.');
  }
  return address;
}
