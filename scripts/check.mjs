import { installPackages } from './install.mjs';
import { runTogether } from './steps.mjs';

await installPackages();
const isSound = await runTogether({
  'Types on phones': 'npx tsc',
  'Types in the browser': 'npx tsc --project tsconfig.web.json',
  'Linter and formatter': 'npx biome check --error-on-warnings',
  Worklets: 'node scripts/checkWorklets.mjs',
  'Package versions': 'npx expo install --check',
  Layers: 'npx depcruise index.ts src server e2e scripts',
});
process.exit(isSound ? 0 : 1);
