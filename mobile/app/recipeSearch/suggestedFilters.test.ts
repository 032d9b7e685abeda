import { suggestFilters } from './suggestedFilters';

const labelsOf = (recent: Parameters<typeof suggestFilters>[0], seed = 0.5) =>
  suggestFilters(recent, seed).map(({ label }) => label);

test('recently chosen filters come first, followed by other popular ones', () => {
  const labels = labelsOf([{ maxTime: 31, courseFilters: ['Breakfast and Brunch', 'Soups'] }]);
  expect(labels.slice(0, 2)).toEqual(['< 30 MIN', 'Breakfast']);
  expect(labels).toHaveLength(14);
  expect(new Set(labels).size).toBe(14);
});

test.each([
  ['a limit that no option has', [{ maxTime: 90, maxPrice: 25 }], 14],
  ['four choices', [{ maxTime: 16, maxCalories: 301, dietFilters: ['Keto'], maxPrice: 2 }], 4],
  ['one choice made four times', Array(4).fill({ coreIngredientsFilter: ['Leeks'] }), 15],
])('%s', (_, recent, count) => {
  expect(labelsOf(recent)).toHaveLength(count);
});

test('the popular filters have the same order for the same seed, and another one for another seed', () => {
  expect(labelsOf([], 0.1)).toEqual(labelsOf([], 0.1));
  expect(labelsOf([], 0.1)).not.toEqual(labelsOf([], 0.2));
});
