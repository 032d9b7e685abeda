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
  ['with misread headings', ['lngredients', ...ingredients, 'Cooking Instructlons', ...steps]],
  ['with headings in a sentence', ['Whot you need:', ...ingredients, 'What you do:', ...steps]],
  [
    'with counted headings',
    ['0:15 Prep | 0:30 Cook', '3 Ingredients', ...ingredients, '2 Method Steps', ...steps],
  ],
  ['in the notes of a phone', ['18:02 5G 82%', '< Notes', 'Pancakes', ...ingredients, ...steps]],
  ['in a letter', ['Pancakes', ...ingredients, ...steps, 'Love, Mom']],
  ['with boxes to tick', ['Pancakes', ...ingredients.map(text => `0 ${text}`), ...steps]],
  ['with named parts', ['Pancakes', ...ingredients, steps[0], 'Make the pancakes', steps[1]]],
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
    doubtfulIngredients: [],
    steps: ['Whisk the flour, the salt and the milk in a large bowl until smooth.', steps[1]],
  });
});

test('steps without full stops begin with a bullet', () => {
  const posted = ['Mix it all and spread it', 'on a lined pan', 'Bake 35 minutes', '#quickdinner'];
  const marked = ['Blend until smooth', ...posted].map(text => text.replace(/^(?=[A-Z])/, '· '));
  assert.deepEqual(page(['Flatbread', ...ingredients, 'Method', ...marked]).steps, [
    'Blend until smooth',
    'Mix it all and spread it on a lined pan',
    'Bake 35 minutes',
  ]);
});

test('amounts stand above the names, or below the title in a table', () => {
  assert.deepEqual(
    page([
      'Tacos',
      '11/17/2020',
      '10 oz',
      'Ground Beef',
      '6',
      'Flour Tortillas',
      '4 tbsp',
      'Cream',
      ...steps,
    ]).ingredients,
    ['10 oz Ground Beef', '6 Flour Tortillas', '4 tbsp Cream'],
  );
  const table = recipeIn([
    ...rows([
      'Hummus',
      'Yield: 2 cups',
      'Quantity',
      '1 lb',
      '1/4 cup',
      '3 tbsp',
      '2 cloves',
      'Procedure',
    ]),
    ...rows(['Station: Cold', 'Item', 'carrots', 'tahini', 'lemon juice', 'garlic'], 1, 200, 15),
    ...rows(steps, 2, 0, 120),
  ]);
  assert.deepEqual(table.ingredients, [
    '1 lb carrots',
    '1/4 cup tahini',
    '3 tbsp lemon juice',
    '2 cloves garlic',
  ]);
});

test('a table for bakers has percentages, and what continues a name begins below its box', () => {
  const table = recipeIn([
    ...rows(['bread flour', 'whole wheat flour', 'water', 'salt']),
    ...rows(['450 g', '50 g', '375 g', '10 g'], 1, 200),
    ...rows(['90%', '10%', '75%', '2%'], 2, 300),
    ...rows(['1. Mix the flours with the water.', '2. Add the salt.'], 3, 0, 90),
  ]);
  assert.deepEqual(table.ingredients, [
    '450 g bread flour',
    '50 g whole wheat flour',
    '375 g water',
    '10 g salt',
  ]);
  const list = rows(['2 lb boneless chicken', 'breasts', '3 cups chicken broth', '1 cup rice']);
  for (const [place, { words }] of list.entries())
    for (const word of place === 1 ? [] : words) {
      word.left += 16;
      word.right += 16;
    }
  assert.equal(
    recipeIn([...list, ...rows(steps, 0, 0, 75)]).ingredients[0],
    '2 lb boneless chicken breasts',
  );
});

