// Writes the types of all tables from their definitions, so that a misspelt or forgotten column is
// an error before anything runs.
import { globSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';

type Column = { name: string; type: string; notnull: number; dflt_value: unknown; pk: number };

const WRITTEN: Record<string, string> = { INTEGER: 'Whole', REAL: 'number', TEXT: 'Text' };
const READ: Record<string, string> = { INTEGER: 'number', REAL: 'number', TEXT: 'string' };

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

const tables = database
  .prepare("SELECT name FROM sqlite_schema WHERE type = 'table' AND name NOT LIKE 'sqlite_%'")
  .all()
  .map(({ name }) => String(name));

const orNull = ({ notnull, pk }: Column) => (notnull || pk ? '' : ' | null');

function written(table: string) {
  const columns = database.prepare('SELECT * FROM pragma_table_info(?)').all(table) as Column[];
  const keys = columns.filter(({ pk }) => pk);
  return columns.map(column => {
    const { name, type, notnull, dflt_value, pk } = column;
    const isNumbered = keys.length === 1 && pk && type === 'INTEGER';
    const isRequired = (notnull || pk) && dflt_value === null && !isNumbered;
    return `${name}${isRequired ? '' : '?'}: ${WRITTEN[type]}${orNull(column)};`;
  });
}

/** Includes the columns that the database computes. */
function read(table: string) {
  const columns = database.prepare('SELECT * FROM pragma_table_xinfo(?)').all(table) as Column[];
  return columns.map(
    column => `${column.name}: ${READ[column.type.split(' ')[0]]}${orNull(column)};`,
  );
}

const typesOf = (columnsOf: (table: string) => string[]) =>
  tables.map(table => `  ${table}: { ${columnsOf(table).join(' ')} };`).join('\n');

const text = `// Written by \`npm run schema\` from the definitions of the tables.

/** Flags are stored as 0 and 1. */
type Whole = number | boolean;
/** Lists are stored as JSON. */
type Text = string | readonly unknown[];

/** The columns of each table, as they are written. Those with a default value can be left out. */
export interface Tables {
${typesOf(written)}
}

/** The rows of each table, as they are read. */
export interface Stored {
${typesOf(read)}
}
`;
writeFileSync(join(import.meta.dirname, 'tables.d.ts'), text);
