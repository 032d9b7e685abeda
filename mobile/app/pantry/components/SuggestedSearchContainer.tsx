import { Loading } from '../../components/waiting/Loading';
import { useAllIngredients } from '../../products/catalog/useIngredients';
import { suggestSearches } from '../../products/components/RecentSearchesContainer';
import { DEFAULT_SUGGESTIONS, SuggestedSearch } from '../../products/components/SuggestedSearch';

type Props = { searchTerm: string; submitSearch: (term: string) => void };

/** Suggests ingredients that match the typed text. */
export function SuggestedSearchContainer({ searchTerm, submitSearch }: Props) {
  const { allIngredients, loading } = useAllIngredients();
  if (loading && !allIngredients) return <Loading />;
  const suggestions =
    allIngredients && searchTerm
      ? suggestSearches(allIngredients, searchTerm, 'PRODUCT')
      : DEFAULT_SUGGESTIONS;
  return (
    <SuggestedSearch
      fillScreen
      searchTerm={searchTerm}
      submitSearch={submitSearch}
      suggestions={suggestions}
    />
  );
}
