import { useCallback, useState } from 'react';
import { ImportStatus } from '@/api/entities/enumerations';
import { ApiError, ZelvantoError } from '@/api/errors';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useAppDispatch } from '@/state/hooks';
import { type PollingTick, usePolling } from '@/state/sync/usePolling';
import {
  discardDoubledListThunk,
  discardEmptyListThunk,
  importThunk,
  refreshImportedListThunk,
} from './thunks';

/** Follows an import until it has finished or failed, or polling gives up. */
export function useImportStatus(importId: string, listId: string) {
  const dispatch = useAppDispatch();
  const [status, setStatus] = useState<ImportStatus>(ImportStatus.Issued);

  const [isPolling] = usePolling(
    useCallback(
      async ({ stop }: PollingTick) => {
        let news = await dispatch(importThunk(importId)).catch(reasonOf);
        // After a refusal the import may still be running, so its list stays.
        if (news === 'refused') {
          stop();
          return setStatus(ImportStatus.Error);
        }
        if (news === ImportStatus.Pending) return setStatus(news);
        if (news !== ImportStatus.Finished && news !== ImportStatus.Error) return;
        if (news === ImportStatus.Error) {
          dispatch(discardEmptyListThunk(listId)).catch(reportUnexpected);
        } else {
          await dispatch(refreshImportedListThunk(listId));
          if (await dispatch(discardDoubledListThunk(listId))) {
            news = ImportStatus.Error;
          }
        }
        stop();
        setStatus(news);
      },
      [dispatch, importId, listId],
    ),
  );
  // Without any news when polling gives up, the import is taken to be under way.
  return status === ImportStatus.Issued && !isPolling ? ImportStatus.Pending : status;
}

const TRY_LATER = [408, 429];

/** The import goes on while the server can't be reached, so only a refusal counts as an error. */
function reasonOf(error: unknown) {
  reportUnexpected(error);
  if (!(error instanceof ZelvantoError || error instanceof ApiError)) return undefined;
  const { status } = error instanceof ApiError ? error.response : error;
  const isRefusal = status >= 400 && status < 500 && !TRY_LATER.includes(status);
  return isRefusal ? ('refused' as const) : undefined;
}
