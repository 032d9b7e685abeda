import assert from 'node:assert/strict';
import { test } from 'node:test';
import { isNonNullType } from 'graphql';
import { createUser, userById } from '../accounts/accounts.ts';
import { giveNewHousehold } from '../accounts/households.ts';
import type { User } from './context.ts';
import { all, db, one } from './database.ts';
import {
  ARGUMENTS,
  argumentsOf,
  attempt,
  nora,
  type Operation,
  operations,
} from './testingEveryOperation.ts';

const OPEN_TO_ALL = [
  'me',
  'minVersion',
  'emailTaken',
  'units',
  'loginUser',
  'registerUser',
  'appleLogin',
  'facebookLogin',
  'resetPasswordRequest',
  'passwordResetCodeRequest',
  'resetPassword',
  'signOut',
];

/** People who are invited to a household know its id and join by it. */
const FOR_THE_INVITED = 'addUserToHouseholdMutation';

function everyRow() {
  const tables = all<{ name: string }>(
    "SELECT name FROM sqlite_master WHERE type = 'table' AND name NOT LIKE '%Words%' AND name NOT LIKE 'sqlite_%'",
  );
  return new Set(
    tables.flatMap(({ name }) =>
      all(`SELECT * FROM ${name}`).map(row => `${name} ${JSON.stringify(row)}`),
    ),
  );
}

/** Returns a number that rises with every row that is added, changed or deleted. */
const changes = () => one<{ changes: number }>('SELECT total_changes() AS changes')?.changes;

test('operations without a session are refused', async () => {
  for (const operation of operations) {
    const [, { name }] = operation;
    if (OPEN_TO_ALL.includes(name)) continue;
    const { answer, refusals } = await attempt(null, operation, argumentsOf(operation));
    const isEmpty = answer === `{"${name}":null}` && refusals.length === 0;
    if (!isEmpty) assert.deepEqual(refusals, ['You must be signed in'], name);
  }
});

/** Returns a user who has left Nora's household and knows every id of it. */
function formerMember() {
  const guest = createUser({ householdId: nora.householdId, isRegistered: 0 });
  giveNewHousehold(guest, 'deleted');
  return userById(guest.id) as User;
}

test('users can only see the members of another household', async () => {
  const household = operations.find(([, { name }]) => name === 'household') as Operation;
  const { answer } = await attempt(formerMember(), household, argumentsOf(household));
  const seen = JSON.parse(answer).household;
  const filledIn = (node: object) =>
    Object.entries(node).flatMap(([field, value]) => (value === null ? [] : field));
  assert.deepEqual(filledIn(seen), ['id', 'name', 'admin', 'users']);
  const ofPerson = ['id', 'firstName', 'lastName', 'profilePictureUrl', 'profilePictureThumbUrl'];
  assert.deepEqual(filledIn(seen.admin), [...ofPerson, 'profileBio']);
});

test('a former member reads and changes nothing of the household', async () => {
  const { householdId } = nora;
  const before = everyRow();
  const stranger = formerMember();

  for (const operation of operations) {
    const [, { name, args }] = operation;
    if (name === FOR_THE_INVITED) continue;
    const values = argumentsOf(operation);
    const optional = args
      .filter(arg => arg.name in ARGUMENTS && !isNonNullType(arg.type))
      .map(arg => arg.name);
    // Tries each optional argument without the others, because one could keep another from being
    // checked.
    const alone = (kept: string) =>
      Object.entries(values).filter(([name]) => name === kept || !optional.includes(name));
    for (const given of [values, ...optional.map(kept => Object.fromEntries(alone(kept)))]) {
      db.exec('BEGIN');
      const changesBefore = changes();
      const { answer } = await attempt(stranger, operation, given);
      const after = changes() === changesBefore ? before : everyRow();
      db.exec('ROLLBACK');
      const what = `${name}(${JSON.stringify(given)})`;
      assert.doesNotMatch(answer, /private/i, what);
      assert.deepEqual([...before.difference(after)], [], what);
      const added = [...after.difference(before)];
      assert.ok(!added.some(row => row.includes(String(householdId))), what);
    }
  }
});
