import assert from 'node:assert/strict';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { after, test } from 'node:test';
import { copyDatabase, databaseIn } from '../core/database/copyData.ts';
import { one, run } from '../core/database/database.ts';
import { daysAgo } from '../core/dates/daysAgo.ts';
import type { User } from '../core/graphql/context.ts';
import { settings } from '../core/settings.ts';
import { ask, change, newGuest, signIn } from '../core/testing/testing.ts';
import { zipCodeOf } from '../stores/nearby.ts';
import { changeUser, createUser, deleteUser, userById } from './accounts.ts';
import {
  beforeLeaving,
  householdById,
  joinHousehold,
  leaveHousehold,
  makeRoomInEarlierHouseholds,
} from './households.ts';
import { hasCompleted } from './onboardingSteps.ts';
import { undoneSeparations } from './undoneMoves.ts';

type Household = {
  id: string;
  inviteCode: string | null;
  pantryCount: number;
  admin: { firstName: string };
  users: { edges: { node: { id: string; firstName: string; email: string | null } }[] };
};

const HOUSEHOLD =
  'id inviteCode pantryCount admin { firstName } users { edges { node { id firstName email } } }';

const myHousehold = async (token: string) =>
  (await ask<{ me: { household: Household } }>(token, `{ me { household { ${HOUSEHOLD} } } }`)).data
    .me.household;

const names = ({ users }: Household) => users.edges.map(({ node }) => node.firstName);

test('a user joins a household by its code, only the admin can remove members, and everybody always has a household', async () => {
  const [nora, sam, grace] = await Promise.all([signIn('Nora'), signIn('Sam'), signIn('Grace')]);
  const [ours, hers] = [
    (await myHousehold(nora)).pantryCount,
    (await myHousehold(grace)).pantryCount,
  ];
  const message = 'Enter this code in the Larderix app on the Profile tab to join our household:';
  const code = `${message} ${(await myHousehold(nora)).inviteCode?.toLowerCase()} `;
  const invited = async () =>
    (
      await ask<{ checkHouseholdInviteCodeMutation: { household: Household } }>(
        grace,
        `mutation ($code: String!) {
          checkHouseholdInviteCodeMutation(inviteCode: $code) { household { ${HOUSEHOLD} } }
        }`,
        { code },
      )
    ).data.checkHouseholdInviteCodeMutation.household;
  const invitation = await invited();
  assert.deepEqual(names(invitation), ['Nora', 'Sam']);
  assert.equal(invitation.inviteCode, null, 'outsiders are not told the code');
  assert.equal(invitation.pantryCount, null, 'nor how much there is');
  assert.ok(invitation.users.edges.every(({ node }) => node.email === null));

  const join = `mutation ($id: ID!) { addUserToHouseholdMutation(householdId: $id) { household { id } } }`;
  await ask(grace, join, { id: invitation.id });
  const joined = await myHousehold(grace);
  assert.deepEqual(names(joined), ['Nora', 'Sam', 'Grace']);
  assert.equal(joined.pantryCount, ours + hers, 'her purchases came along');
  for (const { node } of joined.users.edges) {
    assert(hasCompleted(Number(node.id), 'INVITE_YOUR_HOUSEMATES'), 'nobody is left to invite');
  }

  const remove = `mutation ($id: ID!) { removeUserFromHousehold(userId: $id) { message } }`;
  const graceId = joined.users.edges[2].node.id;
  await ask(sam, remove, { id: graceId });
  assert.deepEqual(names(await myHousehold(nora)), ['Nora', 'Sam', 'Grace']);
  await ask(nora, remove, { id: graceId });
  assert.deepEqual(names(await myHousehold(nora)), ['Nora', 'Sam']);
  assert.deepEqual(names(await myHousehold(grace)), ['Grace']);
  assert.equal((await myHousehold(nora)).pantryCount, ours, 'what she brought is gone');

  assert.equal(await invited(), null, 'the code that she knows is no longer good');
  await ask(grace, join, { id: invitation.id });
  assert.deepEqual(names(await myHousehold(grace)), ['Grace'], 'nor is the invitation link');

  await ask(nora, 'mutation { leaveHouseholdMutation { message } }');
  assert.equal((await myHousehold(sam)).admin.firstName, 'Sam', 'the household is handed on');
  assert.equal((await myHousehold(nora)).admin.firstName, 'Nora');
});

test('when the admin leaves, the member who has lived there longest follows', () => {
  const [newcomer, host, resident] = ['Ann', 'Ben', 'Cleo'].map(firstName =>
    createUser({ firstName }),
  );
  for (const [member, days] of [
    [resident, 300],
    [newcomer, 1],
  ] as const) {
    joinHousehold(member, host.householdId);
    changeUser(member.id, { joinedHouseholdAt: daysAgo(days) });
  }
  leaveHousehold(host);
  const household = householdById(userById(resident.id)?.householdId ?? 0);
  assert.equal(household?.adminId, resident.id);
});

