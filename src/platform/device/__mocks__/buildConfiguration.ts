import type { BuildConfiguration } from '../buildConfiguration';

// The port must be known before the server starts. Each Jest worker is a separate process, so its
// process id gives it a port of its own.
const origin = `http://127.0.0.1:${10_000 + (process.pid % 20_000)}`;

export const buildConfiguration: BuildConfiguration = {
  API_URL: `${origin}/api`,
  OAUTH_SITE: origin,
  CLIENT_ID_IOS: 'zelvanto-ios',
  CLIENT_ID_ANDROID: 'zelvanto-android',
  APP_ID: 'com.orvendaleborg.zelvanto',
  APP_SCHEME: 'zelvanto',
  APP_GROUP_ID: 'group.com.orvendaleborg.zelvanto',
  DOMAIN: 'zelvanto.example',
  DOMAIN_INTERNATIONAL: 'international.zelvanto.example',
  WEB_URL: 'https://app.zelvanto.example',
  WEB_URL_INTERNATIONAL: 'https://app.international.zelvanto.example',
  APP_STORE_URL: 'https://apps.example/zelvanto',
  PLAY_STORE_URL: 'https://play.example/apps?id=zelvanto',
  PAYPAL_URL: 'https://paypal.example',
  GOOGLE_CLIENT_ID: '',
  CRASH_REPORT_ENVIRONMENT: 'development',
};
