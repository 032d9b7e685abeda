import { execFileSync } from 'node:child_process';
import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';

/** The first one has no windows, which saves a quarter of the time. */
const BROWSERS = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
];

const canRun = (path: string) => {
  try {
    accessSync(path, constants.X_OK);
    return true;
  } catch {
    return false;
  }
};

/**
 * Returns the browser in the setting `CHROMIUM` or the one on PATH. If there is none, it is
 * installed.
 */
export function findChromium(): string | undefined {
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  const folders = (process.env.PATH ?? '').split(delimiter);
  const found = BROWSERS.flatMap(name => folders.map(folder => join(folder, name))).find(canRun);
  if (!found) execFileSync('npx', ['playwright-core', 'install', 'chromium'], { stdio: 'inherit' });
  return found;
}
