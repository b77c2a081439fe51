import { path } from '../paths';
import { publicProfileContainerShape } from '../records/members';
import { memoizeThrottle } from './memoizeThrottle';
import { appendQueryParams, filterCollectionArgs } from './query';
import { handleGet, unconditional } from './requests';

export const getFreshPublicProfileApi = (id: string, paymentMethods: readonly string[] = []) =>
  handleGet(
    publicProfileContainerShape,
    appendQueryParams(path`/public_profiles/${id}`, [
      filterCollectionArgs('payment_methods', paymentMethods),
    ]),
    unconditional,
  );

/**
 * Memoized, because many cells of one screen may request the same profile at once. A shared 304
 * could not be asked again by a caller that lacks the profile, so no validators are sent.
 */
export const getPublicProfileApi = memoizeThrottle(getFreshPublicProfileApi, 2000);
