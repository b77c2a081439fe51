/** Unused. The screens read the status from `lastAnswer()` of `useRequest`. */
export const formatErrorResponse = <Body extends object>(body: Body, code: number) => ({
  ...body,
  code,
});
