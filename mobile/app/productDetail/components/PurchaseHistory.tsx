import { FlatList, StyleSheet } from 'react-native';
import { type WithNavigation, withNavigation } from '../../components/common/withNavigation';
import { ToastService } from '../../core/toast/toastService';
import type { ProductPurchaseEdge } from '../../products/catalog/productPurchasesCatalog';
import { PurchaseHistoryItem } from './PurchaseHistoryItem';

type Props = WithNavigation & { purchases: readonly ProductPurchaseEdge[] };

/** Lists the household's purchases of one product. A press opens the invoice. */
function PurchaseHistoryPure({ purchases, navigation }: Props) {
  const navToInvoiceDetail = (invoice: ProductPurchaseEdge['node']['invoice']) => {
    if (invoice) navigation.navigate('InvoiceDetailsContainer', { invoice });
    else ToastService.showToast('There is no invoice associated with that purchase.');
  };
  return (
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
}

export default withNavigation(PurchaseHistoryPure);

const styles = StyleSheet.create({ cards: { gap: 11, paddingHorizontal: 15, paddingTop: 4 } });
