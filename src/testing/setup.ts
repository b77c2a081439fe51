import { readdirSync } from 'node:fs';
import path from 'node:path';

// Every module of the device that has a stand-in in a __mocks__ folder is replaced by it.
const platform = path.join(__dirname, '../platform');
for (const file of readdirSync(platform, { recursive: true, encoding: 'utf8' })) {
  const { dir, name } = path.parse(file);
  if (path.basename(dir) === '__mocks__') jest.mock(path.join(platform, dir, '..', name));
}

// Without the native part nobody tells the size of the window.
jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
);
