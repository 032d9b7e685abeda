import { describeEnd } from './RecipeListFooter';

test.each([
  [{}, 'These are all of the recipes'],
  [
    { searchTerm: 'chicken', filterCount: 1 },
    'These are all of the recipes that matched chicken with the current filters',
  ],
  [
    { cookNowFilter: true },
    'These are all of the recipes you can cook with ingredients in your pantry',
  ],
])('the end of a list: %p', (list, sentence) => {
  expect(describeEnd(list)).toBe(sentence);
});
