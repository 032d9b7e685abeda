import { fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore } from '../../components/testing';
import { client } from '../../core/data/client';
import { answerTo, OFFLINE } from '../../core/data/testing';
import { forgetNewSearches, noteSearch } from '../../core/searches/newSearches';
import { RECENT_SEARCHES_QUERY } from '../../core/searches/searchesCatalog';
import { QUERY_CORE_INGREDIENTS } from '../catalog/ingredientsCatalog';
import { RecentSearchesContainer, suggestSearches } from './RecentSearchesContainer';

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

const answer = answerTo(RECENT_SEARCHES_QUERY);
answerTo(QUERY_CORE_INGREDIENTS, { allIngredients: ingredientsNamed('milk') });
beforeEach(() => client.clearStore());

async function open(searchTerm = '') {
  const submitSearch = jest.fn();
  await renderWithStore(
    <RecentSearchesContainer
      searchTerm={searchTerm}
      searchType="PRODUCT"
      submitSearch={submitSearch}
    />,
  );
  return submitSearch;
}

const recent = (...terms: string[]) => ({
  recentSearches: { edges: terms.map(searchTerm => ({ node: { searchTerm } })) },
});
const offline = async () => {
  throw OFFLINE;
};

test.each([
  ['earlier searches', async () => recent('oat milk'), '', 'RECENT SEARCHES: ', 'Oat Milk'],
  ['the first search', async () => recent(), '', 'SUGGESTED SEARCHES: ', 'Quick And Easy'],
  ['earlier searches unknown', offline, '', 'SUGGESTED SEARCHES: ', 'Chicken'],
  ['typing all the same', offline, 'mi', 'SUGGESTIONS: ', 'Milk'],
  ['typing before they arrive', () => new Promise<never>(() => {}), 'mi', 'SUGGESTIONS: ', 'Milk'],
])('%s', async (_, answering, searchTerm, title, suggestion) => {
  answer.mockImplementation(answering);
  const submitSearch = await open(searchTerm);
  expect(await screen.findByText(title)).toBeTruthy();
  await fireEvent.press(screen.getByText(suggestion));
  expect(submitSearch).toHaveBeenCalledWith(suggestion);
});

test('without a suggestion, the typed text can be searched for', async () => {
  answer.mockResolvedValue(recent('oat milk'));
  const submitSearch = await open('xYz ');
  await fireEvent.press(await screen.findByText('Search for "xYz"'));
  expect(submitSearch).toHaveBeenCalledWith('xYz');
  expect(screen.queryByText(/suggest/i)).toBeNull();
});

test('a search that was made before the earlier ones arrived is among them', async () => {
  for (const term of ['jam', 'Oat milk']) noteSearch('PRODUCT', term);
  answer.mockResolvedValue(recent('oat milk', 'eggs'));
  await open();
  await screen.findByText('Eggs');
  expect(screen.getAllByText(/^(Jam|Eggs|Oat Milk)$/).map(({ children }) => children[0])).toEqual([
    'Oat Milk',
    'Jam',
    'Eggs',
  ]);
  forgetNewSearches();
});
