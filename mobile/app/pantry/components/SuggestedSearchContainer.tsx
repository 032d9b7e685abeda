import Loading from '../../components/common/Loading';
import {
  type WithAllIngredients,
  withAllIngredients,
} from '../../products/catalog/withIngredients';
import { suggestSearches } from '../../products/components/RecentSearchesContainer';
import { DEFAULT_SUGGESTIONS, SuggestedSearch } from '../../products/components/SuggestedSearch';

type Props = WithAllIngredients & { searchTerm: string; submitSearch: (term: string) => void };

/** Suggests ingredients that match the typed text. */
function SuggestedSearchContainer({ searchTerm, submitSearch, allIngredients, loading }: Props) {
  if (loading && !allIngredients) return <Loading />;
  const suggestions =
    allIngredients && searchTerm
      ? suggestSearches(allIngredients, searchTerm, 'PRODUCT')
      : DEFAULT_SUGGESTIONS;
  return <SuggestedSearch fillScreen submitSearch={submitSearch} suggestions={suggestions} />;
}

export default withAllIngredients(SuggestedSearchContainer);
