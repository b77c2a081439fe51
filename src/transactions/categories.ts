import type { CallOptions } from '@/api/client';
import { reportUnexpected } from '@/api/reportUnexpected';
import { ageOf } from '@/platform/device/ageOf';
import { updateCategoriesFetchInfo, upsertCategories } from '@/state/slices/categories';
import { fetchChanges } from '@/state/sync/fetchAndStore';
import type { AppThunk, RootState } from '@/state/types';

const WEEK_MS = 7 * 24 * 60 * 60 * 1000;

const hasCategories = ({ categories }: RootState) => categories.ids.length > 0;

/**
 * Refetches the categories if there are none, or if they are over a week old or in another language.
 * Never rejects. Resolves to whether there are any.
 */
export const getCategoriesThunk =
  (locale: string, options: CallOptions = {}): AppThunk<Promise<boolean>> =>
  async (dispatch, getState, { getCategoriesApi }) => {
    const now = Date.now();
    const stored = getState().categories;
    const isFresh = stored.locale === locale && ageOf(stored.updated_at) <= WEEK_MS;
    if (isFresh && hasCategories(getState())) return true;

    try {
      const answer = await dispatch(fetchChanges(() => getCategoriesApi(options), hasCategories));
      if (answer) dispatch(upsertCategories(answer.data));
      dispatch(updateCategoriesFetchInfo({ locale, updatedAt: now }));
    } catch (error) {
      reportUnexpected(error);
    }
    return hasCategories(getState());
  };

/** Resolves to the id of the category that fits a description, or undefined if none does. */
export const getCategoryInDescriptionThunk =
  (
    locale: string,
    description: string,
    options: CallOptions = {},
  ): AppThunk<Promise<number | undefined>> =>
  async (dispatch, getState, { postCategorySearchApi }) => {
    const stored = getState().categories;
    const refreshing = dispatch(getCategoriesThunk(locale, options));
    // A suggestion can't be drawn before the categories are there.
    if (stored.locale !== locale || stored.updated_at === 0) await refreshing;
    const [answer] = await Promise.all([postCategorySearchApi(description, options), refreshing]);
    return answer.category?.id;
  };
