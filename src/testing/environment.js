const ReactNativeEnvironment = require('@react-native/jest-preset/jest/react-native-env');

const NETWORK = [
  'fetch',
  'Headers',
  'Request',
  'Response',
  'FormData',
  'Blob',
  'AbortController',
  'AbortSignal',
];

// The presets put stubs in the place of the network. Tests talk to the local server for real,
// so Node's own are kept here and put back by restoreNetwork.js.
module.exports = class extends ReactNativeEnvironment {
  constructor(config, context) {
    super(config, context);
    this.global.nodeNetwork = Object.fromEntries(NETWORK.map((name) => [name, globalThis[name]]));
  }
};
