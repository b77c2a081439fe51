import type { ExpoConfig } from 'expo/config';
import {
  AndroidConfig,
  type ConfigPlugin,
  withAndroidManifest,
  withAppDelegate,
  withEntitlementsPlist,
  withMainActivity,
} from 'expo/config-plugins';
import settings from './app.settings.json';

// An environment variable overrides the setting of the same name. By default the app uses the
// server that served it: platform's `buildConfiguration` resolves URLs that begin with "/".
// The app appends paths to the URLs, so they lose a slash at their end.
const build = Object.fromEntries(
  Object.entries(settings).map(([key, value]) => [
    key,
    (process.env[key] || value).replace(/(?<=.)\/+$/, ''),
  ]),
) as typeof settings;

const isRelease = build.CRASH_REPORT_ENVIRONMENT !== 'development';

if (isRelease) {
  const unsafe = Object.entries(build).filter(
    ([key, value]) => /_(URL|SITE)/.test(key) && !value.startsWith('https://'),
  );
  if (unsafe.length > 0) {
    throw new Error(
      `A release needs URLs that begin with "https://" for ${unsafe.map(([key]) => key).join(', ')}.`,
    );
  }
  // Payment pages redirect to these URLs, which must open the app as deep links.
  for (const [key, domain] of [
    ['WEB_URL', build.DOMAIN],
    ['WEB_URL_INTERNATIONAL', build.DOMAIN_INTERNATIONAL],
  ] as const) {
    const expected = `https://app.${domain}`;
    if (build[key] !== expected) {
      throw new Error(`${key} must be "${expected}" in a release; it is "${build[key]}".`);
    }
  }
}

const linkHosts = [build.DOMAIN, build.DOMAIN_INTERNATIONAL].flatMap((domain) => [
  domain,
  `links.${domain}`,
  `app.${domain}`,
]);

// Android hands every link that the filter claims to the app, even one that the app opens itself. So
// the web site's own pages, such as the help, must not match. Each path counts on each host.
const linkPaths = [
  // The paths in linking.ts
  { pathPrefix: '/confirm/email/' },
  { pathPrefix: '/damaged-link' },
  { pathPrefix: '/direct_payables/' },
  { pathPrefix: '/financial_accounts' },
  { pathPrefix: '/invitations/' },
  { pathPrefix: '/list_invitations/' },
  { pathPrefix: '/lists/' },
  { pathPrefix: '/password/' },
  { pathPrefix: '/pay/' },
  { pathPrefix: '/payment_requests/' },
  { pathPrefix: '/payments/status' },
  { pathPrefix: '/paypal_status/' },
  { pathPrefix: '/qr/pay/user/' },
  { pathPrefix: '/single_payment_requests/' },
  // An invitation with a language, such as "/nl/lists/…"
  { pathPattern: '/.*/lists/.*' },
  // The returns from Apple's sign-in and from PayPal. "/account/delete" is a page of the web site.
  { pathPrefix: '/oauth/apple' },
  { path: '/account' },
];

