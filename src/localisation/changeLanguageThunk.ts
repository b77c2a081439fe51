import { updateUser, userSelector } from '@/state/slices/user';
import type { AppThunk } from '@/state/types';
import { changeLanguage } from './i18n';
import type { LanguageTag } from './registry';

/** Changes the app language and saves it on the server, which uses it for emails. */
export const changeLanguageThunk =
  (locale: LanguageTag): AppThunk =>
  async (dispatch, getState, { updateUserApi }) => {
    await changeLanguage(locale);

    const { user, isLoggedIn } = userSelector(getState());
    if (!isLoggedIn || user.locale === locale) return;

    const answer = await updateUserApi(user.id, { locale });
    if (answer?.current_user) dispatch(updateUser(answer.current_user));
  };
