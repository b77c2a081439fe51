import { ListItemSortType } from '@/api/entities/enumerations';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { syncKeyForListItemsSettled } from '@/state/sync/syncKeys';
import {
  getListItemContainersSelector,
  settledItemSectionsSelector,
} from '@/state/transactions/listItemSelectors';
import { getListItemsThunk } from '@/transactions/listItemPages';

const LIST_ITEMS_PER_PAGE = 15;

const SORTERS = [ListItemSortType.PayedOn, ListItemSortType.CreatedAt];

/** The rows of a list's settled or unsettled items, and a function that fetches a page of them. */
export function useGetListItemSections(listId: string, isSettled: boolean) {
  const dispatch = useAppDispatch();
  const userId = useAppSelector((state) => state.user.id);
  const sections = useAppSelector((state) =>
    isSettled
      ? settledItemSectionsSelector(state, listId, userId, syncKeyForListItemsSettled(listId))
      : getListItemContainersSelector(state, listId, userId),
  );
  const fetch = (page: number, reset: boolean) =>
    dispatch(
      getListItemsThunk(
        page,
        LIST_ITEMS_PER_PAGE,
        reset,
        listId,
        userId,
        SORTERS,
        'desc',
        isSettled,
      ),
    );
  return [fetch, sections] as const;
}
