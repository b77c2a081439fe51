import { path } from '../paths';
import { publicProfileContainerShape } from '../records/members';
import { memoizeThrottle } from './memoizeThrottle';
import { appendQueryParams, filterCollectionArgs } from './query';
import { handleGet } from './requests';

/** Memoized, because many cells of one screen may request the same profile at once. */
export const getPublicProfileApi = memoizeThrottle(
  (id: string, paymentMethods: readonly string[] = []) =>
    handleGet(
      publicProfileContainerShape,
      appendQueryParams(path`/public_profiles/${id}`, [
        filterCollectionArgs('payment_methods', paymentMethods),
      ]),
    ),
  2000,
);
