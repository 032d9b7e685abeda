import { useCallback, useEffect, useImperativeHandle, useRef } from 'react';
import type { ScreenProps } from '../core/navigation/routeParams';
import { openSheet } from '../core/sheets';
import type { PantryCategoryEdge } from './catalog/purchasesCatalog';
import { AddPurchasesOptionsModal } from './components/AddPurchasesOptionsModal';
import { CreateCategoryContainer } from './components/CreateCategoryContainer';
import { PurchasesOptionsModal } from './components/PurchasesOptionsModal';
import { setPurchaseSearchContainerRef } from './purchaseSearchRef';

const SCREEN_OPENS_MS = 500;

/** What the buttons of the pantry tab do. Tours and links open its sheets, too. */
export function usePantryActions(navigation: ScreenProps<'PurchaseSearchContainer'>['navigation']) {
  const search = useRef<{ stopSearch: () => void }>(null);
  const endOfSearch = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(endOfSearch.current), []);

  const stopSearch = () => search.current?.stopSearch();
  const addNewCategory = () => openSheet(<CreateCategoryContainer />);
  const openCategory = useCallback(
    (category: PantryCategoryEdge) =>
      navigation.navigate('PurchaseCategoryContainer', { category }),
    [navigation],
  );

  const findProducts = () => {
    navigation.navigate('AddNewProductsContainer');
    // Ends the search only after the new screen covers it, so that the change isn't visible.
    endOfSearch.current = setTimeout(stopSearch, SCREEN_OPENS_MS);
  };
  const openWaysToAdd = () =>
    openSheet(
      <AddPurchasesOptionsModal
        addNewCategory={addNewCategory}
        navToAddNew={findProducts}
        toggleBarcodeScanner={() => navigation.navigate('BarcodeScanner')}
      />,
    );
  const openOptions = () => openSheet(<PurchasesOptionsModal onAdd={openWaysToAdd} />);

  useImperativeHandle(setPurchaseSearchContainerRef, () => ({
    stopSearch,
    onOpenAddToPantryModal: openWaysToAdd,
  }));

  return { search, openCategory, addNewCategory, openWaysToAdd, openOptions };
}
