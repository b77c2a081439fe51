// Which folder may import which. `npm test` checks it; ARCHITECTURE.md explains it.

/** Bottom to top: a folder may import the folders before it. */
const LAYERS = ['platform', 'api', 'state', 'localisation', 'ui', 'money', 'shell'];

/** Every other folder of src is a feature, so a new one needs no entry here. */
const FEATURE = `^src/(?!(?:${LAYERS.join('|')}|assets|testing)/)([^/]+)/`;
const ROOT = '^src/shell/(root|navigation)/';
const TESTS = ['\\.test\\.tsx?$', '^src/testing/', '^e2e/', '^scripts/'];
/** `RootState` is inferred from the slices, whose selectors take it: the one cycle of types. */
const STORE_TYPES = '^src/state/types\\.ts$';

const layerRules = LAYERS.map((layer, index) => ({
  name: `${layer}-imports-only-lower-layers`,
  from: { path: `^src/${layer}/`, pathNot: [ROOT, ...TESTS] },
  to: { path: [FEATURE, ...LAYERS.slice(index + 1).map((higher) => `^src/${higher}/`)] },
}));

const rules = [
  ...layerRules,
  {
    name: 'other-features-only-by-top-level-or-parts',
    from: { path: FEATURE, pathNot: TESTS },
    to: { path: `${FEATURE}(?!parts/).*/`, pathNot: '^src/$1/' },
  },
  {
    name: 'root-and-navigation-are-not-imported',
    from: { path: '^src/', pathNot: [ROOT, ...TESTS] },
    to: { path: ROOT },
  },
  {
    name: 'screen-bundle-is-imported-dynamically',
    from: { pathNot: TESTS },
    to: { path: '/screenBundle\\.ts$', dependencyTypesNot: ['dynamic-import', 'type-import'] },
  },
  {
    name: 'only-tests-import-testing',
    from: { pathNot: TESTS },
    to: { path: ['^src/testing/', '/__mocks__/', '\\.test\\.tsx?$'] },
  },
  {
    name: 'app-does-not-import-server',
    from: { path: '^src/', pathNot: TESTS },
    to: { path: '^server/' },
  },
  {
    name: 'server-imports-only-api-and-currencies',
    from: { path: '^server/', pathNot: TESTS },
    to: { path: '^src/', pathNot: ['^src/api/', '^src/money/currencies/table\\.ts$'] },
  },
  {
    name: 'device-only-through-platform',
    from: { path: '^src/(?!platform/)', pathNot: TESTS },
    to: { path: '^node_modules/(expo-(?!image/)|react-native-webview/)' },
  },
  { name: 'no-import-cycles', from: {}, to: { circular: true, viaOnly: { pathNot: STORE_TYPES } } },
  {
    name: 'no-run-time-import-cycles',
    from: {},
    to: { circular: true, viaOnly: { dependencyTypesNot: ['type-only'] } },
  },
  // An import that can't be resolved would slip past all rules above.
  { name: 'imports-resolve', from: {}, to: { couldNotResolve: true } },
];

module.exports = {
  forbidden: rules.map((rule) => ({ severity: 'error', ...rule })),
  options: {
    doNotFollow: { path: 'node_modules' },
    tsConfig: { fileName: 'tsconfig.json' },
    // Type imports count too.
    tsPreCompilationDeps: true,
    enhancedResolveOptions: {
      exportsFields: ['exports'],
      conditionNames: ['import', 'require', 'default'],
      mainFields: ['main', 'module', 'types'],
    },
  },
};
