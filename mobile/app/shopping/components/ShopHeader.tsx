import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { SetDefaultStoreModal } from '../../carts/components/SetDefaultStoreModal';
import { useDefaultCart } from '../../carts/defaultCart';
import {
  HeaderButton,
  ScannerButton,
  SearchHeaderButtons,
} from '../../components/buttons/HeaderButtons';
import { SearchHeader } from '../../components/headers/SearchHeader';
import { useWhen } from '../../components/hooks/useWhen';
import { LoadingOverlay } from '../../components/sheets/LoadingModal';
import { NavigationService } from '../../core/navigation/navigationService';
import { openSheet, useSheet } from '../../core/sheets';
import { LINE_GRAY } from '../../core/theme/colors';
import { useIsListDrawn } from '../useIsListDrawn';

export const scanToList = () =>
  NavigationService.navigate('BarcodeScanner', { scanType: 'SHOPPING_LIST' });

/** Waits for the preferred store, which may still be loading when the user wants to search it. */
function WaitForStore() {
  const { closeSheet, isInFront } = useSheet();
  const preferred = useDefaultCart();
  useWhen(!preferred.defaultCartLoading, () => {
    if (!isInFront()) return;
    closeSheet();
    searchStore(preferred);
  });
  return <LoadingOverlay onPress={closeSheet} />;
}

function searchStore({ defaultCart, defaultCartLoading }: ReturnType<typeof useDefaultCart>) {
  if (defaultCartLoading) return openSheet(<WaitForStore />);
  if (!defaultCart) return openSheet(<SetDefaultStoreModal />);
  const cartId = defaultCart.node.id;
  NavigationService.navigate('SearchStoreProductsContainer', { cartId, defaultStore: true });
}

function StoreSearch() {
  const preferred = useDefaultCart({ skip: !useIsListDrawn() });
  return (
    <SearchHeader
      button
      onHeaderPressed={() => searchStore(preferred)}
      placeholder="Search the grocery store"
      rightButtons={
        <SearchHeaderButtons>
          <ScannerButton onPress={scanToList} />
          <HeaderButton
            icon={require('../../../assets/icons/shoppingList/receipt.png')}
            label="Receipts"
            onPress={() => NavigationService.navigate('InvoiceListContainer')}
            size={24}
          />
        </SearchHeaderButtons>
      }
      style={styles.search}
    />
  );
}

/** The buttons that open the products, the scanner and the receipts. */
export const ShopHeader = memo(() => (
  <View style={styles.header}>
    <StoreSearch />
  </View>
));

const styles = StyleSheet.create({
  header: { borderBottomColor: LINE_GRAY, borderBottomWidth: 1 },
  // Aligned with the list below.
  search: { paddingLeft: 15 },
});
