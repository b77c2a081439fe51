import { maybeCompleteAuthSession } from 'expo-web-browser';

/**
 * In a browser the page of an identity provider has a window of its own, and leads back to the app
 * in that window. Tells the window that opened it, and whether this is such a window.
 */
export const finishProviderSignIn = () => maybeCompleteAuthSession().type === 'success';
