/**
 * Constants paired with union types of the same names: one set keys the default error texts, the
 * other selects how a text is shown.
 */
export const ErrorTypes = {
  NotFound: 'not_found',
  Unauthorized: 'unauthorized',
  ZelvantoUnavailable: 'unavailable',
  Fallback: 'fallback_error',
  Network: 'network_error',
} as const;
export type ErrorTypes = (typeof ErrorTypes)[keyof typeof ErrorTypes];

export const ErrorPresentationStyle = {
  Alert: 'alert',
  Notification: 'notification',
  Ignore: 'ignore',
} as const;
export type ErrorPresentationStyle =
  (typeof ErrorPresentationStyle)[keyof typeof ErrorPresentationStyle];
