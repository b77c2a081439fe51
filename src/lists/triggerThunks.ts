import { updateUserThunk } from '@/account/thunks';
import { FinancialAccountPaymentMethod } from '@/api/entities/enumerations';
import { SignedOutError } from '@/api/errors';
import type { User } from '@/api/records/users';
import { reportUnexpected } from '@/api/reportUnexpected';
import { hasActiveFinancialAccountsThunk } from '@/payments/financialAccounts';
import { deleteInviteToken, recentPath } from '@/state/slices/listInvite';
import { updateUser, userSelector } from '@/state/slices/user';
import type { AppThunk } from '@/state/types';

const ONBOARDING_PAUSE_MS = 24 * 60 * 60 * 1000;
const MAX_ONBOARDINGS = 3;

/** The link that the user was following when they registered, if that was recently. */
export const validIntentUrl = ({ intent_url, intent_url_updated_at }: User, now: number) =>
  recentPath({ path: intent_url || undefined, openedAt: intent_url_updated_at * 1000 }, now);

export const isOnboardingDue = (user: User, now: number) =>
  user.terms_accepted &&
  user.payment_onboarding_times_viewed < MAX_ONBOARDINGS &&
  now - (user.payment_onboarding_last_shown_at ?? 0) * 1000 >= ONBOARDING_PAUSE_MS;

/**
 * Resolves to the link that the user opened before signing in, and forgets it, so that it is followed
 * only once. The server knows it from the registration, the device if it was opened later.
 */
export const takeLinkThunk =
  (): AppThunk<Promise<string | undefined>> =>
  async (dispatch, getState, { updateUserIntentApi }) => {
    const { user, isLoggedIn } = userSelector(getState());
    if (!isLoggedIn) return undefined;
    const intentUrl = validIntentUrl(user, Date.now());
    if (intentUrl) {
      await updateUserIntentApi(user.id, null).catch((error) => {
        if (error instanceof SignedOutError) throw error;
        // The server may have forgotten the link all the same, and would not send it again.
        reportUnexpected(error);
      });
      dispatch(updateUser({ intent_url: null, intent_url_updated_at: Date.now() / 1000 }));
    }
    const { listInvite } = getState();
    const isOutdated = (listInvite.openedAt ?? 0) > user.intent_url_updated_at * 1000;
    const link = (!isOutdated && intentUrl) || recentPath(listInvite, Date.now());
    if (link) dispatch(deleteInviteToken());
    return link;
  };

/** Resolves to false when the bank accounts can't be fetched. */
export const canShowPaymentOnboardingThunk =
  (): AppThunk<Promise<boolean>> => async (dispatch, getState) => {
    const { user, isLoggedIn } = userSelector(getState());
    const isInvited = getState().listInvite.token !== null;
    if (!isLoggedIn || isInvited || !isOnboardingDue(user, Date.now())) return false;
    const hasBank = await dispatch(
      hasActiveFinancialAccountsThunk(FinancialAccountPaymentMethod.Bank),
    ).catch(reportUnexpected);
    return hasBank === false;
  };

/** Records on the server that the onboarding is shown now. */
export const updateUserPaymentOnboardingThunk = (): AppThunk => async (dispatch, getState) => {
  const { id, payment_onboarding_times_viewed } = getState().user;
  await dispatch(
    updateUserThunk(id, {
      payment_onboarding_times_viewed: payment_onboarding_times_viewed + 1,
      payment_onboarding_last_shown_at: new Date().toISOString(),
    }),
  );
};
