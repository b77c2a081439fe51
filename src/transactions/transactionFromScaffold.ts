import { pick } from 'es-toolkit/object';
import { exchangeFractional } from '@/api/exchangeFractional';
import type { Amount } from '@/api/records/amount';
import { findByIsoOrDefault } from '@/money/currencies/currency';
import type { Currency } from '@/money/currencies/table';
import type { GenericListTransaction } from '@/state/transactions/genericListTransaction';
import type { ListTransactionRequest } from '@/state/transactions/queueEntries';
import {
  fractionalOf,
  transformGenericListSharesToShareContainers,
} from '@/state/transactions/shares';
import { GenericListTransactionType } from '@/state/transactions/transactionType';

type Scaffold = {
  transaction: GenericListTransaction;
  sourceCurrency: Currency;
  targetCurrency: Currency;
};

/** The request that saves the transaction, converted to the list's currency at this rate. */
export function transactionFromScaffold(
  { transaction, sourceCurrency, targetCurrency }: Scaffold,
  rate: number,
): ListTransactionRequest {
  const exchange = ({ fractional }: Amount): Amount => ({
    fractional: exchangeFractional(fractional, sourceCurrency, targetCurrency, rate),
    currency: targetCurrency.iso_code,
  });
  const { type, payer_id, receiver_id = payer_id, shares, recurring_task_attributes } = transaction;
  const source_amount = {
    fractional: fractionalOf(transaction),
    currency: sourceCurrency.iso_code,
  };
  const fields = {
    ...pick(transaction, ['id', 'queue_id', 'list_id', 'name', 'date', 'image']),
    ...pick(transaction, ['category_id', 'category_source']),
    source_amount,
    amount: exchange(source_amount),
    exchange_rate: rate,
  };

  if (type === GenericListTransactionType.ListPayment) {
    return { ...fields, type, payer_id, beneficiary_id: receiver_id };
  }
  return {
    ...fields,
    type,
    member_id: payer_id,
    shares_attributes: transformGenericListSharesToShareContainers(shares, exchange),
    recurring_task_attributes,
  };
}

/** The request that saves a stored or queued transaction as it is. */
export const requestOf = (transaction: GenericListTransaction) =>
  transactionFromScaffold(
    {
      transaction,
      sourceCurrency: findByIsoOrDefault(transaction.source_amount?.currency),
      targetCurrency: findByIsoOrDefault(transaction.amount?.currency),
    },
    transaction.exchange_rate,
  );
