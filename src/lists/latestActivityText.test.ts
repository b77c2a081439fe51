import { euros } from '@server/store/records';
import type { ListActivity } from '@/api/records/lists';
import { translate } from '@/localisation/i18n';
import { createFormat } from '@/money/format/useFormat';
import { latestActivityText } from './latestActivityText';

const ana = { user_id: 'ana', nickname: 'Ana' };
const ben = { user_id: 'ben', nickname: 'Ben & <b>Co' };
const guest = { user_id: null, nickname: 'Guest' };
const list_item = { description: 'tea' };
const item = { list_item, amount: euros(900) };
const inDollars = { ...item, source_amount: { fractional: 1000, currency: 'USD' } };

test.each<[string, Omit<ListActivity, 'created_at'>]>([
  ['You paid US$10.00 for tea', { type: 'add_expense', data: { payer: ana, ...inDollars } }],
  ['Ben & <b>Co paid €9.00 for tea', { type: 'add_expense', data: { payer: ben, ...item } }],
  ['You received €9.00 for tea', { type: 'add_income', data: { receiver: ana, ...item } }],
  [
    'Guest received US$10.00 for tea',
    { type: 'add_income', data: { receiver: guest, ...inDollars } },
  ],
  [
    'You paid Guest €9.00 for tea',
    { type: 'add_list_payment', data: { payer: ana, beneficiary: guest, ...inDollars } },
  ],
  [
    'Guest paid you €9.00 for tea',
    { type: 'add_list_payment', data: { payer: guest, beneficiary: ana, ...item } },
  ],
  ['Guest paid  €9.00 for tea', { type: 'add_list_payment', data: { payer: guest, ...item } }],
  ['You edited tea', { type: 'edit_expense', data: { actor: ana, list_item } }],
  ['Guest edited tea', { type: 'edit_expense', data: { actor: guest, payer: ana, list_item } }],
  ['You edited tea', { type: 'edit_income', data: { actor: ana, list_item } }],
  ['Guest edited tea', { type: 'edit_income', data: { actor: guest, list_item } }],
  ['You settled the list', { type: 'list_settled', data: { actor: ana } }],
  ['Guest settled the list', { type: 'list_settled', data: { actor: guest } }],
  ['You have joined', { type: 'member_accepted', data: { member: ana } }],
  ['Guest has joined', { type: 'member_accepted', data: { member: guest } }],
  ['You have left list', { type: 'accepted_member_deleted', data: { member: ana } }],
  ['Guest left list', { type: 'accepted_member_deleted', data: { member: guest } }],
])('%s', (sentence, activity) => {
  const { formatAmount } = createFormat('en-GB', translate);
  const text = latestActivityText(activity as ListActivity, 'ana', translate, formatAmount);
  expect(text).toBe(sentence);
});

test('an unknown activity type has no text', () => {
  const activity = { type: 'list_painted', data: {}, created_at: 0 } as unknown as ListActivity;
  expect(latestActivityText(activity, 'ana', translate, String)).toBeUndefined();
});
