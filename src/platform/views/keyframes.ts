// Phones have no keyframes.
export {};
