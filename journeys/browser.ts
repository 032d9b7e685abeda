import { execFileSync } from 'node:child_process';
import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';

/** It has no windows, which saves a quarter of the time, but nobody can allow it to notify. */
const SMALL_BROWSER = 'chromium-headless-shell';

const WHOLE_BROWSERS = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];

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
export function findChromium({ canNotify = false } = {}): string | undefined {
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  const folders = (process.env.PATH ?? '').split(delimiter);
  const names = canNotify ? WHOLE_BROWSERS : [SMALL_BROWSER, ...WHOLE_BROWSERS];
  const found = names.flatMap(name => folders.map(folder => join(folder, name))).find(canRun);
  if (!found) execFileSync('npx', ['playwright-core', 'install', 'chromium'], { stdio: 'inherit' });
  return found;
}
