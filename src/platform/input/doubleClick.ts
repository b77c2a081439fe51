// No-op on phones: only browsers need the double-click guard.
export {};
