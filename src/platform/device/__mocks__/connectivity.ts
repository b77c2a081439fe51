export const isOnline = jest.fn(async (): Promise<boolean> => true);
