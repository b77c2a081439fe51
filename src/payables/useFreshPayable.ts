import { StackActions, useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import type { CallOptions } from '@/api/client';
import { NotFoundError, UnauthorizedError } from '@/api/errors';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useTranslation } from '@/localisation/useTranslation';
import { leaveBy, navigationRef } from '@/shell/routing/navigationRef';
import { useNotificationToast } from '@/shell/toasts/useNotificationToast';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { localSyncByKeySelector } from '@/state/slices/localSync';
import { useDelayedFocusEffect } from '@/state/sync/useDelayedFocusEffect';
import type { RootState } from '@/state/types';
import { useStableCallback } from '@/state/useStableCallback';

type Fetch = (options?: CallOptions) => Promise<unknown>;

/** Refetches a screen's payable or transaction on focus and every minute, and leaves when it is gone. */
export function usePayableRefresh(syncKeys: string[], fetch: Fetch, delay = 1000) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const { showFailure } = useNotificationToast();
  const isFresh = useAppSelector((state) =>
    syncKeys.every((key) => {
      const { isInitialized, needsSync } = localSyncByKeySelector(state, key);
      return isInitialized && !needsSync;
    }),
  );
  const needsSync = useAppSelector((state) =>
    syncKeys.some((key) => localSyncByKeySelector(state, key).needsSync),
  );

  function leave(reason: 403 | 404 = 404) {
    if (!navigationRef.isReady() || !navigation.isFocused()) return;
    leaveBy(StackActions.popToTop());
    showFailure(t(`toasts.payments.${reason}`));
  }

  useDelayedFocusEffect(
    useStableCallback(() => {
      const controller = new AbortController();
      let hasEnded = false;
      fetch({ signal: controller.signal })
        .catch((error) => (error instanceof NotFoundError ? leave() : reportUnexpected(error)))
        .finally(() => {
          hasEnded = true;
        });
      return () => {
        controller.abort();
        return !hasEnded;
      };
    }),
    { delay: isFresh ? delay : 100, shouldRunOnFocus: needsSync },
  );

  return leave;
}

type Options<Payable> = {
  /** Names the record. The screen may be reused for another one. */
  id: string;
  syncKeys: string[];
  /** How long the first refetch of a fresh payable waits, in milliseconds. */
  delay?: number;
  select: (state: RootState) => Payable | undefined;
  fetch: Fetch;
};

/** A screen's payable, kept fresh. Whenever the store lacks it, it is fetched at once. */
export function useFreshPayable<Payable>({ id, syncKeys, delay, select, fetch }: Options<Payable>) {
  const dispatch = useAppDispatch();
  const payable = useAppSelector(select);
  const [hasFailed, setHasFailed] = useState(false);
  const isLoading = !payable && !hasFailed;
  const leave = usePayableRefresh(syncKeys, async (options) => isLoading || fetch(options), delay);

  const load = useEffectEvent(() => {
    fetch().then(
      () => dispatch((_, getState) => select(getState())) ?? leave(),
      (error) => {
        reportUnexpected(error);
        setHasFailed(true);
        if (error instanceof NotFoundError) leave();
        if (error instanceof UnauthorizedError) leave(403);
      },
    );
  });
  const missingId = isLoading ? id : undefined;
  useEffect(() => {
    if (missingId !== undefined) load();
  }, [missingId]);

  return { payable, hasFailed, retry: () => setHasFailed(false) };
}
