/** An error body together with the HTTP status it came with. */
export const formatErrorResponse = <Body extends object>(body: Body, code: number) => ({
  ...body,
  code,
});
