import { makeIncome, makeListPayment } from '@server/store/records';
import { getListItemDates } from './listItemRecords';

test("paidAt is local midnight of the item's date", () => {
  const paidAt = new Date(2024, 4, 3);
  const payment = { list_payment: makeListPayment({ payed_on: '2024-05-03' }) };
  expect(getListItemDates(payment)?.paidAt).toEqual(paidAt);
  expect(getListItemDates({ income: makeIncome({ received_on: '2024-05-03' }) })?.paidAt).toEqual(
    paidAt,
  );
  expect(getListItemDates({ loan: {} })).toBeUndefined();
});
