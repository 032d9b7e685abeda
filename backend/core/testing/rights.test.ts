import assert from 'node:assert/strict';
import { test } from 'node:test';
import { isNonNullType } from 'graphql';
import { createUser, userByEmail, userById } from '../../accounts/accounts.ts';
import { giveNewHousehold } from '../../accounts/households.ts';
import { addPurchases } from '../../pantry/purchases.ts';
import { addRow, all, changeRow, db, one, run, scalar } from '../database/database.ts';
import type { Tables } from '../database/tables.d.ts';
import type { User } from '../graphql/context.ts';
import { argumentsOf, attempt, type Operation, operations } from './testingEveryOperation.ts';
import { ARGUMENTS, nora } from './testingNora.ts';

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
  return tables.flatMap(({ name }) =>
    all(`SELECT * FROM ${name}`).map(row => `${name} ${JSON.stringify(row)}`),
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
    if (isEmpty) continue;
    const message = `Let ${name} call \`context.requireUser\`, or add it to OPEN_TO_ALL`;
    assert.deepEqual(refusals, ['You must be signed in'], message);
  }
});

const READS = 'gives others what is private: only read rows of `context.requireHousehold()`';
const CHANGES = 'changes what belongs to others: only change rows of `context.requireHousehold()`';

/** Returns a user who has left Nora's household and knows every id of it. */
function formerMember() {
  const guest = createUser({ householdId: nora.householdId, isRegistered: 0 });
  giveNewHousehold(guest, 'parted');
  return userById(guest.id) as User;
}

type Column = { name: string; type: string; isRequired: number; refersTo: string | null };

const columnsOf = (table: string) =>
  all<Column>(
    `SELECT name, type, "notnull" AND dflt_value IS NULL AS isRequired,
       coalesce("table", iif(name = 'recipeId', 'recipes', NULL)) AS refersTo
     FROM pragma_table_info(?1) LEFT JOIN pragma_foreign_key_list(?1) ON name = "from" WHERE name <> 'id'`,
    table,
  );

/** Columns that accept only certain texts. */
const TEXTS: Record<string, string> = { itemType: 'RECIPE', currentState: 'TEMPLATE' };

/**
 * Whoever has bought a product, has it on the list or has opened a link to it may see it, and
 * whoever stays may read what a former member has left them.
 */
const GIVE_ACCESS: Record<string, string> = {
  purchases: 'products',
  shoppingListItems: 'products',
  sharedProducts: 'products',
  keptRecipes: 'recipes',
};

/**
 * Gives a stranger a row of every kind that refers to what is private to Nora: their own
 * plan with her recipe, their own record of having cooked it, and so on. New tables are
 * included by themselves.
 */
