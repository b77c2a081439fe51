import { union } from 'es-toolkit/array';
import { pick } from 'es-toolkit/object';
import { isEqual } from 'es-toolkit/predicate';
import { ShareType } from '@/api/entities/enumerations';
import type { GenericListTransaction } from '@/state/transactions/genericListTransaction';
import type {
  Choice,
  Choices,
  ListQueueEdit,
  ListTransactionRequest,
} from '@/state/transactions/queueEntries';
import { fractionalOf, isActiveShare, toGenericListShares } from '@/state/transactions/shares';
import { GenericListTransactionType } from '@/state/transactions/transactionType';
import { isRecurring } from './recurrence';
import { requestOf } from './transactionFromScaffold';

const keysOf = (choices: Choices) => Object.keys(choices) as Choice[];

/** The fields that hold each choice. They are right only together. */
const FIELDS: Record<Choice, (keyof GenericListTransaction)[]> = {
  amounts: ['source_amount', 'amount', 'exchange_rate', 'shares'],
  people: ['payer_id', 'receiver_id'],
  category: ['category_id', 'category_source'],
  name: ['name'],
  date: ['date'],
  recurrence: ['recurring_task_attributes'],
};
export const ALL_CHOICES = keysOf(FIELDS);

/**
 * What somebody has chosen, for comparisons, also after it was stored as JSON. What follows from it is
 * left out: a new payer moves a cent between the shares, exchange rates move by themselves, and the date
 * chooser always sets a recurrence, even to "never".
 */
function choicesOf(transaction: GenericListTransaction): Record<Choice, unknown> {
  const { source_amount, amount, recurring_task_attributes: task } = transaction;
  const shares = Object.values(transaction.shares)
    .filter(isActiveShare)
    .map((share) => [
      share.id,
      {
        ...pick(share.meta, ['type', 'multiplier']),
        amount: share.meta.type !== ShareType.Factor && fractionalOf(share),
      },
    ]);
  return {
    amounts: {
      entered: [source_amount?.fractional, source_amount?.currency],
      listCurrency: amount?.currency,
      shares: Object.fromEntries(shares),
    },
    people: [transaction.payer_id, transaction.receiver_id ?? null],
    category: [transaction.category_id, transaction.category_source],
    name: transaction.name,
    date: transaction.date,
    recurrence: isRecurring(task) && [task.frequency, task.reminder_offset],
  };
}

const differing = (choices: Choice[], one: Choices, other: Choices) =>
  choices.filter((choice) => !isEqual(one[choice], other[choice]));

/** The choices in which two versions of a transaction differ. */
export const differences = (one: GenericListTransaction, other: GenericListTransaction) =>
  differing(ALL_CHOICES, choicesOf(one), choicesOf(other));

const isPicked = ({ category_source }: GenericListTransaction) =>
  category_source === 'user_defined';

/**
 * The newest version with what was `changed` in `mine`. The server takes a transaction only as a whole,
 * so each change is put on the newest record before it is sent.
 */
export function mergeTransactions(
  mine: GenericListTransaction,
  changed: Choice[],
  newest: GenericListTransaction,
): GenericListTransaction {
  const fields = changed.flatMap((choice) => FIELDS[choice]);
  const merged = { ...newest, ...pick(mine, fields) };
  // The payer may be new, and then has moved a cent between the shares.
  const hasMyShares =
    merged.payer_id === mine.payer_id && !differences(mine, newest).includes('amounts');
  // The app guesses a category for each new description. A guess never replaces a pick.
  const keepsCategory = isPicked(newest) && !isPicked(mine);
  // Repetitions are counted from `execute_at`, which is set anew together with the date.
  const execute_at = changed.includes('date') && mine.recurring_task_attributes?.execute_at;
  const task = merged.recurring_task_attributes;
  return {
    ...merged,
    ...(execute_at && task && { recurring_task_attributes: { ...task, execute_at } }),
    ...(hasMyShares && pick(mine, ['shares'])),
    ...(keepsCategory && pick(newest, FIELDS.category)),
  };
}

/** The transaction as the request makes it. */
export function withChange(
  transaction: GenericListTransaction,
  request: ListTransactionRequest,
): GenericListTransaction {
  const changed = {
    ...transaction,
    ...pick(request, ['name', 'date', 'source_amount', 'amount', 'exchange_rate']),
    category_id: request.category_id ?? transaction.category_id,
    category_source: request.category_source ?? transaction.category_source,
  };
  if (request.type === GenericListTransactionType.ListPayment) {
    return { ...changed, payer_id: request.payer_id, receiver_id: request.beneficiary_id };
  }
  return {
    ...changed,
    payer_id: request.member_id,
    shares: toGenericListShares(request.shares_attributes),
    recurring_task_attributes:
      request.recurring_task_attributes ?? transaction.recurring_task_attributes,
  };
}

/** What a request changes in the original. Without one, everything. */
export const changedBy = (
  request: ListTransactionRequest,
  original: GenericListTransaction | undefined,
): Choice[] => (original ? differences(original, withChange(original, request)) : ALL_CHOICES);

/** The request that puts what another one has `changed` on the newest version of its transaction. */
export function changeNewest<Request extends ListTransactionRequest>(
  request: Request,
  changed: Choice[],
  newest: GenericListTransaction | undefined,
): Request {
  if (!newest) return request;
  const merged = mergeTransactions(withChange(newest, request), changed, newest);
  // A stored rate can be 0, which would make the amount 0. The request then has the current one.
  const exchange_rate = merged.exchange_rate || request.exchange_rate;
  return requestOf({ ...merged, exchange_rate }) as Request;
}

type Changes = Pick<ListQueueEdit, 'before' | 'attempt'>;

/** Older versions of the app didn't note what an edit changes, so it changes everything. */
const changesIn = ({ before, attempt }: ListQueueEdit): Changes =>
  before || attempt ? { before, attempt } : { attempt: { changedSince: ALL_CHOICES } };

/**
 * What a queued edit changes after a request has `changed` something in the original. The request has the
 * earlier changes too.
 */
export function addChanges(
  edit: ListQueueEdit | undefined,
  request: ListTransactionRequest,
  changed: Choice[],
  original: GenericListTransaction | undefined,
): Changes {
  const { before = {}, attempt } = edit ? changesIn(edit) : {};
  if (attempt) return { before, attempt: { changedSince: union(attempt.changedSince, changed) } };
  if (!original) return {};
  const all: Choices = { ...pick(choicesOf(original), changed), ...before };
  // A slip that was put right before it was sent is no change.
  const mine = choicesOf(withChange(original, request));
  return { before: pick(all, differing(keysOf(all), all, mine)) };
}

/**
 * What a queued edit has yet to change, with what the server has there. If its last attempt got no
 * answer, it may have arrived, and others may have changed the same since. So what was sent is only left
 * while the server has what stood there before.
 */
export function leftToChange(edit: ListQueueEdit, newest: GenericListTransaction): Choices {
  const { before = {}, attempt } = changesIn(edit);
  const theirs = choicesOf(newest);
  const isLeft = (choice: Choice) =>
    !attempt || attempt.changedSince.includes(choice) || isEqual(before[choice], theirs[choice]);
  const all = union(keysOf(before), attempt?.changedSince ?? []);
  const mine = choicesOf(withChange(newest, edit.payload));
  return pick(theirs, differing(all, mine, theirs).filter(isLeft));
}
