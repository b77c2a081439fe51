import { euros, splitEqually } from '@server/store/records';
import type { RecurringTaskAttributes } from '@/api/records/listItems';
import { getListItem } from './listItemRecords';
import { toQueueListItemContainer } from './queueContainers';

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

test('a queued expense is converted to the shape of a stored one', () => {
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
  expect(getListItem(container)?.created_at).toBe(created / 1000);
});
