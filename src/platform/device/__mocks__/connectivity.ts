export const isOnline = jest.fn(async (): Promise<boolean> => true);

export const onReconnect = jest.fn((_listener: () => void) => () => undefined);
