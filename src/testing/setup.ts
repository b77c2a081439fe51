import { readdirSync } from 'node:fs';
import path from 'node:path';

// Every module of the device that has a stand-in in src/platform/__mocks__ is replaced by it.
const platform = path.join(__dirname, '../platform');
for (const file of readdirSync(path.join(platform, '__mocks__'))) {
  jest.mock(path.join(platform, path.parse(file).name));
}

// Without the native part nobody tells the size of the window.
jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
);