test('who has left a household comes back only if somebody invites them again', async () => {
  const host = await newGuest();
  const join = (token: string, id: string) =>
    ask(token, 'mutation ($id: ID!) { addUserToHouseholdMutation(householdId: $id) { message } }', {
      id,
    });
  const isMember = async (token: string) =>
    (await myHousehold(token)).id === (await myHousehold(host)).id;
  const elsewhere = (await myHousehold(await newGuest())).id;
  for (const leave of [
    'leaveHouseholdMutation { message }',
    `addUserToHouseholdMutation(householdId: ${elsewhere}) { message }`,
    'deleteAccountMutation { success }',
  ]) {
    const member = await newGuest();
    const known = await myHousehold(host);
    await join(member, known.id);
    assert(await isMember(member));
    await ask(member, `mutation { ${leave} }`);

    const again = await newGuest();
    for (const token of [member, again]) await join(token, known.id);
    assert.equal(await isMember(again), false, leave);
    const { data } = await ask<{ checkHouseholdInviteCodeMutation: { ok: boolean } }>(
      again,
      'mutation ($code: String!) { checkHouseholdInviteCodeMutation(inviteCode: $code) { ok } }',
      { code: known.inviteCode },
    );
    assert.equal(data.checkHouseholdInviteCodeMutation.ok, false, leave);
    await join(again, (await myHousehold(host)).id);
    assert(await isMember(again), 'the new invitation lets them in');
    await ask(again, 'mutation { leaveHouseholdMutation { message } }');
  }
});

test('meals are planned for all members of a household, and for others whom somebody has counted', async () => {
  const host = await newGuest();
  const people = async () => {
    const { data } = await ask<{ me: { household: { id: string; adultCount: number } } }>(
      host,
      '{ me { household { id adultCount } } }',
    );
    return data.me.household;
  };
  const invite = async () => {
    const guest = await newGuest();
    const { id } = await people();
    await change(guest, `addUserToHouseholdMutation(householdId: ${id}) { message }`);
    return guest;
  };
  assert.equal((await people()).adultCount, 1);
  const leaving = await invite();
  assert.equal((await people()).adultCount, 2);
  await change(leaving, 'leaveHouseholdMutation { message }');
  assert.equal((await people()).adultCount, 1);
  await invite();
  await change(host, 'updateHouseholdMutation(childCount: 1) { success }');
  await invite();
  assert.equal((await people()).adultCount, 2);

  run('UPDATE households SET adultCount = 1 WHERE invitationId = ?', (await people()).id);
  makeRoomInEarlierHouseholds();
  assert.equal((await people()).adultCount, 2, 'an update counts those who have joined before');
  run('UPDATE households SET adultCount = 1 WHERE invitationId = ?', (await people()).id);
  await change(
    host,
    'onboardingStepMutation(onboardingStep: "PLAN_DIET_QUESTIONS", completed: true) { onboardingStep { step } }',
  );
  makeRoomInEarlierHouseholds();
  assert.equal((await people()).adultCount, 1, 'but keeps what they have chosen');

  await change(host, 'updateHouseholdMutation(adultCount: 5) { success }');
  await change(await invite(), 'leaveHouseholdMutation { message }');
  assert.equal((await people()).adultCount, 5);
});

test('the last member to leave takes along the purchases of former members', async () => {
  const join = async (token: string, other: string) =>
    ask(token, 'mutation ($id: ID!) { addUserToHouseholdMutation(householdId: $id) { message } }', {
      id: (await myHousehold(other)).id,
    });
  const [first, housemate, next] = await Promise.all([newGuest(), newGuest(), newGuest()]);
  await join(housemate, first);
  await ask(housemate, 'mutation { createPurchases(productIds: [1, 2]) { added } }');
  await ask(housemate, 'mutation { leaveHouseholdMutation { message } }');
  await join(first, next);
  assert.equal((await myHousehold(next)).pantryCount, 2);
});

test('a household goes on shopping in its area, whoever moves in or out', () => {
  const [newcomer, host, guest] = ['43215', '97214', null].map(zipCode => {
    const { id } = createUser({});
    changeUser(id, { zipCode });
    return userById(id) as User;
  });
  const { householdId } = host;
  for (const user of [guest, newcomer]) joinHousehold(user, householdId);
  assert.equal(zipCodeOf(householdId), '97214');
  // They have joined in an earlier version.
  for (const { id } of [guest, newcomer]) changeUser(id, { zipCode: null });
  beforeLeaving(host);
  deleteUser(host);
  assert.equal(userById(guest.id)?.zipCode, '97214');
});

