for (const [name, value] of Object.entries(globalThis.nodeNetwork)) {
  Object.defineProperty(globalThis, name, { configurable: true, writable: true, value });
}
