import assert from 'node:assert/strict';
import { test } from 'node:test';
import { all, one, run } from '../core/database/database.ts';
import { ask, askFrom, change, idOf, newGuest, signIn } from '../core/testing/testing.ts';
import { ALLERGENS, DIETS, NO_DIET } from '../schema/words.ts';
import { seedTemplatePlans } from '../seed/plans.ts';
import { itemsOfPlan } from './itemsOfPlan.ts';
import { nutrientsOfPlan } from './planFacts.ts';
import type { Plan } from './tables.ts';

const ITEMS = `SELECT planId, plans.name, plans.diet, numberOfPeople, numberOfDays, recipeId, scheduledDays,
    planCategories.name AS meal, recipes.title, calories * recipes.servings * scaleFactor AS calories
  FROM plans JOIN planItems ON planId = plans.id JOIN recipes ON recipes.id = recipeId
  JOIN planCategories ON planCategories.id = planCategoryId
  WHERE plans.userId IS NULL AND currentState = 'TEMPLATE'`;

test('the templates for a diet only contain recipes and products that fit it', () => {
  const others = all(
    `SELECT name, title FROM (${ITEMS}) AS item WHERE diet <> ? AND NOT EXISTS (
       SELECT 1 FROM recipeTags
       WHERE recipeTags.recipeId = item.recipeId AND kind = 'DIET' AND recipeTags.name = diet)`,
    NO_DIET,
  );
  assert.deepEqual(others, []);
});

/** Anything outside this range is too little food or a mistake in the plan. */
const CALORIES_OF_A_DAY = [1450, 2200];

test('a template contains enough food for each day, and enough variety', () => {
  const days = all<{ name: string; day: number; meals: string; calories: number }>(
    `SELECT item.name, day.value AS day, group_concat(DISTINCT meal) AS meals,
       sum(calories / json_array_length(scheduledDays)) / numberOfPeople AS calories
     FROM (${ITEMS}) AS item, json_each(scheduledDays) AS day GROUP BY planId, day.value`,
  );
  const [least, most] = CALORIES_OF_A_DAY;
  const doubtful = days.filter(
    ({ meals, calories }) =>
      calories < least ||
      calories > most ||
      ['Breakfast', 'Lunch', 'Dinner'].some(meal => !meals.includes(meal)),
  );
  assert.deepEqual(doubtful, []);

  const again = all(
    `SELECT name, title FROM (${ITEMS}) WHERE meal IN ('Lunch', 'Dinner')
     GROUP BY planId, meal, recipeId HAVING sum(json_array_length(scheduledDays)) > 2
       AND title <> 'Green Beans with Lemon and Almonds'`,
  );
  assert.deepEqual(again, []);
});

test('the calories of a day stay the same when a plan is made shorter', () => {
  const plan = one<Plan>("SELECT * FROM plans WHERE name = 'Light on Carbs'") as Plan;
  const [least, most] = CALORIES_OF_A_DAY;
  for (const numberOfDays of [7, 3]) {
    const [calories] = nutrientsOfPlan(
      { ...plan, numberOfDays },
      itemsOfPlan({ householdId: 0 }, plan.id),
    );
    const { individualDailyValue } = calories;
    assert(individualDailyValue > least && individualDailyValue < most, `${numberOfDays} days`);
  }
});

test('an update changes the templates to the new version and keeps their ids', () => {
  const templates = () => all(`SELECT id, name FROM plans WHERE userId IS NULL ORDER BY id`);
  const items = () => all(`${ITEMS} ORDER BY plans.id, planItems.id`);
  const before = { templates: templates(), items: items() };
  all("DELETE FROM planItems WHERE planId = (SELECT id FROM plans WHERE name = 'By the Sea')");
  seedTemplatePlans();
  assert.deepEqual({ templates: templates(), items: items() }, before);
});

