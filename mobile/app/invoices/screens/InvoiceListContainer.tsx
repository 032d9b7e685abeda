import FontAwesome from '@expo/vector-icons/FontAwesome';
import { FlashList } from '@shopify/flash-list';
import { useCallback, useEffect, useMemo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { Emoji } from '../../components/common/Emoji';
import { Fab } from '../../components/common/Fab';
import Loading from '../../components/common/Loading';
import SimpleHeader from '../../components/common/SimpleHeader';
import { ThemeButton, ThemeButtonOutline } from '../../components/common/ThemeButton';
import { startOnboardingStep } from '../../core/actions/onboardingActions';
import { fetchNextPage } from '../../core/graphql/fetchNextPage';
import { isBuilt } from '../../core/navigation/builtScreens';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { TEXT_DARK, TEXT_SOFT } from '../../core/theme/colors';
import { showFailure } from '../../core/toast/failures';
import { RefreshControl } from '../../platform/RefreshControl';
import type { InvoiceEdge, InvoiceNode } from '../catalog/invoicesCatalog';
import { useInvoiceList } from '../catalog/withInvoices';
import { InvoiceItem } from '../components/InvoiceItem';
import { byMonth } from '../invoiceDates';

type Row = ReturnType<typeof byMonth<InvoiceEdge>>[number];

const getKey = (row: Row) => (row.type === 'month' ? row.key : row.edge.node.id);
const getType = (row: Row) => row.type;

/** The household's receipts, orders and finished shopping trips by month. */
export default function InvoiceListContainer({
  navigation,
  route,
}: ScreenProps<'InvoiceListContainer'>) {
  const dispatch = useDispatch();
  const invoices = useInvoiceList({ storeId: route.params?.storeId });
  const { invoiceList, error } = invoices;
  const rows = useMemo(() => byMonth(invoiceList?.edges ?? []), [invoiceList]);

  useEffect(() => {
    if (error) showFailure(error);
  }, [error]);

  const openStores = () => dispatch(startOnboardingStep('STORES_REQUESTED'));
  const canScan = isBuilt('ScanReceiptContainer');
  const scanReceipt = () => navigation.navigate('ScanReceiptContainer', { hideTabNav: true });
  const openInvoice = useCallback(
    (invoice: InvoiceNode) => navigation.navigate('InvoiceDetailsContainer', { invoice }),
    [navigation],
  );

  const renderRow = useCallback(
    ({ item }: { item: Row }) =>
      item.type === 'month' ? (
        <Text accessibilityRole="header" style={styles.month}>
          {item.title.toUpperCase()}
        </Text>
      ) : (
        <InvoiceItem invoice={item.edge.node} onOpen={openInvoice} />
      ),
    [openInvoice],
  );

  const header = (
    <SimpleHeader onRightPress={openStores} rightButtonText="STORES" title="Receipts" />
  );
  if (!invoiceList && invoices.loading) {
    return (
      <View style={styles.screen}>
        <SimpleHeader title="Receipts" />
        <Loading />
      </View>
    );
  }

  const hasNextPage = invoiceList?.pageInfo.hasNextPage ?? false;
  return (
    <View style={styles.screen}>
      {header}
      <FlashList
        contentContainerStyle={styles.content}
        data={rows}
        getItemType={getType}
        keyExtractor={getKey}
        ListEmptyComponent={
          <View style={styles.empty}>
            <View style={styles.picture}>
              <Emoji character="🧾" name="receipt" size={72} />
            </View>
            <Text style={styles.invitation}>
              Connect a store to import your purchases into Larderix
            </Text>
            <ThemeButton onPress={openStores} text="Connect a store" />
            {canScan && <ThemeButtonOutline onPress={scanReceipt} text="Scan a Receipt" />}
          </View>
        }
        ListFooterComponent={
          rows.length === 0 ? null : hasNextPage ? (
            <View style={styles.loading}>
              <Loading />
            </View>
          ) : (
            <Text style={styles.end}>End of the receipt list</Text>
          )
        }
        onEndReached={() => fetchNextPage(hasNextPage, invoices.fetchMore)}
        onEndReachedThreshold={0.4}
        refreshControl={
          <RefreshControl onRefresh={invoices.refetch} refreshing={invoices.loading} />
        }
        renderItem={renderRow}
        showsVerticalScrollIndicator={false}
      />
      {canScan && (
        <Fab accessibilityLabel="Scan a receipt" onPress={scanReceipt}>
          <FontAwesome color="white" name="plus" size={24} />
        </Fab>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  content: { paddingBottom: 100 },
  month: {
    color: TEXT_SOFT,
    fontFamily: 'Lato-Black',
    fontSize: 13,
    letterSpacing: 1,
    paddingBottom: 12,
    paddingHorizontal: 20,
    paddingTop: 16,
  },
  empty: { alignItems: 'stretch', gap: 15, paddingHorizontal: 40, paddingTop: 60 },
  picture: { alignItems: 'center' },
  invitation: {
    color: TEXT_DARK,
    fontFamily: 'Lato-Bold',
    fontSize: 17,
    lineHeight: 24,
    marginBottom: 10,
    textAlign: 'center',
  },
  loading: { height: 60 },
  end: { color: TEXT_SOFT, fontFamily: 'Lato', fontSize: 13, padding: 20, textAlign: 'center' },
});
