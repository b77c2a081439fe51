import { apiCalls } from '@/api/apiCalls';
import { apiClient } from '@/api/apiClient';
import { NotModifiedError } from '@/api/errors';
import { startApp } from '@/testing/startApp';
import { makeList } from '../store/records';

test.each([{ etag: false }, { modifiedSince: false }])(
  'what has not changed is answered with 304, also without the condition %p',
  async (options) => {
    const list = makeList();
    await startApp({ lists: [list] });
    const ask = () => apiClient.get(`/lists/${list.id}`, options);
    await ask();
    await expect(ask()).rejects.toThrow(NotModifiedError);

    // Changed within the same second, which is all that Last-Modified can tell.
    await apiCalls.patchListApi(list.id, { name: 'Longer weekend' });
    expect((await (await ask()).json()).list.name).toBe('Longer weekend');
  },
);

test('another language gets another answer', async () => {
  await startApp();
  apiClient.languageTag = 'en-GB';
  const english = await apiCalls.getCategoriesApi();
  apiClient.languageTag = 'nl';
  const dutch = await apiCalls.getCategoriesApi();
  expect(dutch.data[0]?.category.id).toBe(english.data[0]?.category.id);
  expect(dutch.data[0]?.category.sub_description).toBe('Vlucht');
});
