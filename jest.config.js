// A time zone west of UTC exposes dates wrongly parsed as UTC: they show as the previous day.
process.env.TZ = 'America/New_York';

const [babelJest, babelOptions] = require('jest-expo/jest-preset').transform['\\.[jt]sx?$'];

// Like the builds, Jest runs the app's code through the React Compiler, but not the packages.
// Components in tests and mocks stay as written too, so that they can count their renders.
const SHIPPED_CODE = '^(?!.*(node_modules|__mocks__|/src/testing/|\\.test\\.)).*/src/.*\\.tsx?$';

module.exports = {
  preset: 'jest-expo',
  transform: {
    [SHIPPED_CODE]: [
      babelJest,
      { ...babelOptions, caller: { ...babelOptions.caller, supportsReactCompiler: true } },
    ],
  },
  moduleNameMapper: {
    // Uses the source, as on phones: the precompiled copy's gesture callbacks are not worklets.
    '^react-native-gesture-handler/ReanimatedSwipeable$':
      '<rootDir>/node_modules/react-native-gesture-handler/src/components/ReanimatedSwipeable',
    '^react-native-worklets$': '<rootDir>/node_modules/react-native-worklets/src/mock.ts',
    '^lucide-react-native/icons/(.*)$':
      '<rootDir>/node_modules/lucide-react-native/dist/cjs/icons/$1.js',
  },
  testEnvironment: '<rootDir>/src/testing/environment.js',
  setupFiles: ['react-native-gesture-handler/jestSetup', '<rootDir>/src/testing/restoreNetwork.js'],
  setupFilesAfterEnv: ['<rootDir>/src/testing/setup.ts'],
  testMatch: ['<rootDir>/{src,server,scripts}/**/*.test.{ts,tsx}'],
  modulePathIgnorePatterns: ['<rootDir>/dist/'],
  clearMocks: true,
  // The first test of a file may have to load the whole app.
  testTimeout: 20_000,
  transformIgnorePatterns: [
    'node_modules/(?!((jest-)?react-native|@react-native(-community)?|expo|@expo|react-navigation|@react-navigation|@shopify/flash-list|@gorhom|lucide-react-native|es-toolkit|immer|@reduxjs|react-redux))',
  ],
};
