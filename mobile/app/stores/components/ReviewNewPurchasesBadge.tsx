import { StyleSheet, Text, View } from 'react-native';
import { NavigationService } from '../../core/navigation/navigationService';
import { TEXTS } from '../../core/theme/texts';
import { pluralize } from '../../core/utils/units';
import { useBadgeConnections } from '../pantryBadges';
import { StoreBadge } from './StoreBadge';

/** Opens the imported purchases that nobody has reviewed yet. */
export function ReviewNewPurchasesBadge() {
  const listed = useBadgeConnections().filter(
    ({ store, invoicesToReview }) =>
      store.nativeWebviewConnectEnabled && invoicesToReview.edges.length > 0,
  );
  if (listed.length === 0) return null;
  return (
    <View style={styles.section}>
      <Text accessibilityRole="header" style={styles.title}>
        Review New Purchases
      </Text>
      {listed.map(({ id, store, invoicesToReview }) => {
        const invoices = invoicesToReview.edges.map(({ node }) => node);
        const productCount = invoices.reduce((sum, invoice) => sum + invoice.productCount, 0);
        const total = invoices.reduce((sum, invoice) => sum + (invoice.total ?? 0), 0);
        return (
          <StoreBadge
            key={id}
            onPress={() =>
              NavigationService.navigate('ImportPurchasesContainer', {
                store,
                invoiceIds: invoices.map(invoice => invoice.id),
                hideTabNav: true,
              })
            }
            store={store}
            subtitle={`${pluralize(productCount, 'item')} | $${total.toFixed(2)}`}
            title={pluralize(invoices.length, 'Transaction')}
          >
            <Text style={styles.pill}>Review</Text>
          </StoreBadge>
        );
      })}
    </View>
  );
}
ReviewNewPurchasesBadge.displayName = 'ReviewNewPurchasesBadge';

const styles = StyleSheet.create({
  section: { paddingTop: 10 },
  title: { ...TEXTS.section, marginBottom: 12, paddingHorizontal: 20 },
  pill: {
    backgroundColor: '#CFF5E7',
    borderRadius: 14,
    color: '#075236',
    fontFamily: 'Lato-Black',
    fontSize: 13,
    overflow: 'hidden',
    paddingHorizontal: 14,
    paddingVertical: 6,
  },
});
