import { BROWSER_APP, buildBrowserApp } from './browserApp.mjs';
import { installPackages } from './install.mjs';
import { run } from './steps.mjs';

await installPackages();
await buildBrowserApp();
await run(
  `node --import tsx server/main.ts --app ${BROWSER_APP} --data server/data/household.json`,
  { args: process.argv.slice(2) },
);