function keepReferences(stranger: User) {
  const own: Record<string, number> = { users: stranger.id, households: stranger.householdId };
  const hers: Record<string, unknown> = {
    recipes: ARGUMENTS.recipeId,
    recipeIngredients: ARGUMENTS.recipeIngredientId,
    products: ARGUMENTS.productId,
    purchases: ARGUMENTS.purchaseId,
    invoices: ARGUMENTS.invoiceId,
    storeConnections: ARGUMENTS.connectionId,
    plans: ARGUMENTS.planId,
  };
  const addTo = (table: keyof Tables, refersTo: (column: Column) => unknown) => {
    const columns = columnsOf(table).flatMap(column => {
      const id = column.refersTo && refersTo(column);
      const value =
        id ||
        (column.isRequired ? (TEXTS[column.name] ?? (column.type === 'TEXT' ? '[]' : 1)) : null);
      return value === null ? [] : [[column.name, value as number]];
    });
    return addRow(table, Object.fromEntries(columns) as Tables[typeof table]);
  };
  const keepers: (keyof Tables)[] = ['plans', 'recipeCollections'];
  for (const table of keepers) own[table] = addTo(table, ({ refersTo }) => own[refersTo ?? '']);
  run("UPDATE plans SET currentState = 'TEMPLATE', householdId = NULL WHERE id = ?", own.plans);

  const tables = all<{ name: keyof Tables }>("SELECT name FROM sqlite_master WHERE type = 'table'");
  return tables.flatMap(({ name }) => {
    const columns = columnsOf(name).map(({ refersTo }) => refersTo ?? '');
    const isKept = columns.some(table => table in own) && columns.some(table => table in hers);
    if (!isKept || keepers.includes(name)) return [];
    addTo(name, ({ refersTo }) => {
      const isOpened = refersTo === GIVE_ACCESS[name];
      return own[refersTo ?? ''] ?? (isOpened ? null : hers[refersTo ?? '']);
    });
    return name;
  });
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

/**
 * Returns arguments with the ids, and with each optional one alone: another could keep
 * it from being checked.
 */
function trialsOf(operation: Operation, ids = ARGUMENTS) {
  const known = Object.entries(argumentsOf(operation)).map(
    ([name, value]) => [name, ids[name] ?? value] as const,
  );
  const optional = operation[1].args
    .filter(({ name, type }) => name in ARGUMENTS && !isNonNullType(type))
    .map(({ name }) => name);
  const alone = (kept: string) =>
    known.filter(([name]) => name === kept || !optional.includes(name));
  return [known, ...optional.map(alone)].map(given => Object.fromEntries(given));
}

test('a former member reads and changes nothing of the household', async () => {
  const { householdId } = nora;
  const before = new Set(everyRow());
  const stranger = formerMember();
  // What they could add to their own household would be readable there.
  const hers = ['recipeId', 'productId'].map(name => `"${name}":${ARGUMENTS[name]},`);

  for (const operation of operations) {
    const [, { name }] = operation;
    if (name === FOR_THE_INVITED) continue;
    for (const given of trialsOf(operation)) {
      db.exec('BEGIN');
      const changesBefore = changes();
      const { answer } = await attempt(stranger, operation, given);
      const after = changes() === changesBefore ? [] : everyRow();
      db.exec('ROLLBACK');
      const what = `${name}(${JSON.stringify(given)})`;
      assert.doesNotMatch(answer, /private/i, `${what} ${READS}`);
      if (after.length === 0) continue;
      const added = after.filter(row => !before.has(row));
      assert.deepEqual([...before.difference(new Set(after))], [], `${what} ${CHANGES}`);
      for (const id of [householdId, ...hers]) {
        assert.ok(!added.some(row => row.includes(String(id))), `${what} ${CHANGES}`);
      }
    }
  }
});

test('a former member reads nothing private through what they have kept of it', async () => {
  const stranger = formerMember();
  const kept = keepReferences(stranger);
  assert.ok(kept.includes('planItems') && kept.includes('cookedRecipes'), String(kept));
  const theirPlan = scalar<number>('SELECT id FROM plans WHERE userId = ?', stranger.id);
  for (const operation of operations) {
    if (operation[1].name === FOR_THE_INVITED) continue;
    for (const given of trialsOf(operation)) {
      db.exec('BEGIN');
      const ofTheirPlan = 'planId' in given ? { ...given, planId: theirPlan } : given;
      const { answer } = await attempt(stranger, operation, ofTheirPlan);
      db.exec('ROLLBACK');
      const what = `${operation[1].name}(${JSON.stringify(ofTheirPlan)})`;
      assert.doesNotMatch(answer, /private/i, `${what} ${READS}`);
    }
  }
});

test('a housemate reads and changes nothing of what a member keeps to herself', async () => {
  const secret = 'only for Nora';
  const { id: connectionId, storeId } = one<{ id: number; storeId: number }>(
    'SELECT * FROM storeConnections WHERE userId = ?',
    nora.id,
  ) as { id: number; storeId: number };
  changeRow('storeConnections', connectionId, { visibilityPreference: false, username: secret });
  const order = {
    householdId: nora.householdId,
    userId: nora.id,
    storeId,
    storeConnectionId: connectionId,
  };
  const invoiceId = addRow('invoices', {
    ...order,
    storeName: secret,
    importSource: 'STORE',
    recordedAt: new Date().toISOString(),
  });
  const [purchaseId] = addPurchases(nora, [null], {
    invoiceId,
    harvestedName: secret,
    status: 'PENDING',
  });
  const ids = {
    id: invoiceId,
    ids: [purchaseId],
    connectionId,
    storeConnectionId: connectionId,
    invoiceId,
    invoiceIds: [invoiceId],
    purchaseId,
    purchaseList: [purchaseId],
  };
  // Whoever leaves the household changes its id.
  const inHousehold = (row: { householdId: number } | undefined) => ({
    ...row,
    householdId: row?.householdId === userById(nora.id)?.householdId,
  });
  const kept = () =>
    [
      one<User>('SELECT * FROM storeConnections WHERE id = ?', connectionId),
      one<User>('SELECT * FROM invoices WHERE id = ?', invoiceId),
      one<User>('SELECT * FROM purchases WHERE id = ?', purchaseId),
    ].map(inHousehold);
  const before = kept();
  const sam = userByEmail('sam@larderix.example') as User;
  for (const operation of operations) {
    for (const given of trialsOf(operation, ids)) {
      db.exec('BEGIN');
      const { answer } = await attempt(userById(sam.id) as User, operation, given);
      const after = kept();
      db.exec('ROLLBACK');
      const what = `${operation[1].name}(${JSON.stringify(given)})`;
      assert.ok(!answer.includes(secret), `${what} ${READS}`);
      assert.deepEqual(after, before, `${what} ${CHANGES}`);
    }
  }
});
