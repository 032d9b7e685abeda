import { suggestCollectionNames } from './suggestCollectionNames';

test('no name is suggested that the household uses already, nor one twice', () => {
  const used: string[] = [];
  for (let round = 0; round < 4; round += 1) {
    const suggested = suggestCollectionNames(used, 'Dinner');
    expect(suggested).toHaveLength(3);
    used.push(...suggested);
  }
  expect(new Set(used).size).toBe(12);
  expect(suggestCollectionNames(used, 'Dinner')).toEqual([]);
  expect(suggestCollectionNames(used, 'Soup')).toEqual(['Soup Recipes']);
});