test('a template with an allergen of any member isn’t offered to the household', async () => {
  const [sam, nora] = [await signIn('Sam'), await signIn('Nora')];
  const milk = idOf('products', 'productName', 'Whole Milk');
  const { data } = await ask<{ createTemplatePlan: { plan: { id: string } } }>(
    sam,
    'mutation { createTemplatePlan(title: "Milk shakes") { plan { id } } }',
  );
  const { id } = data.createTemplatePlan.plan;
  await ask(
    sam,
    `mutation { addCollectionItemToPlan(planId: ${id}, productId: ${milk}) { success }
       editPlan(planId: ${id}, public: true) { success } }`,
  );
  const isOffered = async (allergens: string) => {
    await ask(
      sam,
      `mutation { questionAnswerMutation(questionText: "", questionKey: "ALLERGENS", answerList: ${allergens}) { success } }`,
    );
    const { data: found } = await ask<{ templatePlans: { edges: { node: { id: string } }[] } }>(
      nora,
      '{ templatePlans(first: 100) { edges { node { id } } } }',
    );
    return found.templatePlans.edges.some(({ node }) => node.id === id);
  };
  assert.equal(await isOffered('["Peanuts"]'), true);
  assert.equal(await isOffered('["Milk"]'), false);
});

test('templates are for the nearest number of people that the diet allows', async () => {
  const [sam, grace] = [await signIn('Sam'), await signIn('Grace')];
  const { plan } = await change<{ plan: { id: string } }>(
    sam,
    'createTemplatePlan(title: "Three at the table") { plan { id } }',
  );
  await change(sam, `addCollectionItemToPlan(planId: ${plan.id}, note: "Soup") { success }`);
  await change(sam, `editPlan(planId: ${plan.id}, public: true, numberOfPeople: 3) { success }`);
  type Found = { templatePlans: { edges: { node: { numberOfPeople: number } }[] } };
  for (const [people, diets, offered] of [
    [1, [''], [1]],
    [6, ['Keto'], [4]],
    // Another diet with plans for six takes nothing from this one.
    [6, ['Keto', 'Vegetarian'], [4, 6]],
    [3, [''], [2, 3, 4]],
    [9, [''], [6]],
  ] as const) {
    const { data } = await ask<Found>(
      grace,
      `{ templatePlans(first: 99, numberOfPeople: ${people}, dietNames: ${JSON.stringify(diets)}) {
           edges { node { numberOfPeople } } } }`,
    );
    const numbers = data.templatePlans.edges.map(({ node }) => node.numberOfPeople);
    assert.deepEqual([...new Set(numbers)].sort(), offered);
  }
});

test('for each diet, there is a plan without any of the common allergens', async () => {
  const guest = await newGuest();
  await change(
    guest,
    `questionAnswerMutation(questionText: "", questionKey: "ALLERGENS", answerList: ${JSON.stringify(ALLERGENS)}) { success }`,
  );
  type Found = { templatePlans: { totalCount: number } };
  for (const diet of DIETS) {
    const { data } = await ask<Found>(
      guest,
      `{ templatePlans(numberOfPeople: 1, dietNames: ["${diet}"]) { totalCount } }`,
    );
    assert(data.templatePlans.totalCount > 0, diet);
  }
});

test('a newcomer with a nut allergy can choose among several plans, on a vegetarian diet, too', async () => {
  const guest = await newGuest();
  await change(
    guest,
    'questionAnswerMutation(questionText: "", questionKey: "ALLERGENS", answerList: ["Tree Nuts", "Peanuts"]) { success }',
  );
  type Found = { templatePlans: { totalCount: number } };
  for (const people of [1, 2, 4]) {
    for (const diet of ['', 'Vegetarian']) {
      const { data } = await ask<Found>(
        guest,
        `{ templatePlans(numberOfPeople: ${people}, dietNames: ["${diet}"]) { totalCount } }`,
      );
      const { totalCount } = data.templatePlans;
      assert(totalCount >= 3, `${totalCount} ${diet} plans for ${people}`);
    }
  }
});

