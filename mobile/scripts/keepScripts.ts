import {
  copyFileSync,
  existsSync,
  globSync,
  mkdirSync,
  readFileSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { dirname, join } from 'node:path';

/** People may leave a page open for so long after its build was replaced. */
const LONGEST_OPEN_MS = 14 * 86_400_000;

/** Lists what a build has kept of former ones, with the time at which that was replaced. */
const KEPT = 'kept.json';

function keptIn(build: string): Record<string, number> {
  const list = join(build, KEPT);
  return existsSync(list) ? JSON.parse(readFileSync(list, 'utf8')) : {};
}

/**
 * Copies the scripts and assets of the build that is replaced now into the next one: pages that are
 * still open load parts of them when they need these.
 */
export function keepScriptsOf(former: string, next: string, now = Date.now()) {
  const keptBefore = keptIn(former);
  const kept: Record<string, number> = {};
  for (const path of globSync('{_expo,assets}/**', { cwd: former })) {
    const replacedAt = keptBefore[path] ?? now;
    const [file, copy] = [join(former, path), join(next, path)];
    if (now - replacedAt > LONGEST_OPEN_MS || existsSync(copy) || !statSync(file).isFile())
      continue;
    mkdirSync(dirname(copy), { recursive: true });
    copyFileSync(file, copy);
    kept[path] = replacedAt;
  }
  writeFileSync(join(next, KEPT), JSON.stringify(kept));
}
