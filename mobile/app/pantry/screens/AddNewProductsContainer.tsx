import { Component } from 'react';
import { Image, StyleSheet, type TextInputInstance, TouchableOpacity, View } from 'react-native';
import { SearchHeader } from '../../components/common/SearchHeader';
import { isBuilt } from '../../core/navigation/builtScreens';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { keepsFieldFocus } from '../../platform/keepsFieldFocus';
import { RecentSearchesContainer } from '../../products/components/RecentSearchesContainer';
import { ProductCategoryContainer } from '../components/ProductCategoryContainer';
import { ProductListContainer } from '../components/ProductListContainer';
import { PRODUCT_SEARCH, recordProductSearch } from '../recordProductSearch';

type State = {
  /** What the search field shows. */
  searchTerm: string;
  submittedSearchTerm: string;
  showCategories: boolean;
  /** The field has the focus: searches are suggested. */
  activeSearch: boolean;
};

const NO_FILTERS: string[] = [];

/** Finds products to put into the pantry: by a search, or from one of the categories. */
export default class AddNewProductsContainer extends Component<
  ScreenProps<'AddNewProductsContainer'>,
  State
> {
  private firstSearch = this.props.route.params?.searchTerm ?? '';
  private searchField: TextInputInstance | null = null;

  state: State = {
    searchTerm: this.firstSearch,
    submittedSearchTerm: this.firstSearch,
    showCategories: !this.firstSearch,
    activeSearch: false,
  };

  componentDidMount() {
    if (this.firstSearch) recordProductSearch(this.firstSearch);
  }

  private submitSearch = (query: string) => {
    this.setState({
      searchTerm: query,
      submittedSearchTerm: query,
      showCategories: false,
      activeSearch: false,
    });
    recordProductSearch(query);
  };

  private resetSearch = () => {
    this.setState({ searchTerm: '', submittedSearchTerm: '', showCategories: true });
    this.searchField?.focus();
  };

  private openScanner = () => this.props.navigation.navigate('BarcodeScanner');

  private openCategory = (category: string) =>
    this.props.navigation.navigate('CategoryProductsContainer', {
      category,
      resetSearch: this.resetSearch,
    });

  private renderBody() {
    const { searchTerm, submittedSearchTerm, showCategories, activeSearch } = this.state;
    if (activeSearch) {
      return (
        <View style={styles.body} {...keepsFieldFocus}>
          <RecentSearchesContainer
            fillScreen
            searchTerm={searchTerm}
            searchType={PRODUCT_SEARCH}
            submitSearch={this.submitSearch}
          />
        </View>
      );
    }
    if (showCategories) {
      return (
        <ProductCategoryContainer
          onOpenCategory={this.openCategory}
          onOpenScanner={this.openScanner}
        />
      );
    }
    return (
      <ProductListContainer
        activeProductCategoryFilters={NO_FILTERS}
        submittedSearchTerm={submittedSearchTerm}
      />
    );
  }

  render() {
    const { searchTerm } = this.state;
    return (
      <View style={styles.screen}>
        <SearchHeader
          back
          getRef={({ _root }) => {
            this.searchField = _root;
          }}
          onBlur={() => this.setState({ activeSearch: false })}
          onChangeText={text => this.setState({ searchTerm: text })}
          onFocus={() => this.setState({ activeSearch: true })}
          onResetSearch={this.resetSearch}
          onSubmit={() => this.submitSearch(searchTerm)}
          placeholder="Search all products"
          rightButtons={
            isBuilt('BarcodeScanner') && (
              <TouchableOpacity
                accessibilityLabel="Scan a barcode"
                accessibilityRole="button"
                onPress={this.openScanner}
                style={styles.scanner}
              >
                <Image
                  source={require('../../../assets/icons/barcode.png')}
                  style={styles.barcode}
                />
              </TouchableOpacity>
            )
          }
          value={searchTerm}
        />
        {this.renderBody()}
      </View>
    );
  }
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  body: { flex: 1 },
  scanner: { justifyContent: 'center', paddingBottom: 15, paddingHorizontal: 12 },
  barcode: { height: 24, width: 24 },
});
