import type { ExpoConfig } from 'expo/config';
import settings from './app.settings.json';

// An environment variable of the same name replaces a setting. As they stand, the app talks to the
// server that delivered it: src/platform/buildConfiguration resolves addresses that begin with "/".
const build = Object.fromEntries(
  Object.entries(settings).map(([key, value]) => [key, process.env[key] || value]),
) as typeof settings;

if (build.CRASH_REPORT_ENVIRONMENT !== 'development') {
  // Payment pages lead back to these addresses, which phones open in the app.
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
  // Upright, but for pictures that fill the screen: the app itself locks and unlocks it.
  orientation: 'default',
  icon: ICON,
  platforms: ['ios', 'android', 'web'],
  ios: {
    // Android follows the system by itself.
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
    // A backup would hold the stored state without the key that opens it.
    allowBackup: false,
    // Only development draws over other apps, and asks for that itself.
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
    // They would ask for more than the app needs: sound, videos and music.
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
