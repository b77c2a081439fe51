import { readdirSync } from 'node:fs';
import path from 'node:path';
import { analytics } from '../platform/services/analytics';

// Mocks every platform module that has a file in a __mocks__ folder.
const platform = path.join(__dirname, '../platform');
for (const file of readdirSync(platform, { recursive: true, encoding: 'utf8' })) {
  const { dir, name } = path.parse(file);
  if (path.basename(dir) === '__mocks__') jest.mock(path.join(platform, dir, '..', name));
}

// In Jest there is no native module to report the safe area.
jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
);

// The app keeps its latest events until it ends, but each test looks at its own.
beforeEach(() => {
  Object.assign(analytics.events, { length: 0 });
});
