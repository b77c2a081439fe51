import { defineConfig } from '@playwright/test';

// Parallel test runs can each set their own port and build folder.
const { CHROMIUM, E2E_APP = 'dist/web', E2E_PORT = '3210' } = process.env;

const DISABLED_FEATURES = [
  // Chromium would load the pages of its address bar in every new window, which takes half of the
  // processor time of a sign-in.
  'WebUIOmniboxPopup',
  'WebUIOmniboxAimPopup',
  // Playwright's own. They are repeated because Chromium follows only the last switch of a name.
  'AimEnabled',
  'AvoidCorsURLLoaderRestartOnRedirect',
  'AvoidUnnecessaryBeforeUnloadCheckSync',
  'DestroyProfileOnBrowserClose',
  'HttpsFirstBalancedModeAutoEnable',
  'HttpsUpgrades',
  'LensOverlay',
  'MediaRouter',
  'NetworkTimeServiceQuerying',
  'OptimizationHints',
  'PaintHolding',
  'PreconnectToSearch',
  'SuppressFullscreenFromUnfocusedView',
  'TcpPortRandomizationWin',
  'ThirdPartyStoragePartitioning',
];

export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  // In this order, or the run would wait for the longest test at its end.
  projects: [
    { name: 'longest', testMatch: 'weekendTrip.spec.ts' },
    { name: 'others', testIgnore: 'weekendTrip.spec.ts' },
  ],
  forbidOnly: !!process.env.CI,
  // Only a failure that is run again gets a trace, because traces take a third of the time. A test that
  // passes only then still fails the run.
  retries: 1,
  failOnFlakyTests: true,
  // Generous timeouts, because a busy machine is several times slower.
  timeout: 90_000,
  expect: { timeout: 20_000 },
  reporter: 'list',
  use: {
    baseURL: `http://127.0.0.1:${E2E_PORT}`,
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    locale: 'en-GB',
    // With one, a request now and then gets past the routes of a test.
    serviceWorkers: 'block',
    trace: 'on-first-retry',
    launchOptions: {
      executablePath: CHROMIUM,
      args: [`--disable-features=${DISABLED_FEATURES.join(',')}`],
    },
  },
  webServer: {
    command: `node --import tsx server/main.ts --test --port ${E2E_PORT} --app ${E2E_APP}`,
    port: Number(E2E_PORT),
  },
});
