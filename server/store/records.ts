import { randomInt, randomUUID } from 'node:crypto';
import { BankId } from '@/api/entities/banks';
import type { Amount } from '@/api/records/amount';
import type { Expense, Income, ListPayment, ShareContainer } from '@/api/records/listItems';
import type { List } from '@/api/records/lists';
import type { ListMember } from '@/api/records/members';
import type { DirectPayable, SinglePayable, SinglePaymentRequest } from '@/api/records/payables';
import type { User } from '@/api/records/users';
import { divide } from './divide';
import type { FinancialAccountRow, PaymentRequestRow, PaymentRow } from './rows';

// Factories for complete records as the server sends them; callers override only what they need.

const FRIDAY = 1_714_737_600;
const FAR_FUTURE = 4_102_444_800;
const NO_IMAGE = { image: { original: null, large: null, medium: null, small: null } };

export const euros = (fractional: number): Amount => ({ fractional, currency: 'EUR' });

export const makeUser = (fields: Partial<User> = {}): User => {
  const { id = randomUUID(), first_name = 'Noor', last_name = 'Visser' } = fields;
  return {
    id,
    first_name,
    last_name,
    email: `${id}@example.com`,
    avatar: { image: null, initials: initialsOf(first_name, last_name), user_id: id },
    city: '',
    iban: '',
    locale: 'en',
    state: 'confirmed',
    terms_accepted: true,
    subscribed_for_updates: false,
    unconfirmed_email: null,
    intent_url: null,
    intent_url_updated_at: 0,
    // Otherwise the onboarding opens over the lists tab in every test.
    payment_onboarding_times_viewed: 3,
    payment_onboarding_last_shown_at: null,
    features: {
      single_payments: { active: true, min_version: '1.0.0' },
      ads: { active: true, min_version: '1.0.0' },
      premium: { active: false, min_version: '1.0.0' },
      exports: { active: true, min_version: '1.0.0' },
      search_and_filter: { active: true, min_version: '1.0.0' },
      performance_log: { active: false, min_version: '1.0.0' },
    },
    totals: { payables: { last_viewed_at: 0, created_since_last_view: 0 } },
    created_at: FRIDAY,
    updated_at: FRIDAY,
    ...fields,
  };
};

export const initialsOf = (...names: string[]) =>
  names
    .map(([letter = '']) => letter)
    .join('')
    .toUpperCase();

/** The user's preferred bank account. */
export const makeBankAccount = (
  user: User,
  fields: Partial<FinancialAccountRow> = {},
): FinancialAccountRow => ({
  id: randomUUID(),
  user_id: user.id,
  state: 'active',
  payment_method: 'bank',
  bank: { bank: { id: BankId.ING } },
  account_number: { prefix: 'NL**INGB', last_4: '1234' },
  account_holder: `${user.first_name} ${user.last_name}`,
  business_account: false,
  created_at: FRIDAY,
  ...fields,
});

/** The user's connected PayPal account. */
export const makePayPalAccount = (user: User, fields: Partial<FinancialAccountRow> = {}) =>
  makeBankAccount(user, {
    payment_method: 'paypal',
    bank: null,
    account_number: null,
    external_account_id: user.email,
    ...fields,
  });

export const makeList = (fields: Partial<List> = {}): List => ({
  id: randomUUID(),
  name: 'Weekend',
  currency: 'EUR',
  image: NO_IMAGE,
  settles_count: 0,
  latest_activity: null,
  created_at: FRIDAY,
  modified_at: FRIDAY,
  ...fields,
});

/** A member without an account, unless `user_id` is given. */
export const makeMember = (fields: Partial<ListMember> = {}): ListMember => {
  const { nickname = 'Guest', user_id = null } = fields;
  return {
    id: randomUUID(),
    list_id: randomUUID(),
    user_id,
    nickname,
    full_name: nickname,
    email: null,
    avatar: { image: null, initials: user_id && initialsOf(nickname), user_id },
    archived: false,
    invitation: { invitation: { state: user_id ? 'accepted' : 'anonymous' } },
    commitments_to_pay: 0,
    commitments_to_receive: 0,
    created_at: FRIDAY,
    accepted_at: user_id ? FRIDAY : null,
    deleted_at: null,
    ...fields,
  };
};

/** The member record of a user who has joined the list. */
export const makeMemberOf = (list: List, user: User, fields: Partial<ListMember> = {}) =>
  makeMember({
    list_id: list.id,
    user_id: user.id,
    nickname: user.first_name,
    full_name: `${user.first_name} ${user.last_name}`,
    email: user.email,
    avatar: user.avatar,
    ...fields,
  });

const itemFields = ({ amount = euros(1000) }: { amount?: Amount }) => ({
  id: randomUUID(),
  list_id: randomUUID(),
  list_name: 'Weekend',
  category: null,
  amount,
  source_amount: amount,
  exchange_rate: '1.0',
  image: NO_IMAGE,
  status: 'active' as const,
  settle_id: null,
  settle: null,
  created_at: FRIDAY,
  updated_at: FRIDAY,
});

