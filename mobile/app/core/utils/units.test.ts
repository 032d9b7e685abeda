import {
  convertQuantityInGramsOrMl,
  decimalToHumanReadable,
  formatAvailableQuantity,
  fromGramsToOz,
  fromMilliliterToFlOz,
  pluralize,
  pluralizeBaseUnit,
  readAmount,
  roundToHundredths,
} from './units';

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

test('ounces aren’t converted where weights are compared', () => {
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

test.each([
  ['1.5', 1.5],
  ['1,5', 1.5],
  ['1,000', 1000],
  ['0,125', 0.125],
  ['1 1/2', 1.5],
  ['1½', 1.5],
  [' 3 / 4 ', 0.75],
  ['2/3', 0.667],
  ['1/0', 0],
  ['', 0],
  ['a few', 0],
])('%p is read as %p', (text, amount) => {
  expect(readAmount(text)).toBe(amount);
});

test('only the number one is followed by the singular', () => {
  expect([0, 1, 2].map(count => pluralize(count, 'DAY', true))).toEqual([
    '0 DAYS',
    '1 DAY',
    '2 DAYS',
  ]);
  expect(pluralizeBaseUnit('gram', 1)).toBe('gram');
  expect(pluralizeBaseUnit('milliliter', 2.5)).toBe('milliliters');
  expect(pluralizeBaseUnit('cup', 2)).toBe('cup');
});

test('a number that is stored slightly below a half is rounded up', () => {
  expect(roundToHundredths(1.005)).toBe(1.01);
});

test.each([
  [0, '0%'],
  [0.29, '29%'],
  [1.5, '1.5'],
])('%d packages are shown as "%s"', (packages, text) => {
  expect(formatAvailableQuantity(packages)).toBe(text);
});
