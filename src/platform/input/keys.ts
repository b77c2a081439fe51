// No-op on phones: only browsers need these key handlers.
export {};
