import { FlatList, StyleSheet } from 'react-native';
import { NavigationService } from '../../core/navigation/navigationService';
import { ToastService } from '../../core/toast/toastService';
import type { ProductPurchaseEdge } from '../../products/catalog/productPurchasesCatalog';
import { PurchaseHistoryItem } from './PurchaseHistoryItem';

const navToInvoiceDetail = (invoice: ProductPurchaseEdge['node']['invoice']) => {
  if (invoice) NavigationService.navigate('InvoiceDetailsContainer', { invoice });
  else ToastService.showToast('There is no invoice associated with that purchase.');
};

/** Lists the household's purchases of one product. A press opens the invoice. */
export const PurchaseHistory = ({ purchases }: { purchases: readonly ProductPurchaseEdge[] }) => (
  <FlatList
    contentContainerStyle={styles.cards}
    data={purchases}
    horizontal
    keyExtractor={({ node }) => node.id}
    renderItem={({ item }) => (
      <PurchaseHistoryItem navToInvoiceDetail={navToInvoiceDetail} purchase={item} />
    )}
    showsHorizontalScrollIndicator={false}
  />
);

const styles = StyleSheet.create({ cards: { gap: 11, paddingHorizontal: 15, paddingTop: 4 } });
