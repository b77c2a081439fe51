import { spawnSync } from 'node:child_process';
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';

/** Runs a check of scripts/ on these files, given by name. Returns the lines that name a file. */
export function runCheck(script: string, sources: Record<string, string>) {
  const folder = mkdtempSync(path.join(tmpdir(), 'check-'));
  const files = Object.entries(sources).map(([name, source]) => {
    const file = path.join(folder, name);
    writeFileSync(file, source);
    return file;
  });
  const { status, stderr } = spawnSync(process.execPath, [script, ...files], { encoding: 'utf8' });
  rmSync(folder, { recursive: true });
  const problems = stderr.split('\n').filter((line) => line.startsWith(folder));
  return { status, problems: problems.map((line) => line.slice(folder.length + 1)) };
}
