import assert from 'node:assert/strict';
import { test } from 'node:test';
import { FOODS } from '../foods/whichFood.ts';
import { factsOf } from './foods.ts';

/** Alcohol has calories of its own, and the body can't use much of a spice. */
const isSpecial = ({ name, section }: (typeof FOODS)[number]) =>
  ['Wine & Beer', 'Spices'].includes(section.subcategory) ||
  /extract|cocoa|matcha|bran|sweetener|baking powder|chervil|liqueur/.test(name);

test('the calories of each food match its other nutrients', () => {
  const wrong = FOODS.flatMap(food => {
    const {
      Calories,
      Protein,
      Carbohydrates,
      Fat,
      Fiber = 0,
    } = factsOf(food.name)?.in100Grams ?? {};
    if (Calories === undefined || Protein === undefined) return [];
    if (Carbohydrates === undefined || Fat === undefined) return [];
    const energy = 4 * Protein + 4 * (Carbohydrates - Fiber) + 2 * Fiber + 9 * Fat;
    const isLikely = Math.abs(energy - Calories) <= Math.max(25, Calories / 5);
    const fits = Protein + Carbohydrates + Fat <= 101.5;
    return fits && (isLikely || isSpecial(food)) ? [] : [{ food: food.name, Calories, energy }];
  });
  assert.deepEqual(wrong, []);
});

test('the weights of a food’s cup, spoon and piece match each other', () => {
  const wrong = FOODS.flatMap(({ name }) => {
    const { cup, tablespoon, teaspoon, piece = 1 } = factsOf(name)?.measures ?? {};
    const isOff = (many?: number, few?: number, times = 1) =>
      many && few && (many / few > times * 1.6 || many / few < times / 1.7);
    const isWrong = isOff(cup, tablespoon, 16) || isOff(tablespoon, teaspoon, 3) || piece > 6000;
    return isWrong || (cup && cup > 350) ? [name] : [];
  });
  assert.deepEqual(wrong, []);
});

test('the text tells which variety of a food is meant', () => {
  const calories = {
    'milk: whole milk': 61,
    'milk: 2% milk': 50,
    'milk: semi-skimmed milk': 50,
    'milk: fat-free milk': 34,
    'cream cheese: gluten-free cream cheese': 342,
    'cola: diet cola': 1,
    'tofu: silken tofu': 61,
    'seaweed: 2 sheets nori': 290,
  };
  const told = Object.keys(calories).map(line => {
    const [food, text] = line.split(': ');
    return [line, factsOf(food, text)?.in100Grams.Calories];
  });
  assert.deepEqual(Object.fromEntries(told), calories);
  const weightOfOne = (line: string) => factsOf('lettuce', line)?.measures.piece;
  assert.deepEqual(['1 lettuce, leaves separated', '4 lettuce leaves'].map(weightOfOne), [400, 10]);
});
