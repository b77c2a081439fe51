import { useEffect } from 'react';
import { PaymentMethodState } from '@/api/entities/enumerations';
import { PAYMENT_METHOD_ALL, PAYMENT_METHOD_NONE } from '@/api/entities/paymentMethods';
import type { PublicProfileContainer } from '@/api/records/members';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import {
  addOrUpdatePublicProfileContainer,
  getPublicProfileContainerByIdSelector,
  type StoredPublicProfile,
} from '@/state/slices/publicProfiles';
import { fetchAndStore } from '@/state/sync/fetchAndStore';
import type { AppThunk } from '@/state/types';

type Selection = typeof PAYMENT_METHOD_ALL | typeof PAYMENT_METHOD_NONE;

export type ReceivingMethod = (typeof PAYMENT_METHOD_ALL)[number];

/** Whether the user can receive money in this way or, without a method, in any way. */
export const canReceive = (container?: PublicProfileContainer, method?: ReceivingMethod) =>
  (method ? [method] : PAYMENT_METHOD_ALL).some(
    (name) => container?.public_profile.payment_methods?.[name] === PaymentMethodState.Active,
  );

/** Somebody who can't receive money is asked for every time: they may just have connected. */
export const shouldFetch = (
  stored: StoredPublicProfile | undefined,
  selection: Selection,
  now: number,
) =>
  !stored ||
  stored.cache_expires_at < now ||
  (selection === PAYMENT_METHOD_ALL && !canReceive(stored));

/**
 * Refreshes the stored profile if needed. After a failure it resolves to the stored one, unless that
 * leaves open whether the user can receive money.
 */
export const getPublicProfileContainerThunk =
  (
    id: string | null | undefined,
    selection: Selection = PAYMENT_METHOD_NONE,
  ): AppThunk<Promise<PublicProfileContainer | undefined>> =>
  async (dispatch, getState, { getPublicProfileApi }) => {
    if (!id) return undefined;
    const select = () => getPublicProfileContainerByIdSelector(getState(), id);
    if (!shouldFetch(select(), selection, Date.now())) return select();

    try {
      dispatch(addOrUpdatePublicProfileContainer(await getPublicProfileApi(id, selection)));
    } catch (error) {
      const stored = select();
      if (!stored || (selection === PAYMENT_METHOD_ALL && !canReceive(stored))) throw error;
      reportUnexpected(error);
    }
    return select();
  };

/** The user's own profile says how they can be paid, so it changes with their accounts. */
export const refetchOwnProfileThunk = (): AppThunk => async (dispatch, getState) => {
  const { id } = getState().user;
  await dispatch(
    fetchAndStore<PublicProfileContainer>({
      request: (calls) => calls.getFreshPublicProfileApi(id, PAYMENT_METHOD_ALL),
      select: (state) => getPublicProfileContainerByIdSelector(state, id),
      store: addOrUpdatePublicProfileContainer,
    }),
  ).catch(reportUnexpected);
};

/** A user's stored public profile, which is refreshed in the background. */
export function usePublicProfile({
  id,
  paymentMethods = PAYMENT_METHOD_NONE,
}: {
  id?: string | null;
  paymentMethods?: Selection;
}): PublicProfileContainer | undefined {
  const dispatch = useAppDispatch();
  useEffect(() => {
    dispatch(getPublicProfileContainerThunk(id, paymentMethods)).catch(reportUnexpected);
  }, [dispatch, id, paymentMethods]);
  return useAppSelector((state) =>
    id ? getPublicProfileContainerByIdSelector(state, id) : undefined,
  );
}
