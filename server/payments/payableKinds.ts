import type { PayableState } from '@/api/entities/enumerations';
import type { Amount } from '@/api/records/amount';
import type { EffectivePayment, Party } from '@/api/records/parties';
import type { User } from '@/api/records/users';
import { forbid } from '../http/refusal';
import { requireMember } from '../lists/access';
import { logNewItem, touch } from '../lists/activities';
import { countNewPayable } from '../payables/counter';
import { isParty, takesPart } from '../payables/parties';
import { debtorOf, isPayable } from '../payables/singleViews';
import type { Database } from '../store/database';

/** What a payment needs to know of the thing it pays. */
export type Payable = {
  /** In the currency in which it was entered. */
  amount: Amount;
  /** User ids; absent for somebody without an account. */
  payerId?: string | null;
  beneficiaryId?: string | null;
  /** Only "unpaid" can be paid, so report "deleted" for one that was declined or has expired. */
  state: PayableState;
  /** Throws a 403 unless this user may pay it. */
  requirePayer: (user: User) => unknown;
  /** Stores the progress of its payment. */
  take: (progress: Progress, payment: { payer: Party | null; message: string | null }) => unknown;
};

type Progress = { state: PayableState; effective_payment: EffectivePayment; updated_at: number };

/** The kinds that a payment can name. A payment request is paid through its own payable. */
export const PAYABLE_KINDS = {
  list_payment: (database: Database, id: string): Payable => {
    const transfer = database.listPayments.get(id);
    const isOpen = transfer.status === 'active' && !transfer.settle_id;
    return {
      amount: transfer.source_amount,
      payerId: database.members.get(transfer.payer_id).user_id,
      beneficiaryId: database.members.get(transfer.beneficiary_id).user_id,
      state: isOpen ? (transfer.state ?? 'unpaid') : 'deleted',
      requirePayer: (user) => requireMember(database, user, transfer.list_id),
      take: (progress) => {
        database.listPayments.change(id, progress);
        touch(database, transfer.list_id);
        if (progress.state === 'paid') logNewItem(database, transfer);
      },
    };
  },

  direct_payable: (database: Database, id: string): Payable => {
    const { amount, payer, beneficiary, state } = database.directPayables.get(id);
    return {
      amount,
      payerId: payer.user?.id,
      beneficiaryId: beneficiary.user?.id,
      state,
      requirePayer: (user) => isParty(user, payer) || forbid('This is not your payment.'),
      take: (progress) => {
        database.directPayables.change(id, progress);
        if (progress.state === 'processing') countNewPayable(database, beneficiary);
      },
    };
  },

  commitment: (database: Database, id: string): Payable => {
    const commitment = database.commitments.get(id);
    const { amount, payer, beneficiary, state, settle } = commitment;
    return {
      amount,
      payerId: payer.user?.id,
      beneficiaryId: beneficiary.user?.id,
      state,
      requirePayer: (user) =>
        takesPart(user, commitment) || requireMember(database, user, settle?.settle.list_id ?? ''),
      take: (progress) => database.commitments.change(id, progress),
    };
  },

  single_payable: (database: Database, id: string): Payable => {
    const payable = database.singlePayables.get(id);
    const request = database.singleRequests.get(payable.single_payment_request_id);
    const payerId = debtorOf(request, payable)?.user?.id;
    const isClosed = payable.state === 'unpaid' && !isPayable(request, payable);
    return {
      amount: payable.amount,
      payerId,
      beneficiaryId: request.beneficiary?.user?.id,
      state: isClosed ? 'deleted' : payable.state,
      // Anyone may pay the share of a person without an account.
      requirePayer: (user) =>
        (payerId ? payerId === user.id : !isParty(user, request.beneficiary)) ||
        forbid('This is not yours to pay.'),
      take: (progress, { payer, message }) =>
        database.singlePayables.change(id, {
          ...progress,
          ...(payer && { payer: { user: payer.user }, payer_message: message }),
        }),
    };
  },
};

export type PayableKindName = keyof typeof PAYABLE_KINDS;
