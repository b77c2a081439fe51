import { ListActivityType } from '@/api/entities/enumerations';
import type { Amount } from '@/api/records/amount';
import type { ListActivity, ListActor } from '@/api/records/lists';
import type { Translate } from '@/localisation/i18n';

/** Per activity type: the subject's field, and the text keys for the user and for others. */
const SENTENCES = {
  accepted_member_deleted: ['member', 'you_left_list', 'accepted_member_deleted'],
  add_expense: ['payer', 'you_add_expense', 'add_expense'],
  add_income: ['receiver', 'you_add_income', 'add_income'],
  add_list_payment: ['payer', 'you_add_list_payment', 'add_list_payment'],
  // The income's "You edited…" serves expenses too: many languages need another verb for "you".
  edit_expense: ['actor', 'you_edit_income', 'edit_expense'],
  edit_income: ['actor', 'you_edit_income', 'edit_income'],
  list_settled: ['actor', 'you_list_settled', 'list_settled'],
  member_accepted: ['member', 'you_accepted', 'member_accepted'],
} as const satisfies Record<ListActivityType, [keyof ListActivity['data'], string, string]>;

/** The text for a list's latest activity; undefined for an unknown activity type. */
export function latestActivityText(
  { type, data }: ListActivity,
  userId: string,
  t: Translate,
  formatAmount: (amount: Amount) => string,
) {
  if (!Object.hasOwn(SENTENCES, type)) return undefined;

  const { payer, beneficiary, receiver, actor, member, ...item } = data;
  const isYou = (person?: ListActor | null) => person?.user_id === userId;
  const isTransfer = type === ListActivityType.AddListPayment;
  // Shows the currency in which it was paid, because that is the amount people remember.
  const amount = isTransfer ? item.amount : (item.source_amount ?? item.amount);

  const [subject, aboutYou, aboutOther] = SENTENCES[type];
  const aboutThem = isTransfer && isYou(beneficiary) ? 'add_list_payment_paid_you' : aboutOther;
  const sentence = isYou(data[subject]) ? aboutYou : aboutThem;
  return t(`signed_in.list.latest_activity.${sentence}`, {
    payer: payer?.nickname ?? '',
    beneficiary: (beneficiary ?? receiver)?.nickname ?? '',
    actor: actor?.nickname ?? '',
    member: member?.nickname ?? '',
    amount: amount ? formatAmount(amount) : '',
    description:
      item.list_item?.description || (isTransfer ? t('signed_in.payments.balance_payment') : ''),
  });
}
