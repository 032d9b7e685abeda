import { Component, createRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { Fab, FabPlus } from '../../components/common/Fab';
import {
  setPurchasesListRef,
  setPurchasesListYOffset,
} from '../../components/common/ListScrollRegistry';
import { ShowcaseElement } from '../../components/common/ShowcaseElement';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { openSheet } from '../../core/sheets';
import { ReviewNewPurchasesBadge } from '../../stores/components/ReviewNewPurchasesBadge';
import { StoreConnectionStatusBadge } from '../../stores/components/StoreConnectionStatusBadge';
import type { PantryCategoryEdge } from '../catalog/purchasesCatalog';
import { AddPurchasesOptionsModal } from '../components/AddPurchasesOptionsModal';
import { CreateCategoryContainer } from '../components/CreateCategoryContainer';
import { PantryHeaderButtons } from '../components/PantryHeaderButtons';
import { PantrySearch } from '../components/PantrySearch';
import { PurchaseListContainer } from '../components/PurchaseListContainer';
import { PurchasesOptionsModal } from '../components/PurchasesOptionsModal';
import { SelectProductsIntroModal } from '../components/SelectProductsIntroModal';
import { setPurchaseSearchContainerRef } from '../purchaseSearchRef';

const SCREEN_OPENS_MS = 500;

const LIST_HEADER = (
  <>
    <StoreConnectionStatusBadge />
    <ReviewNewPurchasesBadge />
  </>
);

/** The pantry tab: shows the household's food, and all ways to add more. */
export default class PurchaseSearchContainer extends Component<
  ScreenProps<'PurchaseSearchContainer'>
> {
  state = { isSearching: false };
  private search = createRef<{ stopSearch: () => void }>();
  private endOfSearch?: ReturnType<typeof setTimeout>;

  componentDidMount() {
    setPurchaseSearchContainerRef(this);
  }

  componentWillUnmount() {
    clearTimeout(this.endOfSearch);
  }

  stopSearch = () => this.search.current?.stopSearch();

  private toggleBarcodeScanner = () => this.props.navigation.navigate('BarcodeScanner');

  private navToAddNew = () => {
    this.props.navigation.navigate('AddNewProductsContainer');
    // Ends the search only after the new screen covers it, so that the change isn't visible.
    this.endOfSearch = setTimeout(this.stopSearch, SCREEN_OPENS_MS);
  };

  private addNewCategory = () => openSheet(<CreateCategoryContainer />);

  onOpenAddToPantryModal = () =>
    openSheet(
      <AddPurchasesOptionsModal
        addNewCategory={this.addNewCategory}
        navToAddNew={this.navToAddNew}
        toggleBarcodeScanner={this.toggleBarcodeScanner}
      />,
    );

  private onOptions = () =>
    openSheet(<PurchasesOptionsModal onAdd={this.onOpenAddToPantryModal} />);

  private onOpenCategory = (category: PantryCategoryEdge) =>
    this.props.navigation.navigate('PurchaseCategoryContainer', { category });

  private renderAddButton = () => (
    <Fab
      accessibilityLabel="Add to pantry"
      onPress={this.onOpenAddToPantryModal}
      // Hidden while searching, because it would cover the buttons of the results.
      {...(!this.state.isSearching && {
        tooltipId: 'scanReceiptFAB',
        tooltipTutorialMinSessions: 3,
        tooltipTutorialText: 'Try the new receipt scanner to import an entire receipt at once!',
      })}
    >
      <ShowcaseElement
        height={35}
        id="ADD_PURCHASES_FAB"
        measureDelay={1000}
        onInteract={this.onOpenAddToPantryModal}
        tooltipOffsetY={35}
        tooltipPointerOffsetX={-15}
        tooltipText="Tap here to add products to your Pantry."
        width={35}
        xOffset={10}
        yOffset={13}
      >
        <FabPlus />
      </ShowcaseElement>
    </Fab>
  );

  render() {
    return (
      <View style={styles.screen}>
        <PantrySearch
          onSearching={isSearching => this.setState({ isSearching })}
          ref={this.search}
          rightButtons={
            <PantryHeaderButtons onOptions={this.onOptions} optionsLabel="Pantry options" />
          }
        >
          <PurchaseListContainer
            addNewCategory={this.addNewCategory}
            getRef={setPurchasesListRef}
            ListHeaderComponent={LIST_HEADER}
            onOpenCategory={this.onOpenCategory}
            onScroll={setPurchasesListYOffset}
          />
        </PantrySearch>
        {this.renderAddButton()}
        <SelectProductsIntroModal />
      </View>
    );
  }
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
});
