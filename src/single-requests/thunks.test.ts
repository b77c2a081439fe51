/*
 * Covers the fallback of a picture upload: when the response carries no image, the thunk fetches
 * the request again and the new picture reaches the store that way.
 */
import { addSingleRequest } from '@server/payables/singleRequests';
import { makeUser } from '@server/store/records';
import { getSinglePaymentRequestItemContainerSelector } from '@/payables/selectors';
import { getSinglePaymentRequestThunk } from '@/state/sync/recordThunks';
import { startApp } from '@/testing/startApp';
import { picture } from '@/testing/startQueue';
import { updateSinglePaymentRequestImageThunk } from './thunks';

test('a new picture of a request is shown although the answer to its upload lacks it', async () => {
  const user = makeUser();
  const { server, store } = await startApp({ user });
  const { id } = addSingleRequest(server, user, {});
  // Stores the request without its new picture first, so the final check depends on the update.
  await store.dispatch(getSinglePaymentRequestThunk(id));
  // Makes the server leave `image` out of its answer to the upload.
  server.faults.push({ method: 'PATCH', omit: ['image'] });
  await store.dispatch(updateSinglePaymentRequestImageThunk(id, picture));

  const stored = getSinglePaymentRequestItemContainerSelector(store.getState(), id);
  expect(stored?.single_payment_request.image.image?.small).toMatch(/^http/);
});
