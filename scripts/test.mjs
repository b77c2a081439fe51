import { findBrowser } from './browser.mjs';
import { buildBrowserApp, checkFirstCodeSize } from './browserApp.mjs';
import { installPackages } from './install.mjs';
import { run, runQuietly } from './steps.mjs';

await installPackages();
const CHROMIUM = await findBrowser();

const checks = [
  await runQuietly('Types on phones', 'npx tsc'),
  await runQuietly('Types in the browser', 'npx tsc --project tsconfig.web.json'),
  await runQuietly('Linter and formatter', 'npx biome check --error-on-warnings'),
  await runQuietly('React Compiler', 'node scripts/checkCompiler.mjs'),
  await runQuietly('Worklets', 'node scripts/checkWorklets.mjs'),
  await runQuietly('Layers', 'npx depcruise index.ts src server e2e scripts'),
];
if (checks.includes(false)) process.exit(1);

await run('npx jest');
await buildBrowserApp();
checkFirstCodeSize();
await run('npx playwright test', { env: { CHROMIUM } });
