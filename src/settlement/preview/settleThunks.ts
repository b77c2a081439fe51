import { isEqual } from 'es-toolkit/predicate';
import { listSettlementShape } from '@/api/records/balances';
import type { SettleSummaryContainer } from '@/api/records/listItems';
import type { List } from '@/api/records/lists';
import { reportUnexpected } from '@/api/reportUnexpected';
import { wholeOf } from '@/api/shape';
import { prefetchListsThunk } from '@/lists/thunks';
import { listMembersArraySelector } from '@/members/selectors';
import { ensureListMembersThunk } from '@/members/thunks';
import { updateOrAddListSettlement } from '@/state/slices/listSettlements';
import { markStale } from '@/state/slices/localSync';
import { ARCHIVED_LISTS_VIEW, LISTS_VIEW } from '@/state/sync/listViews';
import { markPaymentsStale } from '@/state/sync/refreshPayments';
import {
  syncKeyForList,
  syncKeyForListBalance,
  syncKeyForListItems,
  syncKeyForListItemsSettled,
  syncKeyForSettlements,
} from '@/state/sync/syncKeys';
import { deleteUnsettledItems } from '@/state/transactions/listItems';
import type { AppThunk } from '@/state/types';
import { formatPreviewSettlement, participantsOf, type SettlementMemberCard } from '../memberCards';
import { findSettlementSinceThunk } from '../thunks';

type SettlementPreview = { list: List; canSettle: boolean; cards: SettlementMemberCard[] };

/** What settling would do now. Rejects rather than leave out a member who pays or receives. */
export const getSettlementPreviewThunk =
  (listId: string): AppThunk<Promise<SettlementPreview | undefined>> =>
  async (dispatch, getState, { getListApi, getListSettlementPreviewApi }) => {
    const userId = getState().user.id;
    const [{ settlement_preview: preview }, { list, permissions }] = await Promise.all([
      getListSettlementPreviewApi(listId),
      getListApi(listId, false, false),
    ]);
    if (!preview) return undefined;

    await dispatch(ensureListMembersThunk(listId, participantsOf(preview)));
    const members = listMembersArraySelector(getState(), listId);
    return {
      list,
      canSettle: permissions.settles?.permissions.create === true,
      cards: formatPreviewSettlement(members, userId, list.currency, preview),
    };
  };

const markSettledDataStale =
  (listId: string): AppThunk<void> =>
  (dispatch) => {
    dispatch(
      markStale(
        syncKeyForList(listId),
        syncKeyForListItems(listId),
        syncKeyForListItemsSettled(listId),
        syncKeyForListBalance(listId),
        syncKeyForSettlements(listId),
        LISTS_VIEW,
        ARCHIVED_LISTS_VIEW,
      ),
    );
    dispatch(markPaymentsStale());
  };

/** Who pays whom how much, in any order. */
const transfersIn = ({ cards }: SettlementPreview) =>
  cards
    .flatMap(({ commitments }) => commitments)
    .map(({ payer, beneficiary, amount }) =>
      [payer.id, beneficiary.id, amount.fractional, amount.currency].join(),
    )
    .sort();

type Settled = SettleSummaryContainer & {
  /** The list had been settled before the press. */
  wasSettled: boolean;
};

/**
 * Settles the list as it was previewed, at most once. The server may settle on every request, so a
 * settlement made since the preview is taken instead: another member's, or one whose answer was lost.
 * Settles nothing if that would no longer do what the preview shows. `onSend` is called right before it
 * settles, and may throw to stop that.
 */
export const settleListThunk =
  (preview: SettlementPreview, onSend?: () => void): AppThunk<Promise<Settled | 'outdated'>> =>
  async (dispatch, getState, { settleListApi }) => {
    const { list } = preview;
    const findMade = () => dispatch(findSettlementSinceThunk(list)).catch(reportUnexpected);
    const settle = () =>
      settleListApi(list.id).then(
        async (answer) => {
          // Browsers repeat a POST whose connection broke. The repeat finds nothing left to settle.
          const isEmpty = !wholeOf(listSettlementShape, answer)?.settle.commitments.length;
          return (isEmpty && (await findMade())) || answer;
        },
        async (error) => {
          const made = await findMade();
          if (made) return made;
          // It may still have been carried out.
          dispatch(markSettledDataStale(list.id));
          throw error;
        },
      );

    // In this order, so that a settlement made meanwhile doesn't pass for a changed preview.
    const current = await dispatch(getSettlementPreviewThunk(list.id));
    const earlier = await dispatch(findSettlementSinceThunk(list));
    if (!earlier && !(current && isEqual(transfersIn(current), transfersIn(preview)))) {
      return 'outdated';
    }
    if (!earlier) onSend?.();
    const settlement = earlier ?? (await settle());
    // The settlement's own screen fetches what an answer lacks.
    const whole = wholeOf(listSettlementShape, settlement);
    if (whole) dispatch(updateOrAddListSettlement(whole));
    const settledIds = getState().listItems.data[list.id]?.unsettled_ids ?? [];
    dispatch(deleteUnsettledItems({ listId: list.id, ids: settledIds }));
    dispatch(markSettledDataStale(list.id));
    void dispatch(prefetchListsThunk());
    return { ...settlement, wasSettled: earlier !== undefined };
  };
