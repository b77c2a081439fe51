import type { EmailStatus, UserState } from '../entities/enumerations';
import {
  boolean,
  both,
  count,
  dictionaryOf,
  enumeration,
  flag,
  id,
  label,
  number,
  orAbsent,
  orNull,
  partOf,
  record,
  recordOrEmpty,
  type TypeOf,
  text,
  time,
} from '../shape';
import { avatarShape } from './images';

export type UserFeatureFlag = TypeOf<typeof userFeatureFlagShape>;
const userFeatureFlagShape = record({
  active: boolean,
  /** The lowest version of the app that may use the feature. */
  min_version: text,
});

const userFields = {
  avatar: avatarShape,
  city: label,
  created_at: time,
  email: label,
  first_name: label,
  iban: label,
  id,
  /** A deep link that the user opened before signing in. */
  intent_url: orNull(text),
  intent_url_updated_at: time,
  last_name: label,
  locale: label,
  /** Empty when signed out. */
  state: enumeration<UserState | ''>(),
  subscribed_for_updates: flag,
  terms_accepted: flag,
  /** A new email address that is not confirmed yet. */
  unconfirmed_email: orNull(text),
  payment_onboarding_times_viewed: count,
  payment_onboarding_last_shown_at: orNull(number),
  updated_at: time,
  /** Keyed by `UserFeature`; the server may send features that this app doesn't know. */
  features: dictionaryOf(userFeatureFlagShape),
  totals: recordOrEmpty({
    payables: recordOrEmpty({ last_viewed_at: time, created_since_last_view: count }),
  }),
};

export type User = TypeOf<typeof userShape>;
export const userShape = record(userFields);

const userPartShape = both(record({ id }), partOf(userFields));

/** The signed-in user, as returned by the account endpoints. */
export type CurrentUserAnswer = TypeOf<typeof currentUserShape>;
export const currentUserShape = record({ current_user: userPartShape });

/** After a registration or a change, which have worked even if the user is missing. */
export const changedUserShape = recordOrEmpty({ current_user: orAbsent(userPartShape) });

export type OAuthProvider = 'google' | 'apple';

/** The result of a Google or Apple sign-in. */
export type OAuthAssertion = {
  provider: OAuthProvider;
  id_token: string;
  first_name?: string;
  last_name?: string;
};

/** A Google or Apple account through which the user can sign in. */
export type OAuthAccount = TypeOf<typeof oauthAccountShape>;
export const oauthAccountShape = record({
  oauth_account: record({
    id,
    provider: enumeration<OAuthProvider>(),
    profile_data: recordOrEmpty({ email: label }),
  }),
});

export const accountStatusContainerShape = record({
  account_status: record({ status: enumeration<EmailStatus>() }),
});

export type Device = {
  id: string;
  name: string;
  /** Absent while push notifications are off. */
  fcm_token?: string;
};
