import type { EmailStatus, UserState } from '../entities/enumerations';
import type { Avatar } from './images';

/** The signed-in user, as returned by the account endpoints. */
export type CurrentUserAnswer = { current_user: User };

export type User = {
  avatar: Avatar;
  city: string;
  created_at: number;
  email: string;
  first_name: string;
  iban: string;
  id: string;
  /** A deep link that the user opened before signing in. */
  intent_url: string | null;
  intent_url_updated_at: number;
  last_name: string;
  locale: string;
  /** Empty when signed out. */
  state: UserState | '';
  subscribed_for_updates: boolean;
  terms_accepted: boolean;
  /** A new email address that is not confirmed yet. */
  unconfirmed_email: string | null;
  payment_onboarding_times_viewed: number;
  payment_onboarding_last_shown_at: number | null;
  updated_at: number;
  /** Keyed by `UserFeature`; the server may send features that this app doesn't know. */
  features: Record<string, UserFeatureFlag>;
  totals: { payables: { last_viewed_at: number; created_since_last_view: number } };
};

export type UserFeatureFlag = {
  active: boolean;
  /** The lowest version of the app that may use the feature. */
  min_version: string;
};

export type OAuthProvider = 'google' | 'apple';

/** The result of a Google or Apple sign-in. */
export type OAuthAssertion = {
  provider: OAuthProvider;
  id_token: string;
  first_name?: string;
  last_name?: string;
};

/** A Google or Apple account through which the user can sign in. */
export type OAuthAccount = {
  oauth_account: {
    id: string;
    provider: OAuthProvider;
    profile_data: { email: string };
  };
};

export type AccountStatusContainer = { account_status: { status: EmailStatus } };

export type Device = {
  id: string;
  name: string;
  /** Absent while push notifications are off. */
  fcm_token?: string;
};
