// No-op on phones: only browsers need this wheel handler.
export {};
