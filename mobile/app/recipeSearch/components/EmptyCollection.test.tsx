import { render, screen } from '@testing-library/react-native';
import { describeNothingFound, EmptyCollection } from './EmptyCollection';

const soups = { id: '5', name: 'Soups' };

test.each([
  [
    'cook-now alone',
    { collection: soups, cookNowFilter: true, filterCount: 0, submittedSearchQuery: '' },
    'There aren’t any recipes this collection that you can Cook Now with your pantry ingredients',
  ],
  [
    'cook-now and a search',
    { collection: soups, cookNowFilter: true, filterCount: 0, submittedSearchQuery: 'leek' },
    'There aren’t any recipes this collection that you can Cook Now matching "leek"',
  ],
  [
    'cook-now and filters, in all collections',
    { cookNowFilter: true, filterCount: 2, submittedSearchQuery: '' },
    'There aren’t any recipes in any collection matching the applied filters you can Cook Now',
  ],
  [
    'a search and filters',
    { collection: soups, cookNowFilter: false, filterCount: 1, submittedSearchQuery: 'leek' },
    'There aren\'t any recipes in this collection matching "leek" with the applied filters',
  ],
])('nothing found with %s', (_, search, text) => {
  expect(describeNothingFound(search)).toBe(text);
});

test.each([
  [0, /^Import recipes from websites/],
  [6, /matching the applied filters$/],
])('a collection without visible recipes has %s hidden ones', async (hiddenRecipeCount, text) => {
  await render(
    <EmptyCollection
      collection={{ id: '1', name: 'Imported', isDefault: true, hiddenRecipeCount }}
      cookNowFilter={false}
      filterCount={1}
      searchAllRecipes={() => {}}
      submittedSearchQuery=""
      toggleCookNow={() => {}}
    />,
  );
  screen.getByText(text);
});
