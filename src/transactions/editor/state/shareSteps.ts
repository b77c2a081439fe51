import { sumBy } from 'es-toolkit/math';
import { pick } from 'es-toolkit/object';
import { isEqual } from 'es-toolkit/predicate';
import { current } from 'immer';
import { ShareType, SplitTemplateShareType } from '@/api/entities/enumerations';
import type { SplitTemplate } from '@/api/records/splitTemplates';
import { roundFraction } from '@/money/split/percentages';
import { fractionalOf, type GenericListShare } from '@/state/transactions/shares';
import { distributePercentRemainder, percentsPerPart } from '../../split/multipliers';
import { fractionOf, type Weight } from '../../split/weights';
import { recalculateShares, setAmount, toWeight } from './recalculateShares';
import { remainingAmount } from './remainder';
import { type LoadedScaffold, sharesOf, sharesOfType, TransactionMode } from './scaffold';

// The reducer's steps that change the split of an expense or income. They mutate an Immer draft.

export const emptyShare = (id: string): GenericListShare => ({
  id,
  meta: { type: ShareType.Exact, multiplier: 0 },
});

/** A multiplier of 0 takes the member out of the split. */
function setWeight(state: LoadedScaffold, type: ShareType, { id, multiplier }: Weight) {
  const { transaction } = state;
  const share = transaction.shares[id];
  if (!share) return;
  state.isSplitEqually = false;
  if (multiplier > 0) share.meta = { type, multiplier };
  else transaction.shares[id] = emptyShare(id);
}

function clearShares(state: LoadedScaffold) {
  state.isSplitEqually = false;
  for (const { id } of sharesOf(state)) state.transaction.shares[id] = emptyShare(id);
}

export function setExact(
  state: LoadedScaffold,
  { id, fractional }: { id: string; fractional: number | undefined },
) {
  if (!state.transaction.shares[id]) return;
  const share = emptyShare(id);
  if (fractional !== undefined) setAmount(state, share, fractional);
  state.transaction.shares[id] = share;
  state.isSplitEqually = false;
  state.lastShareId = undefined;
  recalculateShares(state, true);
}

const stepShare = (step: number) => (state: LoadedScaffold, id: string) => {
  const meta = state.transaction.shares[id]?.meta;
  const parts = meta?.type === ShareType.Factor ? meta.multiplier : 0;
  setWeight(state, ShareType.Factor, { id, multiplier: parts + step });
  state.lastShareId = id;
  recalculateShares(state, true);
};

export const incrementShare = stepShare(1);
export const decrementShare = stepShare(-1);

export function updateSharePercent(state: LoadedScaffold, weight: Weight) {
  setWeight(state, ShareType.Percent, weight);
  state.lastShareId = undefined;
  recalculateShares(state);
}

export function splitTemplate(state: LoadedScaffold, template: SplitTemplate['split_template']) {
  const byPercentage = template.share_type === SplitTemplateShareType.Percent;
  state.mode = byPercentage ? TransactionMode.Percentage : TransactionMode.Shares;
  clearShares(state);
  for (const { share } of template.shares) {
    const weight = { id: share.member_id, multiplier: share.meta.multiplier };
    setWeight(state, byPercentage ? ShareType.Percent : ShareType.Factor, weight);
  }
  recalculateShares(state, true);
}

export const ResetKind = { Clear: 0, SplitEqually: 1 } as const;
export type ResetKind = (typeof ResetKind)[keyof typeof ResetKind];

export function reset(state: LoadedScaffold, kind: ResetKind) {
  if (kind === ResetKind.Clear) clearShares(state);
  else splitEqually(state);
  state.lastShareId = undefined;
  recalculateShares(state);
}

function splitEqually(state: LoadedScaffold) {
  state.isSplitEqually = true;
  const shares = sharesOf(state);
  if (state.mode === TransactionMode.Shares) {
    for (const share of shares) share.meta = { type: ShareType.Factor, multiplier: 1 };
  } else {
    const multiplier = fractionOf(1, shares.length);
    for (const share of shares) share.meta = { type: ShareType.Percent, multiplier };
    balancePercentages(state, shares);
  }
}

/** Divides the total again after somebody has joined or left the list. */
export function splitAmongMembers(state: LoadedScaffold) {
  if (state.isSplitEqually) splitEqually(state);
  else if (remainingAmount(state) === 0) return;
  recalculateShares(state);
}

/**
 * Converts the multipliers. Amounts that make up the total stay as they are. Unless something was
 * changed in between, changing back restores what was entered: 1, 2 and 4 parts would otherwise come
 * back as 14, 29 and 57.
 */
export function updateTransactionMode(state: LoadedScaffold, mode: TransactionMode) {
  state.lastShareId = undefined;
  if (mode === state.mode) return;
  const before = splitOf(state);
  state.mode = mode;
  if (state.otherMode && isEqual(state.otherMode.converted, before)) {
    state.transaction.shares = state.otherMode.entered.shares;
  } else if (mode === TransactionMode.Percentage) partsToPercentages(state);
  else percentagesToParts(state);
  state.otherMode = { entered: before, converted: splitOf(state) };
}

const splitOf = ({ transaction }: LoadedScaffold) =>
  pick(current(transaction), ['shares', 'source_amount']);

function partsToPercentages(state: LoadedScaffold) {
  const total = fractionalOf(state.transaction);
  const factors = sharesOfType(state, ShareType.Factor);
  const parts = sumBy(factors, ({ meta }) => meta.multiplier);
  for (const share of sharesOfType(state, ShareType.Exact)) {
    share.meta.multiplier = fractionOf(fractionalOf(share), total);
  }
  for (const share of factors) {
    const multiplier =
      total > 0
        ? fractionOf(Math.max(fractionalOf(share), 0), total)
        : fractionOf(share.meta.multiplier, parts);
    share.meta = { type: ShareType.Percent, multiplier };
  }
  balancePercentages(state, factors);
}

function percentagesToParts(state: LoadedScaffold) {
  const perPart = percentsPerPart(sharesOf(state).map(({ meta }) => meta.multiplier));
  for (const share of sharesOfType(state, ShareType.Exact)) share.meta.multiplier = 0;
  for (const share of sharesOfType(state, ShareType.Percent)) {
    const multiplier = Math.round((share.meta.multiplier * 100) / perPart);
    share.meta = { type: ShareType.Factor, multiplier };
  }
  // Parts cover the whole total, even where the percentages did not make 100%.
  if (remainingAmount(state) !== 0) recalculateShares(state);
}

function balancePercentages(state: LoadedScaffold, candidates: GenericListShare[]) {
  const { shares, payer_id } = state.transaction;
  const sum = roundFraction(sumBy(sharesOf(state), ({ meta }) => meta.multiplier));
  for (const { id, multiplier } of distributePercentRemainder(
    sum,
    candidates.map(toWeight),
    payer_id,
  )) {
    const share = shares[id];
    if (share) share.meta.multiplier = multiplier;
  }
}
