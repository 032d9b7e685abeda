import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { Loading } from '../../components/waiting/Loading';
import { optimisticAddRecentSearch } from '../../core/actions/searchActions';
import { withNewSearches } from '../../core/searches/newSearches';
import { useRecentSearches } from '../../core/searches/useRecentSearches';
import { escapeRegex } from '../../core/utils/text';
import { useAllIngredients } from '../catalog/useIngredients';
import { DEFAULT_SUGGESTIONS, SuggestedSearch } from './SuggestedSearch';

const MOST_SUGGESTIONS = 20;

type Ingredients = ReturnType<typeof useAllIngredients>['allIngredients'];

type Props = {
  /** The type of the search: "PRODUCT", "RECIPE", "PLAN", "ARTICLE" or "STORE_PRODUCTS". */
  searchType: string;
  searchTerm: string;
  submitSearch: (term: string) => void;
  fillScreen?: boolean;
  renderAdditionalContent?: () => ReactNode;
};

/** Returns names that contain the term. Those that start with it come first. */
export function suggestSearches(ingredients: Ingredients, term: string, searchType: string) {
  const containsTerm = new RegExp(escapeRegex(term.trim()), 'i');
  const names: string[] = [];
  let matches = 0;
  for (const { node } of ingredients?.edges ?? []) {
    if (!containsTerm.test(node.name)) continue;
    if (searchType !== 'RECIPE' || node.isRecipeIngredient) names.push(node.name);
    matches += 1;
    if (matches === MOST_SUGGESTIONS) break;
  }
  const beginsWithTerm = (name: string) => name.toLowerCase().startsWith(term.toLowerCase());
  return [...names.filter(beginsWithTerm), ...names.filter(name => !beginsWithTerm(name))];
}

/**
 * Suggestions below a search field: the user's earlier searches, followed by matching ingredients.
 */
export function RecentSearchesContainer({
  searchType,
  searchTerm,
  submitSearch,
  fillScreen,
  renderAdditionalContent,
}: Props) {
  const dispatch = useDispatch();
  const { allIngredients } = useAllIngredients();
  const { data, error } = useRecentSearches(searchType);
  const isTyping = !!allIngredients && !!searchTerm;

  if (!data && !error && !isTyping) {
    return (
      <View style={styles.loading}>
        <Loading />
      </View>
    );
  }

  const recentTerms = withNewSearches(
    searchType,
    data?.recentSearches?.edges.map(({ node }) => node.searchTerm) ?? [],
  );
  const suggestions = isTyping
    ? suggestSearches(allIngredients, searchTerm, searchType)
    : recentTerms.length
      ? recentTerms
      : DEFAULT_SUGGESTIONS;

  const submit = (suggestion: string) => {
    dispatch(optimisticAddRecentSearch({ searchType, query: suggestion }));
    submitSearch(suggestion);
  };

  return (
    <SuggestedSearch
      fillScreen={fillScreen}
      renderAdditionalContent={renderAdditionalContent}
      searchTerm={searchTerm}
      submitSearch={submit}
      suggestions={suggestions}
      title={searchTerm ? 'Suggestions: ' : recentTerms.length ? 'Recent searches: ' : undefined}
    />
  );
}

const styles = StyleSheet.create({
  loading: { backgroundColor: 'white', flex: 1, paddingLeft: 20 },
});
