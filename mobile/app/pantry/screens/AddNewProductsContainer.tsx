import { useEffect, useRef, useState } from 'react';
import { StyleSheet, type TextInputInstance, View } from 'react-native';
import { ScannerButton, SearchHeaderButtons } from '../../components/buttons/HeaderButtons';
import { SearchHeader } from '../../components/headers/SearchHeader';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { keepsFieldFocus } from '../../platform/keysAndFocus/keepsFieldFocus';
import { RecentSearchesContainer } from '../../products/components/RecentSearchesContainer';
import { ProductCategoryContainer } from '../components/ProductCategoryContainer';
import { ProductListContainer } from '../components/ProductListContainer';
import { PRODUCT_SEARCH, recordProductSearch } from '../recordProductSearch';
import { useSearch } from '../useSearch';

/** Lets the user find products for the pantry, by searching or by category. */
export default function AddNewProductsContainer({
  navigation,
  route,
}: ScreenProps<'AddNewProductsContainer'>) {
  const [firstTerm] = useState(route.params?.searchTerm || undefined);
  const search = useSearch(recordProductSearch, firstTerm);
  const pantryCategoryId = route.params?.pantryCategoryId;
  const field = useRef<TextInputInstance>(null);

  useEffect(() => {
    if (firstTerm) recordProductSearch(firstTerm);
  }, [firstTerm]);

  const resetSearch = () => {
    search.clear();
    field.current?.focus();
  };

  const openScanner = () => navigation.navigate('BarcodeScanner', { pantryCategoryId });

  const renderBody = () => {
    if (search.isSuggesting) {
      return (
        <View style={styles.body} {...keepsFieldFocus}>
          <RecentSearchesContainer
            fillScreen
            searchTerm={search.typed}
            searchType={PRODUCT_SEARCH}
            submitSearch={search.submit}
          />
        </View>
      );
    }
    if (search.submitted === undefined) {
      return (
        <ProductCategoryContainer
          onOpenCategory={category =>
            navigation.navigate('CategoryProductsContainer', {
              category,
              pantryCategoryId,
              resetSearch,
            })
          }
          onOpenScanner={openScanner}
        />
      );
    }
    return (
      <ProductListContainer
        activeProductCategoryFilters={[]}
        pantryCategoryId={pantryCategoryId}
        submittedSearchTerm={search.submitted}
      />
    );
  };

  return (
    <View style={styles.screen}>
      <SearchHeader
        {...search.field}
        back
        getRef={({ _root }) => {
          field.current = _root;
        }}
        onBlur={() => search.setSuggesting(false)}
        onResetSearch={resetSearch}
        placeholder="Search all products"
        rightButtons={
          <SearchHeaderButtons>
            <ScannerButton onPress={openScanner} />
          </SearchHeaderButtons>
        }
      />
      {renderBody()}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  body: { flex: 1 },
});
