import assert from 'node:assert/strict';
import { test } from 'node:test';
import { userById } from '../../accounts/accounts.ts';
import { all, column, db, one } from '../database/database.ts';
import { argumentsOf, attempt, operations } from '../testing/testingEveryOperation.ts';
import { ARGUMENTS, nora } from '../testing/testingNora.ts';

/** What a late change may replace, and why. */
const REPLACED: Record<string, string> = {
  'editPlan: plans.syncToSl': 'The screen waits for the answer.',
  'updateUser: users.keptSession': 'A password is changed at once.',
  'updateUser: users.passwordHash': 'A password is changed at once.',
  'updateUser: users.tokenVersion': 'A password is changed at once.',
};

/** These tell when something was done. */
const TIMES = ['updatedAt', 'completedAt'];

const MONTH_S = 30 * 86_400;

/** Returns other values for what people choose, and the same ids. */
const otherValues = (field: string, given: object) =>
  Object.fromEntries(
    Object.entries(given).map(([name, value]) => {
      if (name in ARGUMENTS || `${field}.${name}` in ARGUMENTS) return [name, value];
      if (typeof value === 'boolean') return [name, !value];
      if (typeof value === 'number') return [name, value + 1];
      return [name, typeof value === 'string' ? `other ${value}` : value];
    }),
  );

const tables = column<string>(
  `SELECT name FROM sqlite_schema WHERE type = 'table' AND sql LIKE '% id INTEGER PRIMARY KEY%'`,
);

/** Returns the values in the tables that a change has written, by column and id. */
const valuesIn = (changes: Buffer) =>
  new Map(
    tables
      .filter(table => changes.includes(table))
      .flatMap(table => all<{ id: number }>(`SELECT * FROM ${table}`).map(row => ({ table, row })))
      .flatMap(({ table, row }) =>
        Object.entries(row)
          .filter(([column]) => !TIMES.includes(column))
          .map(([column, value]) => [`${table}.${column} ${row.id}`, value] as const),
      ),
  );

test('a change that arrives late leaves every field as others have changed it since', async t => {
  // The pictures have no files, so they can't be read.
  t.mock.method(console, 'error', () => {});
  const replaced: string[] = [];
  for (const operation of operations) {
    const [, { name }] = operation;
    const send = (given: object) => attempt(userById(nora.id) ?? null, operation, { ...given });
    const given = argumentsOf(operation);
    db.exec('BEGIN');
    await send({ ...given, deviceUuid: 'a phone', madeSecondsAgo: 0 });
    // The screens wait for the answers to all others.
    if (!one("SELECT 1 FROM changeTimes WHERE changedOn = 'a phone'")) {
      db.exec('ROLLBACK');
      continue;
    }
    db.exec('SAVEPOINT late');
    const session = db.createSession();
    const late = { deviceUuid: 'another phone', madeSecondsAgo: MONTH_S };
    await send({ ...otherValues(name, given), ...late });
    const changes = Buffer.from(session.changeset());
    session.close();
    const after = valuesIn(changes);
    db.exec('ROLLBACK TO late');
    const changed = [...valuesIn(changes)].filter(
      ([field, value]) => after.has(field) && after.get(field) !== value,
    );
    db.exec('ROLLBACK');
    replaced.push(...new Set(changed.map(([field]) => `${name}: ${field.split(' ')[0]}`)));
  }
  assert.deepEqual(
    replaced.sort(),
    Object.keys(REPLACED),
    'Let these mutations change a column only if `acceptChange` accepts it for `context.changeTime`, or say in REPLACED why they needn’t',
  );
});
