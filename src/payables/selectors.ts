import { createSelector } from '@reduxjs/toolkit';
import type { PayableItemContainer } from '@/api/records/payables';
import { selectListSettlementsById } from '@/state/slices/listSettlements';
import { getPaginationMetadata } from '@/state/slices/metadata';
import { getPayableItemByIdSelector } from '@/state/slices/payableItems';
import { syncKeyForPayments } from '@/state/sync/syncKeys';
import { isBrokenOffTransfer } from '@/state/transactions/listItemRecords';
import type { RootState } from '@/state/types';
import { getPayableStatus } from './model';
import { transformPayableItemContainersToListItemSections } from './sections';

/** All kinds share one table, and an id from a link may be that of another kind. */
const selectorOfKind =
  <Kind extends string>(kind: Kind) =>
  (state: RootState, id: string) => {
    const container = getPayableItemByIdSelector(state, id);
    return container && kind in container
      ? (container as Extract<PayableItemContainer, Record<Kind, unknown>>)
      : undefined;
  };

export const selectPaymentRequestItemById = selectorOfKind('payment_request');
export const selectListPaymentItemById = selectorOfKind('list_payment');
export const getDirectPayableItemContainerSelector = selectorOfKind('direct_payable');
export const getSinglePayableItemContainerSelector = selectorOfKind('single_payable');
export const getSinglePaymentRequestItemContainerSelector =
  selectorOfKind('single_payment_request');

/** A commitment can't be fetched by itself, so it is read from its settlement. */
export const commitmentSelector = (state: RootState, settleId: string, commitmentId: string) =>
  selectListSettlementsById(state, settleId)?.settle.commitments.find(
    ({ commitment }) => commitment.id === commitmentId,
  );

/** The payables on the stored pages of a sync key, in the server's order. */
export const getPayableItemContainersSelector = createSelector(
  [
    (state: RootState, key: string) => getPaginationMetadata(state, key).pages,
    (state: RootState) => state.payableItems.entities,
  ],
  (pages, payables) => pages.flatMap((ids) => ids ?? []).flatMap((id) => payables[id] ?? []),
);

/** Transfers and direct payments exist before their payer has paid, and also if they never do. */
const hasStarted = (container: PayableItemContainer) =>
  'direct_payable' in container
    ? getPayableStatus(container) !== 'unpaid'
    : !isBrokenOffTransfer(container);

const hasEnded = (container: PayableItemContainer) =>
  !('single_payment_request' in container) &&
  ['paid', 'marked', 'declined', 'cancelled', 'deleted'].includes(getPayableStatus(container));

/**
 * The rows of the payments tab, with a heading for each day. "Open" is refetched only when it is
 * opened, so it may still list what has been paid since.
 */
export const getPayableSectionsSelector = createSelector(
  [getPayableItemContainersSelector, (_state: RootState, key: string) => key],
  (payables, key) => {
    const isOpenList = key === syncKeyForPayments('open');
    return transformPayableItemContainersToListItemSections(
      payables.filter((container) => hasStarted(container) && !(isOpenList && hasEnded(container))),
    );
  },
);
