import assert from 'node:assert/strict';
import { test } from 'node:test';
import { column } from '../database/database.ts';
import { ask, change, signIn } from '../testing/testing.ts';

const nora = await signIn('Nora');
const onPhone = 'deviceUuid: "phone"';
const onTablet = 'deviceUuid: "tablet"';

test('two devices of one person choose allergens and days at the same time, and a late removal takes back no later choice', async () => {
  const answer = async (answers: string) => {
    const { question } = await change<{ question: { answerList: string[] } }>(
      nora,
      `questionAnswerMutation(questionText: "", questionKey: "ALLERGENS", ${answers})
       { question { answerList } }`,
    );
    return question.answerList;
  };
  await answer('answerList: []');
  await answer(`added: ["Peanuts"], answerList: ["Peanuts"], ${onPhone}`);
  assert.deepEqual(await answer(`added: ["Milk"], answerList: ["Milk"], ${onTablet}`), [
    'Peanuts',
    'Milk',
  ]);
  const late = 'madeSecondsAgo: 3600';
  assert.deepEqual(await answer(`removed: ["Milk"], ${late}, ${onPhone}`), ['Peanuts', 'Milk']);
  assert.deepEqual(await answer(`removed: ["Peanuts"], ${late}, ${onPhone}`), ['Milk']);

  type Stored = {
    notificationPreferences: { dinnerNowWeekdays: number[]; expiringPurchases: boolean };
  };
  const prefer = async (preferences: string) => {
    const answer = await change<Stored>(
      nora,
      `updateNotificationPreferencesMutation(${preferences})
       { notificationPreferences { dinnerNowWeekdays expiringPurchases } }`,
    );
    return answer.notificationPreferences;
  };
  await prefer(`dinnerNowWeekdays: [1], expiringPurchases: true, ${onPhone}`);
  assert.deepEqual(
    await prefer(`changed: ["newPurchasesEnabled"], newPurchasesEnabled: true,
      expiringPurchases: false, dinnerNowWeekdays: [], addedWeekdays: [4], ${onTablet}`),
    { dinnerNowWeekdays: [1, 4], expiringPurchases: true },
  );
  assert.equal(
    (await prefer(`expiringPurchases: false, ${late}, ${onTablet}`)).expiringPurchases,
    true,
  );
});

test('late edits of a plan, the household and a profile only change what nobody has decided since', async () => {
  const late = `madeSecondsAgo: 3600, ${onPhone}`;
  const { data } = await ask<{ plan: { id: string } }>(nora, '{ plan { id } }');
  const editPlan = (fields: string) =>
    change(nora, `editPlan(planId: ${data.plan.id}, ${fields}) { success }`);
  const editHousehold = (fields: string) =>
    change(nora, `updateHouseholdMutation(${fields}) { success }`);

  await editPlan(`title: "New", ${onTablet}`);
  await editPlan(`title: "Old", numberOfPeople: 7, ${late}`);
  await editHousehold(`adultCount: 3, ${onTablet}`);
  await editHousehold(`adultCount: 1, childCount: 4, ${late}`);
  const editProfile = (texts: string, made: string) =>
    change(nora, `updateUser(input: { ${texts} }, ${made}) { ok }`);
  await editProfile('profileBio: "New"', onTablet);
  await editProfile('profileBio: "Old", phoneNumber: "555"', late);
  const stored = await ask(
    nora,
    `{
      plan { name numberOfPeople }
      me { profileBio phoneNumber household { adultCount childCount } }
    }`,
  );
  assert.deepEqual(stored.data, {
    plan: { name: 'New', numberOfPeople: 7 },
    me: {
      profileBio: 'New',
      phoneNumber: '555',
      household: { adultCount: 3, childCount: 4 },
    },
  });
});

test('a device learns which of its late values were not accepted, unless they are the same', async () => {
  const { data } = await ask<{ plan: { id: string } }>(nora, '{ plan { id } }');
  const edit = (fields: string) =>
    ask(nora, `mutation { editPlan(planId: ${data.plan.id}, ${fields}) { success } }`);
  await edit(`title: "Spring", numberOfPeople: 5, ${onTablet}`);
  const late = `madeSecondsAgo: 3600, ${onPhone}`;
  const answer = await edit(`title: "Winter", numberOfPeople: 5, description: "Soups", ${late}`);
  assert.deepEqual(answer.extensions.overtaken, ['name']);
});

test('a device also learns it if it sends the change again because the answer was lost', async () => {
  await change(nora, `updateHouseholdMutation(adultCount: 3, ${onTablet}) { success }`);
  const late = `mutation {
    updateHouseholdMutation(adultCount: 1, madeSecondsAgo: 3600, ${onPhone}) { success } }`;
  const send = async () =>
    (await ask(nora, late, {}, { 'change-id': 'late' })).extensions.overtaken;
  assert.deepEqual([await send(), await send()], [['adultCount'], ['adultCount']]);
});

test('whoever removes several things late hears that some of them were kept', async () => {
  const households = `SELECT householdId FROM users WHERE email = 'nora@larderix.example'`;
  const pair = (table: string, isMeant: string) =>
    column<number>(`SELECT id FROM ${table} WHERE ${isMeant} ORDER BY id LIMIT 2`);
  const eaten = pair('purchases', `status = 'IN_STOCK' AND householdId = (${households})`);
  const bought = pair('shoppingListItems', `onTheList AND householdId = (${households})`);
  const { data } = await ask<{ plan: { id: string } }>(nora, '{ plan { id } }');
  const dishes = pair('planItems', `planId = ${data.plan.id}`);
  const tick = (ids: number[], checked: boolean) =>
    `checkUncheckShoppingListItems(itemIds: [${ids}], checked: ${checked}, updateAll: false`;
  const takeOut = (ids: number[]) => `updatePurchase(purchaseList: [${ids}], status: "Consumed"`;
  const deleteItems = `deleteShoppingListItems(itemIds: [${bought}]`;

  for (const [since, late, overtaken] of [
    [`updatePurchase(purchaseId: ${eaten[0]}, availableQuantity: 5`, takeOut(eaten), ['quantity']],
    // What others have done as well is no loss.
    [takeOut(eaten), takeOut(eaten), []],
    [takeOut([eaten[0]]), `deletePurchase(purchaseList: [${eaten}]`, ['removal']],
    [
      `updatePurchase(purchaseId: ${eaten[0]}, status: "In Stock"`,
      'deleteAllPurchases(seenSecondsAgo: 60',
      ['removal'],
    ],
    [tick([bought[0]], false), tick(bought, true), ['tick']],
    [tick(bought, true), tick(bought, true), []],
    [tick([bought[0]], false), deleteItems, ['removal']],
    [
      `updatePlanItem(planItemId: ${dishes[0]}, note: "Double"`,
      `deleteItemFromPlan(planId: ${data.plan.id}, deleteAllItems: true`,
      ['removal'],
    ],
  ] as const) {
    await change(nora, `${since}, ${onTablet}) { message }`);
    const { extensions } = await ask(
      nora,
      `mutation { ${late}, madeSecondsAgo: 60, ${onPhone}) { message } }`,
    );
    assert.deepEqual(extensions.overtaken, overtaken, late);
  }
});
