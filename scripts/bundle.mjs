import { installPackages } from './install.mjs';
import { runQuietly } from './steps.mjs';

await installPackages();
const isBundled = await runQuietly(
  'Bundling for Android and iOS',
  'expo export --platform android --platform ios --output-dir dist/phones',
  { CI: '1' },
);
process.exit(isBundled ? 0 : 1);
