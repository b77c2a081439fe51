import { AppleAuthenticationScope, signInAsync } from 'expo-apple-authentication';
import { AuthRequest, exchangeCodeAsync, makeRedirectUri, ResponseType } from 'expo-auth-session';
import { Platform } from 'react-native';
import { buildConfiguration } from '../device/buildConfiguration';
import { deviceInfo } from '../device/deviceInfo';
import { localPage } from '../links/localPage';
import { closeWindow } from './closeWindow';

const { APP_SCHEME, GOOGLE_CLIENT_ID } = buildConfiguration;

/** The result of a provider sign-in. Only Apple sends the name, and only on the first sign-in. */
export type Identity = { id_token: string; first_name?: string; last_name?: string };

/** The user closed the provider's dialog. No error message should be shown. */
export class OAuthCancelledError extends Error {
  override name = 'OAuthCancelledError';
}

type Page = {
  address: string;
  clientId: string;
  redirectUri?: string;
  responseType?: string;
  scopes?: string[];
  parameters?: Record<string, string>;
};

const playedGoogle = localPage('/sign-in-provider/google');
const playedApple = localPage('/sign-in-provider/apple');

export const canSignInWithApple = Boolean(playedApple) || Platform.OS !== 'web';
export const canSignInWithGoogle = Boolean(playedGoogle || GOOGLE_CLIENT_ID);
export const HAS_SOCIAL_LOGIN = canSignInWithApple || canSignInWithGoogle;

export async function signInWithGoogle(nonce: string): Promise<Identity> {
  if (playedGoogle) return openPage({ address: playedGoogle, clientId: APP_SCHEME }, nonce);
  return openPage(
    {
      address: 'https://accounts.google.com/o/oauth2/v2/auth',
      clientId: GOOGLE_CLIENT_ID,
      scopes: ['openid', 'email', 'profile'],
      // Google requires the authorization code flow on phones and the implicit flow in browsers.
      ...(Platform.OS !== 'web' && {
        responseType: ResponseType.Code,
        redirectUri: `${deviceInfo.bundleId}:/oauthredirect`,
      }),
    },
    nonce,
  );
}

type AppleWebSite = { clientId: string; redirectUri: string };

/** Outside iOS, Apple posts the response to the web site, which redirects to the app. */
export async function signInWithApple(nonce: string, site: AppleWebSite): Promise<Identity> {
  if (playedApple) return openPage({ address: playedApple, clientId: APP_SCHEME }, nonce);
  if (Platform.OS === 'ios') return openAppleDialogue(nonce);
  if (!canSignInWithApple) throw new Error('Apple has no sign-in for this device.');
  return openPage(
    {
      address: 'https://appleid.apple.com/auth/authorize',
      ...site,
      responseType: 'code id_token',
      scopes: ['name', 'email'],
      parameters: { response_mode: 'form_post' },
    },
    nonce,
  );
}

const CANCELLED = [
  // From the providers' web pages
  'access_denied',
  'user_cancelled_authorize',
  // From Apple's native dialog, which can also close with an unknown reason
  'ERR_REQUEST_CANCELED',
  'ERR_REQUEST_UNKNOWN',
];

const asCancellation = (error: unknown) =>
  CANCELLED.includes((error as { code?: string } | null)?.code ?? '')
    ? new OAuthCancelledError()
    : error;

async function openAppleDialogue(nonce: string): Promise<Identity> {
  const { identityToken, fullName } = await signInAsync({
    requestedScopes: [AppleAuthenticationScope.EMAIL, AppleAuthenticationScope.FULL_NAME],
    nonce,
  }).catch((error) => {
    throw asCancellation(error);
  });
  return {
    id_token: checkedToken(identityToken, nonce),
    first_name: fullName?.givenName ?? undefined,
    last_name: fullName?.familyName ?? undefined,
  };
}

async function openPage(page: Page, nonce: string): Promise<Identity> {
  const returnAddress = makeRedirectUri({ scheme: APP_SCHEME, path: 'sign-in' });
  const { responseType = ResponseType.IdToken, redirectUri = returnAddress } = page;
  const request = new AuthRequest({
    clientId: page.clientId,
    scopes: page.scopes,
    redirectUri,
    responseType,
    usePKCE: responseType === ResponseType.Code,
    extraParams: { nonce, ...page.parameters },
  });
  // AuthRequest generates an OAuth `state` and rejects a response with a different one.
  const answer = await prompt(request, page.address);
  if (answer.type === 'error') throw asCancellation(answer.error);
  if (answer.type !== 'success') throw new OAuthCancelledError();

  const { id_token, code = '', user } = answer.params;
  const name = user && JSON.parse(user).name;
  return {
    id_token: checkedToken(id_token ?? (await exchange(code, request)), nonce),
    first_name: name?.firstName,
    last_name: name?.lastName,
  };
}

const WINDOW = 'sign-in';
let opened: Promise<unknown> | undefined;

/** Only one page can be open, so one that was left open is closed first. */
async function prompt(request: AuthRequest, address: string) {
  if (opened) closeWindow(WINDOW);
  await opened;
  const answer = request.promptAsync({ authorizationEndpoint: address }, { windowName: WINDOW });
  const forget = () => {
    opened = undefined;
  };
  opened = answer.then(forget, forget);
  return answer;
}

async function exchange(code: string, { clientId, redirectUri, codeVerifier = '' }: AuthRequest) {
  const { idToken } = await exchangeCodeAsync(
    { clientId, redirectUri, code, extraParams: { code_verifier: codeVerifier } },
    { tokenEndpoint: 'https://oauth2.googleapis.com/token' },
  );
  return idToken;
}

/** Checks the ID token's nonce, which only the app knows. The server checks the signature. */
function checkedToken(token: string | null | undefined, nonce: string) {
  const claims = token?.split('.')[1]?.replaceAll('-', '+').replaceAll('_', '/');
  if (!token || !claims || JSON.parse(atob(claims)).nonce !== nonce) {
    throw new Error('The provider has answered another sign-in.');
  }
  return token;
}
