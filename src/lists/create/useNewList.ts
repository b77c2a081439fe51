import { useRef, useState } from 'react';
import { createOnce } from '@/api/createOnce';
import { lookUp } from '@/api/endpoints/requests';
import type { List } from '@/api/records/lists';
import { reportUnexpected } from '@/api/reportUnexpected';
import { fetchAllListMembersThunk } from '@/members/thunks';
import type { PickedImage } from '@/platform/pictures/imagePicker';
import { useAppDispatch } from '@/state/hooks';
import { selectListsById, upsertList } from '@/state/slices/lists';
import { markStale } from '@/state/slices/localSync';
import { LISTS_VIEW } from '@/state/sync/listViews';
import type { AppThunk } from '@/state/types';
import { discardEmptyListThunk } from '../import/thunks';
import { addListImageThunk, createListThunk, LISTS_PER_PAGE, updateListThunk } from '../thunks';

type Fields = Pick<List, 'name' | 'currency'>;

/** For a form that creates one list, however often it is submitted after a failure. */
export function useNewList() {
  const dispatch = useAppDispatch();
  const [makeListThunk] = useState(createListMaker);
  const createdId = useRef<string>(undefined);

  /** Resolves to the list's id. The list of an earlier submission gets this name and currency. */
  async function createList(fields: Fields) {
    const earlierId = createdId.current;
    if (earlierId) {
      await dispatch(updateListThunk(earlierId, fields));
      return earlierId;
    }
    const id = await dispatch(makeListThunk(fields));
    createdId.current = id;
    return id;
  }

  /** A failure doesn't stop the flow: the picture can be added later. */
  async function addPicture(listId: string, image: PickedImage | null) {
    if (!image) return;
    const { filename = '', mime, path } = image;
    await dispatch(addListImageThunk(listId, filename, mime, path)).catch(reportUnexpected);
  }

  return { createList, addPicture };
}

/** Returns the thunk that creates a list. Running it again is a retry, which makes no second one. */
function createListMaker() {
  const makeOnce = createOnce<Fields, string[]>();

  return (fields: Fields): AppThunk<Promise<string>> =>
    (dispatch, getState) =>
      makeOnce(fields, {
        getExisting: async () => Object.keys(selectListsById(getState())),
        findCreated: (knownIds) => dispatch(findNewListsThunk(fields, knownIds)),
        create: async () => {
          try {
            return (await dispatch(createListThunk(fields.name, fields.currency))).list.id;
          } finally {
            // Also after a failure, because it may still be carried out.
            dispatch(markStale(LISTS_VIEW));
          }
        },
        discard: (id) => dispatch(discardEmptyListThunk(id)),
      });
}

/** The ids of the new and unused lists with these fields, except those that friends have created. */
const findNewListsThunk =
  ({ name, currency }: Fields, knownIds: string[]): AppThunk<Promise<string[]>> =>
  async (dispatch, _getState, { getListsApi }) => {
    const view = { archived: false };
    const { data } = await getListsApi(LISTS_VIEW, 1, LISTS_PER_PAGE, view, lookUp);
    const candidates = data.filter(
      ({ list }) =>
        !knownIds.includes(list.id) &&
        !list.latest_activity &&
        list.name.trim() === name.trim() &&
        list.currency === currency,
    );
    const found: string[] = [];
    for (const container of candidates) {
      const { id } = container.list;
      // A friend's list has that friend on it.
      const members = await dispatch(fetchAllListMembersThunk(id, false));
      if (members.length > 1) continue;
      dispatch(upsertList({ container }));
      found.push(id);
    }
    return found;
  };
