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

// When a worker ends by itself, Node first frees its memory. For the largest test files that takes
// longer than the half second after which Jest reports that the worker did not exit.
process.once('beforeExit', () => process.exit());

// The Jest presets stub the network globals. Tests send real requests to the local server, so
// Node's implementations are saved here and restored by restoreNetwork.js.
module.exports = class extends ReactNativeEnvironment {
  constructor(config, context) {
    super(config, context);
    this.global.nodeNetwork = Object.fromEntries(NETWORK.map((name) => [name, globalThis[name]]));
    this.timers = [];
    this.global.setTimeout = (...args) => {
      const timer = setTimeout(...args);
      // A timer that has run must not keep the app of its test in memory.
      this.timers.push(new WeakRef(timer));
      return timer;
    };
  }

  // Clears pending timers: a retry timer would keep Jest from exiting.
  async teardown() {
    for (const timer of this.timers) clearTimeout(timer.deref());
    await super.teardown();
  }
};
