import { installPackages } from './install.mjs';
import { runTogether } from './steps.mjs';

await installPackages();
const isSound = await runTogether({
  'Types on phones': 'tsc',
  'Types in the browser': 'tsc --project tsconfig.web.json',
  'Linter and formatter': 'biome check --error-on-warnings',
  Worklets: 'node scripts/checkWorklets.mjs',
  'Package versions': 'expo install --check',
  Layers: 'depcruise index.ts src server e2e scripts',
});
process.exit(isSound ? 0 : 1);
