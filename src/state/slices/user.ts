import { createSelector, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { mapValues } from 'es-toolkit/object';
import { UserFeature, UserState } from '@/api/entities/enumerations';
import type { User, UserFeatureFlag } from '@/api/records/users';
import { assignChanges } from '../assignChanges';
import type { RootState } from '../types';

/** Compared with a feature flag's `min_version`. Not the version shown in the app stores. */
const FEATURE_VERSION = '4.0.34';

const SWITCHED_OFF: UserFeatureFlag = { active: false, min_version: '1.0.0' };

const initialState: User = {
  avatar: { image: null, initials: null, user_id: null },
  city: '',
  created_at: 0,
  email: '',
  first_name: '',
  iban: '',
  id: '',
  intent_url: '',
  intent_url_updated_at: 0,
  last_name: '',
  locale: '',
  state: '',
  subscribed_for_updates: false,
  terms_accepted: false,
  unconfirmed_email: '',
  payment_onboarding_times_viewed: 0,
  payment_onboarding_last_shown_at: null,
  updated_at: 0,
  features: {
    [UserFeature.SinglePayments]: SWITCHED_OFF,
    [UserFeature.Ads]: SWITCHED_OFF,
    [UserFeature.Premium]: SWITCHED_OFF,
    [UserFeature.Exports]: SWITCHED_OFF,
    [UserFeature.SearchAndFilter]: SWITCHED_OFF,
    [UserFeature.PerformanceLog]: SWITCHED_OFF,
  },
  totals: { payables: { last_viewed_at: 0, created_since_last_view: 0 } },
};

const user = createSlice({
  name: 'user',
  initialState,
  reducers: {
    updateUser(state, { payload }: PayloadAction<Partial<User>>) {
      assignChanges<User>(state, payload);
    },
    resetUser: () => initialState,
  },
});

export const userReducer = user.reducer;
export const { updateUser, resetUser } = user.actions;

/** Compares dotted versions number by number: 4.0.34 comes after 4.0.9. */
function compareVersions(a: string, b: string): number {
  const other = b.split('.').map(Number);
  const differences = a.split('.').map((part, index) => Number(part) - (other[index] ?? 0));
  return differences.find((difference) => difference !== 0) ?? 0;
}

const userDeepEqualSelector = (state: RootState) => state.user;

export const isLoggedInSelector = createSelector(
  userDeepEqualSelector,
  ({ id, state }) => id !== '' && state === UserState.Confirmed,
);

export const featuresSelector = createSelector(userDeepEqualSelector, ({ features }) =>
  mapValues(
    features,
    ({ active, min_version }) => active && compareVersions(FEATURE_VERSION, min_version) >= 0,
  ),
);

export const userSelector = createSelector(
  [userDeepEqualSelector, featuresSelector, isLoggedInSelector],
  (user, features, isLoggedIn) => ({ user, features, isLoggedIn }),
);
