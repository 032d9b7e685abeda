import { useEffect, useRef } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { SearchHeader } from '../../components/headers/SearchHeader';
import { CloseOnBack } from '../../components/sheets/CloseOnBack';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { RecentSearchesContainer } from '../../products/components/RecentSearchesContainer';
import { ProductListContainer } from '../components/ProductListContainer';
import { PRODUCT_SEARCH, recordProductSearch } from '../recordProductSearch';
import { useSearch } from '../useSearch';

/**
 * Lists the products of one category, so that the user can add some to the pantry. A search isn't
 * limited to the category.
 */
export default function CategoryProductsContainer({
  navigation,
  route,
}: ScreenProps<'CategoryProductsContainer'>) {
  const { category, pantryCategoryId, resetSearch } = route.params ?? {};
  const search = useSearch(recordProductSearch);
  const { submitted = '', isSuggesting } = search;
  const showsCategory = category && search.submitted === undefined;

  const onceLeft = useRef<() => void>(undefined);
  useEffect(
    () => () => {
      // Waits until the previous screen is back, because it can't take the focus before.
      if (onceLeft.current) setTimeout(onceLeft.current);
    },
    [],
  );

  const stopSuggesting = () => {
    Keyboard.dismiss();
    search.setTyped(submitted);
    search.setSuggesting(false);
  };

  return (
    <View style={styles.screen}>
      <SearchHeader
        {...search.field}
        back
        onBack={() => navigation.popToTop()}
        onResetSearch={() => {
          onceLeft.current = resetSearch;
          navigation.goBack();
        }}
        placeholder="Search all products"
      />
      {isSuggesting && <CloseOnBack onBack={stopSuggesting} />}
      {isSuggesting ? (
        <RecentSearchesContainer
          fillScreen
          searchTerm={search.typed}
          searchType={PRODUCT_SEARCH}
          submitSearch={search.submit}
        />
      ) : (
        <ProductListContainer
          activeProductCategoryFilters={showsCategory ? [category] : []}
          pantryCategoryId={pantryCategoryId}
          submittedSearchTerm={submitted}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ screen: { backgroundColor: 'white', flex: 1 } });
