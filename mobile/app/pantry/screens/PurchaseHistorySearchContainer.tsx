import { Keyboard, StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { SearchHeader } from '../../components/headers/SearchHeader';
import { CloseOnBack } from '../../components/sheets/CloseOnBack';
import { closeProductOptionsCard } from '../../core/actions/productActions';
import { track } from '../../core/analytics/track';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { PurchaseHistoryListContainer } from '../components/PurchaseHistoryListContainer';
import { SelectedProductHeader } from '../components/SelectedProductHeader';
import { SuggestedSearchContainer } from '../components/SuggestedSearchContainer';
import { getVisibleOptions, type VisibleOptions } from '../selection/productOptionsCards';
import { useSearch } from '../useSearch';

/** Lets the user search the used-up purchases and buy them again. */
export default function PurchaseHistorySearchContainer({
  navigation,
}: ScreenProps<'PurchaseHistorySearchContainer'>) {
  const dispatch = useDispatch();
  const visibleOptions = useSelector(getVisibleOptions);
  const search = useSearch(term => track('SEARCH', { search_term: term, type: 'product' }));
  const { isSuggesting } = search;

  const stopSuggesting = () => {
    Keyboard.dismiss();
    search.setSuggesting(false);
  };

  const closeSelection = ({ singleton }: VisibleOptions) => {
    singleton.unselectAll?.();
    dispatch(closeProductOptionsCard({ id: singleton.id }));
  };

  return (
    <View style={styles.screen}>
      {isSuggesting && <CloseOnBack onBack={stopSuggesting} />}
      {visibleOptions.singleton ? (
        <SelectedProductHeader onClose={closeSelection} visibleOptions={visibleOptions} />
      ) : (
        <SearchHeader
          {...search.field}
          back
          isTitled={!isSuggesting}
          onBack={isSuggesting ? stopSuggesting : navigation.goBack}
          onResetSearch={search.clear}
          placeholder="Search your pantry history"
        />
      )}
      {isSuggesting ? (
        <SuggestedSearchContainer searchTerm={search.typed} submitSearch={search.submit} />
      ) : (
        <PurchaseHistoryListContainer submittedSearchTerm={search.submitted ?? ''} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ screen: { backgroundColor: 'white', flex: 1 } });
