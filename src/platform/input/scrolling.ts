// No-op on phones: only browsers have a wheel and keys that scroll.
export {};
