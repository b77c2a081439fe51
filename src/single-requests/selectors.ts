import { createSelector } from '@reduxjs/toolkit';
import { isUser } from '@/payables/model';
import type { RootState } from '@/state/types';

/** The stored payables that the user has made on an open request, one for each attempt to pay. */
export const ownAttemptsSelector = createSelector(
  [
    ({ payableItems }: RootState) => payableItems.entities,
    ({ user }: RootState) => user.id,
    (_state: RootState, requestId: string) => requestId,
  ],
  (payables, userId, requestId) =>
    Object.values(payables)
      .filter((container) => 'single_payable' in container)
      .filter(
        ({ single_payable }) =>
          single_payable.single_payment_request_id === requestId &&
          isUser(single_payable.payer, userId),
      ),
);
