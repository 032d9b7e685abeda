import { client } from '../data/client';
import { knowRosasUnits } from '../user/testing';
import {
  getIngredientFraction,
  getIngredientUnitQuantityString,
  getPreferredUnitSystem,
} from './ingredientAmounts';

const cups = (imperialUnitQuantity: number, quantityInGramsOrMl?: number) => ({
  unitName: 'cups',
  unitType: 'VOLUME',
  imperialUnitQuantity,
  quantityInGramsOrMl,
});
const grams = (amount: number) => ({
  unitName: 'grams',
  unitType: 'MASS',
  imperialUnitQuantity: amount,
  quantityInGramsOrMl: amount,
});
const pound = {
  unitName: 'pound',
  unitType: 'MASS',
  imperialUnitQuantity: 1,
  quantityInGramsOrMl: 453.6,
};
const milk = { coreIngredient: { defaultUnit: { defaultAbbreviationPlural: 'mL' } } };
const abbreviated = {
  unitOfMeasurement: { defaultAbbreviationSingular: 'tsp', defaultAbbreviationPlural: 'tsps' },
};

test.each([
  ['2 cups', cups(2, 473.2), 1, '2 cups', '470 milliliters'],
  ['2 cups of an ingredient counted in mL', { ...cups(2, 473.2), ...milk }, 1, '2 cups', '470 mL'],
  ['10 cups', { ...cups(10, 2366), ...milk }, 1, '10 cups', '2.37 liters'],
  ['1 1/2 cups, doubled', cups(1.5, 354.9), 2, '3 cups', '710 milliliters'],
  ['2 cups of unknown weight', cups(2), 1, '2 cups', '2 cups'],
  ['a pound', pound, 1, '1 pound', '450 grams'],
  ['200 grams', grams(200), 1, '7 1/8 ounces', '200 grams'],
  ['14 grams', grams(14), 1, '1/2 ounce', '14 grams'],
  ['a gram of saffron', { ...grams(1), unitName: 'gram' }, 1, '1 gram', '1 gram'],
  ['250 grams for three, cooked for one', grams(250), 1 / 3, '2 7/8 ounces', '83 grams'],
  [
    'a kilogram and a half, halved',
    { ...grams(1500), unitName: 'kilograms', imperialUnitQuantity: 1.5 },
    0.5,
    '1 5/8 pounds',
    '0.75 kilograms',
  ],
  ['500 grams, doubled', grams(500), 2, '2 1/4 pounds', '1000 grams'],
  [
    'a spoon',
    { unitName: 'teaspoon', imperialUnitQuantity: 1, ...abbreviated },
    1,
    '1 tsp',
    '1 tsp',
  ],
  [
    'spoons',
    { unitName: 'teaspoon', imperialUnitQuantity: 1, ...abbreviated },
    2,
    '2 tsps',
    '2 tsps',
  ],
  [
    'half a spoon',
    { unitName: 'teaspoon', imperialUnitQuantity: 0.5, ...abbreviated },
    1,
    '1/2 tsp',
    '1/2 tsp',
  ],
  ['a third of a cup, halved', cups(1 / 3, 79), 1 / 2, '2 2/3 tablespoons', '40 milliliters'],
  [
    '… with short names',
    { ...cups(1 / 3, 79), ...abbreviated },
    1 / 2,
    '2 2/3 tbsp',
    '40 milliliters',
  ],
  ['5 grams of salt', grams(5), 1, '5 grams', '5 grams'],
  [
    'a liter of broth, which is sold by weight',
    { ...grams(1000), unitName: 'liter', imperialUnitQuantity: 1 },
    1,
    '34 fluid ounces',
    '1 liter',
  ],
  ['a cup for 24, cooked for one', cups(1, 236.6), 1 / 24, '2 teaspoons', '10 milliliters'],
  [
    'a quarter cup for 24, cooked for one',
    cups(0.25, 59.1),
    1 / 24,
    '1/2 teaspoon',
    '1/2 teaspoon',
  ],
  [
    'a pinch of a pinch',
    { unitName: 'pinch', imperialUnitQuantity: 1 },
    0.05,
    '1/8 pinch',
    '1/8 pinch',
  ],
  ['three eggs, halved', { imperialUnitQuantity: 3 }, 0.5, '1 1/2', '1 1/2'],
  ['salt to taste', {}, 1, '', ''],
  ['1 to 2 cups', { ...cups(2, 473.2), smallestShare: 0.5 }, 1, '1–2 cups', '240–470 milliliters'],
  [
    '1/8 to 1/4 cup, halved',
    { ...cups(0.25, 59.1), unitName: 'cup', smallestShare: 0.5 },
    0.5,
    '1 tablespoon – 1/8 cup',
    '10–30 milliliters',
  ],
  ['2 or 3 eggs, doubled', { imperialUnitQuantity: 3, smallestShare: 2 / 3 }, 2, '4–6', '4–6'],
])('%s', (_, ingredient, scale, customary, metric) => {
  knowRosasUnits('CUSTOMARY');
  expect(getIngredientUnitQuantityString({ node: ingredient }, scale)).toBe(customary);
  knowRosasUnits('METRIC');
  expect(getIngredientUnitQuantityString(ingredient, scale)).toBe(metric);
});

test('US units are used until the user chooses others', () => {
  client.cache.reset();
  expect(getPreferredUnitSystem()).toBe('CUSTOMARY');
  knowRosasUnits(null);
  expect(getPreferredUnitSystem()).toBe('CUSTOMARY');
});

test.each([
  ['its own amount', undefined, undefined, true, '2 1/2 cups'],
  ['another amount and unit', 1, 'cup', true, '1 cup'],
  ['the bare amount', 0, undefined, false, '2 1/2'],
])('an ingredient with %s', (_, quantity, unitName, withUnit, text) => {
  expect(getIngredientFraction(cups(2.5), quantity, unitName, withUnit)).toBe(text);
  expect(getIngredientFraction({ unitName: 'cups' })).toBe('');
});
