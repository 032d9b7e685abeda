import assert from 'node:assert/strict';
import { test } from 'node:test';
import { one, scalar } from '../core/database/database.ts';
import '../core/testing/testing.ts';
import { parseLine } from '../recipes/parseLine.ts';
import { matchedLine } from '../recipes/recipeContents.ts';
import { nutritionOf } from './recipeNutrition.ts';

/** Reads the lines of a recipe from a text in which "|" separates them. */
const linesOf = (text: string) =>
  text.split(' | ').map(line => {
    const parsed = parseLine(line);
    const { quantity, unit, grams, coreIngredientId } = matchedLine(parsed, line, null);
    const food = coreIngredientId ? foodOf(coreIngredientId) : null;
    return { food, text: line, quantity, unit, grams };
  });

const foodOf = (id: number) =>
  scalar<string>('SELECT lower(name) AS name FROM coreIngredients WHERE id = ?', id) ?? null;

test('dishes have about the calories that cookbooks and packages name', () => {
  const dishes: [calories: number, lines: string][] = [
    [245, '2 eggs | 1 tablespoon butter | salt'],
    [300, '1/2 cup rolled oats | 1 cup milk'],
    [430, '2 slices bread | 2 tablespoons peanut butter | 1 tablespoon jam'],
    [365, '3 tablespoons olive oil | 1 tablespoon vinegar | 1 teaspoon mustard'],
    [1610, '1 kg potatoes | 100 g butter | 200 ml milk | 1 teaspoon salt'],
    [1080, '250 g lentils | 2 carrots | 1 onion | 1 tablespoon olive oil | 1.5 litres water'],
    [1005, '250 g mozzarella | 3 tomatoes | 2 tablespoons olive oil | 1 handful basil'],
    [320, '1 banana | 1 cup milk | 1 tablespoon honey'],
    [
      3120,
      '500 g ground beef | 400 g spaghetti | 1 can tomatoes | 1 onion | 2 tablespoons olive oil',
    ],
    [205, '1 cup cooked rice'],
    [530, '2 cups shredded rotisserie chicken'],
  ];
  const told = dishes.map(([, lines]) => nutritionOf(linesOf(lines), 1).perServing.Calories ?? 0);
  const wrong = dishes.flatMap(([calories, lines], place) =>
    Math.abs(told[place] - calories) > calories / 10
      ? [{ lines, calories, told: told[place] }]
      : [],
  );
  assert.deepEqual(wrong, []);
});

test('a line weighs what a cook would weigh, or nothing is said', () => {
  const grams: [line: string, grams: number | undefined][] = [
    ['1 onion', 150],
    ['1 large onion, cut into small cubes', 210],
    ['2 large eggs', 100],
    ['2 lg eggs', 100],
    ['2 celery sticks', 80],
    ['juice of 1 lime', 30],
    ['2-inch piece ginger', 24],
    ['3 inches ginger', 36],
    ['4 chicken tenders', 180],
    ['8 bone-in chicken pieces', 1200],
    ['1 chicken, cut into 8 pieces', 1100],
    ['1 piece watermelon', 286],
    ['3 cups shredded rotisserie chicken', 420],
    ['2 tbsp taco seasoning', 16],
    ['2 turkey cutlets', 230],
    ['1 Snickers bar', 45],
    ['1 large can crushed tomatoes', 822],
    // As it is written when a user has edited the line
    ['1 can crushed tomatoes, large', 822],
    ['1 onion, large, chopped', 210],
    ['1 large can evaporated milk', 354],
    ['2 cups 10x sugar', 240],
    ['2 cups cooked pasta', 280],
    ['2 cups pasta, cooked', 180],
    ['8 cauliflower florets', 104],
    ['1 loaf bread', 450],
    ['1 ring of chorizo', undefined],
    ['Glaze: 1 cup powdered sugar', 120],
    // What shops sell in a bag weighs as much in a box.
    ['1 bag frozen broccoli', 340],
    ['1 box frozen broccoli', 340],
    ['1 head of celery', 450],
    ['1 dollop sour cream', 29.2],
    ['sunflower oil, for the tin (about 4 tbsp)', 54.4],
    ['3 dessertspoons salt', 36],
  ];
  const weigh = (line: string) => linesOf(line)[0].grams?.toFixed(1);
  const read = grams.map(([line]) => [line, weigh(line) && Number(weigh(line))]);
  assert.deepEqual(read, grams);
});

test('only what is eaten counts', () => {
  const calories = (lines: string) =>
    Math.round(nutritionOf(linesOf(lines), 1).perServing.Calories ?? 0);
  assert.equal(calories('1 kg mussels'), 215);
  assert.equal(calories('400g tin lentils, drained'), 278);
  assert.ok(calories('1 litre oil, for deep frying | 500 g potatoes') < 1600);
  assert.ok(calories('2 cups sugar, for the brine | 1 kg pork chops') < 2500);
});

test('ingredients with unknown nutrients are reported, and don’t count as zero', () => {
  const cases: [
    lines: string,
    servings: number | null,
    calories: number | undefined,
    missing: string[],
  ][] = [
    ['500 g zorblax | 1 tablespoon olive oil', 2, undefined, ['500 g zorblax']],
    ['1 package zorblax | 1 kg potatoes', 2, undefined, ['1 package zorblax']],
    ['1 kg zorblax | pinch of sugar | 1 kg potatoes', 2, undefined, ['1 kg zorblax']],
    ['1 pinch zorblax | zorblax, to serve | 1 kg potatoes', 2, 385, []],
    ['1 kg potatoes', null, undefined, []],
    // Nobody knows how much rice this is, but salt changes nothing.
    ['1 tablespoon olive oil | rice | salt', 1, undefined, ['rice']],
    ['1 kg potatoes | milk, as needed', 2, 385, []],
    ['4 whole peppercorns | 1 kg potatoes | hot cooked rice', 2, 385, []],
  ];
  for (const [lines, servings, calories, missing] of cases) {
    const nutrition = nutritionOf(linesOf(lines), servings);
    assert.equal(nutrition.perServing.Calories, calories, lines);
    assert.deepEqual(nutrition.missing, missing, lines);
  }
});

test('a nutrient is left out if it is unknown for an important ingredient', () => {
  const { perServing } = nutritionOf(linesOf('200 g quinoa | 1 tablespoon honey'), 2);
  assert.equal(perServing.Sugar, undefined);
  assert.ok(perServing.Carbohydrates);
});

test('a product has the usual size of a serving, and the nutrients of its own variety', () => {
  const serving = (productName: string) => {
    const { grams, calories } = one<{ grams: number; calories: number }>(
      `SELECT servingSizeInGrams AS grams, value AS calories FROM products
       JOIN productNutrients ON productId = products.id JOIN nutrients ON nutrients.id = nutrientId
       WHERE productName = ? AND name = 'Calories'`,
      productName,
    ) ?? { grams: 0, calories: 0 };
    return [grams, Math.round(calories)];
  };
  assert.deepEqual(serving('Unsalted Butter'), [14, 100]);
  assert.deepEqual(serving('Whole Milk'), [240, 146]);
  assert.deepEqual(serving('Reduced Fat Milk'), [240, 120]);
  // An apple is a serving, but not a whole duck.
  assert.deepEqual(serving('Apples'), [180, 94]);
  assert.deepEqual(serving('Duck'), [112, 452]);
});
