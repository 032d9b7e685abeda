import { suggestCollectionNames } from './suggestCollectionNames';

test('names that the household already uses aren’t suggested, and no name is suggested twice', () => {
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
