import type { Server } from 'node:http';
import { networkInterfaces } from 'node:os';
import { parseArgs } from 'node:util';
import { createApp } from './app';
import { browserApp, compressScripts } from './browserApp';
import { makeControls } from './controls';
import { emptyDatabase, keepSaved, loadDatabase } from './database';
import { DEMO_SIGN_IN, fillWithHousehold } from './demo/household';
import { listen, portOf } from './listen';

const DEFAULT_PORT = 3000;

async function main() {
  const { values: options } = parseArgs({
    options: {
      app: { type: 'string' },
      data: { type: 'string' },
      host: { type: 'string', default: '127.0.0.1' },
      port: { type: 'string' },
      test: { type: 'boolean' },
    },
  });

  const database = (options.data && loadDatabase(options.data)) || emptyDatabase();
  if (!database.users.size) await fillWithHousehold(database);
  const save = options.data ? keepSaved(database, options.data) : undefined;

  const app = createApp(database, {
    appScheme: process.env.APP_SCHEME,
    controls: options.test ? makeControls() : undefined,
    onChange: save?.soon,
  });
  if (options.app) {
    app.route('/', browserApp(options.app));
    compressScripts(options.app).catch(({ message }) => console.error(message));
  }

  const server = options.port
    ? await listen(app, Number(options.port), options.host)
    : await listenFrom(DEFAULT_PORT);
  save?.now();
  const address = `http://${options.host === '127.0.0.1' ? 'localhost' : ownAddress()}:${portOf(server)}`;
  console.log(`\n  Zelvanto runs at ${address}`);
  console.log(`  Sign in as ${DEMO_SIGN_IN.email} with the password ${DEMO_SIGN_IN.password}`);
  console.log(`  Mails arrive at ${address}/inbox\n`);

  for (const signal of ['SIGINT', 'SIGTERM'] as const) {
    process.on(signal, () => {
      save?.now();
      process.exit(0);
    });
  }

  async function listenFrom(port: number): Promise<Server> {
    try {
      return await listen(app, port, options.host);
    } catch (error) {
      if (!isPortTaken(error)) throw error;
      return listenFrom(port + 1);
    }
  }
}

const isPortTaken = (error: unknown) => (error as NodeJS.ErrnoException).code === 'EADDRINUSE';

const ownAddress = () =>
  Object.values(networkInterfaces())
    .flatMap((addresses) => addresses ?? [])
    .find(({ family, internal }) => family === 'IPv4' && !internal)?.address ?? 'localhost';

main().catch((error) => {
  console.error(
    isPortTaken(error) ? `Port ${error.port} is taken by another program.` : String(error.message),
  );
  process.exit(1);
});
