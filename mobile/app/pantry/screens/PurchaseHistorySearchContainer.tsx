import { Component } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { connect } from 'react-redux';
import { SearchHeader } from '../../components/common/SearchHeader';
import { closeProductOptionsCard } from '../../core/actions/productActions';
import { track } from '../../core/analytics/track';
import type { ScreenProps } from '../../core/navigation/routeParams';
import type { RootState } from '../../core/store/state';
import { getVisibleOptions, type VisibleOptions } from '../../products/productOptionsCards';
import PurchaseHistoryListContainer from '../components/PurchaseHistoryListContainer';
import { SelectedProductHeader } from '../components/SelectedProductHeader';
import SuggestedSearchContainer from '../components/SuggestedSearchContainer';
import { WayOut } from '../components/WayOut';

type Props = ScreenProps<'PurchaseHistorySearchContainer'> & {
  visibleOptions: VisibleOptions;
  closeProductOptionsCard: typeof closeProductOptionsCard;
};

type State = {
  /** What the search field shows. */
  searchTerm: string;
  submittedSearchTerm: string;
  /** The suggestions are shown. */
  activeSearch: boolean;
};

/** Everything that the household has used up, to look for and to get again. */
export class PurchaseHistorySearchContainer extends Component<Props, State> {
  state: State = { searchTerm: '', submittedSearchTerm: '', activeSearch: false };

  private submitSearch = (term: string) => {
    this.setState({ searchTerm: term, submittedSearchTerm: term, activeSearch: false });
    track('SEARCH', { search_term: term, type: 'product' });
  };

  private onBack = () => {
    if (this.state.activeSearch) {
      Keyboard.dismiss();
      this.setState({ activeSearch: false });
    } else {
      this.props.navigation.goBack();
    }
  };

  private closeSelection = ({ singleton }: VisibleOptions) => {
    singleton.unselectAll?.();
    this.props.closeProductOptionsCard({ id: singleton.id });
  };

  render() {
    const { visibleOptions } = this.props;
    const { searchTerm, submittedSearchTerm, activeSearch } = this.state;
    return (
      <View style={styles.screen}>
        {activeSearch && <WayOut onBack={this.onBack} />}
        {visibleOptions.singleton ? (
          <SelectedProductHeader onClose={this.closeSelection} visibleOptions={visibleOptions} />
        ) : (
          <SearchHeader
            back
            onBack={this.onBack}
            onChangeText={text => this.setState({ searchTerm: text })}
            onFocus={() => this.setState({ activeSearch: true })}
            onResetSearch={() => this.setState({ searchTerm: '', submittedSearchTerm: '' })}
            onSubmit={() => this.submitSearch(searchTerm)}
            placeholder="Search your pantry history"
            value={searchTerm}
          />
        )}
        {activeSearch ? (
          <SuggestedSearchContainer searchTerm={searchTerm} submitSearch={this.submitSearch} />
        ) : (
          <PurchaseHistoryListContainer submittedSearchTerm={submittedSearchTerm} />
        )}
      </View>
    );
  }
}

export default connect((state: RootState) => ({ visibleOptions: getVisibleOptions(state) }), {
  closeProductOptionsCard,
})(PurchaseHistorySearchContainer);

const styles = StyleSheet.create({ screen: { backgroundColor: 'white', flex: 1 } });
