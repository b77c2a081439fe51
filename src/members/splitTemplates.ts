import { weakMapMemoize } from '@reduxjs/toolkit';
import { createOnce, orKnownHere } from '@/api/createOnce';
import type { SplitTemplateShareType } from '@/api/entities/enumerations';
import type { SplitTemplate, SplitTemplateShare } from '@/api/records/splitTemplates';
import { reportUnexpected } from '@/api/reportUnexpected';
import { EMPTY_OBJECT } from '@/state/emptyValues';
import { markStale, updateData } from '@/state/slices/localSync';
import {
  addSplitTemplate,
  addSplitTemplates,
  removeSplitTemplate,
} from '@/state/slices/splitTemplates';
import { fetchAndStore } from '@/state/sync/fetchAndStore';
import { syncKeyForSplitTemplates } from '@/state/sync/syncKeys';
import type { AppThunk, RootState } from '@/state/types';
import { listAvailableMembersArraySelector } from './selectors';
import { fetchAllListMembersThunk } from './thunks';

const toArray = weakMapMemoize((templates: Record<string, SplitTemplate>) =>
  Object.values(templates),
);

/** The list's groups in the server's order, with newly created ones at the end. */
export const splitTemplatesSelector = (state: RootState, listId: string) =>
  toArray(state.splitTemplates[listId] ?? EMPTY_OBJECT);

export const splitTemplateSelector = (state: RootState, listId: string, id: string) =>
  state.splitTemplates[listId]?.[id];

/** How many members of the group are still on the list. */
export function groupSizeSelector(
  state: RootState,
  { list_id, shares }: SplitTemplate['split_template'],
) {
  const ids = listAvailableMembersArraySelector(state, list_id).map(({ member }) => member.id);
  // Without stored members, it isn't known yet who has left.
  if (ids.length === 0) return shares.length;
  return shares.filter(({ share }) => ids.includes(share.member_id)).length;
}

// Leaves a stale mark in place: where groups are being changed, they are refetched every time.
const markLoaded = (listId: string) =>
  updateData({ key: syncKeyForSplitTemplates(listId), isInitialized: true });

/** Also refetches the list's members, because a group is shown with those who are still there. */
export const getSplitTemplatesThunk =
  (listId: string): AppThunk<Promise<SplitTemplate[]>> =>
  (dispatch) => {
    const members = dispatch(fetchAllListMembersThunk(listId, false)).catch(reportUnexpected);
    return dispatch(
      fetchAndStore<SplitTemplate[]>({
        request: async ({ getSplitTemplatesApi }) => {
          const { data } = await getSplitTemplatesApi(listId);
          await members;
          return data;
        },
        select: (state) => state.splitTemplates[listId] && splitTemplatesSelector(state, listId),
        store: (containers) => [addSplitTemplates({ listId, containers }), markLoaded(listId)],
      }),
    );
  };

export type SplitTemplateFields = [
  name: string,
  shareType: SplitTemplateShareType,
  shares: SplitTemplateShare[],
];

/** Returns the thunk that creates a group. Running it again is a retry, which makes no second one. */
export function createGroupMaker(listId: string) {
  const makeOnce = createOnce<SplitTemplateFields, string[]>();

  return (...fields: SplitTemplateFields): AppThunk<Promise<string>> =>
    (dispatch, getState, { createSplitTemplateApi, getSplitTemplatesApi }) => {
      const fetchGroups = async () =>
        (await getSplitTemplatesApi(listId)).data.map(({ split_template }) => split_template);
      const fetchIds = async () => (await fetchGroups()).map(({ id }) => id);
      return makeOnce(fields, {
        getExisting: () =>
          orKnownHere(fetchIds(), () => Object.keys(getState().splitTemplates[listId] ?? {})),
        findCreated: async (existing) =>
          (await fetchGroups())
            .filter((group) => !existing.includes(group.id) && hasFields(group, fields))
            .map(({ id }) => id),
        create: async () => {
          try {
            const template = await createSplitTemplateApi(listId, ...fields);
            dispatch(addSplitTemplate(template));
            return template.split_template.id;
          } finally {
            dispatch(markStale(syncKeyForSplitTemplates(listId)));
          }
        },
        discard: (id) => dispatch(deleteSplitTemplateThunk(listId, id)),
      });
    };
}

const hasFields = (
  { name, share_type, shares }: SplitTemplate['split_template'],
  [sentName, sentType, sentShares]: SplitTemplateFields,
) =>
  name === sentName.trim() &&
  share_type === sentType &&
  shares.length === sentShares.length &&
  shares.every(({ share }) =>
    sentShares.some(
      ({ member_id, meta }) =>
        member_id === share.member_id && meta.multiplier === share.meta.multiplier,
    ),
  );

/** What the user has changed in a group. Its type and the members' parts are right only together. */
export type SplitTemplateChanges = { name: boolean; parts: boolean };

/**
 * Saves what the user has changed, and the rest as others have left it meanwhile: the server takes a
 * group only as a whole. Members who have left the list are dropped.
 */
export const updateSplitTemplateThunk =
  (
    listId: string,
    id: string,
    typed: SplitTemplateFields,
    changed: SplitTemplateChanges,
  ): AppThunk =>
  async (dispatch, _getState, { getSplitTemplatesApi, updateSplitTemplatesApi }) => {
    const [{ data }, members] = await Promise.all([
      getSplitTemplatesApi(listId),
      dispatch(fetchAllListMembersThunk(listId, false)),
    ]);
    const newest = data.find(({ split_template }) => split_template.id === id);
    const stored = newest ? toFields(newest) : typed;
    const [name] = changed.name ? typed : stored;
    const [, type, shares] = changed.parts ? typed : stored;

    const isOnList = ({ member_id }: SplitTemplateShare) =>
      members.some(({ member }) => member.id === member_id);
    const template = await updateSplitTemplatesApi(id, name, type, shares.filter(isOnList));
    dispatch(addSplitTemplate(template));
    dispatch(markLoaded(listId));
  };

const toFields = ({
  split_template: { name, share_type, shares },
}: SplitTemplate): SplitTemplateFields => [name, share_type, shares.map(({ share }) => share)];

/** Marks the list's groups as stale after a failure too, since the server may have deleted it. */
export const deleteSplitTemplateThunk =
  (listId: string, id: string): AppThunk =>
  async (dispatch, _getState, { deleteSplitTemplateApi }) => {
    try {
      const template = await deleteSplitTemplateApi(id);
      if (template) dispatch(removeSplitTemplate(template));
    } finally {
      dispatch(markStale(syncKeyForSplitTemplates(listId)));
    }
  };
