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
    this.timers = [];
    this.global.setTimeout = (...args) => {
      const timer = setTimeout(...args);
      this.timers.push(timer);
      return timer;
    };
  }

  // An app that has lost its server would wait to ask again, and keep the tests from ending.
  async teardown() {
    this.timers.forEach(clearTimeout);
    await super.teardown();
  }
};
