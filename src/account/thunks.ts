import type { Auth } from '@/api/auth';
import type { Picture } from '@/api/endpoints/requests';
import type { ProfileChanges, UserChanges } from '@/api/endpoints/users';
import { EmailStatus, UserState } from '@/api/entities/enumerations';
import type { CurrentUserAnswer, OAuthAssertion, User } from '@/api/records/users';
import { TokenStorage } from '@/api/tokenStorage';
import { ErrorLogger } from '@/platform/services/crashReports';
import { updateAppSettings } from '@/state/slices/appSettings';
import { resetSettings } from '@/state/slices/localSettings';
import { updateUser } from '@/state/slices/user';
import { fetchUserThunk } from '@/state/sync/refreshPayments';
import type { AppDispatch, AppThunk, ThunkExtraArgument } from '@/state/types';

type UserAnswer = Partial<CurrentUserAnswer> | undefined;

type Ask<Answer> = (calls: ThunkExtraArgument) => Promise<Answer>;

const askThunk =
  <Answer extends UserAnswer>(
    ask: Ask<Answer>,
    onUser: (user: User, dispatch: AppDispatch) => void,
  ): AppThunk<Promise<Answer>> =>
  async (dispatch, getState, calls) => {
    const answer = await ask(calls);
    if (answer?.current_user) onUser({ ...getState().user, ...answer.current_user }, dispatch);
    return answer;
  };

/** Stores the user in any state. Storing a confirmed user switches the app to signed in. */
export const storeUserThunk =
  (user: User): AppThunk<void> =>
  (dispatch) => {
    TokenStorage.storeUserId(user.id);
    ErrorLogger.setUser(user);
    dispatch(updateUser(user));
    dispatch(updateAppSettings({ lastLoginEmail: user.email }));
  };

/** Runs a request that returns the user, and stores the user only if they are confirmed. */
export const askForUserThunk = <Answer extends UserAnswer>(ask: Ask<Answer>) =>
  askThunk(ask, (user, dispatch) => {
    if (user.state === UserState.Confirmed) dispatch(storeUserThunk(user));
  });

/** Changes the signed-in user. What was sent holds even if the answer lacks it. */
export const changeProfileThunk = (changes: ProfileChanges & { id: string }) =>
  askForUserThunk(async (calls) => {
    const answer = await calls.updateUser(changes.id, changes);
    return { current_user: { ...changes, ...answer?.current_user } };
  });

/** Refetches the signed-in user. */
export const getUserThunk = (): AppThunk<Promise<CurrentUserAnswer | undefined>> => (dispatch) =>
  dispatch(askForUserThunk(() => dispatch(fetchUserThunk())));

const signInThunk =
  (
    signIn: (auth: Auth, calls: ThunkExtraArgument) => Promise<CurrentUserAnswer>,
    startSession: Ask<CurrentUserAnswer>,
  ): AppThunk<Promise<CurrentUserAnswer>> =>
  (dispatch) =>
    dispatch(
      askForUserThunk(async (calls) => {
        const { api } = calls;
        const answer = await (api.isAuthAvailable ? signIn(api.auth, calls) : startSession(calls));
        // The local settings hold the previous user's device registration.
        dispatch(resetSettings());
        return answer;
      }),
    );

export const signInWithPasswordThunk = (email: string, password: string) =>
  signInThunk(
    (auth, { userOfToken }) => auth.loginWithPassword(email, password, userOfToken),
    ({ loginWithPassword }) => loginWithPassword(email, password),
  );

/** The server expects the flags of this request as strings, not booleans. */
type SignInAssertion = OAuthAssertion & {
  register: 'true' | 'false';
  subscribed_for_updates?: 'true' | 'false';
};

export const signInWithAssertionThunk = (assertion: SignInAssertion) =>
  signInThunk(
    (auth, { userOfToken }) => auth.loginWithAssertion(assertion, userOfToken),
    ({ createSessionWithAssertion }) => createSessionWithAssertion(assertion),
  );

const mergeUser = (user: User, dispatch: AppDispatch) => dispatch(updateUser(user));

export const updateUserThunk = (userId: string, changes: UserChanges) =>
  askThunk(({ updateUserApi }) => updateUserApi(userId, changes), mergeUser);

export const changePasswordThunk = (userId: string, oldPassword: string, password: string) =>
  askThunk(({ changePasswordApi }) => changePasswordApi(userId, oldPassword, password), mergeUser);

export const addAvatarThunk =
  (userId: string, ...picture: Picture): AppThunk =>
  async (dispatch, getState, { patchAvatarApi }) => {
    const { image } = (await patchAvatarApi(userId, ...picture)) ?? {};
    if (image) dispatch(updateUser({ avatar: { ...getState().user.avatar, image } }));
  };

export const deleteAvatarThunk =
  (userId: string): AppThunk =>
  async (dispatch, getState, { deleteAvatarApi }) => {
    await deleteAvatarApi(userId);
    dispatch(updateUser({ avatar: { ...getState().user.avatar, image: null } }));
  };

const STATUS_CACHE_KEY = 'validateEmail';

export const emailStatusThunk =
  (email: string): AppThunk<Promise<EmailStatus>> =>
  async (_dispatch, _getState, { api, getAccountStatusesApi }) => {
    // Clears the cached ETag: a 304 has no body, and the status is needed even if unchanged.
    api.clearCache(STATUS_CACHE_KEY);
    const { data } = await getAccountStatusesApi(email, STATUS_CACHE_KEY);
    return data[0]?.account_status.status ?? EmailStatus.AccountUnknown;
  };
