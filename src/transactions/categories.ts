import type { CallOptions } from '@/api/client';
import { NotModifiedError } from '@/api/errors';
import { reportUnexpected } from '@/api/reportUnexpected';
import { updateCategoriesFetchInfo, upsertCategories } from '@/state/slices/categories';
import type { AppThunk } from '@/state/types';

const WEEK_MS = 7 * 24 * 60 * 60 * 1000;

/** Refetches the categories if they are over a week old or in another language. Never rejects. */
export const getCategoriesThunk =
  (locale: string, options: CallOptions = {}): AppThunk =>
  async (dispatch, getState, { getCategoriesApi }) => {
    const now = Date.now();
    const stored = getState().categories;
    if (stored.locale === locale && now <= stored.updated_at + WEEK_MS) return;

    try {
      const { data } = await getCategoriesApi(options);
      dispatch(upsertCategories(data));
    } catch (error) {
      reportUnexpected(error);
      if (!(error instanceof NotModifiedError)) return;
    }
    dispatch(updateCategoriesFetchInfo({ locale, updatedAt: now }));
  };
