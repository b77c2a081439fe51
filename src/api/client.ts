import { Auth } from './auth';
import type { ImageType } from './entities/enumerations';
import { isNetworkError, UnauthenticatedError } from './errors';
import {
  type Answer,
  fetchPipeline,
  type PipelineInit,
  type SignIn,
  TIMEOUT_IN_MS,
} from './fetchPipeline';
import { Image } from './image';
import type { TokenStore } from './tokenStorage';

export const API_V9 = '9';
export const API_V11 = '11';

type Asked = 'method' | 'headers' | 'body' | 'signIn';

/** With `onError: undefined`, a call's errors skip the app-wide error handler. */
export type CallOptions = Partial<Omit<PipelineInit, Asked>>;

/** The API client, a singleton. */
export class Api {
  private static created: Api | undefined;

  static create(...settings: ConstructorParameters<typeof Api>) {
    if (Api.created) {
      throw new TypeError('Api client is already created, use instance instead.');
    }
    Api.created = new Api(...settings);
    return Api.created;
  }

  static instance() {
    if (!Api.created) throw new Error('Api client is not create yet, create it first.');
    return Api.created;
  }

  readonly defaultInit: Omit<PipelineInit, Asked> = {
    timeoutInMs: TIMEOUT_IN_MS,
    requestInterceptor: (_url, init) => this.authorise(init),
    responseErrorInterceptor: (_url, error, init) => this.handleError(error, init),
    retryOn: retryOnNetworkOrAuthError,
    retryDelay: exponentialBackoff,
    redirect: 'follow',
    referrerPolicy: 'no-referrer',
  };

  private oauth: Auth | undefined;
  private errorHandler: PipelineInit['onError'];
  private currentSignIn = { hasEnded: false };

  constructor(
    readonly endpoint: string,
    private language: string,
    private agent?: string,
    clientId?: string,
    site?: string,
    tokenStorage?: TokenStore,
  ) {
    if (clientId && site && tokenStorage) {
      this.oauth = new Auth(clientId, site, language, tokenStorage, agent);
    }
  }

  get isAuthAvailable() {
    return this.oauth !== undefined;
  }

  get auth() {
    if (!this.oauth) throw new Error('Api auth is not created.');
    return this.oauth;
  }

  get languageTag() {
    return this.language;
  }

  set languageTag(tag: string) {
    this.language = tag;
    if (this.oauth) this.oauth.languageTag = tag;
  }

  get userAgent() {
    return this.agent;
  }

  set userAgent(agent: string | undefined) {
    this.agent = agent;
    if (this.oauth) this.oauth.userAgent = agent;
  }

  set onError(handler: PipelineInit['onError']) {
    this.errorHandler = handler;
  }

  get(path: string, options?: CallOptions) {
    return this.send('GET', path, undefined, options);
  }

  post(path: string, body?: object, options?: CallOptions) {
    return this.send('POST', path, body, options);
  }

  put(path: string, body?: object, options?: CallOptions) {
    return this.send('PUT', path, body, options);
  }

  patch(path: string, body?: object, options?: CallOptions) {
    return this.send('PATCH', path, body, options);
  }

  delete(path: string, options?: CallOptions) {
    return this.send('DELETE', path, undefined, options);
  }

  image(type: ImageType, id: string, options?: CallOptions) {
    // The upload is sent only after the file is read, and the user may sign out meanwhile.
    const { signIn } = this;
    return new Image(
      {
        patch: (route, form) => this.send('PATCH', route, form, options, signIn),
        delete: (route) => this.send('DELETE', route, undefined, options, signIn),
      },
      type,
      id,
    );
  }

  /** Clears the cached ETag and Last-Modified values of one cache key, or of all keys. */
  clearCache(cacheKey?: string) {
    fetchPipeline.clear(cacheKey);
  }

  /**
   * To be called before GETs whose responses will be stored. The returned function tells afterwards whether
   * they are current. If not, a change that ended meanwhile can be missing in them, and their validators
   * are forgotten.
   */
  startRead() {
    return fetchPipeline.startRead();
  }

  /** Makes the reads that are under way count as outdated. Every change does this when it ends. */
  overtakeReads() {
    fetchPipeline.overtakeReads();
  }

  /** Takes the session off this device. Only the returned client still has it, to tell the server. */
  async leaveSession(): Promise<Api> {
    const session = new Api(this.endpoint, this.language, this.agent);
    session.defaultInit.keepalive = true;
    session.oauth = this.oauth;
    this.oauth = this.oauth?.next();
    await session.oauth?.leaveDevice();
    return session;
  }

  get signIn(): SignIn {
    return this.currentSignIn;
  }

  /** Makes the requests under way fail, and forgets the validators of the account's data. */
  endSignIn() {
    this.close();
    this.currentSignIn = { hasEnded: false };
    this.clearCache();
  }

  /** Ends the sign-in without starting another: from now on every request fails. */
  close() {
    this.currentSignIn.hasEnded = true;
  }

  async currentToken() {
    return this.oauth?.currentTokenResponse();
  }

  async hasToken() {
    return Boolean(await this.currentToken());
  }

  headers(): Record<string, string> {
    return {
      ...(this.agent && { 'User-Agent': this.agent }),
      Accept: 'application/json',
      'X-Zelvanto-App': 'true',
      'Cache-Control': 'no-cache',
      'Accept-Language': this.language,
      'Accept-Version': API_V11,
    };
  }

  /**
   * Adds the access token, refreshed if needed. Only a build without an OAuth client uses cookies: a
   * session in them would outlast a sign-out without a connection.
   */
  async authorise(init: PipelineInit): Promise<PipelineInit> {
    const credentials = this.oauth ? 'omit' : 'include';
    const token = await this.oauth?.refreshAccessToken();
    const authorization = token && { Authorization: `Bearer ${token}` };
    return { ...init, credentials, headers: { ...init.headers, ...authorization } };
  }

  private async send(
    method: PipelineInit['method'],
    path: string,
    body?: object,
    options?: CallOptions,
    signIn = this.signIn,
  ): Promise<Answer> {
    const isForm = body instanceof FormData;
    // For FormData, fetch sets the Content-Type itself, including the multipart boundary.
    const contentType = method !== 'GET' && !isForm && { 'Content-Type': 'application/json' };
    const url = this.endpoint + path;
    const init: PipelineInit = {
      ...this.defaultInit,
      onError: this.errorHandler,
      ...options,
      signIn,
      method,
      headers: { ...contentType, ...this.headers() },
      body: isForm ? body : body && JSON.stringify(body),
    };
    return fetchPipeline(url, init);
  }

  private async handleError(error: unknown, init: PipelineInit) {
    if (!(error instanceof Error)) return;
    const isUnauthenticated = error instanceof UnauthenticatedError;
    const isSignedOut = isUnauthenticated && !(await this.hasToken());
    if (isUnauthenticated && !isSignedOut) this.auth.forceRefresh();
    // Only the app-wide handler signs out, so that it learns of an ended session from every call.
    const onError = isSignedOut ? this.errorHandler : init.onError;
    await onError?.(error, init);
  }
}

/** Retries once: a GET after a network error, any request after a 401. */
function retryOnNetworkOrAuthError(attempt: number, error: unknown) {
  const isLostGet = isNetworkError(error) && error.init.method === 'GET';
  return attempt < 1 && (isLostGet || error instanceof UnauthenticatedError);
}

function exponentialBackoff(attempt: number) {
  return 2 ** (attempt + 1) * 1000;
}