// The systems offer a language setting for the app only in the languages that it declares. The
// same list as in localisation/registry.ts; Expo's loader can't import another TypeScript file.
const supportedLocales =
  'ar cs da de el en es fi fr hi hu id it ja ko nb nl pl pt-BR pt-PT ro ru sk sv th tr uk vi zh zh-Hant'.split(
    ' ',
  );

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
    bundleIdentifier: build.APP_ID,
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
    package: build.APP_ID,
    // Google sign-in returns to this scheme. On iOS, Expo registers the bundle id by itself.
    scheme: build.APP_ID,
    // A backup would contain the encrypted state without its key.
    allowBackup: false,
    // Only debug builds draw over other apps, and they request this permission themselves.
    blockedPermissions: ['android.permission.SYSTEM_ALERT_WINDOW'],
    intentFilters: [
      {
        action: 'VIEW',
        autoVerify: true,
        data: [...linkHosts.map((host) => ({ scheme: 'https', host })), ...linkPaths],
        category: ['BROWSABLE', 'DEFAULT'],
      },
    ],
  },
  plugins: [
    // iOS 27 ends an app without the scene life cycle at launch.
    ['expo-build-properties', { ios: { enableSceneSupport: true } }],
    // By default these plugins request permissions the app doesn't need: microphone, video, music.
    ['expo-camera', { microphonePermission: false, recordAudioAndroid: false }],
    ['expo-image-picker', { microphonePermission: false }],
    ['expo-media-library', { granularPermissions: [] }],
    ['expo-secure-store', { faceIDPermission: false }],
    ['expo-localization', { supportedLocales, allowDynamicLocaleChangesAndroid: false }],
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

// With the first two, even the simulator needs a signing certificate, and a free Apple ID can't sign
// any of them. Leaving them out of `config` is not enough: the plugins always add their own.
const withoutSignedEntitlements: ConfigPlugin = (app) =>
  withEntitlementsPlist(app, (plist) => {
    delete plist.modResults['com.apple.developer.associated-domains'];
    delete plist.modResults['com.apple.developer.applesignin'];
    delete plist.modResults['aps-environment'];
    return plist;
  });

// A backup would contain the encrypted state without its key, which never leaves the device.
const WITHOUT_DATABASE_BACKUPS = `\
    if var databases = FileManager.default.urls(for: .documentDirectory, in: .userDomainMask).first?
      .appendingPathComponent("SQLite", isDirectory: true) {
      var values = URLResourceValues()
      values.isExcludedFromBackup = true
      try? FileManager.default.createDirectory(at: databases, withIntermediateDirectories: true)
      try? databases.setResourceValues(values)
    }
`;

// React Native doesn't notice that a phone is set to Arabic: on Android it looks at the first language
// that the system knows, not at the chosen one. `expo-localization` could tell it, but only on iOS,
// and would also mirror the English texts that the app shows on Hebrew phones.
const MIRRORED_IN_ARABIC = {
  ios: `\
    RCTI18nUtil.sharedInstance().forceRTL(Locale.preferredLanguages.first?.hasPrefix("ar") ?? false)

`,
  android: `\
    com.facebook.react.modules.i18nmanager.I18nUtil.instance
      .forceRTL(this, android.os.LocaleList.getDefault()[0].language == "ar")

`,
};

// Android can end the app while the user is at their bank, and restore it for the link that leads
// back. React Native would lose that link, since it isn't loaded yet, and would follow once more the
// link or push message that had opened the app before.
const LATEST_INTENT = {
  method: `\
  override fun onNewIntent(intent: Intent) {
    setIntent(intent)
    super.onNewIntent(intent)
  }

`,
  atLaunch: `\
    val isFromRecents = intent.flags and Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY != 0
    if (savedInstanceState != null || isFromRecents) intent = Intent()
`,
};

const insertAfter =
  (place: RegExp, code: string) =>
  <Project extends { modResults: { contents: string } }>(project: Project) => {
    const { contents } = project.modResults;
    if (!place.test(contents)) throw new Error(`The native project lacks ${place}.`);
    project.modResults.contents = contents.replace(place, `$&${code}`);
    return project;
  };

const withIosLaunch: ConfigPlugin = (app) =>
  withAppDelegate(
    app,
    insertAfter(
      /didFinishLaunchingWithOptions .*\n *\) -> Bool \{\n/,
      WITHOUT_DATABASE_BACKUPS + MIRRORED_IN_ARABIC.ios,
    ),
  );

const withAndroidLaunch: ConfigPlugin = (app) =>
  withMainActivity(app, (activity) =>
    [
      insertAfter(/^package .*\n/, 'import android.content.Intent\n'),
      insertAfter(/class MainActivity .*\{\n/, LATEST_INTENT.method),
      insertAfter(/fun onCreate\(.*\{\n/, LATEST_INTENT.atLaunch + MIRRORED_IN_ARABIC.android),
    ].reduce((project, insert) => insert(project), activity),
  );

// Otherwise Android starts the activity anew when the system's text size changes, and whatever is
// being typed is lost. React Native lays out its texts again by itself.
const withTextSizeChanges: ConfigPlugin = (app) =>
  withAndroidManifest(app, (project) => {
    const activity = AndroidConfig.Manifest.getMainActivityOrThrow(project.modResults);
    activity.$['android:configChanges'] += '|fontScale';
    return project;
  });

const app = withTextSizeChanges(withAndroidLaunch(withIosLaunch(config)));

export default isRelease ? app : withoutSignedEntitlements(app);
