import { debounce } from 'es-toolkit/function';
import { useEffect, useRef, useState } from 'react';
import { DEFAULT_CATEGORY_ID, DEFAULT_MONEY_TRANSFER_CATEGORY_ID } from '@/api/entities/categories';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useAppLanguage } from '@/localisation/useAppLanguage';
import { useAppDispatch } from '@/state/hooks';
import { isGenericListPaymentListTransaction } from '@/state/transactions/genericListTransaction';
import { useStableCallback } from '@/state/useStableCallback';
import { getCategoryInDescriptionThunk } from '../categories';
import { useListTransaction } from '../editor/state/ListTransactionProvider';
import { TRAction } from '../editor/state/listTransactionReducer';

const PAUSE_MS = 350;
const MIN_LENGTH = 2;

/**
 * Returns a function to call with each new description. It puts the server's guess into the editing
 * state, which ignores it once the user has picked a category. Until the server has answered, the
 * category stays as it is: a description that is being typed again mustn't lose the stored one.
 */
export function useCategorySuggestion() {
  const dispatch = useAppDispatch();
  const locale = useAppLanguage();
  const { dispatchTransaction, getScaffold } = useListTransaction();
  const search = useRef<AbortController>(undefined);

  function apply(foundId?: number) {
    const defaultId = isGenericListPaymentListTransaction(getScaffold().transaction)
      ? DEFAULT_MONEY_TRANSFER_CATEGORY_ID
      : DEFAULT_CATEGORY_ID;
    dispatchTransaction({
      action: TRAction.Category,
      payload: {
        categoryId: foundId === undefined || foundId === DEFAULT_CATEGORY_ID ? defaultId : foundId,
        source: foundId === undefined ? 'auto' : 'suggested',
      },
    });
  }

  const suggest = useStableCallback((description: string) => {
    search.current?.abort();
    if (description.length < MIN_LENGTH) return;

    search.current = new AbortController();
    const { signal } = search.current;
    dispatch(getCategoryInDescriptionThunk(locale, description, { signal })).then((id) => {
      if (!signal.aborted) apply(id);
    }, reportUnexpected);
  });

  const [suggestDebounced] = useState(() =>
    debounce(suggest, PAUSE_MS, { edges: ['leading', 'trailing'] }),
  );

  useEffect(
    () => () => {
      suggestDebounced.cancel();
      search.current?.abort();
    },
    [suggestDebounced],
  );

  return suggestDebounced;
}