test('what somebody decided for their former household doesn’t reach the new one', async () => {
  const [mover, host] = await Promise.all([newGuest(), newGuest()]);
  await ask(mover, 'mutation { createPurchases(productIds: [1]) { added } }');
  await ask(host, 'mutation { createPurchases(productIds: [2, 3]) { added } }');
  await ask(host, 'mutation { updateHouseholdMutation(adultCount: 4) { success } }');
  await ask(host, 'mutation { addRecipeToShoppingList(recipeId: 1) { success } }');
  run("UPDATE purchases SET recordedAt = datetime('now', '-1 day')");
  run("UPDATE changeTimes SET changedAt = datetime('now', '-1 day')");
  const { id } = await myHousehold(host);
  await ask(
    mover,
    'mutation ($id: ID!) { addUserToHouseholdMutation(householdId: $id) { message } }',
    { id },
  );

  // Their tablet was offline during the move.
  await ask(mover, 'mutation { deleteAllPurchases(seenSecondsAgo: 60) { success } }');
  await ask(
    mover,
    'mutation { updateHouseholdMutation(adultCount: 1, madeSecondsAgo: 60) { success } }',
  );
  await ask(
    mover,
    'mutation { deleteRecipeFromShoppingList(recipeId: 1, madeSecondsAgo: 60) { success } }',
  );
  const { data } = await ask(
    host,
    `{ me { household { pantryCount adultCount } }
       shoppingList { shoppinglistrecipeSet { edges { node { recipe { id } } } } } }`,
  );
  assert.deepEqual(data, {
    me: { household: { pantryCount: 2, adultCount: 4 } },
    shoppingList: { shoppinglistrecipeSet: { edges: [{ node: { recipe: { id: '1' } } }] } },
  });

  await ask(mover, 'mutation { deleteAllPurchases { success } }');
  assert.equal((await myHousehold(host)).pantryCount, 0, 'what they decide here counts');
});

test('after a restore, what somebody wrote who had been removed doesn’t reach the others', async () => {
  const [host, guest] = await Promise.all([newGuest(), newGuest()]);
  const { id } = await myHousehold(host);
  await change(guest, `addUserToHouseholdMutation(householdId: ${id}) { message }`);
  type Me = { id: string; joinedHouseholdAt: string };
  const me = async () => (await ask<{ me: Me }>(guest, '{ me { id joinedHouseholdAt } }')).data.me;
  const write = (text: string, { joinedHouseholdAt }: Me) =>
    ask<{ answer: { success: boolean; message: string } }>(
      guest,
      `mutation { answer: addManualStringShoppingListItem(manualString: "${text}") { success message } }`,
      {},
      { 'member-since': joinedHouseholdAt },
    ).then(({ data }) => data.answer);

  const together = await me();
  const remove = () => change(host, `removeUserFromHousehold(userId: ${together.id}) { message }`);
  await remove();
  const alone = await me();
  assert.ok((await write('Ring', alone)).success);

  const formerData = mkdtempSync(join(tmpdir(), 'larderix-former-'));
  after(() => rmSync(formerData, { recursive: true }));
  await copyDatabase(databaseIn(settings.dataDir), databaseIn(formerData));
  assert.deepEqual(undoneSeparations(formerData), []);
  run`
    UPDATE users SET householdId = (SELECT id FROM households
    WHERE invitationId = ${(await myHousehold(host)).id}),
    joinedHouseholdAt = ${together.joinedHouseholdAt} WHERE id = ${together.id}`;
  const separated = undoneSeparations(formerData).map(pair => pair.map(({ id }) => String(id)));
  assert.deepEqual(separated, [[(await myHousehold(host)).users.edges[0].node.id, together.id]]);
  assert.match((await write('Roses', alone)).message, /another household/);
  assert.ok((await write('Bread', together)).success);
  await remove();
  assert.ok((await write('Roses', alone)).success, 'they live alone again');
});

test('a change of settings leaves the other settings as they were', async () => {
  const nora = await signIn('Nora');
  const read = async () => {
    const { data } = await ask<{
      me: {
        household: object;
        notificationpreferencesSet: { edges: { node: object }[] };
      };
    }>(
      nora,
      `{ me {
        household { adultCount childCount substitutionLevel }
        notificationpreferencesSet { edges { node {
          expiringPurchases dinnerNowWeekdays scheduleMealPlanDayOfWeek scheduleMealPlanHour
        } } }
      } }`,
    );
    return { ...data.me.household, ...data.me.notificationpreferencesSet.edges[0].node };
  };
  const before = await read();
  await ask(
    nora,
    `mutation {
      updateHouseholdMutation(substitutionLevel: 1) { success }
      updateNotificationPreferencesMutation(
        dinnerNowWeekdays: [5, 1], scheduleMealPlanDayOfWeek: -1, scheduleMealPlanHour: -1
      ) { notificationPreferences { dinnerNowWeekdays } }
    }`,
  );
  assert.deepEqual(await read(), {
    ...before,
    substitutionLevel: 1,
    dinnerNowWeekdays: [5, 1],
    scheduleMealPlanDayOfWeek: null,
    scheduleMealPlanHour: null,
  });
});

test('the first change of a notification switch leaves the others off', async () => {
  const sam = await signIn('Sam');
  await ask(
    sam,
    `mutation {
      updateNotificationPreferencesMutation(addedWeekdays: [6]) { notificationPreferences { id } }
    }`,
  );
  const { id, ...preferences } = one<Record<string, unknown>>(
    `SELECT * FROM notificationPreferences
     WHERE id = (SELECT id FROM users WHERE email = 'sam@larderix.example')`,
  ) as Record<string, unknown>;
  const areOn = Object.keys(preferences).filter(name => preferences[name]);
  assert.deepEqual(areOn, ['dinnerNowWeekdays']);
});
