import { sumBy } from 'es-toolkit/math';
import { ShareType } from '@/api/entities/enumerations';
import { unitOfShares } from '@/money/split/unitOfShares';
import { isGenericListPaymentListTransaction } from '@/state/transactions/genericListTransaction';
import { fractionalOf, type GenericListShare } from '@/state/transactions/shares';
import {
  distributeRemainderForFactor,
  distributeRemainderForPercent,
} from '../../split/splitAmounts';
import { fractionOf, type Weight } from '../../split/weights';
import { type LoadedScaffold, sharesOfType, TransactionMode } from './scaffold';

export const toWeight = ({ id, meta }: GenericListShare): Weight => ({
  id,
  multiplier: meta.multiplier,
});

/** Assigns in place, so that an unchanged share keeps its identity and its row doesn't re-render. */
export function setAmount(
  { sourceCurrency }: LoadedScaffold,
  record: Pick<GenericListShare, 'source_amount'>,
  fractional: number,
) {
  if (record.source_amount) record.source_amount.fractional = fractional;
  else record.source_amount = { fractional, currency: sourceCurrency.iso_code };
}

export function clearErrors(state: LoadedScaffold) {
  if (Object.keys(state.errors).length > 0) state.errors = {};
}

/** Updates the amounts of the factor or percent shares, and clears the form's errors. */
export function recalculateShares(state: LoadedScaffold, fromShareEdit = false) {
  clearErrors(state);
  const { transaction } = state;
  if (isGenericListPaymentListTransaction(transaction)) return;

  const byPercentage = state.mode === TransactionMode.Percentage;
  const exact = sharesOfType(state, ShareType.Exact);
  const weighted = sharesOfType(state, byPercentage ? ShareType.Percent : ShareType.Factor);
  if (fromShareEdit && !state.amountTouched && exact.length > 0 && weighted.length === 0) {
    setAmount(state, transaction, sumBy(exact, fractionalOf));
  }

  const total = fractionalOf(transaction);
  const distribute = byPercentage ? distributeRemainderForPercent : distributeRemainderForFactor;
  // Without a total there is nothing yet to take them from, and the others would get less than 0.
  const typed = total === 0 ? [] : exact.map(fractionalOf);
  const unit = unitOfShares(state.sourceCurrency, [total, ...typed]);
  const amounts = distribute({
    total: total / unit,
    exact: typed.map((amount) => amount / unit),
    weights: weighted.map(toWeight),
    payerId: transaction.payer_id,
  });
  for (const share of weighted) setAmount(state, share, (amounts[share.id] ?? 0) * unit);
  if (byPercentage) {
    for (const share of exact) share.meta.multiplier = fractionOf(fractionalOf(share), total);
  }
}
