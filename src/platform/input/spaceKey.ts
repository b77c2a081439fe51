// Only browsers need it.
export {};
