import { useRef } from 'react';
import { TIMEOUT_IN_MS } from '@/api/fetchPipeline';
import type { List } from '@/api/records/lists';
import { reportUnexpected } from '@/api/reportUnexpected';
import type { PickedImage } from '@/platform/pictures/imagePicker';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { selectListsById } from '@/state/slices/lists';
import { markStale } from '@/state/slices/localSync';
import { LISTS_VIEW } from '@/state/sync/listViews';
import type { AppThunk } from '@/state/types';
import { discardEmptyListThunk } from '../import/thunks';
import { addListImageThunk, createListThunk, updateListThunk } from '../thunks';

type Fields = Pick<List, 'name' | 'currency'>;
type Attempt = Fields & { knownIds: string[]; listId?: string };

/** For a form that creates one list, however often it is submitted after a failure. */
export function useNewList() {
  const dispatch = useAppDispatch();
  const knownLists = useAppSelector(selectListsById);
  const lastAttempt = useRef<Attempt>(undefined);

  /** Resolves to the list's id. The list of an earlier attempt gets this name and currency. */
  async function createList(fields: Fields) {
    const earlier = lastAttempt.current;
    if (earlier && !earlier.listId) earlier.listId = await dispatch(findCreatedListThunk(earlier));
    if (earlier?.listId) {
      await dispatch(updateListThunk(earlier.listId, fields));
      return earlier.listId;
    }

    const attempt = { ...fields, knownIds: Object.keys(knownLists) };
    lastAttempt.current = attempt;
    const { list } = await dispatch(createListThunk(fields.name, fields.currency));
    lastAttempt.current = { ...attempt, listId: list.id };
    dispatch(discardTwinThunk(attempt, list)).catch(reportUnexpected);
    return list.id;
  }

  /** A failure doesn't stop the flow: the picture can be added later. */
  async function addPicture(listId: string, image: PickedImage | null) {
    if (!image) return;
    const { filename = '', mime, path } = image;
    await dispatch(addListImageThunk(listId, filename, mime, path)).catch(reportUnexpected);
  }

  return { createList, addPicture };
}

const NEWEST_LISTS = 'newest-lists';

/**
 * The id of the list that an attempt created although its response got lost. The server chooses
 * ids, so the list is recognised by its fields, and by being both new to us and unused.
 */
const findCreatedListThunk =
  ({ name, currency, knownIds }: Attempt, since = 0): AppThunk<Promise<string | undefined>> =>
  async (dispatch, _getState, { api, getListsApi }) => {
    api.clearCache(NEWEST_LISTS);
    const { data } = await getListsApi(NEWEST_LISTS, 1, 15, { archived: false });
    const created = data
      .map(({ list }) => list)
      .filter(({ id, created_at }) => !knownIds.includes(id) && created_at >= since)
      .filter((list) => !list.latest_activity)
      .find((list) => list.name.trim() === name.trim() && list.currency === currency);
    if (created) dispatch(markStale(LISTS_VIEW));
    return created?.id;
  };

const TIMEOUT_SECONDS = TIMEOUT_IN_MS / 1000;

/** Browsers repeat a POST whose connection broke, which creates a second list. */
const discardTwinThunk =
  (attempt: Attempt, { id, created_at }: List): AppThunk =>
  async (dispatch) => {
    const knownIds = [...attempt.knownIds, id];
    const since = created_at - TIMEOUT_SECONDS;
    const twinId = await dispatch(findCreatedListThunk({ ...attempt, knownIds }, since));
    if (twinId) await dispatch(discardEmptyListThunk(twinId));
  };
