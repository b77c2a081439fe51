export const clearCookies = jest.fn(async () => {});
