// Writes the types of all tables from their definitions, so that a misspelt or forgotten column is
// an error before anything runs.
import { globSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';

type Column = { name: string; type: string; notnull: number; dflt_value: unknown; pk: number };

const TYPES: Record<string, string> = { INTEGER: 'Whole', REAL: 'number', TEXT: 'Text' };

const backend = join(import.meta.dirname, '../..');
const database = new DatabaseSync(':memory:');

for (const file of globSync('**/*.ts', {
  cwd: backend,
  exclude: ['node_modules', '**/*.test.ts'],
})) {
  const text = readFileSync(join(backend, file), 'utf8');
  for (const [, , definitions] of text.matchAll(/\bdefineTables\((['`])(.*?)\1/gs)) {
    for (const [table] of definitions.matchAll(/CREATE TABLE .*?(?=;\n|$)/gs)) database.exec(table);
  }
}

function typeOf({ name, type, notnull, dflt_value, pk }: Column, isOnlyKey: boolean) {
  const isNumbered = isOnlyKey && type === 'INTEGER';
  const isRequired = (notnull || pk) && dflt_value === null && !isNumbered;
  return `${name}${isRequired ? '' : '?'}: ${TYPES[type]}${notnull || pk ? '' : ' | null'};`;
}

const tables = database
  .prepare("SELECT name FROM sqlite_schema WHERE type = 'table' AND name NOT LIKE 'sqlite_%'")
  .all()
  .map(({ name }) => {
    const columns = database.prepare('SELECT * FROM pragma_table_info(?)').all(name) as Column[];
    const keys = columns.filter(({ pk }) => pk);
    const types = columns.map(column => typeOf(column, column === keys[0] && keys.length === 1));
    return `  ${name}: { ${types.join(' ')} };`;
  });

const text = `// Written by \`npm run schema\` from the definitions of the tables.

/** Flags are stored as 0 and 1. */
type Whole = number | boolean;
/** Lists are stored as JSON. */
type Text = string | readonly unknown[];

/** The columns of each table, as they are written. Those with a default value can be left out. */
export interface Tables {
${tables.join('\n')}
}
`;
writeFileSync(join(import.meta.dirname, 'tables.d.ts'), text);
