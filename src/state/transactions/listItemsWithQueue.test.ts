import { euros, makeExpense, splitEqually } from '@server/store/records';
import { RecurringFrequency, RecurringReminderOffset } from '@/api/entities/enumerations';
import { transformQueueListItemContainerWithListQueueEdits } from './listItemsWithQueue';
import type { ListQueueEdit, ListQueueEditPayload } from './queueEntries';

const entry = {
  queue_id: '1',
  user_id: 'ana',
  list_id: 'trip',
  status: 'pending' as const,
  created: 1,
};
const picture = { mime: 'image/png', path: '/dinner.png' };

describe('a stored expense with a queued edit', () => {
  const repeats = {
    execute_at: '2024-05-03T18:00:00Z',
    frequency: RecurringFrequency.Monthly,
    reminder_offset: RecurringReminderOffset.Never,
  };
  const expense = makeExpense({
    id: 'dinner',
    recurring_task: {
      ...repeats,
      id: 'task',
      reference_list_item_id: 'dinner',
      recurring_start_date: '2024-05-03',
      next_occurrence_at: 1_717_000_000,
    },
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

  test('shows the edited values', () => {
    expect(shown({ category_id: 7, category_source: 'user_defined' })).toMatchObject({
      isEdited: true,
      queue_info: entry,
      expense: {
        name: 'Late dinner',
        payed_by_id: 'ben',
        payed_on: '2024-05-04',
        amount: euros(2000),
        category: { id: 7, category_source: 'user_defined' },
        image: expense.image,
      },
    });
  });

  test.each([
    ['the next repetition', {}, 1_717_000_000],
    ['none after its date was changed', { execute_at: '18:00:00Z' }, undefined],
  ])('names %s', (_, change, next) => {
    const recurring_task_attributes = { ...repeats, ...change };
    const { expense: edited } = shown({ recurring_task_attributes }) as typeof stored;
    expect(edited.recurring_task).toMatchObject(recurring_task_attributes);
    expect(edited.recurring_task?.next_occurrence_at).toBe(next);
  });

  test('hides an image that it removes', () => {
    expect(shown({ removeImage: true })).toMatchObject({
      expense: { image: { image: { small: null } } },
    });
  });

  test('applies only the image when onlyImageLeft is set', () => {
    expect(shown({ onlyImageLeft: true, imageToUpload: picture })).toMatchObject({
      expense: { ...expense, image: { image: { small: '/dinner.png' } } },
    });
  });

  test.each([
    ['another transaction', { id: 'lunch' }],
    ['another transaction type', { type: 'income' }],
  ] as const)('is unchanged when the edit is for %s', (_, fields) => {
    expect(shown(fields)).toBe(stored);
  });
});
