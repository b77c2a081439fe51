// A time zone west of UTC exposes dates wrongly parsed as UTC: they show as the previous day.
process.env.TZ = 'America/New_York';

// Like the builds, Jest runs the app's code through the React Compiler, but not the packages.
// Components in tests and mocks stay as written too, so that they can count their renders.
const SHIPPED_CODE =
  /^(?!.*(node_modules|__mocks__|[\\/]src[\\/]testing[\\/]|\.test\.)).*[\\/]src[\\/].*\.tsx?$/;

function withCompiler(platform) {
  const { transform } = require(`jest-expo/${platform}/jest-preset`);
  const [babelJest, { caller }] = transform['\\.[jt]sx?$'];
  return [babelJest, { caller: { ...caller, supportsReactCompiler: true } }];
}

const project = (platform, tests) => ({
  preset: `jest-expo/${platform}`,
  testMatch: [`<rootDir>/${tests}`],
  transform: { [SHIPPED_CODE.source]: withCompiler(platform) },
  moduleNameMapper: {
    '^react-native-worklets$': '<rootDir>/node_modules/react-native-worklets/src/mock.ts',
    '^lucide-react-native/icons/(.*)$':
      '<rootDir>/node_modules/lucide-react-native/dist/cjs/icons/$1.js',
  },
  testEnvironment: '<rootDir>/src/testing/environment.js',
  setupFiles: ['react-native-gesture-handler/jestSetup', '<rootDir>/src/testing/restoreNetwork.js'],
  setupFilesAfterEnv: ['<rootDir>/src/testing/setup.ts'],
  modulePathIgnorePatterns: ['<rootDir>/dist/'],
  clearMocks: true,
  restoreMocks: true,
  transformIgnorePatterns: [
    'node_modules/(?!((jest-)?react-native|@react-native(-community)?|expo|@expo|react-navigation|@react-navigation|@shopify/flash-list|@gorhom|lucide-react-native|es-toolkit|immer|@reduxjs|react-redux))',
  ],
});

module.exports = {
  projects: [
    project('ios', '**/*.test.{ts,tsx}'),
    project('android', 'src/shell/navigation/everyScreen.test.tsx'),
  ],
  // The first test of a file may have to load the whole app.
  testTimeout: 20_000,
};
