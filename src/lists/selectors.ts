import { weakMapMemoize } from '@reduxjs/toolkit';
import type { ListItemContainer } from '@/api/records/listItems';
import { listMemberSelector } from '@/members/selectors';
import {
  AdvertisementPosition,
  hasAdvertisementForPositionSelector,
} from '@/shell/advertisements/definitions';
import { getPaginationMetadata, type PaginationMetadata } from '@/state/slices/metadata';
import { ARCHIVED_LISTS_VIEW, LISTS_VIEW } from '@/state/sync/listViews';
import { getListItem } from '@/state/transactions/listItemRecords';
import { ownListQueueEntries } from '@/state/transactions/listQueue';
import { hasOnlyImageLeft, isListQueueEdit } from '@/state/transactions/queueEntries';
import { QueueListItemState } from '@/state/transactions/queueItem';
import type { RootState } from '@/state/types';
import { storedListItemSelector } from '@/transactions/selectors';

export const ListWrappedContainerType = { Id: 0, Ad: 1 } as const;

/** A feed row: a list or an advertisement slot. */
export type ListWrappedContainer =
  | { type: typeof ListWrappedContainerType.Id; id: string }
  | { type: typeof ListWrappedContainerType.Ad };

const feedOf = weakMapMemoize(
  ({ pages, currentPage }: PaginationMetadata, hasAdvertisement: boolean) => {
    const feed = pages
      .slice(0, currentPage + 1)
      .flatMap((ids) => ids ?? [])
      .map((id): ListWrappedContainer => ({ type: ListWrappedContainerType.Id, id }));
    if (hasAdvertisement && feed.length > 0)
      feed.splice(1, 0, { type: ListWrappedContainerType.Ad });
    return feed;
  },
);

/** The active or archived lists in the server's order; an ad may follow the first active list. */
export const infiniteListsSelector = (state: RootState, archived: boolean) =>
  archived
    ? feedOf(getPaginationMetadata(state, ARCHIVED_LISTS_VIEW), false)
    : feedOf(
        getPaginationMetadata(state, LISTS_VIEW),
        hasAdvertisementForPositionSelector(state, AdvertisementPosition.Lists),
      );

/** The worst state of the list's transactions that wait in the queue, as the list shows them. */
export function queueStateSelector(state: RootState, listId: string) {
  const states = ownListQueueEntries(state.listQueue, listId, state.user.id)
    .filter(
      (entry) =>
        !isListQueueEdit(entry) ||
        (!hasOnlyImageLeft(entry) && storedListItemSelector(state, listId, entry.payload.id)),
    )
    .map(({ status }) => status);
  return [QueueListItemState.Error, QueueListItemState.Pending].find((status) =>
    states.includes(status),
  );
}

function payerIdOf(container: ListItemContainer) {
  if ('expense' in container) return container.expense.payed_by_id;
  return 'income' in container ? container.income.received_by_id : container.list_payment.payer_id;
}

/** The member who paid an item or, for an income, who received it. */
export const listItemContainerPayerMemberSelector = (
  state: RootState,
  container: ListItemContainer,
) => listMemberSelector(state, getListItem(container).list_id, payerIdOf(container));

/** The member who received a money transfer. */
export function listItemContainerBeneficiaryMemberSelector(
  state: RootState,
  container: ListItemContainer,
) {
  if (!('list_payment' in container)) return undefined;
  const { list_id, beneficiary_id } = container.list_payment;
  return listMemberSelector(state, list_id, beneficiary_id);
}
