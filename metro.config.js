const { readdirSync } = require('node:fs');
const http = require('node:http');
const path = require('node:path');
const { getConfig } = require('expo/config');
const { getDefaultConfig } = require('expo/metro-config');
const SERVER_PATHS = require('./scripts/serverPaths');

const config = getDefaultConfig(__dirname);

// The app config is inlined into the bundle, so a changed config must invalidate Metro's cache.
// The variables count too: started by hand, `expo export` loads an `.env` file only after it has read the
// config, and the workers that inline it read it again with that file's settings.
const { _internal, ...appConfig } = getConfig(__dirname).exp;
const variables = Object.keys(appConfig.extra.build).map((key) => process.env[key]);
config.cacheVersion = JSON.stringify([appConfig, variables]);

// A module runs at its first use (inline requires), so start-up pays only for what it uses. Components run
// what they import at once, so that laterScreen.ts can run a whole screen ahead.
const src = path.join(__dirname, 'src');
const components = readdirSync(src, { recursive: true })
  .filter((file) => file.endsWith('.tsx'))
  .map((file) => [path.join(src, file), true]);
const { getTransformOptions } = config.transformer;
config.transformer.getTransformOptions = async (...args) => {
  const options = await getTransformOptions(...args);
  const inlineRequires = { blockList: Object.fromEntries(components) };
  return { ...options, transform: { ...options.transform, inlineRequires } };
};

// In development, Metro proxies these paths to the local server, so both share one origin.
const { LOCAL_SERVER_PORT } = process.env;

if (LOCAL_SERVER_PORT) {
  config.server.enhanceMiddleware = (metro) => (request, response, next) => {
    if (!SERVER_PATHS.test(request.url)) return metro(request, response, next);
    const { method, headers, url: path } = request;
    const forwarded = http.request({ port: LOCAL_SERVER_PORT, method, headers, path }, (answer) => {
      response.writeHead(answer.statusCode, answer.headers);
      answer.pipe(response);
    });
    forwarded.on('error', () => response.writeHead(502).end());
    request.pipe(forwarded);
  };
}

// The browser's QR code reader.
config.resolver.assetExts.push('wasm');

/** Metro does no tree shaking. These imports of libraries never run, and are left out by hand. */
const UNUSED_IMPORTS = [
  // Error messages in fifty languages; the app has its own.
  { importer: /[\\/]zod[\\/]/, name: /\/locales\/index\.js$/ },
  // The deprecated implementation for browsers, on Hammer.js.
  { importer: /[\\/]react-native-gesture-handler[\\/]/, name: /\/web_hammer\// },
  // The check of the libraries' versions, with semver.
  {
    importer: /[\\/]react-native-reanimated[\\/]/,
    name: /\/validate-worklets-version$/,
    runsInDevelopment: true,
  },
];

const { resolveRequest } = config.resolver;
config.resolver.resolveRequest = (context, name, platform) => {
  const isUnused = UNUSED_IMPORTS.some(
    (unused) =>
      unused.name.test(name) &&
      unused.importer.test(context.originModulePath) &&
      !(unused.runsInDevelopment && context.dev),
  );
  if (isUnused) return { type: 'empty' };
  // Otherwise Immer is bundled twice, as an ES module and as CommonJS.
  const asked = name === 'immer' ? { ...context, isESMImport: true } : context;
  return (resolveRequest ?? context.resolveRequest)(asked, name, platform);
};

module.exports = config;
