import { buildConfiguration } from '../device/buildConfiguration';
import { openUrl } from '../links/openUrl';

const { openStorePage } = jest.requireActual<typeof import('./review')>('./review');

test.each([
  ['https://apps.example/zelvanto', 'https://apps.example/zelvanto?action=write-review'],
  ['https://apps.example/zelvanto?l=nl', 'https://apps.example/zelvanto?l=nl&action=write-review'],
])('the store page %s opens with its form for reviews', async (APP_STORE_URL, opened) => {
  Object.assign(buildConfiguration, { APP_STORE_URL });
  await openStorePage();
  expect(openUrl).toHaveBeenCalledWith(opened);
});
