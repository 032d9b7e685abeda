import { createHash } from 'node:crypto';
import { readdirSync, readFileSync } from 'node:fs';

const IMPORTED = /^(?:import|export)(?! type)(?:[^;]*? from)? '(\.[^']+)'/gm;

/** These read no texts: the database, and who may see what. */
const READS_NO_TEXTS = /\/(?:core|accounts|stores)\/|\/tables\.ts$/;

/** Adds a module and all that it imports. */
function follow(module: URL, known: Map<string, string>) {
  if (known.has(module.href) || READS_NO_TEXTS.test(module.pathname)) return known;
  const code = readFileSync(module, 'utf8');
  known.set(module.href, code);
  for (const [, path] of code.matchAll(IMPORTED)) follow(new URL(path, module), known);
  return known;
}

/** The lists of words and foods beside the modules. */
const listsIn = (folder: string) =>
  readdirSync(new URL(folder), { recursive: true, encoding: 'utf8' })
    .filter(name => name.endsWith('.txt'))
    .toSorted()
    .map(name => readFileSync(new URL(name, folder)));

/**
 * Returns a text that changes with every change in a module, in whatever it imports, and in the
 * lists that lie beside them.
 */
export function versionOf(module: string) {
  const modules = follow(new URL(module), new Map());
  const folders = new Set(Array.from(modules.keys(), name => new URL('.', name).href));
  const hash = createHash('sha256');
  for (const [, code] of [...modules].toSorted()) hash.update(code);
  for (const list of [...folders].toSorted().flatMap(listsIn)) hash.update(list);
  return hash.digest('hex').slice(0, 12);
}
