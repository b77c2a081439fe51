export const watchFocusedInput = jest.fn(() => () => {});
export const moveFocus = jest.fn();
