import { euros, makeExpense, splitEqually } from '@server/store/records';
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
