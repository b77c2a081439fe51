import { buildConfiguration } from '../device/buildConfiguration';

const { CRASH_REPORT_ENVIRONMENT, OAUTH_SITE } = buildConfiguration;

/**
 * In development nobody delivers mails, Google and Apple don't know the app, and its web site can't
 * be reached. Pages of the local server stand in for them. A release has none.
 */
export const localPage = (path: string) =>
  CRASH_REPORT_ENVIRONMENT === 'development' ? OAUTH_SITE + path : undefined;
