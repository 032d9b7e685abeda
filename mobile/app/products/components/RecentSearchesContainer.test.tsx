import { fireEvent, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { renderWithStore } from '../../components/common/testing';
import { RecentSearches, suggestSearches } from './RecentSearchesContainer';

type Props = ComponentProps<typeof RecentSearches>;

const ingredientsNamed = (...names: string[]) => ({
  edges: names.map((name, index) => ({
    node: { id: `${index}`, name, isRecipeIngredient: !name.includes('soap') },
  })),
});

const manySoaps = Array.from({ length: 20 }, (_, index) => `soap ${index}`);

test.each([
  ['the typed beginning comes first', 'mil', 'PRODUCT', ['oat milk', 'Milk'], ['Milk', 'oat milk']],
  ['signs stand for themselves', '1.5%', 'PRODUCT', ['milk 1.5%', 'milk 105%'], ['milk 1.5%']],
  ['a leading blank still finds', ' milk', 'PRODUCT', ['oat milk', 'milk'], ['oat milk', 'milk']],
  ['recipes leave out the rest', 'so', 'RECIPE', ['soap', 'soy sauce'], ['soy sauce']],
  ['twenty at most', 'so', 'PRODUCT', [...manySoaps, 'soy sauce'], manySoaps],
])('%s', (_, term, searchType, names, suggested) => {
  expect(suggestSearches(ingredientsNamed(...names), term, searchType)).toEqual(suggested);
});

const render = (query: object, searchTerm = '') => {
  const submitSearch = jest.fn();
  const props = {
    searchTerm,
    submitSearch,
    searchType: 'PRODUCT',
    allIngredients: ingredientsNamed('milk'),
    recentSearchesQuery: query,
  } as unknown as Props;
  return renderWithStore(<RecentSearches {...props} />).then(() => submitSearch);
};

const recent = (...terms: string[]) => ({
  data: { recentSearches: { edges: terms.map(searchTerm => ({ node: { searchTerm } })) } },
});

test.each([
  ['earlier searches', recent('oat milk'), '', 'RECENT SEARCHES: ', 'Oat Milk'],
  ['the first search', recent(), '', 'SUGGESTED SEARCHES: ', 'Quick And Easy'],
  ['earlier searches unknown', { error: new Error() }, '', 'SUGGESTED SEARCHES: ', 'Chicken'],
  ['typing all the same', { error: new Error() }, 'mi', 'SUGGESTIONS: ', 'Milk'],
  ['typing before they arrive', { loading: true }, 'mi', 'SUGGESTIONS: ', 'Milk'],
])('%s', async (_, query, searchTerm, title, suggestion) => {
  const submitSearch = await render(query, searchTerm);
  expect(screen.getByText(title)).toBeTruthy();
  await fireEvent.press(screen.getByText(suggestion));
  expect(submitSearch).toHaveBeenCalledWith(suggestion);
});

test('there is no title without recent searches', async () => {
  await render(recent('oat milk'), 'xyz');
  expect(screen.queryByText(/suggest|search/i)).toBeNull();
});
