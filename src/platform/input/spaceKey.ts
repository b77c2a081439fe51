// No-op on phones: only browsers need the space key handler.
export {};
