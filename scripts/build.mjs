import { BROWSER_APP, buildBrowserApp } from './browserApp.mjs';
import { installPackages } from './install.mjs';

await installPackages();
await buildBrowserApp();
console.log(`The files for a web host are in ${BROWSER_APP}.`);