export const makeExpense = (fields: Partial<Expense> = {}): Expense => ({
  ...itemFields(fields),
  name: 'Groceries',
  payed_by_id: randomUUID(),
  payed_by_member_instance_id: null,
  payed_on: '2024-05-03',
  shares: [],
  recurring_task: null,
  ...fields,
});

export const makeIncome = (fields: Partial<Income> = {}): Income => ({
  ...itemFields(fields),
  name: 'Deposit back',
  received_by_id: randomUUID(),
  received_by_member_instance_id: null,
  received_on: '2024-05-03',
  shares: [],
  recurring_task: null,
  ...fields,
});

export const makeListPayment = (fields: Partial<ListPayment> = {}): ListPayment => ({
  ...itemFields(fields),
  name: 'Money transfer',
  payer_id: randomUUID(),
  payer_name: '',
  payer: null,
  payer_member_instance_id: null,
  beneficiary_id: randomUUID(),
  beneficiary_name: '',
  beneficiary: null,
  beneficiary_member_instance_id: null,
  payed_on: '2024-05-03',
  state: 'marked',
  marked_as_paid_at: (fields.state ?? 'marked') === 'marked' ? FRIDAY : null,
  effective_payment: { payment: null },
  effective_payment_request: { payment_request: null },
  ...fields,
});

/** An iDEAL payment for which no money has moved yet. */
export const makePayment = (
  fields: Pick<PaymentRow, 'payable'> & Partial<PaymentRow>,
): PaymentRow => ({
  id: randomUUID(),
  state: 'unpaid',
  payment_type: 'ideal',
  payment_token: String(randomInt(1e9, 1e10)),
  amount: euros(1000),
  beneficiary_id: randomUUID(),
  payer_message: null,
  payer_account_holder: null,
  paid_at: null,
  expected_payout_at: null,
  returned_to_payer_at: null,
  updated_at: FRIDAY,
  ...fields,
});

export const makePaymentRequest = (
  fields: Pick<PaymentRequestRow, 'payable'> & Partial<PaymentRequestRow>,
): PaymentRequestRow => ({
  id: randomUUID(),
  declined_at: null,
  cancelled_at: null,
  created_at: FRIDAY,
  ...fields,
});

/** A payment outside any list, for which no money has moved yet. */
export const makeDirectPayable = (
  payer: User,
  beneficiary: User,
  fields: Partial<DirectPayable> = {},
): DirectPayable => ({
  id: randomUUID(),
  state: 'unpaid',
  amount: euros(1000),
  description: '',
  payer: { user: { id: payer.id }, public_profile: { id: payer.id } },
  payer_name: `${payer.first_name} ${payer.last_name}`,
  beneficiary: { user: { id: beneficiary.id }, public_profile: { id: beneficiary.id } },
  beneficiary_name: `${beneficiary.first_name} ${beneficiary.last_name}`,
  effective_payment: { payment: null },
  created_at: FRIDAY,
  updated_at: FRIDAY,
  ...fields,
});

const singleFields = () => ({
  id: randomUUID(),
  state: 'unpaid' as const,
  amount: euros(1000),
  cancelled: false,
  cancelled_at: null,
  expires_at: FAR_FUTURE,
  created_at: FRIDAY,
  updated_at: FRIDAY,
});

/** An open request, which anyone with the link may pay. */
export const makeSinglePaymentRequest = (
  fields: Partial<SinglePaymentRequest> = {},
): SinglePaymentRequest => ({
  ...singleFields(),
  beneficiary: null,
  beneficiary_name: 'Noor',
  description: 'Concert tickets',
  image: NO_IMAGE,
  url: '',
  total_amount_paid: euros(0),
  total_payables: 0,
  total_payables_paid: 0,
  total_payables_declined: 0,
  one_on_one: false,
  splitted: false,
  open: true,
  variable_amount: false,
  ...fields,
});

export const makeSinglePayable = (fields: Partial<SinglePayable> = {}): SinglePayable => ({
  ...singleFields(),
  single_payment_request_id: randomUUID(),
  payer: null,
  payer_name: '',
  payer_message: null,
  splitted_user: null,
  splitted_user_nickname: null,
  declined: false,
  declined_at: null,
  effective_payment: { payment: null },
  ...fields,
});

/** Equal shares that add up to the amount. */
export const splitEqually = (amount: Amount, memberIds: string[]): ShareContainer[] =>
  divide(
    amount.fractional,
    memberIds.map(() => 1),
  ).map((fractional, index) => ({
    share: {
      id: randomUUID(),
      member_id: memberIds[index] ?? '',
      member_instance_id: null,
      member_instance: null,
      meta: { type: 'factor', multiplier: 1 },
      amount: { ...amount, fractional },
      source_amount: { ...amount, fractional },
    },
  }));
