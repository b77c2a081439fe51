import { act, renderHook, waitFor } from '@testing-library/react-native';
import { apiClient } from '@/api/apiClient';
import { updateAppSettings } from '@/state/slices/appSettings';
import { selectCategoryById } from '@/state/slices/categories';
import { startApp } from '@/testing/startApp';
import { withStore } from '@/testing/withStore';
import { useFreshCategories } from './useFreshCategories';

test('the categories follow the app language while the device keeps its own', async () => {
  const { store } = await startApp();
  const expectName = (name: string) =>
    waitFor(
      () =>
        expect(selectCategoryById(store.getState(), 10000200)?.category.sub_description).toBe(name),
      { timeout: 10_000 },
    );
  renderHook(useFreshCategories, withStore(store));
  await expectName('Train');

  apiClient.languageTag = 'nl';
  act(() => void store.dispatch(updateAppSettings({ language: 'nl' })));
  await expectName('Trein');
});
