import { spawn } from 'node:child_process';

const SIGNALS = ['SIGINT', 'SIGTERM', 'SIGHUP'];
const QUIET = { EXPO_NO_TELEMETRY: '1', EXPO_OFFLINE: '1' };

/** Starts a command, which is split at its spaces. Arguments that may contain some go into `args`. */
export function start(command, { args = [], env = {}, stdio = 'inherit' } = {}) {
  const [program, ...words] = command.split(' ');
  return spawn(program, [...words, ...args], { stdio, env: { ...process.env, ...QUIET, ...env } });
}

/** Runs a command with its output on the screen; a failed one ends this process with its code. */
export async function run(command, options) {
  const code = await end(start(command, options));
  if (code !== 0) process.exit(code);
}

/** Runs a command that takes long: shows what goes on and for how long, and its output only if it fails. */
export async function runQuietly(title, command, env) {
  const startTime = Date.now();
  const seconds = () => Math.round((Date.now() - startTime) / 1000);
  const output = [];
  const child = start(command, { env, stdio: ['ignore', 'pipe', 'pipe'] });
  child.stdout.on('data', (data) => output.push(data));
  child.stderr.on('data', (data) => output.push(data));

  const { isTTY } = process.stdout;
  process.stdout.write(`${title} …`);
  const ticker =
    isTTY && setInterval(() => process.stdout.write(`\r${title} … ${seconds()} s`), 1000);
  const code = await end(child);
  clearInterval(ticker);
  process.stdout.write(
    `${isTTY ? `\r${title} …` : ''} ${code === 0 ? 'done' : 'failed'} in ${seconds()} s\n`,
  );

  if (code !== 0) process.stderr.write(Buffer.concat(output));
  return code === 0;
}

/**
 * Waits for the code that a command ends with. Whoever ends this process ends the command too: it
 * gets the time to clean up, and what would have come after it doesn't start any more.
 */
const end = (child) =>
  new Promise((resolve) => {
    let isStopped = false;
    const stop = (signal) => {
      isStopped = true;
      child.kill(signal);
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
