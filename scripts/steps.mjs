import { spawn } from 'node:child_process';

const SIGNALS = ['SIGINT', 'SIGTERM', 'SIGHUP'];
const SETTINGS = {
  EXPO_NO_TELEMETRY: '1',
  EXPO_OFFLINE: '1',
  // Only Expo would read an `.env` file. The local server and fingerprint.mjs would not know its settings.
  EXPO_NO_DOTENV: '1',
  // Each tool sets its own. With one from the shell, Jest would load React's build for production.
  NODE_ENV: undefined,
};

/** The packages' tools, which Node runs: on Windows their commands are scripts that can't be spawned. */
const TOOLS = {
  node: [],
  biome: ['node_modules/@biomejs/biome/bin/biome'],
  depcruise: ['node_modules/dependency-cruiser/bin/dependency-cruise.mjs'],
  expo: ['node_modules/expo/bin/cli'],
  jest: ['node_modules/jest/bin/jest.js'],
  playwright: ['node_modules/@playwright/test/cli.js'],
  tsc: ['node_modules/typescript/bin/tsc'],
};

/**
 * Spawns a tool, with its command split at spaces. Pass arguments that may contain spaces in `args`. A
 * shell runs any other command, such as npm, and takes no `args`.
 */
export function start(command, { args = [], env = {}, stdio = 'inherit' } = {}) {
  const options = { stdio, env: { ...process.env, ...SETTINGS, ...env } };
  const [name, ...words] = command.split(' ');
  const tool = TOOLS[name];
  if (!tool) return spawn(command, { ...options, shell: true });
  return spawn(process.execPath, [...tool, ...words, ...args], options);
}

/** Runs a command and shows its output. If it fails, this process exits with its exit code. */
export async function run(command, options) {
  const code = await end(start(command, options));
  if (code !== 0) process.exit(code);
}

/** Runs a slow command, showing a title and the elapsed time. Prints its output only on failure. */
export async function runQuietly(title, command, env) {
  const startTime = Date.now();
  const { isTTY } = process.stdout;
  process.stdout.write(`${title} …`);
  const ticker =
    isTTY && setInterval(() => process.stdout.write(`\r${title} … ${since(startTime)}`), 1000);
  const { code, output } = await capture(command, env);
  clearInterval(ticker);
  const result = `${code === 0 ? 'done' : 'failed'} in ${since(startTime)}`;
  process.stdout.write(`${isTTY ? `\r${title} …` : ''} ${result}\n`);
  if (code !== 0) process.stderr.write(output);
  return code === 0;
}

/** Runs commands side by side, by their titles. Prints the output of those that fail. */
export async function runTogether(commands) {
  const results = await Promise.all(
    Object.entries(commands).map(async ([title, command]) => {
      const startTime = Date.now();
      const { code, output } = await capture(command);
      console.log(`${title} … ${code === 0 ? 'done' : 'failed'} in ${since(startTime)}`);
      if (code !== 0) process.stderr.write(output);
      return code === 0;
    }),
  );
  return !results.includes(false);
}

const since = (startTime) => `${Math.round((Date.now() - startTime) / 1000)} s`;

async function capture(command, env) {
  const output = [];
  const child = start(command, { env, stdio: ['ignore', 'pipe', 'pipe'] });
  child.stdout.on('data', (data) => output.push(data));
  child.stderr.on('data', (data) => output.push(data));
  return { code: await end(child), output: Buffer.concat(output) };
}

/**
 * Resolves to the command's exit code. Termination signals are forwarded to the command; this
 * process then waits for it to clean up and exits without running further steps.
 */
const end = (child) =>
  new Promise((resolve) => {
    let isStopped = false;
    const stop = (signal) => {
      isStopped = true;
      // Windows has sent Ctrl+C to the command too, and would end it here before it has cleaned up.
      if (process.platform !== 'win32') child.kill(signal);
    };
    const finish = (code) => {
      if (isStopped) process.exit(code);
      for (const signal of SIGNALS) process.off(signal, stop);
      resolve(code);
    };

    for (const signal of SIGNALS) process.on(signal, stop);
    child.on('error', (error) => {
      console.error(error.message);
      finish(1);
    });
    child.on('close', (code) => finish(code ?? 1));
  });
