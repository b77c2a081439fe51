import { shortIsoStringToIso } from '@/api/dates';
import { ListInvitationState, ShareType } from '@/api/entities/enumerations';
import type { Amount } from '@/api/records/amount';
import type { Share } from '@/api/records/listItems';
import { listAvailableMembersArraySelector } from '@/members/selectors';
import { analytics } from '@/platform/services/analytics';
import { selectList } from '@/state/slices/lists';
import type { GenericListTransactionType } from '@/state/transactions/transactionType';
import type { AppThunk } from '@/state/types';

type TransactionEvent = {
  type: GenericListTransactionType;
  id: string;
  list_id: string;
  name: string;
  date: string;
  source_amount?: Amount;
  shares: Pick<Share, 'meta'>[];
  hasPicture: boolean;
  /** The transaction went to the offline queue, or came from it. */
  offline: boolean;
};

/** Logs "expense_add", "income_edit", "list_payment_image_add" and so on. */
export const logTransactionEvent =
  (action: 'add' | 'edit' | 'delete' | 'image_add', event: TransactionEvent): AppThunk<void> =>
  (_dispatch, getState) => {
    const list = selectList(getState(), event.list_id)?.list;
    const activeMembers = listAvailableMembersArraySelector(getState(), event.list_id).filter(
      ({ member }) => member.invitation?.invitation.state === ListInvitationState.Accepted,
    );
    const count = (type: ShareType) => event.shares.filter(({ meta }) => meta.type === type).length;

    analytics.logEvent(`${event.type}_${action}`, {
      [`${event.type}_id`]: event.id,
      list_id: event.list_id,
      list_name: list?.name,
      list_currency: list?.currency,
      list_picture: Boolean(list?.image.image?.medium),
      amount: event.source_amount?.fractional,
      currency: event.source_amount?.currency,
      paid_at: shortIsoStringToIso(event.date),
      description: event.name,
      number_of_specific_amount_shares: count(ShareType.Exact),
      number_of_multiplier_shares: count(ShareType.Factor),
      number_of_participants: event.shares.length,
      number_of_active_list_members: activeMembers.length,
      offline: event.offline,
      picture: event.hasPicture,
    });
  };
