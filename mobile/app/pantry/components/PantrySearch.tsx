import { Component, type ReactNode } from 'react';
import { Keyboard, StyleSheet, type TextInputInstance, View } from 'react-native';
import { SearchHeader } from '../../components/common/SearchHeader';
import { RecentSearchesContainer } from '../../products/components/RecentSearchesContainer';
import { PRODUCT_SEARCH, recordProductSearch } from '../recordProductSearch';
import PurchaseSearchInnerContainer from './PurchaseSearchInnerContainer';
import { WayOut } from './WayOut';

type Props = {
  /** What the screen shows while nothing is searched for. */
  children: ReactNode;
  /** In place of the search field. */
  header?: ReactNode;
  rightButtons: ReactNode;
  /** Leaves the screen; without it there is a way back only while searching. */
  onBack?: () => void;
};

type State = {
  /** What the search field shows. */
  searchQuery: string;
  submittedSearchQuery: string;
  /** The suggestions are shown. */
  searchActive: boolean;
};

const NO_SEARCH: State = { searchQuery: '', submittedSearchQuery: '', searchActive: false };

/** A screen of the pantry with a search of the whole pantry at its top. */
export class PantrySearch extends Component<Props, State> {
  state = NO_SEARCH;

  private searchField: TextInputInstance | null = null;

  private changeSearch = (searchQuery: string) => this.setState({ searchQuery });

  private startSearch = () => this.setState({ searchActive: true });

  submitSearch = (query = this.state.searchQuery) => {
    this.setState({ searchActive: false, searchQuery: query, submittedSearchQuery: query });
    recordProductSearch(query);
  };

  stopSearch = () => {
    if (this.state.searchActive) Keyboard.dismiss();
    this.setState(NO_SEARCH);
  };

  private resetSearch = () => {
    this.setState({ ...NO_SEARCH, searchActive: true });
    this.searchField?.focus();
  };

  private renderBody() {
    const { searchActive, searchQuery, submittedSearchQuery } = this.state;
    if (searchActive) {
      return (
        <RecentSearchesContainer
          fillScreen
          searchTerm={searchQuery}
          searchType={PRODUCT_SEARCH}
          submitSearch={this.submitSearch}
        />
      );
    }
    if (submittedSearchQuery) {
      return <PurchaseSearchInnerContainer submittedSearchTerm={submittedSearchQuery} />;
    }
    return this.props.children;
  }

  render() {
    const { header, rightButtons, onBack } = this.props;
    const { searchActive, searchQuery, submittedSearchQuery } = this.state;
    const isSearching = searchActive || !!submittedSearchQuery;
    return (
      <View style={styles.screen}>
        {isSearching && <WayOut onBack={this.stopSearch} />}
        {header || (
          <SearchHeader
            back={isSearching || !!onBack}
            getRef={({ _root }) => {
              this.searchField = _root;
            }}
            onBack={isSearching ? this.stopSearch : onBack}
            onChangeText={this.changeSearch}
            onFocus={this.startSearch}
            onResetSearch={this.resetSearch}
            onSubmit={() => this.submitSearch()}
            placeholder="Search your pantry"
            rightButtons={rightButtons}
            style={!isSearching && !onBack && styles.firstScreenHeader}
            value={searchQuery}
          />
        )}
        <View style={styles.body}>{this.renderBody()}</View>
      </View>
    );
  }
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  body: { flex: 1 },
  // In line with the content: no back arrow stands before the field.
  firstScreenHeader: { paddingLeft: 15 },
});
