import { sumBy } from 'es-toolkit/math';
import { ShareType } from '@/api/entities/enumerations';
import { roundFraction } from '@/money/split/percentages';
import { isGenericListPaymentListTransaction } from '@/state/transactions/genericListTransaction';
import { fractionalOf, type GenericListShare } from '@/state/transactions/shares';
import { fractionOf } from '../../split/weights';
import { type ValidationTexts, validateAmount } from '../../validateAmount';
import { sumOfShares } from '../state/remainder';
import {
  type LoadedScaffold,
  sharesOf,
  type TransactionErrors,
  TransactionMode,
} from '../state/scaffold';

/** The first reason why the transaction can't be saved; undefined if it can. */
export function validateTransaction(
  texts: ValidationTexts,
  kind: 'create' | 'edit',
  scaffold: LoadedScaffold,
): TransactionErrors | undefined {
  const { t, formatAmount } = texts;
  const { transaction, sourceCurrency, isExistingNegativeExpense } = scaffold;
  const total = fractionalOf(transaction);
  const isTransfer = isGenericListPaymentListTransaction(transaction);

  const amount = validateAmount(
    texts,
    total,
    sourceCurrency,
    transaction.type,
    isExistingNegativeExpense,
  );
  if (amount) return { amount };
  if (!transaction.name && (kind === 'create' || !isTransfer)) {
    return { description: t('signed_in.expenses.description_required') };
  }
  if (isTransfer) return undefined;

  const shares = sharesOf(scaffold).filter((share) => fractionalOf(share) !== 0);
  if (scaffold.mode === TransactionMode.Percentage && !makesHundredPercent(shares, total)) {
    return { shares: t('errors.percent_error') };
  }
  const fractional = sumOfShares(scaffold);
  if (fractional === total) return undefined;
  const totalAmount = formatAmount({ fractional, currency: sourceCurrency.iso_code });
  return { amount: t('errors.share_error', { totalAmount }) };
}

function makesHundredPercent(shares: GenericListShare[], total: number) {
  if (roundFraction(sumBy(shares, ({ meta }) => meta.multiplier)) === 1) return true;
  // Three exact thirds are 33.33% each. They are stored as percent shares, so those count too.
  const isRoundedAmount = (share: GenericListShare) =>
    share.meta.type === ShareType.Exact ||
    share.meta.multiplier === fractionOf(fractionalOf(share), total);
  return sumBy(shares, fractionalOf) === total && shares.every(isRoundedAmount);
}
