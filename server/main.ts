import { parseArgs } from 'node:util';
import settings from '../app.settings.json';
import { createApp } from './app';
import { DEMO_SIGN_IN, fillWithHousehold } from './demo/household';
import { hostsOf, LOOPBACK, listen, listenOnAnyPort, portOf } from './http/listen';
import { browserApp, compressScripts } from './pages/browserApp';
import { claimDataFile } from './store/claimDataFile';
import { emptyDatabase, keepSaved, loadDatabase, saveDatabase } from './store/database';
import { makeControls } from './testing/controls';

async function main() {
  const { values: options } = parseArgs({
    options: {
      address: { type: 'string' },
      app: { type: 'string' },
      data: { type: 'string' },
      host: { type: 'string', default: LOOPBACK },
      port: { type: 'string' },
      test: { type: 'boolean' },
    },
  });

  let address = '';
  if (options.data) await claimDataFile(options.data, () => address);
  const database = await openDatabase(options.data);
  const save = options.data ? keepSaved(database, options.data) : undefined;

  const app = createApp(database, {
    appScheme: process.env.APP_SCHEME || settings.APP_SCHEME,
    controls: options.test ? makeControls() : undefined,
    onChange: save?.soon,
  });
  if (options.app) {
    app.route('/', browserApp(options.app));
    compressScripts(options.app).catch(({ message }) => console.error(message));
  }

  const server = options.port
    ? await listen(app, Number(options.port), options.host)
    : await listenOnAnyPort(app, options.host);
  // Not "localhost": it can resolve to ::1, where another program may use the same port.
  const own = hostsOf(options.host).map((host) => `http://${host}:${portOf(server)}`);
  const addresses = options.address ? [options.address] : own;
  [address = ''] = addresses;
  console.log(`\n  Zelvanto runs at ${addresses.join(' or ')}`);
  const api = process.env.API_URL || settings.API_URL;
  if (api.startsWith('/')) {
    console.log(`  Sign in as ${DEMO_SIGN_IN.email} with the password ${DEMO_SIGN_IN.password}`);
    console.log(`  Mails arrive at ${address}/inbox\n`);
  } else {
    console.log(`  It uses the server at ${api}\n`);
  }

  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) {
    process.on(signal, () => process.exit(save && !save.now() ? 1 : 0));
  }
}

/** Loads the database from the file, or creates the demo data and saves it there. */
async function openDatabase(file?: string) {
  try {
    const database = (file && loadDatabase(file)) || emptyDatabase();
    if (!database.users.size) await fillWithHousehold(database);
    if (file) saveDatabase(database, file);
    return database;
  } catch (error) {
    throw new Error(`The data can't be kept in ${file}. ${(error as Error).message}`);
  }
}

const codeOf = (error: unknown) => (error as NodeJS.ErrnoException).code;

function explain(error: Error & { port?: number }) {
  if (codeOf(error) === 'EADDRINUSE') return `Port ${error.port} is taken by another program.`;
  if (codeOf(error) === 'ERR_SOCKET_BAD_PORT') return 'A port is a number from 0 to 65535.';
  return error.message;
}

main().catch((error) => {
  console.error(explain(error));
  process.exit(1);
});
