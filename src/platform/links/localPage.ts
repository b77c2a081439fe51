import { buildConfiguration } from '../device/buildConfiguration';

const { CRASH_REPORT_ENVIRONMENT, OAUTH_SITE } = buildConfiguration;

/**
 * The URL of a local server page that replaces the mail inbox, Google and Apple sign-in or the web
 * site, none of which work in development. Undefined in release builds.
 */
export const localPage = (path: string) =>
  CRASH_REPORT_ENVIRONMENT === 'development' ? OAUTH_SITE + path : undefined;
