import { omit, pick } from 'es-toolkit/object';
import { isEqual } from 'es-toolkit/predicate';
import { ShareType } from '@/api/entities/enumerations';
import type { ListItemContainer } from '@/api/records/listItems';
import { findByIsoOrDefault } from '@/money/currencies/currency';
import {
  type GenericListTransaction,
  toGenericListTransaction,
} from '@/state/transactions/genericListTransaction';
import { getListItem } from '@/state/transactions/listItemRecords';
import { editedItem } from '@/state/transactions/listItemsWithQueue';
import type { ListTransactionRequest } from '@/state/transactions/queueEntries';
import { transactionFromScaffold } from './editor/save/transactionFromScaffold';
import { fractionalOf, isActiveShare } from './editor/state/scaffold';
import { isRecurring } from './recurrence';

type Field = keyof GenericListTransaction;

const CATEGORY: Field[] = ['category_id', 'category_source'];

/** Fields that are right only together. Every other field stands alone. */
const GROUPS: Field[][] = [
  ['source_amount', 'amount', 'exchange_rate', 'shares'],
  ['payer_id', 'receiver_id'],
  CATEGORY,
];

/**
 * What somebody has chosen, for a comparison. What follows from it is left out: a new payer moves
 * a cent between the shares, and the date chooser always sets a recurrence, even to "never".
 */
function choicesOf(transaction: GenericListTransaction): Partial<Record<Field, unknown>> {
  const { source_amount, shares, recurring_task_attributes: task } = transaction;
  return {
    ...transaction,
    source_amount: [source_amount?.fractional, source_amount?.currency],
    amount: undefined,
    shares: Object.fromEntries(
      Object.values(shares)
        .filter(isActiveShare)
        .map((share) => [
          share.id,
          { ...share.meta, amount: share.meta.type !== ShareType.Factor && fractionalOf(share) },
        ]),
    ),
    recurring_task_attributes: isRecurring(task) && [task.frequency, task.reminder_offset],
  };
}

const isPicked = ({ category_source }: GenericListTransaction) =>
  category_source === 'user_defined';

/**
 * Returns `mine`, with what only somebody else has changed. The server takes a transaction only as a
 * whole, so each change of one is merged with the newest record before it is sent.
 *
 * `known` is every version that the server can have if nobody else has changed it: the record that
 * the change was made to, and each version that was sent without an answer. A field was changed, by
 * whomever, if it differs from all of them. So nobody notices if it was put back to one of them.
 */
export function mergeTransactions(
  known: GenericListTransaction[],
  mine: GenericListTransaction,
  newest: GenericListTransaction,
): GenericListTransaction {
  const earlier = known.map(choicesOf);
  const own = choicesOf(mine);
  const theirs = choicesOf(newest);
  const taken = (Object.keys(newest) as Field[]).filter((field) => {
    const group = GROUPS.find((fields) => fields.includes(field)) ?? [field];
    const isChangedIn = (choices: typeof own) =>
      earlier.every((old) => group.some((one) => !isEqual(old[one], choices[one])));
    return isChangedIn(theirs) && !isChangedIn(own);
  });
  // The app guesses a category for each new description. A guess never replaces a pick.
  const category = isPicked(newest) && !isPicked(mine) ? CATEGORY : [];
  return { ...mine, ...pick(newest, [...taken, ...category]) };
}

/** Versions for `mergeTransactions`. Their pictures are left out: large, and sent by themselves. */
export const versionsOf = (...containers: (ListItemContainer | undefined)[]) =>
  containers.flatMap((container) => {
    const transaction = container && toGenericListTransaction(container);
    return transaction ? [omit(transaction, ['image'])] : [];
  });

/** A transaction with a change to it. */
export const withChange = (
  container: ListItemContainer,
  request: ListTransactionRequest,
): ListItemContainer => ({
  ...container,
  [request.type]: editedItem(getListItem(container), request),
});

/** Whether the transaction has a change already. */
export function includesChange(container: ListItemContainer, request: ListTransactionRequest) {
  const [stored, changed] = [container, withChange(container, request)].map((one) => {
    const transaction = toGenericListTransaction(one);
    return transaction && choicesOf(transaction);
  });
  return isEqual(stored, changed);
}

/** The request that makes a change to the newest version of its transaction. */
export function changeNewest<Request extends ListTransactionRequest>(
  known: GenericListTransaction[],
  request: Request,
  container: ListItemContainer | undefined,
): Request {
  if (known.length === 0 || !container) return request;
  const mine = toGenericListTransaction(withChange(container, request));
  const newest = toGenericListTransaction(container);
  if (!mine || !newest) return request;
  const transaction = mergeTransactions(known, mine, newest);
  const sourceCurrency = findByIsoOrDefault(transaction.source_amount?.currency);
  const targetCurrency = findByIsoOrDefault(transaction.amount?.currency);
  return transactionFromScaffold(
    { transaction, sourceCurrency, targetCurrency },
    transaction.exchange_rate,
  ) as Request;
}
