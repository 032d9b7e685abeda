import assert from 'node:assert/strict';
import { test } from 'node:test';
import { COLLECTED_DATA } from '../../schema/collectedData.ts';
import { column } from '../database/database.ts';
import { assembleSchema } from '../graphql/schema.ts';

test('the privacy page and both stores are told of every table with users’ data', async () => {
  await assembleSchema();
  const personal = column<string>(
    `SELECT DISTINCT tables.name FROM sqlite_schema AS tables, pragma_table_info(tables.name) AS columns
     WHERE columns.name IN ('userId', 'householdId')
     UNION SELECT tables.name FROM sqlite_schema AS tables, pragma_foreign_key_list(tables.name) AS keys
     WHERE keys."table" IN ('users', 'households')`,
  );
  const named = COLLECTED_DATA.flatMap(({ tables }) => tables);
  assert.ok(personal.length > 0);
  assert.deepEqual(
    personal.filter(table => !named.includes(table)),
    [],
    'Say in collectedData.ts what these tables hold',
  );
});
