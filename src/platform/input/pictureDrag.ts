// No-op on phones: only browsers drag pictures.
export {};
