/** Adds the HTTP status to an error body. */
export const formatErrorResponse = <Body extends object>(body: Body, code: number) => ({
  ...body,
  code,
});
