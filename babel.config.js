module.exports = (api) => {
  const isBrowser = api.caller((caller) => caller?.platform === 'web');
  return {
    presets: [['babel-preset-expo', { web: { worklets: false } }]],
    plugins: isBrowser ? [WORKLETS_IN_BROWSERS] : [],
    // Node runs the tests, and it can't load a module later by itself.
    env: { test: { plugins: ['@babel/plugin-transform-dynamic-import'] } },
  };
};

// Phones get the text of every animation function beside it, to run it on another thread. Browsers
// have only one, and would load half a megabyte of texts for nothing.
const WORKLETS_IN_BROWSERS = [
  'react-native-worklets/plugin',
  { omitNativeOnlyData: true, substituteWebPlatformChecks: true },
];
