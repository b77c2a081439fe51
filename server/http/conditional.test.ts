/*
 * Requests the same resource repeatedly through the API client, to check when the server may
 * answer 304 and when it has to send a new body.
 */
import { apiCalls } from '@/api/apiCalls';
import { apiClient } from '@/api/apiClient';
import { NotModifiedError } from '@/api/errors';
import { listContainerShape } from '@/api/records/lists';
import { startApp } from '@/testing/startApp';
import { makeList } from '../store/records';

// Each run leaves the server one header to compare: If-None-Match, or If-Modified-Since, which
// counts only when the former is absent.
test.each([{ etag: false }, { modifiedSince: false }])(
  'an unchanged resource returns 304, with only one validator: %p',
  async (options) => {
    const list = makeList();
    await startApp({ lists: [list] });
    const ask = () => apiClient.get(`/lists/${list.id}`, options);
    await ask();
    await expect(ask()).rejects.toThrow(NotModifiedError);

    // A change within the same second, which is the resolution of Last-Modified.
    await apiCalls.patchListApi(list.id, { name: 'Longer weekend' });
    // Without an ETag this relies on the server moving Last-Modified on by at least a second: a
    // version from second 100 that changes within that second is dated 101.
    expect((await ask()).read(listContainerShape).list.name).toBe('Longer weekend');
  },
);

test('the response depends on Accept-Language', async () => {
  await startApp();
  apiClient.languageTag = 'en-GB';
  const english = await apiCalls.getCategoriesApi();
  apiClient.languageTag = 'nl';
  const dutch = await apiCalls.getCategoriesApi();
  expect(dutch.data[0]?.category.id).toBe(english.data[0]?.category.id);
  expect(dutch.data[0]?.category.sub_description).toBe('Vlucht');
});
