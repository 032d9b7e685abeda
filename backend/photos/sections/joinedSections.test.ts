import assert from 'node:assert/strict';
import { test } from 'node:test';
import { type Row, textOf } from '../letters/words.ts';
import { receiptIn, recipeIn } from '../photoReaders.ts';
import { waysToJoin } from './joinedSections.ts';

const PITCH = 40;

/** Prints texts below each other, as wide as tills do. */
const column = (texts: string[], left = 100, block?: number): Row[] =>
  texts.map((text, place) => ({
    block,
    words: [...text.matchAll(/\S+/g)].map(([word], index) => ({
      text: word,
      left: left + 12 * (text.indexOf(word) + index / 100),
      right: left + 12 * (text.indexOf(word) + word.length),
      top: 100 + place * PITCH,
      bottom: 124 + place * PITCH,
    })),
  }));

const topOf = ({ words }: Row) => words[0].top;

/** Takes a photo of some rows. */
function photoOf(paper: Row[], from: number, to: number, { scale = 1, aside = 0 }) {
  const start = 100 + from * PITCH;
  const isShown = (row: Row) => topOf(row) >= start && topOf(row) < 100 + to * PITCH;
  return paper.filter(isShown).map(row => ({
    ...row,
    words: row.words.map(word => ({
      ...word,
      left: scale * word.left + aside,
      right: scale * word.right + aside,
      top: scale * (word.top - start) + 20,
      bottom: scale * (word.bottom - start) + 20,
    })),
  }));
}

/**
 * Returns the photos of a paper that is cut at some rows, of which each photo repeats a few. Later
 * ones are taken from farther away.
 */
const photosOf = (paper: Row[], cuts: number[], repeated: number) =>
  [...cuts, Number.POSITIVE_INFINITY].map((end, number) =>
    photoOf(paper, number > 0 ? Math.max(0, cuts[number - 1] - repeated) : 0, end, {
      scale: 1 - number / 8,
      aside: 30 * number,
    }),
  );

const INGREDIENTS = [
  '6 large apples, sliced',
  '1/2 cup sugar',
  '1 tsp cinnamon',
  '1 cup rolled oats',
  '3/4 cup cold butter',
  '2 cups flour',
];
const STEPS = [
  '1. Heat the oven to 375 F.',
  '2. Toss the apples with half of the sugar and',
  'the cinnamon, and put them into a dish.',
  '3. Rub the butter into the flour and the oats.',
  '4. Stir in the rest of the sugar.',
  '5. Bake for 45 minutes, until it is golden.',
];

const PAGES: Record<string, Row[]> = {
  'one column': column(
    ['APPLE CRUMBLE', 'Ingredients', ...INGREDIENTS, 'Method', ...STEPS],
    100,
    0,
  ),
  'two columns': [
    ...column(['Ingredients', ...INGREDIENTS], 100, 0),
    ...column(['Method', ...STEPS], 500, 1),
  ],
};

for (const [form, page] of Object.entries(PAGES)) {
  test(`a recipe in ${form} is whole, wherever it is cut`, () => {
    const whole = recipeIn([page]);
    assert.deepEqual([whole?.ingredients.length, whole?.steps.length], [6, 5]);
    const rows = page.length / (form === 'two columns' ? 2 : 1);
    for (let cut = 2; cut < rows - 1; cut++) {
      for (let repeated = 0; repeated <= 6; repeated++) {
        for (const cuts of cut + 3 < rows ? [[cut], [cut, cut + 3]] : [[cut]]) {
          const photos = photosOf(page, cuts, repeated);
          assert.deepEqual(recipeIn(photos), whole, `cut at ${cuts}, ${repeated} repeated`);
        }
      }
    }
  });
}

test('the sum of a receipt tells whether a row on two photos was bought twice', () => {
  const paper = column([
    'MILK 1 GAL          3.48',
    'LEMON YOGURT        1.25',
    'LEMON YOGURT        1.25',
    'LEMON YOGURT        1.25',
    'WHEAT BREAD         4.25',
    'TOTAL              11.48',
  ]);
  for (let cut = 1; cut < 6; cut++) {
    for (let repeated = 0; repeated <= 6; repeated++) {
      const { lines = [] } = receiptIn(photosOf(paper, [cut], repeated)) ?? {};
      assert.equal(lines.length, 5, `cut at ${cut}, ${repeated} repeated`);
    }
  }
});

test('rows that only differ in their numbers are no repeated ones', () => {
  const texts = [
    'SKIM MILK 3.72',
    'BONUS BUY SAVINGS 0.29',
    'BONUS BUY SAVINGS 1.19',
    'BREAD 2.50',
  ];
  assert.deepEqual(waysToJoin(photosOf(column(texts), [2], 0))[0].map(textOf), texts);
});

test('a row that is cut at the edge of a photo is taken from the other one', () => {
  const texts = ['Whisk the eggs.', 'Add the sugar.', 'Add milk.', 'Fry them in butter.', 'Serve.'];
  const [above, below] = photosOf(column(texts), [4], 3);
  for (const { words } of [above[3], below[0]]) for (const word of words) word.text = 'r~';
  assert.deepEqual(waysToJoin([above, below])[0].map(textOf), texts);
});

test('a photo that shows no paper is passed over', () => {
  const photos = photosOf(PAGES['one column'], [8], 2);
  const pattern = column(['il', 'i']);
  for (const { words } of pattern) for (const word of words) word.confidence = 55;
  for (const empty of [[], pattern]) {
    assert.deepEqual(recipeIn([photos[0], empty, photos[1]]), recipeIn(photos));
  }
});
