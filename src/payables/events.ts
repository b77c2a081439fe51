import type { Commitment, PaymentRequest } from '@/api/records/payables';

// The fields of analytics events.

export const commitmentFields = ({ id, amount, settle }: Commitment) => ({
  commitment_id: id,
  amount: amount.fractional,
  commitment_currency: amount.currency,
  settle_id: settle?.settle.id,
  settle_date: settle?.settle.unique_name_attributes.date,
  settle_number: settle?.settle.unique_name_attributes.daily_number,
});

export const paymentRequestFields = ({ id, created_at, amount }: PaymentRequest) => ({
  payment_request_id: id,
  payment_request_created: created_at,
  payment_request_amount: amount.fractional,
  payment_request_currency: amount.currency,
});

export function paymentInitiateFields(request: PaymentRequest, payment_method: string) {
  const { amount, source_amount, state } = request;
  const { payment_request_currency, ...requestFields } = paymentRequestFields(request);
  return {
    ...requestFields,
    payment_amount: amount.fractional,
    payment_currency: amount.currency,
    state,
    payment_method,
    payment_request: true,
    ...(payment_method === 'paypal'
      ? {
          payment_request_amount_currency: payment_request_currency,
          payment_request_source_amount: source_amount.fractional,
          payment_request_source_amount_currency: source_amount.currency,
        }
      : { payment_request_currency }),
  };
}
