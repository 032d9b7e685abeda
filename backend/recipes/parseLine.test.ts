import assert from 'node:assert/strict';
import { test } from 'node:test';
import { foodNamed } from './foodNames.ts';
import { parseLine } from './parseLine.ts';

const FOODS = new Set([
  'onions',
  'flour',
  'chicken breast',
  'butter',
  'peanut butter',
  'salt',
  'tomatoes',
  'garlic',
  'eggs',
  'strawberries',
]);

test('lines of ingredient lists are read as cooks write them', () => {
  const cases: [
    line: string,
    amount: string,
    words: string,
    notes: string | null,
    food?: string,
  ][] = [
    ['1 1/2 cups flour, sifted', '1.5 cup', 'flour', 'sifted', 'flour'],
    ['200g butter (cold, in cubes)', '200 gram', 'butter', 'cold, in cubes', 'butter'],
    [
      '½ small yellow onion, finely chopped',
      '0.5 null',
      'small yellow onion',
      'finely chopped',
      'onions',
    ],
    ['2–3 cloves of garlic', '3 clove', 'garlic', null, 'garlic'],
    ['2 (14 oz) cans diced tomatoes', '2 can', 'diced tomatoes', null, 'tomatoes'],
    ['1 T. Peanut Butter', '1 tablespoon', 'Peanut Butter', null, 'peanut butter'],
    ['1 bulb of garlic, halved', '1 head', 'garlic', 'halved', 'garlic'],
    ['a pinch of salt', '1 pinch', 'salt', null, 'salt'],
    ['Salt to taste', 'null null', 'Salt', 'to taste', 'salt'],
    [
      '4 boneless chicken breast halves',
      '4 null',
      'boneless chicken breast halves',
      null,
      'chicken breast',
    ],
    ['2 fl. oz. elderflower syrup', '2 fluid ounce', 'elderflower syrup', null],
    ['1 strawberry (optional)', '1 null', 'strawberry', null, 'strawberries'],
    ['1,5 l water', '1.5 liter', 'water', null],
  ];
  const read = cases.map(([line]) => {
    const { quantity, unit, words, notes } = parseLine(line);
    return [line, `${quantity} ${unit}`, words, notes, foodNamed(words, name => FOODS.has(name))];
  });
  assert.deepEqual(
    read,
    cases.map(([line, amount, words, notes, food]) => [line, amount, words, notes, food]),
  );
  assert.equal(parseLine('2 (14 oz) cans diced tomatoes').gramsEach?.toFixed(), '397');
});
