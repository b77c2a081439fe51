// No-op on phones: `KeyboardFrame` and `KeyboardScrollView` make room for the keyboard there.
export {};
