import { Api } from '../client';
import { path } from '../paths';
import {
  changedUserShape,
  currentUserShape,
  type OAuthAssertion,
  type User,
} from '../records/users';
import { ignored } from '../shape';
import {
  handledByCaller,
  handleGet,
  handleImage,
  handlePatch,
  handlePost,
  lookUp,
  type Picture,
  pictureChange,
  unconditional,
} from './requests';

export const createUser = (
  first_name: string,
  last_name: string,
  email: string,
  password: string,
  subscribed_for_updates: boolean,
  intentUrl?: string | null,
) =>
  handlePost(changedUserShape, '/users', {
    user: {
      email,
      password,
      first_name,
      last_name,
      terms_accepted: true,
      subscribed_for_updates,
      intent_url: intentUrl ?? '',
    },
  });

/** The invitation token confirms the email address that it was sent to. */
export const createUserWithInvitation = (
  first_name: string,
  last_name: string,
  email: string,
  password: string,
  subscribed_for_updates: boolean,
  invitation_token: string,
) =>
  handlePost(changedUserShape, '/invited_users', {
    user: {
      email: email.toLowerCase(),
      password,
      first_name,
      last_name,
      terms_accepted: true,
      subscribed_for_updates,
      intent_url: '',
      invitation_token,
    },
  });

// Cookie-based sign-in, for builds without an OAuth client.

export const loginWithPassword = (email: string, password: string) =>
  handlePost(currentUserShape, '/users/sign_in', { user: { email, password } });

export const createSessionWithAssertion = (
  assertion: OAuthAssertion & {
    register: 'true' | 'false';
    subscribed_for_updates?: 'true' | 'false';
  },
) => handlePost(currentUserShape, '/oauth/sessions', assertion, handledByCaller);

export async function logout(api = Api.instance()) {
  await api.delete('/users/sign_out');
}

// The signed-in user

/** What users change themselves. */
export type ProfileChanges = Partial<
  Pick<
    User,
    | 'id'
    | 'locale'
    | 'first_name'
    | 'last_name'
    | 'city'
    | 'subscribed_for_updates'
    | 'terms_accepted'
  >
>;
export type UserChanges = ProfileChanges & {
  payment_onboarding_times_viewed?: number;
  /** Sent as an ISO timestamp, although the server returns Unix seconds. */
  payment_onboarding_last_shown_at?: string;
};

export const currentUser = () => handleGet(currentUserShape, '/users/current', lookUp);

/** For a sign-in, whose token is not stored yet. */
export const userOfToken = (accessToken: string) =>
  handleGet(currentUserShape, '/users/current', {
    ...unconditional,
    requestInterceptor: async (_url, init) => ({
      ...init,
      credentials: 'omit',
      headers: { ...init.headers, Authorization: `Bearer ${accessToken}` },
    }),
  });

export const updateUser = (userId: string, user: UserChanges) =>
  handlePatch(changedUserShape, path`/users/${userId}`, { user });

export const updateUserApi = (userId: string, user: UserChanges) =>
  handlePatch(changedUserShape, path`/users/${userId}`, { user }, handledByCaller);

export const updateUserIntentApi = (userId: string, intent_url: string | null) =>
  handlePatch(ignored, path`/users/${userId}/intent`, { user: { intent_url } });

export const patchAvatarApi = (userId: string, ...picture: Picture) =>
  handleImage('users', userId, pictureChange).patch(...picture);

export const deleteAvatarApi = (userId: string) =>
  handleImage('users', userId, pictureChange).delete();
