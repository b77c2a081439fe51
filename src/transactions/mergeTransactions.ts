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

/** What only `newest` has changed, where it and `mine` are changes of `before`. */
function changedOnlyIn(
  newest: GenericListTransaction,
  before: GenericListTransaction,
  mine: GenericListTransaction,
) {
  const old = choicesOf(before);
  const own = choicesOf(mine);
  const theirs = choicesOf(newest);
  const taken = (Object.keys(newest) as Field[]).filter((field) => {
    const group = GROUPS.find((fields) => fields.includes(field)) ?? [field];
    const isChangedIn = (choices: typeof old) =>
      group.some((one) => !isEqual(old[one], choices[one]));
    return isChangedIn(theirs) && !isChangedIn(own);
  });
  // The app guesses a category for each new description. A guess never replaces a pick.
  const category = isPicked(newest) && !isPicked(mine) ? CATEGORY : [];
  return pick(newest, [...taken, ...category]);
}

/**
 * `mine` and `newest` are two people's changes of `before`. Returns mine, with what only the other
 * person has changed.
 */
export const mergeTransactions = (
  before: GenericListTransaction,
  mine: GenericListTransaction,
  newest: GenericListTransaction,
): GenericListTransaction => ({ ...mine, ...changedOnlyIn(newest, before, mine) });

const changedBy = (request: ListTransactionRequest, container: ListItemContainer) =>
  toGenericListTransaction({
    ...container,
    [request.type]: editedItem(getListItem(container), request),
  });

/** A picture is large, and is sent by itself. */
const withoutPicture = (transaction: GenericListTransaction | undefined) =>
  transaction && omit(transaction, ['image']);

/** The transaction before later changes, once the server has confirmed this one of its item. */
export const afterChange = (request: ListTransactionRequest, answer: ListItemContainer) =>
  withoutPicture(changedBy(request, answer));

/**
 * The transaction before the changes that wait in the queue, for `changeNewest`. The next of them is a
 * request to change it from how it is `shown`. What that changes back may have reached the server,
 * where it must not pass for somebody else's change.
 */
export function beforeChanges(
  shown: ListItemContainer,
  request: ListTransactionRequest,
  earlier?: GenericListTransaction,
): GenericListTransaction | undefined {
  const last = toGenericListTransaction(shown);
  const next = changedBy(request, shown);
  if (!last || !next) return earlier;
  return withoutPicture(earlier ? { ...earlier, ...changedOnlyIn(last, earlier, next) } : last);
}

/** The request that makes a change to the newest version of its transaction. */
export function changeNewest<Request extends ListTransactionRequest>(
  before: GenericListTransaction | undefined,
  request: Request,
  container: ListItemContainer | undefined,
): Request {
  if (!before || !container) return request;
  const mine = changedBy(request, container);
  const newest = toGenericListTransaction(container);
  if (!mine || !newest) return request;
  const transaction = mergeTransactions(before, mine, newest);
  const sourceCurrency = findByIsoOrDefault(transaction.source_amount?.currency);
  const targetCurrency = findByIsoOrDefault(transaction.amount?.currency);
  return transactionFromScaffold(
    { transaction, sourceCurrency, targetCurrency },
    transaction.exchange_rate,
  ) as Request;
}
