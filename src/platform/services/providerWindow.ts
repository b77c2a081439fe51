import { maybeCompleteAuthSession } from 'expo-web-browser';

/**
 * In a browser the identity provider's page opens in a popup and redirects back to the app there.
 * Passes the result to the opener window and returns whether this window is such a popup.
 */
export const finishProviderSignIn = () => maybeCompleteAuthSession().type === 'success';
