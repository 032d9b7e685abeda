import assert from 'node:assert/strict';
import { test } from 'node:test';
import { recipeIn } from './recipePage.ts';

/** Makes rows of these lines, ten points high and one below the other. */
const rows = (lines: string[], block = 0, left = 0, top = 0) =>
  lines.map((line, row) => ({
    block,
    words: [...line.matchAll(/\S+/g)].map(({ 0: text, index }) => ({
      text,
      left: left + index * 6,
      right: left + (index + text.length) * 6,
      top: top + row * 15,
      bottom: top + row * 15 + 10,
    })),
  }));

const page = (...columns: string[][]) =>
  recipeIn(columns.flatMap((lines, block) => rows(lines, block, block * 400)));

const ingredients = ['2 cups flour', '1 tsp salt', '2 cup milk'];
const steps = ['Whisk everything together.', 'Fry it in a pan until it is golden.'];

for (const [what, lines] of [
  ['with headings', ['You will need', ...ingredients, 'How to make it', ...steps]],
  ['without headings', ['Pancakes', ...ingredients, ...steps]],
  ['without a heading for the steps', ['Pancakes', 'Ingredients', ...ingredients, ...steps]],
] as const) {
  test(`a recipe is read ${what}`, () => {
    const read = page([...lines]);
    // The "½" in front of "cup" was read as a 2.
    assert.deepEqual(read.ingredients, ['2 cups flour', '1 tsp salt', '1/2 cup milk']);
    assert.deepEqual(read.steps, steps);
  });
}

test('columns are told apart by what they say, in any order', () => {
  const read = page(
    ['Pancakes', 'A favourite from my grandmother that never fails.'],
    ['Whisk the flour, the salt and the milk in a large', 'bowl until smooth.', steps[1]],
    ['2 cups flour', '1 tsp salt', 'Maple syrup, to serve'],
  );
  assert.deepEqual(read, {
    title: 'Pancakes',
    servings: undefined,
    ingredients: ['2 cups flour', '1 tsp salt', 'Maple syrup, to serve'],
    steps: ['Whisk the flour, the salt and the milk in a large bowl until smooth.', steps[1]],
  });
});

test('amounts may have a column of their own, and a step’s number may be misread', () => {
  const read = recipeIn([
    ...rows(['For 4 people', '1 cup / 250 g', '1', '2 tablespoons']),
    ...rows(['red lentils', 'onion', 'tomato paste'], 1, 200, 15),
    ...rows(['1. Chop the onion.', '2. Boil the lentils.', 'y. Add the tomato paste.'], 2, 0, 90),
  ]);
  assert.deepEqual(read.ingredients, [
    '1 cup / 250 g red lentils',
    '1 onion',
    '2 tablespoons tomato paste',
  ]);
  assert.deepEqual(read.steps, ['Chop the onion.', 'Boil the lentils.', 'Add the tomato paste.']);
});

test('tips, nutrition, addresses and page numbers are no steps', () => {
  const asides = [
    ['TIP Use the pan that you know.'],
    ["Cook's note: They keep for two days in", 'the fridge.'],
    ['Per serving 512 kcals, fat 21g, fibre 8g'],
    ['Freezer tips', 'Freeze them for up to a month.', 'Add a minute to the time.'],
    ['https://pancakes.example/print 1/2'],
  ];
  for (const aside of asides) {
    const read = page(['Pancakes', 'Ingredients', ...ingredients, 'Method', ...steps, ...aside]);
    assert.deepEqual([read.ingredients.length, read.steps], [3, steps]);
  }
  const verb = ['Tip the peas into the pan.', 'Serve at once.'];
  assert.deepEqual(page(['Ingredients', ...ingredients, 'Method', ...verb]).steps, verb);
});

test('ingredients may stand one behind the other', () => {
  for (const list of [
    ['2 cups flour • 1 tsp salt • 1 cup', 'whole milk • 2 eggs'],
    ['Serves 4: 2 cups flour; 1 tsp salt; 1 cup', 'whole milk; 2 eggs'],
    ['2 cups flour, 1 tsp salt, 1 cup', 'whole milk, 2 eggs'],
  ]) {
    assert.deepEqual(page(['Pancakes', ...list, ...steps]).ingredients, [
      '2 cups flour',
      '1 tsp salt',
      '1 cup whole milk',
      '2 eggs',
    ]);
  }
});

test('groups of ingredients have names', () => {
  const groups = ['Pancakes', ...ingredients, 'Topping', '2 tbsp honey'];
  const read = page(['Easy Pancakes', 'Ingredients', ...groups, 'Method', ...steps]);
  assert.deepEqual(read.ingredients, [
    '2 cups flour',
    '1 tsp salt',
    '1/2 cup milk',
    '2 tbsp honey',
  ]);
});

test('a line begins anew although its number wasn’t read', () => {
  const read = page([
    'Ingredients',
    '2 onions',
    'tbsp oil',
    '. 300g plain four',
    'Method',
    ') Chop the onions.',
    '2) Fry them in the oil.',
    ') Serve.',
  ]);
  assert.deepEqual(read.ingredients, ['2 onions', 'tbsp oil', '300g plain flour']);
  assert.deepEqual(read.steps, ['Chop the onions.', 'Fry them in the oil.', 'Serve.']);
});
