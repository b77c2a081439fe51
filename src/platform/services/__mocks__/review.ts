export const askForReview = jest.fn(async () => false);
export const openStorePage = jest.fn(async () => {});
