import { type ChildProcessWithoutNullStreams, spawn } from 'node:child_process';

// A process is slow to start on a busy machine.
jest.setTimeout(60_000);

let server: ChildProcessWithoutNullStreams;
afterEach(() => server.kill());

test('the demo account is not offered for an app that asks a real server', async () => {
  server = spawn(process.execPath, ['--import', 'tsx', 'server/main.ts', '--port', '0'], {
    env: { ...process.env, API_URL: 'https://api.zelvanto.example' },
  });
  let output = '';
  for await (const text of server.stdout.setEncoding('utf8')) {
    output += text;
    if (output.endsWith('\n\n')) break;
  }
  expect(output).toContain('It uses the server at https://api.zelvanto.example');
  expect(output).not.toContain('Sign in as');
});
