import assert from 'node:assert/strict';
import { test } from 'node:test';
import { parseLine } from './parseLine.ts';

test('lines of ingredient lists are read as cooks write them', () => {
  const cases: [line: string, amount: string, words: string, notes: string | null][] = [
    ['1 1/2 cups flour, sifted', '1.5 cup', 'flour', 'sifted'],
    ['200g butter (cold, in cubes)', '200 gram', 'butter', 'cold, in cubes'],
    ['½ small yellow onion, finely chopped', '0.5 null', 'small yellow onion', 'finely chopped'],
    ['2–3 cloves of garlic', '3 clove', 'garlic', null],
    ['2 (14 oz) cans diced tomatoes', '2 can', 'diced tomatoes', null],
    ['1 T. Peanut Butter', '1 tablespoon', 'Peanut Butter', null],
    ['1 bulb of garlic, halved', '1 head', 'garlic', 'halved'],
    ['a pinch of salt', '1 pinch', 'salt', null],
    ['Salt to taste', 'null null', 'Salt', 'to taste'],
    ['4 boneless chicken breast halves', '4 null', 'boneless chicken breast halves', null],
    ['2 fl. oz. elderflower syrup', '2 fluid ounce', 'elderflower syrup', null],
    ['1 strawberry (optional)', '1 null', 'strawberry', null],
    ['1,5 l water', '1.5 liter', 'water', null],
  ];
  const read = cases.map(([line]) => {
    const { quantity, unit, words, notes } = parseLine(line);
    return [line, `${quantity} ${unit}`, words, notes];
  });
  assert.deepEqual(read, cases);
  assert.equal(parseLine('2 (14 oz) cans diced tomatoes').gramsEach?.toFixed(), '397');
});