test('amounts may have a column of their own, and a step’s number may be misread', () => {
  const read = recipeIn([
    ...rows(['For 4 people', '1 cup / 250 g', 'I', '2 tablespoons']),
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

test('a table may tell the amounts for several countries behind the names', () => {
  const names = ['Flour', 'Milk', 'Sugar', 'Melted butter'];
  const read = recipeIn([
    ...rows(['Pancakes', ...names]),
    ...rows(['US', '2 cups', '1 cup', '3 tbsp', '1/4 cup'], 1, 200),
    ...rows(['Metric', '250 g', '240 ml', '45 g', '60 g'], 2, 300),
    ...rows(steps, 3, 0, 90),
  ]);
  assert.deepEqual(read.ingredients, [
    '2 cups Flour',
    '1 cup Milk',
    '3 tbsp Sugar',
    '1/4 cup Melted butter',
  ]);
});

test('several tins begin a list', () => {
  const tins = '2 x 400g tins tomatoes';
  const read = page(['Stew', tins, ...ingredients, ...steps]);
  assert.deepEqual([read.title, read.ingredients[0]], ['Stew', tins]);
});

test('ingredients may have numbers, and tips may stand between steps', () => {
  const read = page([
    'Pancakes',
    ...ingredients.map((text, place) => `${place + 1}) ${text}`),
    'Method',
    `1 ${steps[0]}`,
    'TIP: A few lumps are fine.',
    `2 ${steps[1]}`,
  ]);
  assert.deepEqual(read.ingredients, ['2 cups flour', '1 tsp salt', '1/2 cup milk']);
  assert.deepEqual(read.steps, steps);
});

test('the number of a step may be misread', () => {
  const numbered = [`1. ${steps[0]}`, `2. ${steps[1]}`, '8. Eat it.'];
  assert.deepEqual(page([...ingredients, ...numbered]).steps, [...steps, 'Eat it.']);
});

test('steps may be short notes, or a single short sentence', () => {
  const notes = ['Mix flour, salt', 'Add milk, stir', 'Fry in butter until golden'];
  assert.deepEqual(page(['Pancakes', ...ingredients, ...notes]).steps, notes);
  assert.deepEqual(page([...ingredients, 'Whisk well.']).steps, ['Whisk well.']);
});

test('tips, nutrition, addresses and page numbers are no steps', () => {
  const asides = [
    ['TIP Use the pan that you know.'],
    ['* Freeze what is left.'],
    ["Cook's note: They keep for two days in", 'the fridge.'],
    ['Per serving 512 kcals, fat 21g, fibre 8g'],
    ['Freezer tips', 'Freeze them for up to a month.', 'Add a minute to the time.'],
    ['https://pancakes.example/print 1/2'],
    ['12 Reviews', 'Ann says:', 'Bake them for a minute longer.'],
    ['You may also like', 'Make our bread with 2 cups of oats.'],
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

test('amounts may stand behind the names', () => {
  const list = ['Oil -- 2 tablespoons', 'Water – 1/4 cup', 'Salt -- to taste'];
  assert.deepEqual(page(['Pancakes', ...list, ...steps]).ingredients, list);
});

test('a logo and small print beside the title don’t belong to it', () => {
  const sized = (text: string, left: number, height: number) =>
    rows([text]).flatMap(({ words }) =>
      words.map(word => ({
        ...word,
        left: left + (word.left * height) / 10,
        right: left + (word.right * height) / 10,
        bottom: height,
      })),
    );
  const head = [...sized('TASTY', 0, 12), ...sized('Pancakes', 100, 24), ...sized('Print', 400, 9)];
  const read = recipeIn([{ words: head, block: 0 }, ...rows([...ingredients, ...steps], 0, 0, 60)]);
  assert.equal(read.title, 'Pancakes');
});

test('a page of a website isn’t named after its logo, however large that is', () => {
  const [logo] = rows(['CHEFS'], 0, 0, -60);
  const words = logo.words.map(word => ({ ...word, right: 100, bottom: -30 }));
  const below = ['Home > Recipes > Pancakes', 'Pancakes', ...ingredients, ...steps];
  assert.equal(recipeIn([{ words, block: 0 }, ...rows(below)]).title, 'Pancakes');
});

test('servings beside the title don’t belong to it', () => {
  const lines = ['Pancakes Makes 4 servings', 'Ingredients', ...ingredients, ...steps];
  assert.equal(page(lines).title, 'Pancakes');
});

test('the names of parts, websites’ badges and how much it makes are no title', () => {
  const recipe = ['Dough', ...ingredients, ...steps];
  for (const above of [['PANCAKES'], ['Pancakes', '15 pieces'], ['Pancakes', 'Makes two dozen']]) {
    assert.equal(page([...above, ...recipe]).title, 'Pancakes');
  }
  const long = Array.from({ length: 8 }, (_, place) => `${place + 1}. Whisk all in bowl ${place}.`);
  const beside = [
    ...rows(['Lemon', 'Pancakes', '10 INGREDIENTS OR LESS', ...ingredients]),
    ...rows(long, 1, 400),
  ];
  assert.deepEqual(
    [recipeIn(beside).title, recipeIn(beside).ingredients.length],
    ['Lemon Pancakes', 3],
  );
});

test('an ingredient goes on in the next line if something is missing', () => {
  const list = [
    ['Herbs (2 sprigs', 'parsley, 1 bay leaf, 1', 'tsp. thyme)'],
    ['1 tablespoon plus 1 heaping', 'teaspoon onion powder'],
    ['Salt and freshly ground black', 'pepper'],
  ];
  const read = page(['Ingredients', '2 cups flour', ...list.flat(), 'Method', ...steps]);
  assert.deepEqual(read.ingredients, ['2 cups flour', ...list.map(lines => lines.join(' '))]);
});

test('a line that begins like a fact about the recipe can be part of a step', () => {
  const lines = ['Whisk the eggs and the flour. Can be', 'prepared 1 day in advance. Bake all.'];
  const short = 'Cook 10 minutes until golden.';
  const read = page(['Ingredients', ...ingredients, 'Method', ...lines, short]);
  assert.equal(read.steps.join(' '), [...lines, short].join(' '));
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

test('what surrounds a recipe on a printed website is left out', () => {
  const read = recipeIn([
    ...rows(['Pancakes', 'I made these with 2 cups of love', 'for my family.']),
    ...rows(['Prep Time', 'Calories'], 1, 0, 60),
    ...rows(['5 minutes', '24 kcal'], 2, 120, 60),
    ...rows(['Ingredients', ...ingredients, 'PANTRY', '2 eggs'], 3, 0, 110),
    ...rows(['Method', 'Step 1', steps[0], 'Step 2', steps[1]], 3, 0, 220),
    ...rows(['Serve them while they are hot.'], 3, 0, 295),
    ...rows(['3 Comments', 'Laura says: 9:14 am', '5 Soups for Winter'], 3, 0, 340),
  ]);
  assert.deepEqual(read.ingredients, ['2 cups flour', '1 tsp salt', '1/2 cup milk', '2 eggs']);
  assert.deepEqual(read.steps, [steps[0], `${steps[1]} Serve them while they are hot.`]);
});

test('only one recipe is read where a page shows the end or the beginning of another one', () => {
  const next = ['BREAD', '3 cups rye flour', '2 tsp yeast', '1 cup water', 'Knead it all.'];
  const recipe = rows(['PANCAKES', ...ingredients, ...steps, steps[0]], 0, 0, 60);
  const above = recipeIn([...rows(['Bake the cake for an hour.']), ...recipe]);
  const below = recipeIn([...recipe, ...rows(next, 0, 0, 200)]);
  for (const read of [above, below]) {
    assert.deepEqual([read.title, read.ingredients.length], ['Pancakes', 3]);
    assert.deepEqual(read.steps, [...steps, steps[0]]);
  }
});

test('lines grow towards the nearer end of a page', () => {
  const lines = ['Ingredients', ...ingredients, '3 eggs', '2 tbsp sugar', '1 tbsp oil'];
  const slanted = rows(lines).map(({ words, block }, place) => {
    const scale = 1 + place / 8;
    return {
      block,
      words: words.map(({ text, left, right, top }) => ({
        text,
        left: left * scale,
        right: right * scale,
        top: top * scale,
        bottom: (top + 10) * scale,
      })),
    };
  });
  assert.equal(recipeIn(slanted).ingredients.length, 6);
});

test('notes in the margin of a list are no ingredients', () => {
  const list = ['• 2 cups flour', '• 1 tsp salt', '• 1 cup milk'];
  const noted = rows(['Ingredients', ...list, '9x • 3 eggs', ...steps], 0, 0).map(row => {
    const isNoted = row.words[0].text === '9x';
    const shift = isNoted ? 18 : 0;
    const words = row.words.map(word => ({
      ...word,
      left: word.left - shift,
      right: word.right - shift,
    }));
    return { ...row, words };
  });
  assert.equal(recipeIn(noted).ingredients.at(-1), '3 eggs');
});

test('amounts are doubtful if they were hard to read or nobody writes them so', () => {
  const sure = ['2 cups flour', '100g butter', '1 lemon', '1 /2 teaspoons salt'];
  const odd = ['1 cups sugar', 'cup milk', '1/3 teaspoon mace', '2/3 peaches', '3 eggs'];
  const read = rows(['Ingredients', ...sure, ...odd]).map(row => ({
    ...row,
    words: row.words.map(word => (word.text === '3' ? { ...word, confidence: 50 } : word)),
  }));
  const { doubtfulIngredients } = recipeIn(read);
  assert.deepEqual(doubtfulIngredients, odd);
});

test('an introduction above steps without numbers is left out', () => {
  const list = rows(['Pancakes', ...ingredients]);
  const [first, second] = steps;
  const texts = ['Nobody ever leaves any of them.', first, second, 'Serve them with syrup.'];
  const beside = texts.flatMap((text, place) => rows([text], 1, 400, 40 * place));
  assert.deepEqual(recipeIn([...list, ...beside]).steps, texts.slice(1));
});

test('lists and steps go on at the top of the next column', () => {
  const first = ['Pancakes', ...ingredients, '4 slices bacon', 'Salt and freshly ground'];
  const next = [
    'black pepper',
    'Maple syrup',
    '',
    'Whisk all.',
    'Fry it on both sides until',
    'golden.',
  ];
  const read = recipeIn([
    ...rows(first),
    ...rows(next, 1, 400).filter(({ words }) => words.length > 0),
  ]);
  assert.deepEqual(read.ingredients.slice(3), [
    '4 slices bacon',
    'Salt and freshly ground black pepper',
    'Maple syrup',
  ]);
  assert.deepEqual(read.steps, ['Whisk all.', 'Fry it on both sides until golden.']);
});

test('the first lines of paragraphs are indented, or stand farther left', () => {
  const texts = [
    ['Whisk the eggs and the flour.', 'Add the milk, a little at a', 'time. Let it rest.'],
    ['Fry it in a pan on both sides.'],
    ['Serve them at once with honey', 'and the best of your jams.'],
  ];
  for (const indent of [-20, 20]) {
    const lines = texts.flatMap(lines =>
      lines.map((line, place) => ({ line, left: 100 + (place === 0 ? indent : 0) })),
    );
    const text = lines.flatMap(({ line, left }, place) => rows([line], 0, left, 90 + 15 * place));
    const { steps } = recipeIn([...rows(['Pancakes', ...ingredients], 0, 100), ...text]);
    assert.deepEqual(
      steps,
      texts.map(lines => lines.join(' ')),
    );
  }
});

test('a step keeps its place if its number was read as the one before', () => {
  const method = ['1 Sieve the flour.', '2 Add the milk.', '3 Whisk it.', '3 Fry it.', '5 Serve.'];
  const { steps } = page(['Ingredients', ...ingredients, 'Method', ...method]);
  assert.deepEqual(steps, ['Sieve the flour.', 'Add the milk.', 'Whisk it.', 'Fry it.', 'Serve.']);
});

test('the name of a group stands apart from the group above it', () => {
  const read = recipeIn([
    ...rows(['Beef Stew', 'Ingredients', ...ingredients]),
    ...rows(['Dumplings', '1 cup flour', '2 eggs'], 0, 0, 84),
    ...rows(['Method', ...steps], 0, 0, 140),
  ]);
  assert.deepEqual(read.ingredients.slice(3), ['1 cup flour', '2 eggs']);
});

test('advertisements beside the steps are none', () => {
  const method = steps.flatMap((step, place) => [`${place + 1}. ${step}`, 'Let it stand.']);
  const beside = rows(['Save 20% on knives', 'Start your trial today'], 1, 400, 60);
  const { steps: read } = recipeIn([
    ...rows(['Pancakes', ...ingredients, 'Method', ...method]),
    ...beside,
  ]);
  assert.deepEqual(
    read,
    steps.map(step => `${step} Let it stand.`),
  );
});

test('the next step may begin in the middle of a line', () => {
  const text = ['1. Whisk the eggs and the flour.', '2. Add the milk. 3. Fry it in a pan. 4.'];
  const read = page([
    'Pancakes',
    'Ingredients',
    ...ingredients,
    'Method',
    ...text,
    'Serve it hot.',
  ]);
  assert.deepEqual(read.steps, [
    'Whisk the eggs and the flour.',
    'Add the milk.',
    'Fry it in a pan.',
    'Serve it hot.',
  ]);
});

test('a full line goes on below, unless other ingredients also begin with a small letter', () => {
  const wrapped = ['3 tablespoons cheap vegetable', 'shortening', '2 cups flour', 'salt to taste'];
  const short = [
    '2 eggs',
    'butter',
    '3 tablespoons cheap vegetables',
    'shortening',
    '2 cups milk of yesterday',
  ];
  assert.deepEqual(page(['Pancakes', 'Ingredients', ...wrapped, 'Method', ...steps]).ingredients, [
    '3 tablespoons cheap vegetable shortening',
    '2 cups flour',
    'salt to taste',
  ]);
  assert.equal(
    page(['Pancakes', 'Ingredients', ...short, 'Method', ...steps]).ingredients.length,
    5,
  );
});

test('what stands beside numbered steps without a number is no step', () => {
  const method = [`1. ${steps[0]}`, `2. ${steps[1]}`, 'Serve.'];
  const advice = ['Good to know', 'A cold pan keeps the butter', 'from burning.'];
  const edge = ['The cou', 'widen t', 'old mill,', 'people', 'trees. Th', 'Tuesday'];
  for (const beside of [advice, edge]) {
    const read = recipeIn([
      ...rows(['Pancakes', 'Ingredients', ...ingredients, 'Method', ...method]),
      ...rows(beside, 1, 400, 60),
    ]);
    assert.deepEqual(read.steps, [steps[0], `${steps[1]} Serve.`]);
  }
});

test('a note in the middle of a paragraph belongs to its step', () => {
  const text = [
    'Whisk all for some minutes and then',
    'leave it for at least half an hour',
    'on the table, or until it is warm.',
  ];
  const rest = ['Note: Lumps are no reason to worry.', 'Fry it in a pan.'];
  const read = page(['Pancakes', 'Ingredients', ...ingredients, 'Method', ...text, ...rest]);
  assert.equal(read.steps.join(' '), [...text, ...rest].join(' '));
});

test('an ingredient may end with what looks like an instruction', () => {
  const list = ['Pancakes', ...ingredients, 'Parmesan or another cheese, grated, to', 'serve'];
  const read = recipeIn([...rows(list), ...rows(steps, 0, 0, 120)]);
  assert.equal(read.ingredients.at(-1), 'Parmesan or another cheese, grated, to serve');
});

test('misread amounts are told by the metric ones beside them, and by their unit', () => {
  const list = [
    ['3/4 cup (60 ml) water', '1/4 cup (60 ml) water'],
    ['cup (80 mL) apricots', '1/3 cup (80 mL) apricots'],
    ['1/2 teaspoon (2 mL) vanilla', '1/2 teaspoon (2 mL) vanilla'],
    ['7/2 lb / 225 g butter', '1/2 lb / 225 g butter'],
    ['13 cup raisins', '1/3 cup raisins'],
    ['12 cups flour', '12 cups flour'],
    ['3 cup cream', '1/3 cup cream'],
    ['12 pound turkey', '12 pound turkey'],
    ['1/2 eggs', '2 eggs'],
    ['1. egg white', '1 egg white'],
    ['1/4 tbsp cold water', '4 tbsp cold water'],
    ['Juice of % lemon', 'Juice of 1/2 lemon'],
  ];
  const printed = list.map(([line]) => line);
  const read = page(['Pancakes', 'Ingredients', ...printed, 'Method', ...steps]);
  assert.deepEqual(
    read.ingredients,
    list.map(([, meant]) => meant),
  );
  assert.ok(read.doubtfulIngredients.includes('1/4 cup (60 ml) water'));
});

test('a page full of small print takes no minutes', () => {
  const list = Array.from({ length: 500 }, (_, place) =>
    place % 3 ? 'chopped and peeled onions' : `${place} cups finely diced`,
  );
  const start = performance.now();
  page(['Soup', 'Ingredients', ...list]);
  assert.ok(performance.now() - start < 10_000);
});
