module.exports = (api) => {
  const isBrowser = api.caller((caller) => caller?.platform === 'web');
  return {
    presets: [['babel-preset-expo', { web: { worklets: false }, 'react-compiler': COMPILER }]],
    plugins: isBrowser ? [WORKLETS_IN_BROWSERS] : [],
    // Jest can't run dynamic import(), so it is compiled to require().
    env: { test: { plugins: ['@babel/plugin-transform-dynamic-import'] } },
  };
};

// On phones, each worklet is bundled with its source text, to run it on the UI thread. Browsers
// have no such thread, so omitting the texts saves half a megabyte.
const WORKLETS_IN_BROWSERS = [
  'react-native-worklets/plugin',
  { omitNativeOnlyData: true, substituteWebPlatformChecks: true },
];

// Without this, the React Compiler leaves a function that it can't handle as it is. Such a function
// makes new objects and callbacks in every render, which restarts effects and re-renders children.
const COMPILER = { panicThreshold: 'all_errors' };
