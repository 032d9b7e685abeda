import { execFileSync } from 'node:child_process';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';

test('what was changed before the application was closed is known at the next start', () => {
  const app = join(__dirname, '..');
  const found = execFileSync(
    'grep',
    ['-rlE', '(defineChange|defineConsequences|shelfChanges)[<(]', app, '--include=*.ts*'],
    {
      encoding: 'utf8',
    },
  );
  // The kinds themselves are defined by the features that use these.
  const shared = /core\/(data|shelves)/;
  const kinds = found
    .split('\n')
    .filter(path => path && !/[.]test[.]/.test(path) && !shared.test(path))
    .map(path => path.replace(app, '..').replace(/[.]tsx?$/, ''));
  const loaded = readFileSync(join(__dirname, 'kindsOfChanges.ts'), 'utf8');
  const missing = kinds.filter(path => !loaded.includes(`'${path}'`));
  expect(missing.map(path => `Add import '${path}' to kindsOfChanges.ts`)).toEqual([]);
});
