import { ageOf } from '@/platform/device/ageOf';
import { withLock } from '@/platform/storage/locks';
import {
  ApiError,
  errorBodyShape,
  isOAuthError,
  OAuthError,
  SignedOutError,
  ZelvantoError,
} from './errors';
import { requestBuilder, TIMEOUT_IN_MS, transportStage } from './fetchPipeline';
import { arg } from './paths';
import { type TokenAnswer, tokenAnswerShape } from './records/tokens';
import { reportUnexpected } from './reportUnexpected';
import { Unreadable } from './shape';
import { type TokenResponse, type TokenStore, tokenInMemory } from './tokenStorage';

type Fields = Record<string, string | undefined>;
type GetUser<User> = (accessToken: string) => Promise<User>;

/** Seconds before expiry at which a token is refreshed; also the minimum age to force a refresh. */
const MARGIN = 10;

const send = requestBuilder(transportStage);

const validAccessToken = ({ access_token, created_at, expires_in }: TokenResponse) =>
  access_token !== '' && created_at + expires_in - MARGIN > Date.now() / 1000;

const isFresh = ({ created_at }: TokenResponse) => ageOf(created_at * 1000) < MARGIN * 1000;

function refusalOf(status: number, body: unknown) {
  const refusal = errorBodyShape(body);
  if (refusal instanceof Unreadable) return undefined;
  return new ZelvantoError(status, refusal.message, refusal.errors);
}

/** OAuth client: signs in and out, and refreshes the access token for requests. */
export class Auth {
  onError: (error: OAuthError) => void = () => {};

  private isRefreshForced = false;
  private renewal: Promise<string | false> | undefined;
  /** Counts how often the stored token was cleared. */
  private resets = 0;

  constructor(
    readonly clientId: string,
    readonly site: string,
    public languageTag: string,
    private tokenStorage: TokenStore,
    public userAgent?: string,
  ) {}

  /** Returns the access token, refreshed if needed, or false when signed out. */
  refreshAccessToken() {
    this.renewal ??= this.renewWhenDue().finally(() => {
      this.renewal = undefined;
    });
    return this.renewal;
  }

  /** Makes the next request refresh the token. Called after a 401. */
  forceRefresh() {
    this.isRefreshForced = true;
  }

  /**
   * Signs in, and stores the token once `getUser` has succeeded with it. A token without its user
   * would sign in whoever opens the app next, after a sign-in that was reported as failed.
   */
  async login<User>(fields: Fields, getUser: GetUser<User>) {
    await this.resetToken();
    const { resets } = this;
    const token = await this.requestToken(fields).catch((error) => {
      const refusal = error instanceof OAuthError && refusalOf(error.status, error.state?.error);
      throw refusal || error;
    });
    try {
      const user = await getUser(token.access_token);
      // Of two sign-ins under way, only the later one counts.
      if (resets !== this.resets) throw new SignedOutError();
      await this.tokenStorage.storeTokenResponse(token);
      return user;
    } catch (error) {
      this.revoke(token);
      throw error;
    }
  }

  loginWithPassword<User>(username: string, password: string, getUser: GetUser<User>) {
    return this.login({ username, password, grant_type: 'password' }, getUser);
  }

  loginWithAssertion<User>(fields: Fields, getUser: GetUser<User>) {
    return this.login({ ...fields, grant_type: 'assertion' }, getUser);
  }

  /** The client for the next user of this device. */
  next() {
    const { clientId, site, languageTag, tokenStorage, userAgent } = this;
    return Object.assign(new Auth(clientId, site, languageTag, tokenStorage, userAgent), {
      onError: this.onError,
    });
  }

  /**
   * Takes the token off the device and keeps it in memory, to tell the server about the sign-out. A
   * refresh that is under way ends there too.
   */
  async leaveDevice() {
    const { tokenStorage } = this;
    this.tokenStorage = tokenInMemory(await tokenStorage.tokenResponse());
    await tokenStorage.resetToken();
  }

  async revokeToken() {
    const token = await this.currentTokenResponse();
    if (!token?.refresh_token) return;
    await this.revoke(token);
    await this.resetToken();
  }

  resetToken() {
    this.resets++;
    return this.tokenStorage.resetToken();
  }

  async hasToken() {
    return Boolean(await this.currentTokenResponse());
  }

  currentTokenResponse() {
    return this.tokenStorage.tokenResponse();
  }

  headers(): Record<string, string> {
    return {
      Authorization: `Basic ${btoa(`${this.clientId}:`)}`,
      Accept: 'application/json',
      'Content-Type': 'application/x-www-form-urlencoded',
      'Accept-Language': this.languageTag,
      ...(this.userAgent && { 'User-Agent': this.userAgent }),
    };
  }

  async request(path: string, fields: Fields) {
    const answer = await send(this.site + path, {
      method: 'POST',
      headers: this.headers(),
      body: Object.entries(fields)
        .flatMap(([name, value]) => (value === undefined ? [] : arg(name, value)))
        .join('&'),
      credentials: 'omit',
      // A revocation can be sent while the page closes.
      keepalive: true,
      timeoutInMs: TIMEOUT_IN_MS,
    });
    if (answer.ok) return answer;

    const { status } = answer;
    // An error page from a proxy is not JSON.
    const body = answer.read((json): unknown => json);
    if (isOAuthError(body)) {
      throw new OAuthError(status, body.error, body.error_description, body.state);
    }
    throw refusalOf(status, body) ?? new ApiError(answer);
  }

  private async requestToken(fields: Fields) {
    return (await this.request('/oauth/token', fields)).read(tokenAnswerShape);
  }

  private revoke({ refresh_token: token }: TokenAnswer) {
    return this.request('/oauth/revoke', { token }).catch(reportUnexpected);
  }

  private async renewWhenDue(): Promise<string | false> {
    const stored = await this.currentTokenResponse();
    if (!stored) return false;

    if (isFresh(stored)) this.isRefreshForced = false;
    if (validAccessToken(stored) && !this.isRefreshForced) return stored.access_token;

    // Browser tabs share the token, and a second refresh with the same one can end the sign-in.
    return (await withLock('token', () => this.renew(stored))) ?? this.renewWhenDue();
  }

  /** Resolves to undefined if a sign-out, a sign-in or another tab has replaced this token. */
  private async renew(stored: TokenResponse): Promise<string | false | undefined> {
    const { resets } = this;
    const isStillStored = async () => {
      const token = await this.tokenStorage.tokenResponse({ ofAllTabs: true });
      return token?.access_token === stored.access_token;
    };
    if (!(await isStillStored())) return undefined;

    const renewed = await this.requestToken({
      refresh_token: stored.refresh_token,
      grant_type: 'refresh_token',
    }).catch((error: unknown) => error as Error);

    // `resets` also covers a sign-out that begins while the stored token is being read.
    if (!(await isStillStored()) || resets !== this.resets) return undefined;

    if (renewed instanceof OAuthError && renewed.error === 'invalid_grant') {
      await this.resetToken();
      this.onError(renewed);
      return false;
    }
    // A failed refresh must not sign the user out, and the old token may still work.
    if (renewed instanceof Error) {
      reportUnexpected(renewed);
      return stored.access_token;
    }

    this.isRefreshForced = false;
    // The server may omit an unchanged refresh token.
    const refresh_token = renewed.refresh_token || stored.refresh_token;
    await this.tokenStorage.storeTokenResponse({ ...renewed, refresh_token });
    return renewed.access_token;
  }
}
