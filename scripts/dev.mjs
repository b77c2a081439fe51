import { findAndroidTools } from './androidTools.mjs';
import { installPackages } from './install.mjs';
import { generateNativeProject } from './nativeProject.mjs';
import { run, start } from './steps.mjs';

const { LOCAL_SERVER_PORT = '3100', METRO_PORT = '8081' } = process.env;
// Metro serves the project's folder and the demo's mails. Only a phone needs them from the network.
const START = { web: 'start --web --host localhost', android: 'run:android', ios: 'run:ios' };

const [platform = 'web', ...args] = process.argv.slice(2);
await installPackages();
const tools = platform === 'android' ? findAndroidTools() : {};
if (platform !== 'web') await generateNativeProject(platform);
const server = start(
  `node --import tsx --watch server/main.ts --port ${LOCAL_SERVER_PORT} --data server/data/development.json`,
  // Metro serves the app and proxies the server, so only its address has both.
  { args: ['--address', `http://localhost:${METRO_PORT}`] },
);
process.on('exit', () => server.kill());
await run(`expo ${START[platform]} --port ${METRO_PORT}`, {
  args,
  env: { LOCAL_SERVER_PORT, ...tools },
});