test('a template that is begun from a plan is only listed once it has been filled', async () => {
  const sam = await signIn('Sam');
  const begin = async (title: string) => {
    const { plan } = await change<{ plan: { id: string } }>(
      sam,
      `createTemplatePlan(title: "${title}", isDraft: true) { plan { id } }`,
    );
    return plan.id;
  };
  type Plans = { edges: { node: { name: string } }[] };
  const listed = async () => {
    const { data } = await ask<{ availablePlans: Plans; templatePlans: Plans }>(
      sam,
      `{ availablePlans { edges { node { name } } }
         templatePlans(myPlans: true) { edges { node { name } } } }`,
    );
    return [data.availablePlans, data.templatePlans].map(({ edges }) =>
      edges.map(({ node }) => node.name).filter(name => name?.startsWith('Draft')),
    );
  };
  const [left, saved] = [await begin('Draft left'), await begin('Draft saved')];
  assert.deepEqual(await listed(), [[], []]);
  const source = idOf('plans', 'name', 'By the Sea');
  await change(
    sam,
    `copyPlanToPlan(planToCopyId: ${source}, copyingToPlanId: ${saved}) { success }`,
  );
  assert.deepEqual(await listed(), [['Draft saved'], ['Draft saved']]);

  run("UPDATE plans SET draftedAt = '2020-02-02' WHERE id = ?", left);
  await begin('Draft of another day');
  assert.deepEqual(all('SELECT id FROM plans WHERE id = ?', left), []);
});

test('a plan’s price is near what its food costs in the carts, for one person, too', async () => {
  const sam = await signIn('Sam');
  await change(sam, 'locationMutation(zipCode: "97214") { success }');
  type Read = {
    plan: { priceRange: string };
    shoppingCarts: { edges: { node: { totalPrice: number; store: { name: string } } }[] };
  };
  for (const people of [1, 2]) {
    for (const table of ['shoppingListItems', 'listRecipes', 'carts', 'purchases']) {
      run(`DELETE FROM ${table}`);
    }
    const template = one<Plan>(
      "SELECT * FROM plans WHERE name = 'A Little Greener' AND numberOfPeople = ?",
      people,
    );
    await ask(sam, '{ plan { id } }');
    run("UPDATE plans SET syncToSl = 1 WHERE currentState = 'FOLLOWING'");
    await change(sam, `copyPlanToPlan(planToCopyId: ${template?.id}) { success }`);
    const { data } = await ask<Read>(
      sam,
      `{ plan(id: ${template?.id}) { priceRange }
         shoppingCarts { edges { node { totalPrice store { name } } } } }`,
    );
    const [lowest, highest] = data.plan.priceRange.slice(1).split('–').map(Number);
    const carts = data.shoppingCarts.edges.map(({ node }) => node);
    const total = carts.find(({ store }) => store.name === 'Kroger')?.totalPrice ?? 0;
    // The carts also contain whole bottles of oil and jars of spices.
    assert(lowest > total * 0.6 && highest < total * 1.1, `${data.plan.priceRange}, not ${total}`);
  }
});

test('nobody offers everybody any number of plans, not even as many guests', async () => {
  const askFromOffice = askFrom('198.51.100.7');
  const shared = [];
  for (const guest of [await newGuest(), await newGuest(), await newGuest()]) {
    let plans = 0;
    for (let number = 0; number < 21; number++) {
      const { data } = await askFromOffice<{ createTemplatePlan: { plan: { id: string } } }>(
        guest,
        `mutation { createTemplatePlan(title: "Advert ${number}") { plan { id } } }`,
      );
      const { data: answer } = await askFromOffice<{ editPlan: { success: boolean } }>(
        guest,
        `mutation { editPlan(planId: ${data.createTemplatePlan.plan.id}, public: true) { success } }`,
      );
      plans += Number(answer.editPlan.success);
    }
    shared.push(plans);
  }
  assert.deepEqual(shared, [20, 20, 0]);
});
