import { client } from '../graphql/client';
import { graphql } from '../graphql/graphql';
import {
  convertQuantityInGramsOrMl,
  decimalToHumanReadable,
  fromGramsToOz,
  fromMilliliterToFlOz,
  getIngredientFraction,
  getIngredientUnitQuantityString,
  getPreferredUnitSystem,
  getProductFormattedQuantity,
  getProductQuantity,
  getProductQuantityType,
  pluralize,
  pluralizeBaseUnit,
  roundToHundredths,
} from './units';

function prefer(unitSystem: string | null) {
  client.writeQuery({
    query: graphql(`
      query {
        me {
          userSetting {
            unitSystem
          }
        }
      }
    `),
    data: { me: { userSetting: { unitSystem } } },
  });
}

test.each([
  [0, '0 oz', '0 ounces'],
  [1, '0.035 oz', '0.035 ounces'],
  [28.35, '1 oz', '1 ounce'],
  [425, '15 oz', '15 ounces'],
  [450, '1 lb', '1 pound'],
  [500, '1.1 lbs', '1.1 pounds'],
  [5000, '11 lbs', '11 pounds'],
])('%d grams are %s', (grams, short, long) => {
  const inShort = fromGramsToOz(grams);
  const inLong = fromGramsToOz(grams, false, true);
  expect(`${inShort.value} ${inShort.unit}`).toBe(short);
  expect(`${inLong.value} ${inLong.unit}`).toBe(long);
});

test('ounces are kept where weights are compared', () => {
  expect(convertQuantityInGramsOrMl(500, 'gram', undefined, true)).toMatchObject({
    value: 18,
    unit: 'oz',
  });
});

test.each([
  [0, '0 fluid ounces'],
  [1, '0.0 fluid ounces'],
  [29.574, '1.0 fluid ounce'],
  [250, '8.5 fluid ounces'],
  [1000, '34.0 fluid ounces'],
])('%d millilitres are %s', (milliliters, text) => {
  const { value, unit } = fromMilliliterToFlOz(milliliters, true);
  expect(`${value} ${unit}`).toBe(text);
});

test.each([
  [0, '0'],
  [0.03, '0'],
  [0.0625, '1/8'],
  [0.1875, '1/4'],
  [0.2915, '1/4'],
  [0.3, '1/3'],
  [0.354, '1/3'],
  [0.4375, '1/2'],
  [0.5625, '1/2'],
  [0.6455, '5/8'],
  [0.7, '2/3'],
  [0.708, '2/3'],
  [0.8125, '3/4'],
  [0.9, '7/8'],
  [0.937, '1'],
  [2.25, '2 1/4'],
  [1.96, '2'],
  ['34.0', '34'],
])('a cook measures %p as %s', (amount, text) => {
  expect(decimalToHumanReadable(amount)).toBe(text);
});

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
  ['eggs, three tenths thrice', { imperialUnitQuantity: 0.1 }, 3, '0.3', '0.3'],
  ['salt to taste', {}, 1, '', ''],
])('%s', (_, ingredient, scale, customary, metric) => {
  prefer('CUSTOMARY');
  expect(getIngredientUnitQuantityString({ node: ingredient }, scale)).toBe(customary);
  prefer('METRIC');
  expect(getIngredientUnitQuantityString(ingredient, scale)).toBe(metric);
  expect(getIngredientUnitQuantityString(ingredient, scale, 'CUSTOMARY')).toBe(customary);
});

test('US units hold until someone has chosen others', () => {
  client.cache.reset();
  expect(getPreferredUnitSystem()).toBe('CUSTOMARY');
  prefer(null);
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

const gram = { name: 'gram', unitType: 'MASS' };
const milliliter = { name: 'milliliter', unitType: 'VOLUME' };

test.each([
  [{ quantityInGramsOrMl: 340, defaultUnit: gram }, '12 oz', ' - 1.5 lbs', 'g'],
  [{ quantityInGramsOrMl: 355, defaultUnit: milliliter }, '12.0 fl oz', ' - 24.0 fl oz', 'ml'],
  [{ quantityInGramsOrMl: 340, defaultUnit: null }, '12 oz', ' - 1.5 lbs', 'g'],
  [{ quantityInGramsOrMl: 340, defaultUnit: { name: 'can' } }, '', '', 'ml'],
  [{ quantityInGramsOrMl: 0, defaultUnit: gram }, '', '', 'g'],
])('the package size of %j', (product, size, sizeOfTwo, type) => {
  expect(getProductQuantity(product)).toBe(size);
  expect(getProductFormattedQuantity({ node: { product } }, 2)).toBe(sizeOfTwo);
  expect(getProductQuantityType(product)).toBe(type);
});

test('plurals follow the number one only', () => {
  expect([0, 1, 2].map(count => pluralize(count, 'DAY', true))).toEqual([
    '0 DAYS',
    '1 DAY',
    '2 DAYS',
  ]);
  expect(pluralizeBaseUnit('gram', 1)).toBe('gram');
  expect(pluralizeBaseUnit('milliliter', 2.5)).toBe('milliliters');
  expect(pluralizeBaseUnit('cup', 2)).toBe('cup');
});

test('a number stored a little below its half rounds up', () => {
  expect(roundToHundredths(1.005)).toBe(1.01);
});
