import assert from 'node:assert/strict';
import { cpSync, mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { after, test } from 'node:test';
import { type GraphQLObjectType, isObjectType } from 'graphql';
import { userByEmail, userById } from '../../accounts/accounts.ts';
import { removeMember } from '../../accounts/households.ts';
import { all, db } from '../database/database.ts';
import type { User } from '../graphql/context.ts';
import { ask, moveIn, newGuest } from '../testing/testing.ts';
import {
  argumentsOf,
  attempt,
  type Operation,
  operations,
  schema,
} from '../testing/testingEveryOperation.ts';
import { nora } from '../testing/testingNora.ts';
import { startServerProcess } from '../testing/testingServerProcess.ts';
import { canHoldSecrets, isSecret } from './mutations.ts';

/** Signing in is repeated by signing in again, and each upload gets an address of its own. */
const MADE_ANEW =
  /Login$|^(login|register|associate|resetPassword|passwordReset|signOut|deleteAccount)|UploadUrl/;

const contents = () =>
  all<{ name: string }>(
    "SELECT name FROM sqlite_master WHERE type = 'table' AND name NOT LIKE '%Words%'",
  ).map(({ name }) => [name, all(`SELECT * FROM ${name}`)]);

test('each change that is sent again gets the first answer, and changes nothing', async () => {
  for (const operation of operations) {
    const [kind, { name }] = operation;
    if (kind !== 'mutation' || MADE_ANEW.test(name)) continue;
    db.exec('BEGIN');
    const send = async () => {
      const user = userById(nora.id) as User;
      const { answer } = await attempt(user, operation, argumentsOf(operation), 'the same');
      return answer.replaceAll(/"token":"[^"]+"/g, '');
    };
    const first = await send();
    const before = contents();
    const second = await send();
    const kept = all<{ answer: string }>(
      "SELECT answer FROM answeredChanges WHERE changeId = 'the same'",
    );
    const after = contents();
    db.exec('ROLLBACK');
    if (kept.length === 0) continue;
    assert.doesNotMatch(kept[0].answer, /passwordHash/, name);
    assert.equal(second, first, name);
    assert.deepEqual(after, before, name);
  }
});

test('a change that is sent again shows nothing that the user may no longer see', async () => {
  const [writer, reader] = [await newGuest(), await newGuest()];
  type Recipe = { id: string; title: string; recipedirectionSet: object };
  type Answer = { success: boolean; recipe: Recipe | null };
  const send = async (token: string, mutation: string, headers = {}) => {
    const query = `mutation { change: ${mutation} }`;
    return (await ask<{ change: Answer }>(token, query, {}, headers)).data.change;
  };
  const { recipe } = await send(writer, 'createRecipe(title: "Tea") { success recipe { id } }');
  const edit = (changeId: string) =>
    send(
      reader,
      `bulkCreateOrUpdateRecipeDirection(recipeId: ${recipe?.id}, rawDirectionListString: "Boil") {
        success recipe { title } }`,
      { 'change-id': changeId },
    );

  for (const [who, leaving] of [
    ['the reader', reader],
    ['the writer', writer],
  ] as const) {
    await moveIn(reader, writer);
    assert.deepEqual((await edit(who)).recipe, { title: 'Tea' });
    assert.deepEqual((await edit(who)).recipe, { title: 'Tea' }, 'the first answer was lost');
    await send(leaving, 'leaveHouseholdMutation { message }');
    assert.deepEqual(await edit(who), { success: true, recipe: null }, `${who} has left`);
  }
});

test('who has left a household doesn’t see it by sending an old change again', async () => {
  const sam = userByEmail('sam@larderix.example') as User;
  const shown: string[] = [];
  const shownAgain: string[] = [];
  for (const operation of operations) {
    const [kind, { name }] = operation;
    if (kind !== 'mutation' || MADE_ANEW.test(name)) continue;
    db.exec('BEGIN');
    const send = async () =>
      (await attempt(userById(sam.id) as User, operation, argumentsOf(operation), 'old')).answer;
    if (/private/i.test(await send())) shown.push(name);
    const member = userById(sam.id) as User;
    if (member.householdId === nora.householdId) removeMember(member);
    const repeated = await send();
    db.exec('ROLLBACK');
    if (/private/i.test(repeated)) shownAgain.push(name);
  }
  assert.deepEqual(shownAgain, []);
  assert.ok(
    shown.includes('editPurchaseMutation') && shown.includes('createRecipe'),
    String(shown),
  );
});

test('secrets are marked in the schema, so that no answer is stored with them', () => {
  const unmarked = Object.values(schema.getTypeMap())
    .filter(type => isObjectType(type) && !/^(__|Query$|Mutation$)/.test(type.name))
    .flatMap(type => Object.values((type as GraphQLObjectType).getFields()))
    .filter(field => /token|password|secret|ticket|uploadUrl/i.test(field.name) && !isSecret(field))
    .map(({ name }) => name);
  assert.deepEqual(unmarked, [], 'Add @secret to these fields');
  const signIn = operations.find(([, { name }]) => name === 'loginUser') as Operation;
  assert.ok(canHoldSecrets(signIn[1].type), 'the user in the answer has a token');
});

test('no stored answer holds a password’s hash', async () => {
  const { passwordHash } = userById(nora.id) as User;
  const change = operations.find(([, { name }]) => name === 'updateUser') as Operation;
  const { answer } = await attempt(nora, change, { input: { firstName: 'Nora' } }, 'name');
  assert.match(answer, /"ok":true/);
  const stored = all<{ answer: string }>(
    "SELECT answer FROM answeredChanges WHERE changeId = 'name'",
  );
  assert.equal(stored.length, 1);
  assert.ok(!JSON.stringify(stored).includes(passwordHash as string));
});

const folder = mkdtempSync(join(tmpdir(), 'larderix-test-'));
after(() => rmSync(folder, { recursive: true }));

const NAVEL_ORANGES = '850000000070';

const DIES_BEFORE_IT_ANSWERS_A_SCAN = `
  import { ServerResponse } from 'node:http';
  for (const name of ['write', 'end']) {
    const send = ServerResponse.prototype[name];
    ServerResponse.prototype[name] = function (...answer) {
      const text = Buffer.from(answer[0] ?? '').toString();
      if (text.includes('scanBarcode')) process.kill(process.pid, 'SIGKILL');
      return send.apply(this, answer);
    };
  }`;

const CLOCK_A_DAY_LATE = `
  const Clock = Date;
  const now = () => Clock.now() - 86_400_000;
  globalThis.Date = class extends Clock {
    constructor(...time) { super(...(time.length ? time : [now()])); }
    static now = now;
  };`;

test('a change whose answer was lost with the server counts once, and the next ones count although the clock was set back', async () => {
  cpSync(process.env.SEEDED_DATA as string, folder, { recursive: true });
  const { ask: askDying } = await startServerProcess(folder, {
    preparation: DIES_BEFORE_IT_ANSWERS_A_SCAN,
  });
  const { data } = await askDying(
    `mutation { loginUser(input: { email: "grace@larderix.example", password: "larder123" }) {
      user { token } } }`,
  );
  const authorization = `Bearer ${data.loginUser.user.token}`;
  const added = await askDying(
    'mutation { addManualStringShoppingListItem(manualString: "Candles") { itemIds } }',
    { authorization },
  );
  const [id] = added.data.addManualStringShoppingListItem.itemIds;
  const scan = {
    query: `mutation { scanBarcode(barcodeUpc: "${NAVEL_ORANGES}") { purchase { availableQuantity } } }`,
    headers: { authorization, 'change-id': 'scan' },
  };
  await assert.rejects(askDying(scan.query, scan.headers));

  const { ask } = await startServerProcess(folder, { preparation: CLOCK_A_DAY_LATE });
  const { data: repeated, extensions } = await ask(scan.query, scan.headers);
  assert.deepEqual(repeated.scanBarcode.purchase, { availableQuantity: 1 });
  assert.ok(extensions.age.news.changes.list > added.extensions.age.number);
  const ticked = await ask(
    `mutation { checkUncheckShoppingListItems(
      itemIds: [${id}], checked: true, updateAll: false, deviceUuid: "another phone"
    ) { success items { completed } } }`,
    { authorization },
  );
  assert.deepEqual(ticked.data.checkUncheckShoppingListItems, {
    success: true,
    items: [{ completed: true }],
  });
});
