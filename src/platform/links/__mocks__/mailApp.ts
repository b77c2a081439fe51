export const openInbox = jest.fn(async () => {});
