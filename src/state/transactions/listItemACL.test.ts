import { makeExpense, makeIncome } from '@server/store/records';
import { getListItemACL } from './listItemACL';

const all = { read: true, update: true, delete: true };
const queue_info = { queue_id: '1' };

test.each([
  ['open', { expense: makeExpense(), permissions: all }, true, true],
  [
    'without delete permission',
    { income: makeIncome(), permissions: { update: true } },
    true,
    false,
  ],
  ['settled', { expense: makeExpense({ settle_id: 's' }), permissions: all }, false, false],
  ['queued', { expense: makeExpense(), permissions: {}, queue_info }, true, true],
  [
    'queued and deleted',
    { expense: makeExpense({ status: 'deleted' }), permissions: {}, queue_info },
    false,
    false,
  ],
  ['of an unknown type', { loan: {} }, false, false],
])('canEdit and canDelete of an item that is %s', (_, container, canEdit, canDelete) => {
  expect(getListItemACL(container as never)).toEqual({ canEdit, canDelete });
});
