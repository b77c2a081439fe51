module.exports = (api) => {
  api.cache(true);
  return {
    presets: ['babel-preset-expo'],
    // Node runs the tests, and it can't load a module later by itself.
    env: { test: { plugins: ['@babel/plugin-transform-dynamic-import'] } },
  };
};
