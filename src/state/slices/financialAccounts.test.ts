import type { FinancialAccount } from '@/api/records/payables';
import {
  financialAccountsReducer,
  replaceFinancialAccounts,
  updateFinancialAccountById,
} from './financialAccounts';

const account = (id: string, state: FinancialAccount['state'], created_at = 1) => ({
  financial_account: {
    id,
    state,
    created_at,
    payment_method: 'bank' as const,
    account_holder: 'Ana',
    business_account: false,
  },
});
const start = financialAccountsReducer(
  undefined,
  replaceFinancialAccounts([account('new', 'inactive', 2), account('old', 'active')]),
);

test('activating an account deactivates the others', () => {
  const next = financialAccountsReducer(
    start,
    updateFinancialAccountById({ id: 'new', changes: account('new', 'active', 2) }),
  );
  expect(next.ids.map((id) => next.entities[id]?.financial_account.state)).toEqual([
    'inactive',
    'active',
  ]);
});

test('a fetch removes missing accounts, and keeps the state reference if nothing changed', () => {
  const fetched = [account('old', 'active'), account('new', 'inactive', 2)];
  expect(financialAccountsReducer(start, replaceFinancialAccounts(fetched))).toBe(start);
  const fewer = financialAccountsReducer(start, replaceFinancialAccounts(fetched.slice(1)));
  expect(fewer.ids).toEqual(['new']);
});
