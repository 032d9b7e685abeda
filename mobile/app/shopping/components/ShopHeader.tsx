import { Image, type ImageSourcePropType, StyleSheet, TouchableOpacity, View } from 'react-native';
import { SetDefaultStoreModal } from '../../carts/components/SetDefaultStoreModal';
import { useDefaultCart } from '../../carts/defaultCart';
import { SearchHeader } from '../../components/common/SearchHeader';
import { NavigationService } from '../../core/navigation/navigationService';
import { openSheet } from '../../core/sheets';
import { LINE_GRAY, TEXT_DARK } from '../../core/theme/colors';

type ButtonProps = { label: string; icon: ImageSourcePropType; size: number; onPress: () => void };

const HeaderButton = ({ label, icon, size, onPress }: ButtonProps) => (
  <TouchableOpacity
    accessibilityLabel={label}
    accessibilityRole="button"
    onPress={onPress}
    style={styles.button}
  >
    <Image source={icon} style={{ height: size, width: size }} tintColor={TEXT_DARK} />
  </TouchableOpacity>
);

export const scanToList = () =>
  NavigationService.navigate('BarcodeScanner', { scanType: 'SHOPPING_LIST' });

const HeaderButtons = () => (
  <View style={styles.buttons}>
    <HeaderButton
      icon={require('../../../assets/icons/barcode.png')}
      label="Scan a barcode"
      onPress={scanToList}
      size={29}
    />
    <HeaderButton
      icon={require('../../../assets/icons/shoppingList/receipt.png')}
      label="Receipts"
      onPress={() => NavigationService.navigate('InvoiceListContainer')}
      size={24}
    />
  </View>
);

function StoreSearch() {
  const { defaultCart, defaultCartLoading } = useDefaultCart();
  const search = () => {
    if (defaultCartLoading) return;
    if (!defaultCart) return openSheet(<SetDefaultStoreModal />);
    const cartId = defaultCart.node.id;
    NavigationService.navigate('SearchStoreProductsContainer', { cartId, defaultStore: true });
  };
  return (
    <SearchHeader
      button
      onHeaderPressed={search}
      placeholder="Search the grocery store"
      rightButtons={<HeaderButtons />}
      style={styles.search}
    />
  );
}

/** The buttons that open the products, the scanner and the receipts. */
export const ShopHeader = () => (
  <View style={styles.header}>
    <StoreSearch />
  </View>
);

const styles = StyleSheet.create({
  header: { borderBottomColor: LINE_GRAY, borderBottomWidth: 1 },
  // Aligned with the list below.
  search: { paddingLeft: 15 },
  buttons: { alignItems: 'center', flexDirection: 'row', paddingRight: 10 },
  button: { alignItems: 'center', height: 45, justifyContent: 'center', width: 42 },
});
