import { readdirSync } from 'node:fs';
import path from 'node:path';

const NOT_SHIPPED = /\.test\.|\.d\.ts$|__mocks__|^src[\\/]testing[\\/]/;

/** The files named on the command line, or else all of the app's own code. */
export function filesToCheck() {
  if (process.argv.length > 2) return process.argv.slice(2);
  return readdirSync('src', { recursive: true })
    .map((file) => path.join('src', file))
    .filter((file) => /\.tsx?$/.test(file) && !NOT_SHIPPED.test(file))
    .sort();
}

/** The options with which Metro calls Babel for a release. */
export const releaseBuild = (platform) => ({
  envName: 'production',
  caller: {
    name: 'metro',
    bundler: 'metro',
    engine: 'hermes',
    platform,
    isDev: false,
    supportsReactCompiler: true,
    supportsStaticESM: true,
  },
});
