import { globSync, readFileSync } from 'node:fs';
import { dirname } from 'node:path';
import * as used from './rxjs';

const IMPORT = /(?:import|export) \{([^}]*)\} from ["']rxjs["']/g;

const namesIn = (file: string) =>
  [...readFileSync(file, 'utf8').matchAll(IMPORT)]
    .flatMap(([, names]) => names.split(','))
    .map(name => name.trim().replace(/ as .*/, ''))
    .filter(name => name && !name.startsWith('type '));

test('everything that is imported from the package is there', () => {
  const apollo = dirname(require.resolve('@apollo/client/package.json'));
  const files = [`${apollo}/**/*.js`, `${__dirname}/../../**/*.{ts,tsx}`].flatMap(path =>
    globSync(path, { exclude: [`${apollo}/__cjs/**`] }),
  );
  const imported = new Set(files.flatMap(namesIn));
  expect(imported.size).toBeGreaterThan(20);
  expect([...imported].filter(name => !(name in used))).toEqual([]);
});
