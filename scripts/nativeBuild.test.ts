import { execFileSync } from 'node:child_process';
import { cpSync, mkdtempSync, readFileSync, rmSync, symlinkSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import type { PathConfig, PathConfigMap } from '@react-navigation/native';
import { mapValues } from 'es-toolkit/object';
import { IETF_LANGUAGE_TAGS } from '@/localisation/registry';
import { getAppLinking } from '@/shell/navigation/linking';

// Expo's tools are slow to start on a busy machine.
jest.setTimeout(60_000);

const DEVELOPMENT = {};
const RELEASE = {
  CRASH_REPORT_ENVIRONMENT: 'production',
  API_URL: 'https://api.zelvanto.example/api',
  OAUTH_SITE: 'https://api.zelvanto.example',
  WEB_URL: 'https://app.zelvanto.example',
  WEB_URL_INTERNATIONAL: 'https://app.international.zelvanto.example',
  APP_STORE_URL: 'https://apps.example/zelvanto',
  PLAY_STORE_URL: 'https://play.example/zelvanto',
  PAYPAL_URL: 'https://paypal.example',
};

const runNode = (args: string[], settings: object, cwd = '.') =>
  execFileSync(process.execPath, args, {
    cwd,
    env: {
      ...process.env,
      EXPO_NO_TELEMETRY: '1',
      EXPO_OFFLINE: '1',
      EXPO_NO_DOTENV: '1',
      ...settings,
    },
    encoding: 'utf8',
    stdio: 'pipe',
  });

describe('the configuration that a native build embeds', () => {
  /** Runs the script that Gradle and Xcode run. */
  function embed(settings: object) {
    const folder = mkdtempSync(path.join(tmpdir(), 'embedded-'));
    try {
      runNode(['node_modules/expo-constants/scripts/getAppConfig.js', '.', folder], settings);
      return JSON.parse(readFileSync(path.join(folder, 'app.config'), 'utf8'));
    } finally {
      rmSync(folder, { recursive: true });
    }
  }

  function launch(expoConfig: object, scriptURL: string) {
    const getEnforcing = () => ({ getConstants: () => ({ scriptURL }) });
    jest.resetModules();
    jest.doMock('expo-constants', () => ({ expoConfig }));
    jest.doMock('react-native', () => ({
      TurboModuleRegistry: { getEnforcing },
    }));
    return jest.requireActual('@/platform/device/buildConfiguration').buildConfiguration;
  }

  test('in development, points at Metro as the phone reaches it', () => {
    const embedded = embed(DEVELOPMENT);
    expect(launch(embedded, 'http://10.0.2.2:8081/index.bundle?platform=android')).toMatchObject({
      API_URL: 'http://10.0.2.2:8081/api',
      OAUTH_SITE: 'http://10.0.2.2:8081',
    });
    expect(() => launch(embedded, 'assets://index.android.bundle')).toThrow('absolute URLs');
  });

  test('in a release, has the URLs that it was given, without a slash at their end', () => {
    const settings = mapValues(RELEASE, (value) => value.replace(/^https:.*/, '$&/'));
    expect(launch(embed(settings), 'assets://index.android.bundle')).toMatchObject(RELEASE);
  });

  test.each([
    [
      'addresses without https',
      { API_URL: '/api', OAUTH_SITE: 'http://api.zelvanto.example', PAYPAL_URL: 'paypal.example' },
      'A release needs URLs that begin with "https://" for API_URL, OAUTH_SITE, PAYPAL_URL.',
    ],
    [
      'a WEB_URL on another domain',
      { WEB_URL: 'https://app.other.example' },
      'WEB_URL must be "https://app.zelvanto.example" in a release',
    ],
    [
      'a domain that WEB_URL_INTERNATIONAL is not on',
      { DOMAIN_INTERNATIONAL: 'other.example' },
      'WEB_URL_INTERNATIONAL must be "https://app.other.example" in a release',
    ],
  ])('in a release, is refused with %s', (_, settings, message) => {
    expect(() => embed({ ...RELEASE, ...settings })).toThrow(message);
  });
});

/** An example of each path in a table of deep links. */
const linkedPaths = (screens: PathConfigMap<object> = {}): string[] =>
  Object.values<string | PathConfig<object>>(screens).flatMap((screen) => {
    const { path, alias = [], screens } = typeof screen === 'string' ? { path: screen } : screen;
    const paths = [path, ...alias].filter((pattern) => typeof pattern === 'string');
    return [...paths.map((pattern) => pattern.replace(/:\w+\??/g, 'x')), ...linkedPaths(screens)];
  });

type IntentFilter = { data?: { $: Record<`android:${string}`, string> }[] };

/** Whether Android opens a link in the app: it combines each host of a filter with each path. */
const isClaimed = (filters: IntentFilter[], link: string) =>
  filters.some(({ data = [] }) => {
    const { host, pathname } = new URL(link);
    const valuesOf = (name: string) => data.flatMap(({ $ }) => $[`android:${name}`] ?? []);
    const matches = [
      ...valuesOf('path').map((path) => pathname === path),
      ...valuesOf('pathPrefix').map((prefix) => pathname.startsWith(prefix)),
      ...valuesOf('pathPattern').map((pattern) => matchesGlob(pattern, pathname)),
    ];
    return valuesOf('host').includes(host) && (matches.length === 0 || matches.includes(true));
  });

/** Android's `.*` ends at the first character that follows it in the pattern, without trying later ones. */
const matchesGlob = (pattern: string, path: string) =>
  new RegExp(`^${pattern.replace(/\.\*(.)/g, '[^$1]*$1')}$`).test(path);

describe.each([
  ['development', DEVELOPMENT, []],
  [
    'a release',
    RELEASE,
    [
      'aps-environment',
      'com.apple.developer.applesignin',
      'com.apple.developer.associated-domains',
    ],
  ],
])('the native projects for %s', (_, settings, signedEntitlements) => {
  const introspect = () =>
    JSON.parse(
      runNode(['node_modules/expo/bin/cli', 'config', '--type', 'introspect', '--json'], settings),
    );
  let config: ReturnType<typeof introspect>;
  beforeAll(() => {
    config = introspect();
  });

  test('use the scene life cycle on iOS', () => {
    expect(config._internal.modResults.ios.infoPlist).toHaveProperty('UIApplicationSceneManifest');
  });

  test(`have ${signedEntitlements.length} entitlements that a free Apple ID can't sign`, () => {
    const entitlements = Object.keys(config._internal.modResults.ios.entitlements);
    expect(entitlements.sort()).toEqual([
      ...signedEntitlements,
      'com.apple.security.application-groups',
    ]);
  });

  test("open links with the app's scheme, and with its id for Google sign-in", () => {
    const { ios, android } = config._internal.modResults;
    expect(ios.infoPlist.CFBundleURLTypes[0].CFBundleURLSchemes).toEqual(
      expect.arrayContaining([config.scheme, config.ios.bundleIdentifier]),
    );
    const filters = JSON.stringify(android.manifest.manifest.application[0].activity[0]);
    expect(filters).toContain(`"android:scheme":"${config.scheme}"`);
    expect(filters).toContain(`"android:scheme":"${config.android.package}"`);
  });

  test('open on Android the links that the app follows, and no page of the web site', () => {
    const { activity } = config._internal.modResults.android.manifest.manifest.application[0];
    const followed = [
      ...linkedPaths(getAppLinking(true).config?.screens),
      ...linkedPaths(getAppLinking(false).config?.screens),
      '/pay/0/abc?lang=en',
      '/payments/status?intentData=abc',
      '/oauth/apple?code=abc',
      '/account?screen=paypal',
    ];
    const pages = ['/', '/support/', '/de/datenschutzerklarung/', '/account/delete?lang=en'];
    for (const site of ['https://zelvanto.example', 'https://app.international.zelvanto.example']) {
      const opened = [...followed, ...pages].filter((path) =>
        isClaimed(activity[0]['intent-filter'], site + path),
      );
      expect(opened).toEqual(followed);
    }
  });

  test('keep a half-typed form when the text size of an Android phone changes', () => {
    const { activity } = config._internal.modResults.android.manifest.manifest.application[0];
    expect(activity[0].$['android:configChanges'].split('|')).toContain('fontScale');
  });

  test('declare every language of the app', () => {
    const { ios, android } = config._internal.modResults;
    expect(ios.infoPlist.CFBundleLocalizations).toEqual(IETF_LANGUAGE_TAGS);
    expect(android.manifest.manifest.application[0].$).toHaveProperty('android:localeConfig');
  });
});

test('the generated projects prepare the phone before the app starts', () => {
  const project = mkdtempSync(path.join(tmpdir(), 'project-'));
  try {
    for (const file of ['app.config.ts', 'app.settings.json', 'package.json', 'src/assets/img']) {
      cpSync(file, path.join(project, file), { recursive: true });
    }
    symlinkSync(path.resolve('node_modules'), path.join(project, 'node_modules'), 'junction');
    const prebuild = [path.resolve('node_modules/expo/bin/cli'), 'prebuild', '--no-install'];
    runNode(prebuild, { APP_ID: 'org.example.sharing' }, project);
    const read = (file: string) => readFileSync(path.join(project, file), 'utf8');

    // Keeps the database out of backups, then sets the layout direction. Expo makes no iOS project on
    // Windows.
    if (process.platform !== 'win32') {
      expect(read('ios/Zelvanto/AppDelegate.swift')).toMatch(
        /"SQLite".+isExcludedFromBackup = true.+forceRTL.+let delegate/s,
      );
    }
    // Keeps the latest link, forgets an old one, then sets the layout direction.
    expect(read('android/app/src/main/java/org/example/sharing/MainActivity.kt')).toMatch(
      /setIntent\(intent\).+fun onCreate.+intent = Intent\(\).+forceRTL.+super\.onCreate/s,
    );
  } finally {
    rmSync(project, { recursive: true });
  }
});
