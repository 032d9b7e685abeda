import { Keyboard } from 'react-native';
import Loading from '../../components/common/Loading';
import { capitalizeEveryWordInString } from '../../core/utils/text';
import { suggestIngredients } from '../../products/components/RecentSearchesContainer';
import { DEFAULT_SUGGESTIONS, SuggestedSearch } from '../../products/components/SuggestedSearch';
import { type WithAllIngredients, withAllIngredients } from '../catalog/withIngredients';

type Props = WithAllIngredients & { searchTerm: string; submitSearch: (term: string) => void };

/** Ingredients that match what is being typed. */
function SuggestedSearchContainer({ searchTerm, submitSearch, allIngredients, loading }: Props) {
  if (loading && !allIngredients) return <Loading />;
  const suggestions =
    allIngredients && searchTerm
      ? suggestIngredients(allIngredients, searchTerm, 'PRODUCT')
      : DEFAULT_SUGGESTIONS;
  const submit = (suggestion: string) => {
    Keyboard.dismiss();
    submitSearch(suggestion);
  };
  return (
    <SuggestedSearch
      fillScreen
      submitSearch={submit}
      suggestions={[...new Set(suggestions.map(name => capitalizeEveryWordInString(name)))]}
    />
  );
}

export default withAllIngredients(SuggestedSearchContainer);
