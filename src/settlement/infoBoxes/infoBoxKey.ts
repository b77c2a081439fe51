import { InfoBoxType } from '@/shell/routing/screenParams';

/** The part of the text keys that names an explanation. */
export function infoBoxKey(type: InfoBoxType) {
  if (type === InfoBoxType.MemberBalancePay) return 'member_balance_pay';
  return type === InfoBoxType.MemberBalanceRequest
    ? 'member_balance_request'
    : 'settlement_preview';
}
