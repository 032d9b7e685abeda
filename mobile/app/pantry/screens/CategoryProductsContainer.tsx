import { Component } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { SearchHeader } from '../../components/common/SearchHeader';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { RecentSearchesContainer } from '../../products/components/RecentSearchesContainer';
import { ProductListContainer } from '../components/ProductListContainer';
import { WayOut } from '../components/WayOut';
import { PRODUCT_SEARCH, recordProductSearch } from '../recordProductSearch';

type State = {
  activeProductCategoryFilters: string[];
  searchTerm: string;
  submittedSearchTerm: string;
  /** Suggestions take the place of the products until a search is submitted. */
  searchToggled: boolean;
};

/** The products of one category, to put into the pantry. A search leaves the category. */
export default class CategoryProductsContainer extends Component<
  ScreenProps<'CategoryProductsContainer'>,
  State
> {
  private category = this.props.route.params?.category;
  private isSearchReset = false;

  state: State = {
    activeProductCategoryFilters: this.category ? [this.category] : [],
    searchTerm: '',
    submittedSearchTerm: '',
    searchToggled: false,
  };

  componentWillUnmount() {
    // The screen before it has come back by then, and can take the focus.
    const { resetSearch } = this.props.route.params ?? {};
    if (this.isSearchReset && resetSearch) setTimeout(resetSearch);
  }

  private submitSearch = (query: string) => {
    this.setState({
      activeProductCategoryFilters: [],
      searchTerm: query,
      submittedSearchTerm: query,
      searchToggled: false,
    });
    recordProductSearch(query);
  };

  private resetSearch = () => {
    this.isSearchReset = true;
    this.props.navigation.goBack();
  };

  private stopSearch = () => {
    Keyboard.dismiss();
    this.setState(({ submittedSearchTerm }) => ({
      searchTerm: submittedSearchTerm,
      searchToggled: false,
    }));
  };

  render() {
    const { activeProductCategoryFilters, searchTerm, submittedSearchTerm, searchToggled } =
      this.state;
    return (
      <View style={styles.screen}>
        <SearchHeader
          back
          onBack={() => this.props.navigation.popTo('PurchaseSearchContainer')}
          onChangeText={text => this.setState({ searchTerm: text })}
          onFocus={() => this.setState({ searchToggled: true })}
          onResetSearch={this.resetSearch}
          onSubmit={() => this.submitSearch(searchTerm)}
          placeholder="Search all products"
          value={searchTerm}
        />
        {searchToggled && <WayOut onBack={this.stopSearch} />}
        {searchToggled ? (
          <RecentSearchesContainer
            fillScreen
            searchTerm={searchTerm}
            searchType={PRODUCT_SEARCH}
            submitSearch={this.submitSearch}
          />
        ) : (
          <ProductListContainer
            activeProductCategoryFilters={activeProductCategoryFilters}
            submittedSearchTerm={submittedSearchTerm}
          />
        )}
      </View>
    );
  }
}

const styles = StyleSheet.create({ screen: { backgroundColor: 'white', flex: 1 } });
