import type { RecurringTaskAttributes } from '@/api/records/listItems';
import { euros, makeExpense, splitEqually } from '@/testing/records';
import { getListItemDates } from './listItemRecords';
import {
  toQueueListItemContainer,
  transformQueueListItemContainerWithListQueueEdits,
} from './queueContainers';
import type { ListQueueEdit, ListQueueEditPayload } from './queueEntries';

const created = Date.UTC(2024, 4, 3, 12, 0, 0, 250);
const entry = {
  queue_id: '1',
  user_id: 'ana',
  list_id: 'trip',
  status: 'pending' as const,
  created,
};
const picture = { mime: 'image/png', path: '/taxi.png' };
const repeats: RecurringTaskAttributes = {
  execute_at: '2024-06-03T09:00:00Z',
  frequency: 'monthly',
  reminder_offset: 'remind_never',
};

test('a queued expense looks like one that is stored', () => {
  const shares_attributes = splitEqually(euros(1000), ['ana']).map(({ share }) => share);
  const expense = {
    id: 'taxi',
    name: 'Taxi',
    source_amount: { fractional: 1000, currency: 'USD' },
    amount: euros(900),
    exchange_rate: 0.9,
    payed_by_id: 'ana',
    payed_on: '2024-05-03',
    shares_attributes,
    recurring_task: repeats,
    image: picture,
  };
  const container = toQueueListItemContainer({ ...entry, payload: { expense } });
  expect(container).toMatchObject({
    queue_info: entry,
    isEdited: false,
    expense: {
      list_id: 'trip',
      status: 'active',
      exchange_rate: '0.9',
      image: { image: { small: '/taxi.png' } },
      shares: [{ share: { source_amount: { currency: 'USD' }, amount: { currency: 'EUR' } } }],
      recurring_task: { ...repeats, id: 'taxi', recurring_start_date: '2024-05-03' },
    },
  });
  expect(getListItemDates(container)?.createdAt).toEqual(new Date(created));
});

describe('a stored expense with a change', () => {
  const expense = makeExpense({
    id: 'dinner',
    exchange_rate: '1.0',
    category: { id: 1, category_source: 'auto' },
    image: { image: { original: 'o', large: 'l', medium: 'm', small: 's' } },
  });
  const stored = { expense, permissions: {} };
  const payload: ListQueueEditPayload = {
    id: 'dinner',
    type: 'expense',
    list_id: 'trip',
    name: 'Late dinner',
    date: '2024-05-04',
    member_id: 'ben',
    source_amount: euros(2000),
    amount: euros(2000),
    exchange_rate: 1,
    shares_attributes: splitEqually(euros(2000), ['ben']),
  };
  const shown = (fields: Partial<ListQueueEdit['payload']> = {}) =>
    transformQueueListItemContainerWithListQueueEdits(stored, [
      { ...entry, payload: { ...payload, ...fields } as ListQueueEditPayload },
    ]);

  test('shows the change', () => {
    expect(shown({ category_id: 7, category_source: 'user_defined' })).toMatchObject({
      isEdited: true,
      queue_info: entry,
      expense: {
        name: 'Late dinner',
        payed_by_id: 'ben',
        payed_on: '2024-05-04',
        amount: euros(2000),
        category: { id: 7, category_source: 'user_defined' },
        image: { image: { small: null } },
      },
    });
  });

  test('shows only the picture when the server has the rest', () => {
    expect(shown({ onlyImageLeft: true, imageToUpload: picture })).toMatchObject({
      expense: { ...expense, image: { image: { small: '/taxi.png' } } },
    });
  });

  test.each([
    ['another transaction', { id: 'lunch' }],
    ['one of another kind', { type: 'income' }],
  ] as const)('stays as it is when the change is to %s', (_, fields) => {
    expect(shown(fields)).toBe(stored);
  });
});
