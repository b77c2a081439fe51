import { euros } from '@server/store/records';
import { RecurringFrequency, RecurringReminderOffset } from '@/api/entities/enumerations';
import type { ListItemContainer } from '@/api/records/listItems';
import {
  type GenericListTransaction,
  toGenericListTransaction,
} from '@/state/transactions/genericListTransaction';
import { getListItem } from '@/state/transactions/listItemRecords';
import type { ListTransactionRequest } from '@/state/transactions/queueEntries';
import { load, makeInitial } from '@/testing/scaffolds';
import { fields, picture, shared, startQueue, trip } from '@/testing/startQueue';
import { saveChangeThunk, saveNewTransactionThunk } from './editor/save/saveThunks';
import { getExchangeRateThunk } from './exchangeRates';
import { updateListTransactionThunk } from './thunks';
import { transactionFromScaffold } from './transactionFromScaffold';

// 1.09 dollars are a euro.
const dollars = (fractional: number) => ({ fractional, currency: 'USD' });

/** What the user enters. A new field has to be set below, or this file doesn't compile. */
type Entered = Required<
  Omit<GenericListTransaction, 'amount' | 'exchange_rate' | 'image' | 'queue_id'>
>;
type Divided = Omit<Entered, 'type' | 'receiver_id'>;

const common = {
  id: 'party',
  list_id: trip.id,
  category_id: 7,
  category_source: 'user_defined',
  name: 'Party',
  payer_id: 'ben',
  date: '2024-02-29',
  source_amount: dollars(10_900),
};
const divided: Divided = {
  ...common,
  shares: {
    'ana-in-trip': {
      id: 'ana-in-trip',
      meta: { type: 'exact', multiplier: 0 },
      source_amount: dollars(2725),
    },
    ben: { id: 'ben', meta: { type: 'factor', multiplier: 3 }, source_amount: dollars(8175) },
  },
  recurring_task_attributes: {
    execute_at: '2024-02-29T18:30:00.000Z',
    frequency: RecurringFrequency.Monthly,
    reminder_offset: RecurringReminderOffset.ThreeDays,
  },
};

type App = Awaited<ReturnType<typeof startQueue>>;
type Step = (app: App, request: ListTransactionRequest) => Promise<unknown>;

/** Another version of the transaction, to be replaced in every field. */
function draftOf({ id, type }: ListTransactionRequest): ListTransactionRequest {
  if (type === 'list_payment') {
    return { ...fields(id, 'Draft'), payer_id: 'ana-in-trip', beneficiary_id: 'ben', type };
  }
  const recurring_task_attributes = {
    execute_at: '2023-01-01T12:00:00.000Z',
    frequency: RecurringFrequency.Daily,
    reminder_offset: RecurringReminderOffset.Never,
  };
  return { ...shared(id, 'Draft'), member_id: 'ana-in-trip', recurring_task_attributes, type };
}

const save: Step = ({ store }, request) =>
  store.dispatch(saveNewTransactionThunk(request, picture));
const change: Step = ({ store }, request) => store.dispatch(saveChangeThunk(request, picture));
const queue: Step = ({ create }, request) => create(request, picture);
const queueChange: Step = (app, request) => app.change(request, picture);
const send: Step = ({ replay }) => replay();
/** Saves what the editor has loaded, without a change. */
const saveLoaded: Step = ({ store, shown }, request) => {
  const loaded = toGenericListTransaction(shown(request.id) as ListItemContainer);
  return store.dispatch(saveChangeThunk(request, undefined, loaded));
};
const changeElsewhere: Step = async ({ open }, request) =>
  (await open()).store.dispatch(updateListTransactionThunk(request));
const withDraft =
  (step: Step): Step =>
  (app, request) =>
    step(app, draftOf(request));
const sendWithoutAnswer: Step = ({ server, replay }) => {
  server.faults.push({ method: 'POST', drop: 'answer' });
  return replay();
};

describe.each<GenericListTransaction>([
  { ...divided, type: 'expense', exchange_rate: 0 },
  { ...divided, type: 'income', exchange_rate: 0 },
  { ...common, type: 'list_payment', receiver_id: 'ana-in-trip', shares: {}, exchange_rate: 0 },
])('every field of a transaction ($type)', (entered) => {
  test.each<[string, Step[]]>([
    ['is saved', [save]],
    ['waits in the queue', [queue]],
    ['is sent from the queue', [queue, send]],
    ['is changed', [withDraft(save), change]],
    ['is changed in the queue', [withDraft(save), queueChange]],
    ['is changed from the queue', [withDraft(save), queueChange, send]],
    [
      'is changed by somebody else while it is edited',
      [withDraft(save), changeElsewhere, withDraft(saveLoaded)],
    ],
    [
      'is changed by somebody else while an edit waits in the queue',
      [withDraft(save), withDraft(queueChange), changeElsewhere, send],
    ],
    [
      'is changed after it was sent without an answer',
      [withDraft(queue), sendWithoutAnswer, queueChange, send],
    ],
  ])('comes back to the editor when it %s', async (_, steps) => {
    const app = await startQueue();
    const exchange_rate = await app.store.dispatch(getExchangeRateThunk('USD', 'EUR'));
    const initial = makeInitial(['ana-in-trip', 'ben'], 'USD');
    const request = transactionFromScaffold(
      load({ ...initial, transaction: entered }),
      exchange_rate,
    );
    for (const step of steps) await step(app, request);

    const stored = app.shown(entered.id) as ListItemContainer;
    const waits = [queue, queueChange].some((step) => step === steps.at(-1));
    const small = waits ? picture.path : expect.stringMatching(/^http/);
    expect(toGenericListTransaction(stored)).toEqual({
      ...entered,
      exchange_rate,
      amount: euros(10_000),
      image: expect.objectContaining({ small }),
      queue_id: waits ? expect.any(String) : undefined,
    });
    // What each member owes is shown in the list's currency.
    const { shares } = { shares: [], ...getListItem(stored) };
    expect(shares.map(({ share }) => share.amount)).toEqual(
      Object.keys(entered.shares).map((id) => euros(id === 'ben' ? 7500 : 2500)),
    );
  });
});
