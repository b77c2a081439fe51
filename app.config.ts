import type { ExpoConfig } from 'expo/config';
import settings from './app.settings.json';

// An environment variable overrides the setting of the same name. By default the app uses the
// server that served it: platform's `buildConfiguration` resolves URLs that begin with "/".
const build = Object.fromEntries(
  Object.entries(settings).map(([key, value]) => [key, process.env[key] || value]),
) as typeof settings;

if (build.CRASH_REPORT_ENVIRONMENT !== 'development') {
  // Payment pages redirect to these URLs, which must open the app as deep links.
  for (const key of ['WEB_URL', 'WEB_URL_INTERNATIONAL'] as const) {
    if (!build[key].startsWith('https://app.')) {
      throw new Error(`${key} must begin with "https://app." in a release; it is "${build[key]}".`);
    }
  }
}

const linkHosts = [build.DOMAIN, build.DOMAIN_INTERNATIONAL].flatMap((domain) => [
  domain,
  `links.${domain}`,
  `app.${domain}`,
]);

const ICON = './src/assets/img/icon.png';
const WHITE_ICON = './src/assets/img/icon-android.png';
const ORANGE = '#FF7F41';

const config: ExpoConfig = {
  name: 'Zelvanto',
  slug: 'zelvanto',
  version: '1.0.0',
  scheme: build.APP_SCHEME,
  // The app locks portrait at runtime and unlocks it for full-screen images.
  orientation: 'default',
  icon: ICON,
  platforms: ['ios', 'android', 'web'],
  ios: {
    // Only needed on iOS: Android follows the system's dark mode without it.
    userInterfaceStyle: 'automatic',
    bundleIdentifier: 'com.orvendaleborg.zelvanto',
    associatedDomains: linkHosts.map((host) => `applinks:${host}`),
    usesAppleSignIn: true,
    entitlements: { 'com.apple.security.application-groups': [build.APP_GROUP_ID] },
    infoPlist: {
      NSCameraUsageDescription: 'You can take pictures of receipts and scan QR codes.',
      NSPhotoLibraryUsageDescription: 'You can add pictures to your lists, costs and profile.',
      NSPhotoLibraryAddUsageDescription: 'Pictures that you take are kept with your other photos.',
    },
  },
  android: {
    adaptiveIcon: {
      foregroundImage: WHITE_ICON,
      monochromeImage: WHITE_ICON,
      backgroundColor: ORANGE,
    },
    package: 'com.orvendaleborg.zelvanto',
    // A backup would contain the encrypted state without its key.
    allowBackup: false,
    // Only debug builds draw over other apps, and they request this permission themselves.
    blockedPermissions: ['android.permission.SYSTEM_ALERT_WINDOW'],
    intentFilters: [
      {
        action: 'VIEW',
        autoVerify: true,
        data: linkHosts.map((host) => ({ scheme: 'https', host })),
        category: ['BROWSABLE', 'DEFAULT'],
      },
    ],
  },
  plugins: [
    // By default these plugins request permissions the app doesn't need: microphone, video, music.
    ['expo-camera', { microphonePermission: false, recordAudioAndroid: false }],
    ['expo-image-picker', { microphonePermission: false }],
    ['expo-media-library', { granularPermissions: [] }],
    ['expo-secure-store', { faceIDPermission: false }],
    ['expo-localization', { supportsRTL: true, allowDynamicLocaleChangesAndroid: false }],
    ['expo-notifications', { icon: './src/assets/img/icon-notification.png', color: ORANGE }],
    ['expo-screen-orientation', { initialOrientation: 'PORTRAIT_UP' }],
    [
      'expo-splash-screen',
      {
        image: './src/assets/img/splash.png',
        imageWidth: 96,
        backgroundColor: '#ffffff',
        dark: { image: './src/assets/img/splash.png', backgroundColor: '#1c1d21' },
      },
    ],
  ],
  web: { bundler: 'metro', output: 'single', favicon: ICON },
  experiments: { reactCompiler: true },
  extra: { build },
};

export default config;
