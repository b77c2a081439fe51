import { attempt } from 'es-toolkit/util';
import { maybeCompleteAuthSession } from 'expo-web-browser';

/**
 * In a browser the identity provider's page opens in a popup and redirects back to the app there.
 * Passes the result to the opener window and returns whether this window is such a popup.
 */
export function finishProviderSignIn() {
  // Throws if the browser refuses localStorage, with which the two windows find each other.
  const [, result] = attempt(maybeCompleteAuthSession);
  return result?.type === 'success';
}
